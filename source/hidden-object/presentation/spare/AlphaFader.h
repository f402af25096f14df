#pragma once

#include "engine/canvas/Graphic.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Fades several pictures and texts of a panel together, and also the panel's backdrop.
class AlphaFader : public Engine::Widget {
 public:
  std::vector<Engine::Ref<Engine::RectNode>> transforms;
  Engine::Ref<Engine::Graphic> disabledClone;  // optional
  FIELDS(transforms, disabledClone)

  void fade(float alpha);
  void setToTransparent();
  void FadeIn(double duration);
  void FadeOut(Action onFadeComplete, double duration);

 private:
  void Fade(float from, float to, double duration, Action onFadeComplete);

  Engine::Motion tween_, disTween_;
};

}  // namespace HiddenObject
