#include "hidden-object/presentation/popups/BasePopOver.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/Shared.h"
#include "hidden-object/presentation/kit/MeshTextProEffectUtil.h"

namespace HiddenObject {

using namespace Engine;

void BasePopOver::Flash(const std::string& words) {
  hideCo_.Stop();
  for (Motion& motion : motions_) motion.Kill();
  for (const auto& field : {txt, txtInner}) {
    if (!field) continue;
    MeshTextProEffectUtil::Reset(*field);
    field->SetText(words);
  }
  Self().SetActive(true);
  motions_ = {ScaleTo(Self(), 1.f, 0.45).From(0.2f).Eased(Ease::BackEaseOut)};
  hideCo_ = StartRoutine(Hide());
}

Routine BasePopOver::Hide() {
  co_await Seconds{waitTime};
  motions_.push_back(MeshTextProEffectUtil::Hide(*txt, efxDuration));
  if (txtInner) motions_.push_back(MeshTextProEffectUtil::Hide(*txtInner, efxDuration));
  OnFading();
  co_await Seconds{efxDuration};
  Self().SetActive(false);
}

}  // namespace HiddenObject
