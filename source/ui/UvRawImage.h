#pragma once

#include "engine/canvas/RawImage.h"

namespace Zelbrook::Utils::inline Behaviours {

// Draws any part of a texture, upright or turned by a quarter: one frame of a sprite sheet, for instance.
class UvRawImage : public Engine::RawImage {
 public:
  // Shows a part of this size at this distance from the texture's left and top edge, all as shares of the
  // texture. Rotated, the part's top edge lies along the image's left side.
  void UpdateUvs(bool rotated, float width, float height, float xPosition, float yPosition);
  // Shows the whole texture.
  void ResetUvs() { UpdateUvs(false, 1, 1, 0, 0); }
  // Draws it that many times side by side.
  void SetColumns(int columns);

  static Engine::Vec2 RotateUv(Engine::Vec2 uv) { return {uv.y, -uv.x}; }

  // Places in the texture, from its bottom left, of the corners: bottom left, top left, top right, bottom
  // right.
  const std::array<Engine::Vec2, 4>& Uvs() const { return uvs_; }

 protected:
  void BuildQuads(Engine::QuadList& quads) override;

 private:
  std::array<Engine::Vec2, 4> uvs_{{{0, 0}, {0, 1}, {1, 1}, {1, 0}}};
  int columns_ = 1;
};

}  // namespace Zelbrook::Utils::inline Behaviours
