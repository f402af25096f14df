/*
 * In each late frame, copies the mask's screen scale and light position to its node, dividing out
 * the scale of the parent.
 */
#include "hidden-object/level/boosters/MoveFlashlight.h"

namespace HiddenObject {

void MoveFlashlight::OnLateFrame() {
  Self().SetScale(mask->Self().ToScreen().xAxis.x / Self().ParentRect()->ToScreen().xAxis.x);
  Self().SetScreenPosition(mask->LightScreenPosition());
}

}  // namespace HiddenObject
