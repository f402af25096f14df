#pragma once

#include "hidden-object/presentation/panels/DisabledClone.h"

namespace HiddenObject {

// The backdrop of stores and reward screens. It shows the museum blurred. In a level it is almost black, so
// that the player can't search for items while the clock is paused. Its template is
// "hidden-object/panels/store-backdrop".
class DisabledCloneBlurredCam : public DisabledClone {
 public:
  bool autoFadeIn = true, autoResize = true;
  double fadeInDuration = 0.5;
  float targetAlpha = 1;
  FIELDS(autoFadeIn, autoResize, fadeInDuration, targetAlpha)

  // OnStart() calls this function. Call it earlier if the backdrop is needed before that; later calls do
  // nothing.
  void Initialise();
  void FadeIn();
  // Makes the backdrop opaque at once.
  void Show();
  // Ends a fade of the backdrop, and immediately shows it in its usual colour with the opacity `targetAlpha`.
  // In spite of its name, this function doesn't render to a texture.
  void RenderToTexture();

 private:
  void OnStart() override { Initialise(); }
  void OnTap(const Engine::Pointer& pointer) override;

  std::optional<Engine::Color> normalColor_;
};

}  // namespace HiddenObject
