#pragma once

#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/panels/widgets/ProgressStar.h"

namespace HiddenObject {

// The points gathered on a level, as three stars for a third of its threshold each.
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
