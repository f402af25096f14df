#include "hidden-object/level/panels/widgets/BtnActivatorToggle.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

void BtnActivatorToggle::Show(bool live) {
  btn->SetInteractable(live);
  uiShiny->SetEnabled(live);
  Self().SetTint(live ? Color{} : inActiveColor);
  scalePulse_.Kill();
  Self().SetExtraScale(1);
  if (live)
    scalePulse_ = ExtraScaleTo(Self(), 1.04f, 0.55).Eased(Ease::QuadEaseInOut).Loops(-1).BackAndForth();
}

}  // namespace HiddenObject
