#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/input/Input.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// The backdrop of a panel. It fades in, blocks taps on everything behind it and reports them through
// `onClick`. The templates "hidden-object/panels/backdrop" and "hidden-object/panels/blurred-backdrop"
// contain it.
class DisabledClone : public Engine::Widget, public Engine::PressListener {
 public:
  float alpha = 0.85f;  // opacity after the fade-in
  Action onClick;
  FIELDS(alpha)

  // Makes the backdrop black with this opacity at once. It no longer fades in by itself.
  void SetAlpha(float alpha);
  void fadeOut(double initialDelay, double duration, Action onFadeFinished = {});

 protected:
  void OnCreate() override;
  void OnStart() override;
  void OnTap(const Engine::Pointer&) override { CallIfSet(onClick); }

  Engine::Ref<Engine::Graphic> img_;
  Engine::Motion tween_;
  bool hasFixedAlpha_ = false;
};

}  // namespace HiddenObject
