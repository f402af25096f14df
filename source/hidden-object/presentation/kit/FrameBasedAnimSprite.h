#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Particles.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// A rotating coin, star or bolt, which is animated frame by frame. It can have trails of particles. It
// destroys itself when it has faded out.
class FrameBasedAnimSprite : public Engine::Widget {
 public:
  Engine::Ref<Engine::Image> img;
  std::vector<Engine::SpriteRef> frames;
  Engine::Ref<Engine::Particles> psTrailWide, psTrailSolid;  // set both or neither
  int revolutions = -1;                                      // -1 rotates it endlessly
  FIELDS(img, frames, psTrailWide, psTrailSolid, revolutions)

  // Plays the complete animation: after the delay, the sprite fades in, rotates for `duration` seconds and
  // fades out.
  void Animate(int index, double delay, double duration, double fadeSpeed,
               std::function<void(int)> onAnimStart = {});

  void Show();
  void FadeIn(double delay);
  void FadeOut() { FadeOutAndDestroy(0.5); }

  // Starts the rotation after a delay.
  void Start3D(double secondsUntilRotation);

  void StartParticles();
  void StopParticles();
  void HideTrail();

  // Spare: not called in this repository, but code outside it may use these functions.
  void stop3D();
  void ForceStop3D() { Self().Destroy(); }

 private:
  void OnCreate() override { img->SetAlpha(0); }
  // Shows the next frame of the rotation.
  void rotate3D();
  void FadeOutAndDestroy(double seconds);

  size_t nextFrame_ = 0;
  int finishedRevolutions_ = 0;
  Engine::Motion fadeTween_, rotation_;
};

}  // namespace HiddenObject
