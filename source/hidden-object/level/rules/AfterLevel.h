#pragma once

#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/level/rules/Settlement.h"

namespace HiddenObject {

// What comes to the player by itself after a level:
//
//   1. at the first level a lesson, later a card for what the level has unlocked; without these one prompt
//   2. when she has chosen to go on or home: the question for a rating, an offer to end the
//      advertisements, and an advertisement
enum class LevelPrompt {
  None,
  LevelIsIncomplete,
  NoLevelIsLeft,
  Feedback,
  StarsCanBeSpent,
};

// What she has seen before, and how many stars she has now.
struct PromptsSeen {
  int stars = 0, starPrompts = 0;
  bool incompleteLevel = false, feedback = false;
};

// The most helpful prompt.
LevelPrompt PromptAfter(const Settlement& settled, const PromptsSeen& seen, const ConfApi& conf);

bool IsRatingDue(const Settlement& settled);
bool IsNoAdsOfferDue(const PlayContext& played, const ConfApi& conf);
bool IsAdvertisementDue(const PlayContext& played, const ConfApi& conf);

}  // namespace HiddenObject
