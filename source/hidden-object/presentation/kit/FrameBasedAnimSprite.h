#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Particles.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// A turning coin, star or bolt, shown as a flip-book. It may drag trails, and removes itself when it has
// faded out.
class FrameBasedAnimSprite : public Engine::Widget {
 public:
  Engine::Ref<Engine::Image> img;
  std::vector<Engine::SpriteRef> frames;
  Engine::Ref<Engine::Particles> psTrailWide, psTrailSolid;  // both or none
  int revolutions = -1;                                      // endless
  FIELDS(img, frames, psTrailWide, psTrailSolid, revolutions)

  // One whole appearance: fades in after the delay, turns, stays and vanishes.
  void Animate(int idx, double delay, double duration, double fadeSpeed,
               std::function<void(int)> onAnimStart = {});

  void Show();
  void FadeIn(double delay);
  void FadeOut() { Vanish(0.5); }

  void Start3D(double delay);
  void ForceStop3D() { Self().Destroy(); }

  void StartParticles();
  void StopParticles();
  void HideTrail();

  // Spare: nothing calls these at present.
  void stop3D();

 private:
  void OnCreate() override { img->SetAlpha(0); }
  void rotate3D();
  void Vanish(double seconds);

  size_t nextFrame_ = 0;
  int revIDX_ = 0;
  Engine::Motion fadeTween_, turning_;
};

}  // namespace HiddenObject
