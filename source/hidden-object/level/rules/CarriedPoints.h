#pragma once

#include "hidden-object/core/state/LevelAttempt.h"
#include "hidden-object/level/rules/PlayContext.h"

// Saves the points of attempts in which the player found all items, but earned too few points to complete the
// level. When the player finds all items of this level again, the saved points are added to the new score,
// even if the game was closed in between. The preferences contain the points of at most one normal level, and
// of one level of a challenge or quest. When a level is loaded, its saved values are copied to LevelAttempt
// (levelPoints and starProgress).
namespace HiddenObject::CarriedPoints {

// Saves the points of the attempt that has just ended. `points` must also contain the points of earlier
// attempts, because it replaces them. The caller must call Api::CommitSave() afterwards.
void SavePointsForNextAttempt(const PlayContext& playedLevel, int points, float levelProgress,
                              LevelAttempt& attempt);
// Call this when a level is loaded. Copies its saved points to `attempt`. If points of another level are
// saved instead, they are deleted.
void RestorePointsOfEarlierAttempts(const PlayContext& levelToPlay, LevelAttempt& attempt);
// Call this when the level is completed. Also resets the copy of the points in `attemptToUpdate`.
void DeleteSavedPoints(const PlayContext& level, LevelAttempt& attemptToUpdate);

}  // namespace HiddenObject::CarriedPoints
