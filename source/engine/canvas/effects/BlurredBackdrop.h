#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/render/Texture.h"

namespace Engine {

// Shows a blurred and darkened picture of everything behind its rectangle, taken when this component appears.
// The picture fades in. It is released when the component is disabled or destroyed.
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
  float visibility_ = 0;
};

}  // namespace Engine
