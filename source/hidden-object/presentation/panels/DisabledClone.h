#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/input/Input.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// The backdrop of a panel: it fades in, keeps taps from what lies below and reports them. Ready to use as
// "hidden-object/panels/backdrop" and "hidden-object/panels/blurred-backdrop".
class DisabledClone : public Engine::Widget, public Engine::PressListener {
 public:
  float alpha = 0.85f;  // that it fades in to, at its start
  Action onClick;
  FIELDS(alpha)

  // Black with that alpha, at once and for good.
  void SetAlpha(float alpha);
  void fadeOut(double initialDelay, double duration, Action onFadeFinished = {});

 protected:
  void OnCreate() override;
  void OnStart() override;
  void OnTap(const Engine::Pointer&) override { CallIfSet(onClick); }

  Engine::Ref<Engine::Graphic> img_;
  Engine::Motion tween_;
  bool steered_ = false;
};

}  // namespace HiddenObject
