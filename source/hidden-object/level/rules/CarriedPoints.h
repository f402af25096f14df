#pragma once

#include "hidden-object/core/state/LevelTry.h"
#include "hidden-object/level/rules/PlayContext.h"

// The points of tries that fell short, which count towards the next try of the same level in which everything
// is found, also after the game has been closed. They are kept for one level of the main track and one beside
// it, and the new try shows those of the level at hand as levelPoints and starProgress.
namespace HiddenObject::CarriedPoints {

// The caller commits.
void Keep(const PlayContext& played, int points, float levelProgress, LevelTry& game);
// As a level is loaded. Those of another level in its place are dropped.
void Restore(const PlayContext& level, LevelTry& game);
// When the level is completed.
void Drop(const PlayContext& played, LevelTry& game);

}  // namespace HiddenObject::CarriedPoints
