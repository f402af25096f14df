/*
 * Keeps at most one backdrop under this node, because creating one destroys the previous one
 * first. The copy is then moved behind its siblings, since it would otherwise cover the content
 * that it should sit behind.
 */
#include "hidden-object/presentation/spare/BlurredBG.h"

#include "engine/scene/Template.h"
#include "hidden-object/presentation/panels/DisabledClone.h"

namespace HiddenObject {

using namespace Engine;

Graphic& BlurredBG::createBluredBG(Action onSelected) {
  destroyBlurredBG();
  auto& backdrop = Template::Load("hidden-object/panels/blurred-backdrop")->Copy<DisabledClone>(Self());
  backdrop.onClick = std::move(onSelected);
  background_ = backdrop.Self();
  background_->MoveBehindSiblings();
  return *Ref(background_->Get<Graphic>());
}

void BlurredBG::destroyBlurredBG() {
  if (background_) background_->Destroy();
}

}  // namespace HiddenObject
