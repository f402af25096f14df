/*
 * Chooses the backdrop's colour once, depending on the scene, and then fades it in to
 * `targetAlpha`.
 */
#include "hidden-object/presentation/panels/DisabledCloneBlurredCam.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/World.h"
#include "hidden-object/core/state/Consts.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr float kAlphaOverLevel = 0.9f;

}  // namespace

void DisabledCloneBlurredCam::Initialise() {
  // The stored colour also marks that the set-up is done, so OnStart doesn't repeat it after an
  // early call.
  if (normalColor_) return;
  normalColor_ = img_->color;
  if (World::Current().SceneName() == Consts::HOG_GAME_SCENE) {
    // Only the colour turns black. The current opacity stays, so the fade still starts from there.
    normalColor_ = Color{0, 0, 0, normalColor_->a};
    targetAlpha = kAlphaOverLevel;
    img_->SetColor(*normalColor_);
  }
  if (autoResize) Self().FillParent();
  if (autoFadeIn && !hasFixedAlpha_) FadeIn();
}

void DisabledCloneBlurredCam::FadeIn() {
  tween_.Kill();
  tween_ = AlphaTo(*img_, targetAlpha, fadeInDuration);
}

void DisabledCloneBlurredCam::Show() {
  RenderToTexture();
  // Needed in a level, where `targetAlpha` is only 0.9.
  img_->SetAlpha(1);
}

void DisabledCloneBlurredCam::RenderToTexture() {
  Initialise();
  // Must follow Initialise, which may just have started a fade-in.
  tween_.Kill();
  img_->SetColor(normalColor_->WithAlpha(targetAlpha));
}

void DisabledCloneBlurredCam::OnTap(const Pointer& pointer) {
  ReportInformation("DisabledCloneBlurredCam | OnCloneClicked");
  DisabledClone::OnTap(pointer);
}

}  // namespace HiddenObject
