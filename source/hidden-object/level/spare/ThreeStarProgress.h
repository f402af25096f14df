#pragma once

#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/panels/widgets/ProgressStar.h"

namespace HiddenObject {

// Shows the points that the player has collected for a level as three stars. Each star stands for a third of
// the points that complete the level.
class ThreeStarProgress : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<ProgressStar> star1, star2, star3;
  FIELDS(star1, star2, star3)

  void Disable() { Self().Destroy(); }
  METHODS(Disable)

 private:
  void OnStart() override;
};

}  // namespace HiddenObject
