#include "engine/canvas/effects/GraphicEffect.h"

namespace Engine {

void GraphicEffect::OnEnable() {
  graphic_ = Self().Get<Graphic>();
  if (graphic_) {
    graphic_->AddEffect(*this);
  } else {
    ReportWarning("{} of \"{}\" has no image or text beside it", TypeName(), Self().Path());
  }
}

void GraphicEffect::OnDisable() {
  if (graphic_) graphic_->RemoveEffect(*this);
}

}  // namespace Engine
