#include "hidden-object/presentation/spare/BlurredBG.h"

#include "engine/scene/Template.h"
#include "hidden-object/presentation/panels/DisabledClone.h"

namespace HiddenObject {

using namespace Engine;

Graphic& BlurredBG::createBluredBG(Action onSelected) {
  destroyBlurredBG();
  auto& backdrop = Template::Load("hidden-object/panels/blurred-backdrop")->Copy<DisabledClone>(Self());
  backdrop.onClick = std::move(onSelected);
  blurred_ = backdrop.Self();
  blurred_->MoveToFront();
  return *Ref(blurred_->Get<Graphic>());
}

void BlurredBG::destroyBlurredBG() {
  if (blurred_) blurred_->Destroy();
}

}  // namespace HiddenObject
