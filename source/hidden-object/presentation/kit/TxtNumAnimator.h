#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "hidden-object/presentation/kit/Action.h"
#include "hidden-object/presentation/kit/CountingEffects.h"

namespace HiddenObject {

// Counts a text from one number to another, while an icon may pulse along.
class TxtNumAnimator {
 public:
  struct Pace {
    double seconds;
    int pulses;
  };
  static Pace PaceOf(int from, int to);

  TxtNumAnimator() = default;
  // Numbers are grouped unless something is appended to them.
  TxtNumAnimator(Engine::Text& txt, int from, int to, double delay = 0, Action onComplete = {},
                 std::string appendChar = "", Engine::RectNode* coinGFX = nullptr, bool useSound = false,
                 double forcedDuration = 0);

  // Stops where it is, and does not call back.
  void Destroy();
  // To the end now, calling back.
  void Complete() {
    scaleTween_.Complete();
    Engine::Motion(tween_).Complete();
  }
  bool IsCounting() const { return tween_.IsActive(); }

  double Duration = 0;

 private:
  Engine::Motion tween_, scaleTween_;
  std::shared_ptr<Engine::Ref<ScoreLoop>> sound_ = std::make_shared<Engine::Ref<ScoreLoop>>();
};

}  // namespace HiddenObject
