#pragma once

#include <functional>

#include "engine/canvas/RectNode.h"
#include "engine/motion/Curve.h"
#include "engine/routines/Routine.h"
#include "ui/UiDefinitions.h"

namespace Zelbrook::Vtui {

class UiElementInstance;

inline namespace Definitions {

// The animation with which a panel appears on the screen. Played backwards, it makes the panel disappear.
// Each of the flags Scale, Pivot, CanvasGroupFade and RotateZ enables the values below it.
struct UiAnimation {
  std::string Name;

  // If true, Ease defines the progress over time, otherwise Curve.
  bool UseEasing = false;
  Engine::Ease Ease = Engine::Ease::Linear;
  Engine::KeyCurve Curve = Engine::KeyCurve::EaseInOut(0, 0, 1, 1);

  bool Scale = false;
  Engine::Vec2 StartScale{0}, EndScale{0};
  bool Pivot = false;
  Engine::Vec2 StartPivot{0}, EndPivot{0};
  bool CanvasGroupFade = false;
  float StartAlpha = 0, EndAlpha = 0;
  // If true, RotationCurve defines the rotation in degrees for each progress from 0 to 1.
  bool RotateZ = false;
  Engine::KeyCurve RotationCurve = Engine::KeyCurve::EaseInOut(0, 0, 1, 0);

  float Duration = 0, Delay = 0;  // seconds of game time

  FIELDS(UseEasing, Ease, Curve, Scale, StartScale, EndScale, Pivot, StartPivot, EndPivot, CanvasGroupFade,
         StartAlpha, EndAlpha, RotateZ, RotationCurve, Duration, Delay)

  // Returns a routine for CoroutineDirector::StartCoroutine. `onComplete` is not called if the object is
  // destroyed during the animation.
  Engine::Routine Play(Engine::Ref<Engine::RectNode> object, bool backwards = false,
                       std::function<void()> onComplete = {}) const;
  // Spare: currently unused, kept for code outside this repository. Also calls the animation hooks of
  // `eventElement`, such as OnOpenAnimationBegin.
  Engine::Routine Play(Engine::Ref<Engine::RectNode> object, bool backwards, std::function<void()> onComplete,
                       UiElementInstance* eventElement) const;

  // Sets the object to the first frame of the animation.
  void SetInitialState(Engine::RectNode& object, bool backwards = false) const;
};

}  // namespace Definitions
}  // namespace Zelbrook::Vtui
