/*
 * Decides what may follow a level: one prompt, a rating question, an offer to remove
 * advertisements, or an advertisement. The functions keep no state; they work from the outcome,
 * the configuration and, for prompts, the conditions passed in.
 */
#include "hidden-object/level/rules/AfterLevel.h"

namespace HiddenObject {

constexpr int kLevelBeforeRating = 15;
constexpr std::array kStarsBeforePrompts{2, 5};

namespace {

bool IsStarPromptDue(int earnedStars, const PromptConditions& conditions) {
  const size_t nextStarPrompt = static_cast<size_t>(conditions.shownStarPrompts);
  const bool wereAllStarPromptsShown = nextStarPrompt >= kStarsBeforePrompts.size();
  if (earnedStars <= 0 || wereAllStarPromptsShown) return false;
  // With 5 stars now and 3 of them just earned, the player had 2 before, which makes the first
  // prompt due. After one shown prompt, the count before the level must be 5.
  const int starsBeforeLevel = conditions.stars - earnedStars;
  return starsBeforeLevel == kStarsBeforePrompts[nextStarPrompt];
}

}  // namespace

LevelPrompt ChoosePrompt(const LevelOutcome& outcome, const PromptConditions& conditions,
                         const ConfApi& conf) {
  const bool isMainTrack = outcome.playedLevel.IsOnMainLevelTrack();
  const bool isComplete = outcome.result.IsLevelComplete();
  // The checks run in order of priority, and the first match wins. An incomplete last level
  // therefore explains the missing points first, if that hasn't been explained yet.
  if (isMainTrack && !isComplete && !conditions.wasIncompleteLevelExplained)
    return LevelPrompt::NotEnoughPoints;
  if (isMainTrack && outcome.isLastLevel) return LevelPrompt::NoLevelIsLeft;
  if (outcome.playedLevel.Level() == conf.Get(Conf::showFeedbackFormLevel) && conditions.canAskForFeedback)
    return LevelPrompt::Feedback;
  return IsStarPromptDue(outcome.result.stars, conditions) ? LevelPrompt::StarsCanBeSpent : LevelPrompt::None;
}

bool ShouldAskForAppRating(const LevelOutcome& outcome) {
  return outcome.playedLevel.Level() == kLevelBeforeRating && outcome.result.IsLevelComplete();
}

bool IsAdRemovalOfferDue(const PlayContext& playedLevel, const ConfApi& conf) {
  return playedLevel.IsMainTrackLevel(conf.Get(Conf::showNoAdOfferAfterLevel));
}

bool IsAdvertisementDue(const PlayContext& playedLevel, const ConfApi& conf) {
  const bool isWithoutAds =
      playedLevel.IsOnMainLevelTrack() && playedLevel.Level() <= conf.Get(Conf::intAdShowAtLevel);
  // The level's index counts, not the number of levels played: a frequency of 3 allows indices
  // such as 6 and 9.
  return conf.Get(Conf::intAdShow) && !isWithoutAds &&
         playedLevel.Level() % conf.Get(Conf::intAdShowFrequency) == 0;
}

}  // namespace HiddenObject
