#pragma once

#include "engine/scene/Shared.h"

namespace HiddenObject {

// The host, as panels see her: Shared<AvatarControler>(). This one has no body; one that has derives from it
// and is provided in its place.
class AvatarControler {
 public:
  enum class Pos { BOTTOM_LEFT, BOTTOM_RIGHT, GUESS_PANEL_LEFT, LEVEL_COMPLETE };
  enum class Seq { TALKING, HAPPY, SAD };

  virtual ~AvatarControler() = default;

  // A negative time lets her talk on.
  virtual void SlideIn(Pos, Seq, float /*stopTalkingAfterSec*/ = -1) {}
  virtual void SlideOut() {}
  virtual void PlayIdle() {}
  virtual void ShowShortClap() {}
};

}  // namespace HiddenObject
