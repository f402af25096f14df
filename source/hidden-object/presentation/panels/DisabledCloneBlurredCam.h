#pragma once

#include "hidden-object/presentation/panels/DisabledClone.h"

namespace HiddenObject {

// The backdrop of stores and reward screens, "hidden-object/panels/store-backdrop": the museum blurred, or
// nearly black over a level, where nothing is to be found while the clock stands still.
class DisabledCloneBlurredCam : public DisabledClone {
 public:
  bool autoFadeIn = true, autoResize = true;
  double fadeInDuration = 0.5;
  float targetAlpha = 1;
  FIELDS(autoFadeIn, autoResize, fadeInDuration, targetAlpha)

  // At its start, unless it was called before.
  void Initialise();
  void FadeIn();
  // Opaque, at once.
  void Show();
  // In its own colour again, at once.
  void RenderToTexture();

 private:
  void OnStart() override { Initialise(); }
  void OnTap(const Engine::Pointer& pointer) override;

  std::optional<Engine::Color> color_;
};

}  // namespace HiddenObject
