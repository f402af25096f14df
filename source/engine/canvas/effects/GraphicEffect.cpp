/*
 * Attaches an effect to the graphic of its node while the effect is enabled, and warns if there is
 * none.
 */
#include "engine/canvas/effects/GraphicEffect.h"

namespace Engine {

void GraphicEffect::OnEnable() {
  graphic_ = Self().Get<Graphic>();
  if (graphic_) {
    graphic_->AddEffect(*this);
  } else {
    ReportWarning("{} on \"{}\" has no effect: the node has no image, text or other graphic", TypeName(),
                  Self().Path());
  }
}

void GraphicEffect::OnDisable() {
  if (graphic_) graphic_->RemoveEffect(*this);
}

}  // namespace Engine
