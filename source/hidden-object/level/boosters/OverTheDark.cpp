/*
 * Moves its node to the overlay and keeps it aligned with the picture there.
 */
#include "hidden-object/level/boosters/OverTheDark.h"

namespace HiddenObject {

using namespace Engine;

void OverTheDark::OnCreate() {
  scene_ = Self().GetInParents<SceneView>();
  Self().SetParent(*scene_->overlay);
  Self().SetSize(scene_->SceneSize());
  OnLateFrame();
}

void OverTheDark::OnLateFrame() {
  const Rect scene = scene_->effects->ScreenRect();
  // A picture 1000 wide that covers 2000 on the screen, under an overlay scale of 2, gives 2000 /
  // 1000 / 2 = 1.
  Self().SetScale(scene.Size() / scene_->SceneSize() / scene_->overlay->ToScreen().xAxis.x);
  Self().SetScreenPosition(scene.Centre());
}

}  // namespace HiddenObject
