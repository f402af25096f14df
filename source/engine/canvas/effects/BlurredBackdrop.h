#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/render/Texture.h"

namespace Engine {

// Shows what lies behind its rectangle as it was when this appeared, blurred and darkened. It fades in, and
// lets go of the picture when it is hidden or destroyed.
class BlurredBackdrop : public Graphic {
 public:
  BlurredBackdrop() { color = {0.5f, 0.5f, 0.5f, 1}; }

  float blurRadius = 16;
  float fadeDuration = 0.6f;
  FIELDS_OF(Graphic, blurRadius, fadeDuration)

 private:
  void OnLateFrame() override;
  void OnDisable() override;
  void BuildQuads(QuadList& quads) override;
  void Draw(DrawList& list, const DrawList::Look& look, const QuadList& quads,
            const Rect& bounds) const override;
  const Texture* GetTexture() const override { return picture_.get(); }

  std::shared_ptr<Texture> picture_;
  float shown_ = 0;
};

}  // namespace Engine
