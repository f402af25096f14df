/*
 * Applies one flag to the button's input, shine, tint and pulse together, so that they change as
 * one.
 */
#include "hidden-object/level/panels/widgets/BtnActivatorToggle.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

void BtnActivatorToggle::SetButtonEnabledAndShining(bool isEnabled) {
  btn->SetInteractable(isEnabled);
  uiShiny->SetEnabled(isEnabled);
  Self().SetTint(isEnabled ? Color{} : inActiveColor);
  // The pulse loops without end, so it is stopped before the scale returns to 1.
  scalePulse_.Kill();
  Self().SetExtraScale(1);
  if (isEnabled)
    scalePulse_ = ExtraScaleTo(Self(), 1.04f, 0.55).Eased(Ease::QuadEaseInOut).Loops(-1).BackAndForth();
}

}  // namespace HiddenObject
