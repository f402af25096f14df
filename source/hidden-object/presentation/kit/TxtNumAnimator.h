#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "hidden-object/presentation/kit/Action.h"
#include "hidden-object/presentation/kit/CountingEffects.h"

namespace HiddenObject {

// Animates a number in a text: it counts from one value to another. An icon beside it can pulse meanwhile.
class TxtNumAnimator {
 public:
  struct Timing;
  static Timing TimingFor(int startNumber, int endNumber);

  TxtNumAnimator() = default;
  // Large numbers are written with separators, such as 12,500, unless a `suffix` is added to them.
  TxtNumAnimator(Engine::Text& text, int from, int to, double delay = 0, Action onComplete = {},
                 std::string suffix = "", Engine::RectNode* icon = nullptr, bool useSound = false,
                 double forcedDuration = 0);

  // Stops at the current number and does not call back.
  void Destroy();
  // Jumps to the final number and calls back.
  void Complete() {
    scaleTween_.Complete();
    Engine::Motion(tween_).Complete();
  }
  bool IsCounting() const { return tween_.IsActive(); }

  struct Timing {
    double seconds;
    int pulses;
  };
  double Duration = 0;

 private:
  Engine::Motion tween_, scaleTween_;
  std::shared_ptr<Engine::Ref<SoundOfCountingNumber>> sound_ =
      std::make_shared<Engine::Ref<SoundOfCountingNumber>>();
};

}  // namespace HiddenObject
