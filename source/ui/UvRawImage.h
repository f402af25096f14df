#pragma once

#include "engine/canvas/RawImage.h"

namespace Zelbrook::Utils::inline Behaviours {

// Draws a part of a texture, optionally rotated by 90 degrees, for example one frame of a sprite sheet.
class UvRawImage : public Engine::RawImage {
 public:
  // Selects the part of the texture to show. All values are fractions of the texture's size, and the position
  // is measured from the top left corner. If `rotated` is true, the part's top edge is drawn along the
  // image's left side.
  void UpdateUvs(bool rotated, float width, float height, float xPosition, float yPosition);
  void ResetUvs() { UpdateUvs(false, 1, 1, 0, 0); }
  // Draws `copies` pictures side by side. Each one shows the part of the texture that UpdateUvs has selected.
  void RepeatHorizontally(int copies);

  static Engine::Vec2 RotateUv(Engine::Vec2 uv) { return {uv.y, -uv.x}; }

  // The texture coordinates of the image's corners, measured from the texture's bottom left: bottom left, top
  // left, top right, bottom right.
  const std::array<Engine::Vec2, 4>& Uvs() const { return uvs_; }

 protected:
  void BuildQuads(Engine::QuadList& quads) override;

 private:
  std::array<Engine::Vec2, 4> uvs_{{{0, 0}, {0, 1}, {1, 1}, {1, 0}}};
  int copies_ = 1;
};

}  // namespace Zelbrook::Utils::inline Behaviours
