#pragma once

#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/level/rules/LevelOutcome.h"

namespace HiddenObject {

// After a level, several messages can appear without a tap:
//
//   1. On the result panel: a tutorial after the first level, or a card if the level has unlocked a feature.
//      If there is neither, ChoosePrompt() selects one of the prompts below.
//   2. When the player leaves the panel: the question for a rating, the offer of a game without
//      advertisements, and an advertisement.
enum class LevelPrompt {
  None,
  NotEnoughPoints,
  NoLevelIsLeft,
  Feedback,
  StarsCanBeSpent,
};

bool ShouldAskForAppRating(const LevelOutcome& outcome);
bool IsAdRemovalOfferDue(const PlayContext& playedLevel, const ConfApi& conf);
bool IsAdvertisementDue(const PlayContext& playedLevel, const ConfApi& conf);

// Information about the player with which ChoosePrompt() selects a prompt. `stars` includes the stars of the
// level that has just ended. `shownStarPrompts` is the number of times that the player has seen the prompt
// StarsCanBeSpent. `wasIncompleteLevelExplained` is true if the player has seen the prompt NotEnoughPoints.
struct PromptConditions {
  int stars = 0, shownStarPrompts = 0;
  bool wasIncompleteLevelExplained = false, canAskForFeedback = true;
};

// Returns the prompt to show after this level, or None. If several prompts are due, returns the one that
// comes first in the enumeration LevelPrompt.
LevelPrompt ChoosePrompt(const LevelOutcome& outcome, const PromptConditions& conditions,
                         const ConfApi& conf);

}  // namespace HiddenObject
