#pragma once

#include <functional>

#include "engine/canvas/RectNode.h"
#include "engine/motion/Curve.h"
#include "engine/routines/Routine.h"
#include "ui/UiDefinitions.h"

namespace Zelbrook::Vtui {

class UiElementInstance;

inline namespace Definitions {

// How something comes onto the screen; played backwards, how it goes. Only what its flag names is moved.
struct UiAnimation {
  std::string Name;

  // Progress follows the named curve, or else the drawn one.
  bool UseEasing = false;
  Engine::Ease Ease = Engine::Ease::Linear;
  Engine::KeyCurve Curve = Engine::KeyCurve::EaseInOut(0, 0, 1, 1);

  bool Scale = false;
  Engine::Vec2 StartScale{0}, EndScale{0};
  bool Pivot = false;
  Engine::Vec2 StartPivot{0}, EndPivot{0};
  bool CanvasGroupFade = false;
  float StartAlpha = 0, EndAlpha = 0;
  // Degrees by progress.
  bool RotateZ = false;
  Engine::KeyCurve RotationCurve = Engine::KeyCurve::EaseInOut(0, 0, 1, 0);

  float Duration = 0, Delay = 0;  // seconds of game time

  FIELDS(UseEasing, Ease, Curve, Scale, StartScale, EndScale, Pivot, StartPivot, EndPivot, CanvasGroupFade,
         StartAlpha, EndAlpha, RotateZ, RotationCurve, Duration, Delay)

  // To be started on the CoroutineDirector. Nobody is told of the end when the object is gone by then.
  Engine::Routine Play(Engine::Ref<Engine::RectNode> object, bool backwards = false,
                       std::function<void()> onComplete = {}) const;
  // Spare: the animation hooks of the event element are called with it.
  Engine::Routine Play(Engine::Ref<Engine::RectNode> object, bool backwards, std::function<void()> onComplete,
                       UiElementInstance* eventElement) const;

  // Puts the object where the animation begins.
  void SetInitialState(Engine::RectNode& object, bool backwards = false) const;
};

}  // namespace Definitions
}  // namespace Zelbrook::Vtui
