#include "hidden-object/level/rules/AfterLevel.h"

namespace HiddenObject {

constexpr int kRatingLevel = 15;
constexpr std::array kStarsBeforePrompts{2, 5};

LevelPrompt PromptAfter(const Settlement& settled, const PromptsSeen& seen, const ConfApi& conf) {
  const bool isMainTrack = settled.played.IsMainTrack(), isComplete = settled.result.IsComplete();
  if (isMainTrack && !isComplete && !seen.incompleteLevel) return LevelPrompt::LevelIsIncomplete;
  if (isMainTrack && settled.isLastLevel) return LevelPrompt::NoLevelIsLeft;
  if (settled.played.Level() == conf.Get(Conf::showFeedbackFormLevel) && !seen.feedback)
    return LevelPrompt::Feedback;
  const size_t next = static_cast<size_t>(seen.starPrompts);
  const int earned = settled.result.stars;
  const bool areStarsDue =
      earned > 0 && next < kStarsBeforePrompts.size() && seen.stars - earned == kStarsBeforePrompts[next];
  return areStarsDue ? LevelPrompt::StarsCanBeSpent : LevelPrompt::None;
}

bool IsRatingDue(const Settlement& settled) {
  return settled.played.Level() == kRatingLevel && settled.result.IsComplete();
}

bool IsNoAdsOfferDue(const PlayContext& played, const ConfApi& conf) {
  return played.IsMainLevel(conf.Get(Conf::showNoAdOfferAfterLevel));
}

bool IsAdvertisementDue(const PlayContext& played, const ConfApi& conf) {
  const bool isSpared = played.IsMainTrack() && played.Level() <= conf.Get(Conf::intAdShowAtLevel);
  return conf.Get(Conf::intAdShow) && !isSpared && played.Level() % conf.Get(Conf::intAdShowFrequency) == 0;
}

}  // namespace HiddenObject
