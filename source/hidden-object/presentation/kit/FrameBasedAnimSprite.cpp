/*
 * Runs a sprite with two independent motions: one changes its alpha, the other steps through its
 * frames. Animate connects them, because the start of its fade also starts the rotation and the
 * timer for the final fade. FadeOutAndDestroy ends the life of the node, so nothing may use the
 * sprite after that fade.
 */
#include "hidden-object/presentation/kit/FrameBasedAnimSprite.h"

#include "engine/canvas/CanvasMotions.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

using namespace Engine;

void FrameBasedAnimSprite::Animate(int index, double delay, double duration, double fadeSpeed,
                                   std::function<void(int)> onAnimStart) {
  fadeTween_.Kill();
  fadeTween_ = AlphaTo(*img, 1, fadeSpeed).Delay(delay).OnStart([=, this] {
    CallIfSet(onAnimStart, index);
    Start3D(0.1);
    After(duration, [this] { FadeOutAndDestroy(0.15); });
  });
}

void FrameBasedAnimSprite::Show() {
  img->Self().SetActive(true);
  img->SetColor({});
}

void FrameBasedAnimSprite::FadeIn(double delay) {
  fadeTween_ = AlphaTo(*img, 1, 0.5).Delay(delay);
}

void FrameBasedAnimSprite::FadeOutAndDestroy(double seconds) {
  // A fade-in that is still running would otherwise work against this one, as both change the
  // alpha.
  fadeTween_.Kill();
  fadeTween_ = AlphaTo(*img, 0, seconds).OnEnd([this] { Self().Destroy(); });
}

void FrameBasedAnimSprite::Start3D(double secondsUntilRotation) {
  // Only the count of turns begins again. The frame index is kept, so a restarted rotation
  // continues from the frame where it stopped.
  finishedRevolutions_ = 0;
  rotation_.Kill();
  if (frames.empty()) return;
  rotation_ = Every(0.02, [this] { rotate3D(); }).Delay(secondsUntilRotation).OnStart([this] { rotate3D(); });
}

void FrameBasedAnimSprite::rotate3D() {
  img->SetSprite(frames[nextFrame_]);
  if (++nextFrame_ < frames.size()) return;
  nextFrame_ = 0;
  // A turn of 30 frames takes about 0.6 seconds at 0.02 seconds a frame. With -1 the count, which
  // is at least 1 here, does not match and the rotation goes on.
  if (++finishedRevolutions_ == revolutions) rotation_.Kill();
}

void FrameBasedAnimSprite::stop3D() {
  rotation_.Kill();
  StopParticles();
}

void FrameBasedAnimSprite::StartParticles() {
  if (!psTrailWide) return;
  for (const auto& trail : {psTrailWide, psTrailSolid}) trail->Play();
}

void FrameBasedAnimSprite::StopParticles() {
  if (!psTrailWide) return;
  for (const auto& trail : {psTrailWide, psTrailSolid}) {
    trail->Stop();
    trail->Clear();
  }
}

void FrameBasedAnimSprite::HideTrail() {
  for (const auto& trail : {psTrailWide, psTrailSolid}) {
    if (trail) trail->Self().SetActive(false);
  }
}

}  // namespace HiddenObject
