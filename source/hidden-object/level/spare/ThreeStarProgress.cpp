/*
 * Splits the level's points into three star fills at the start: 50 of 100 points are 1.5 thirds,
 * which gives 1, 0.5 and 0.
 */
#include "hidden-object/level/spare/ThreeStarProgress.h"

namespace HiddenObject {

void ThreeStarProgress::OnStart() {
  const float thirds = 3 * static_cast<float>(gameState.levelPoints()) /
                       static_cast<float>(conf.Get(Conf::pointsToReachNextLevel));
  star1->SetProgress(std::min(thirds, 1.f));
  star2->SetProgress(std::clamp(thirds - 1, 0.f, 1.f));
  star3->SetProgress(std::max(thirds - 2, 0.f));
}

}  // namespace HiddenObject
