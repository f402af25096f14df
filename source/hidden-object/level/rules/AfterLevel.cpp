#include "hidden-object/level/rules/AfterLevel.h"

namespace HiddenObject {

constexpr int kLevelBeforeRating = 15;
constexpr std::array kStarsBeforePrompts{2, 5};

LevelPrompt ChoosePrompt(const Settlement& settlement, const PromptsSeen& seen, const ConfApi& conf) {
  const bool isMainTrack = settlement.playedLevel.IsMainTrack(), isComplete = settlement.result.IsComplete();
  if (isMainTrack && !isComplete && !seen.incompleteLevel) return LevelPrompt::LevelIsIncomplete;
  if (isMainTrack && settlement.isLastLevel) return LevelPrompt::NoLevelIsLeft;
  if (settlement.playedLevel.Level() == conf.Get(Conf::showFeedbackFormLevel) && !seen.feedback)
    return LevelPrompt::Feedback;
  const size_t nextStarPrompt = static_cast<size_t>(seen.starPrompts);
  const int earnedStars = settlement.result.stars, starsBeforeLevel = seen.stars - earnedStars;
  const bool isStarPromptDue = earnedStars > 0 && nextStarPrompt < kStarsBeforePrompts.size() &&
                               starsBeforeLevel == kStarsBeforePrompts[nextStarPrompt];
  return isStarPromptDue ? LevelPrompt::StarsCanBeSpent : LevelPrompt::None;
}

bool IsRatingDue(const Settlement& settlement) {
  return settlement.playedLevel.Level() == kLevelBeforeRating && settlement.result.IsComplete();
}

bool IsNoAdsOfferDue(const PlayContext& playedLevel, const ConfApi& conf) {
  return playedLevel.IsMainTrackLevel(conf.Get(Conf::showNoAdOfferAfterLevel));
}

bool IsAdvertisementDue(const PlayContext& playedLevel, const ConfApi& conf) {
  const bool isWithoutAds =
      playedLevel.IsMainTrack() && playedLevel.Level() <= conf.Get(Conf::intAdShowAtLevel);
  return conf.Get(Conf::intAdShow) && !isWithoutAds &&
         playedLevel.Level() % conf.Get(Conf::intAdShowFrequency) == 0;
}

}  // namespace HiddenObject
