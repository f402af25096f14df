#include "engine/canvas/Image.h"

#include <numbers>

namespace Engine {

void Image::SetSprite(SpriteRef newSprite) {
  if (sprite == newSprite) return;
  sprite = std::move(newSprite);
  MarkChanged();
}

void Image::SetFillAmount(float amount) {
  if (fillAmount == amount) return;
  fillAmount = amount;
  MarkChanged();
}

void Image::SetGradient(Gradient newGradient, const Color& from, const Color& to) {
  gradient = newGradient;
  color = from;
  secondColor = to;
  MarkChanged();
}

const Texture* Image::GetTexture() const {
  return sprite ? sprite->texture.get() : Texture::White().get();
}

Rect Image::DrawnRect() const {
  const Rect whole = Self().LocalRect();
  if (!keepsProportions || !sprite || whole.width <= 0 || whole.height <= 0) return whole;
  const Vec2 size = sprite->Size();
  const float scale = std::min(whole.width / size.x, whole.height / size.y);
  const Vec2 fitted = size * scale, corner = whole.Centre() - fitted / 2.f;
  return {corner.x, corner.y, fitted.x, fitted.y};
}

// Returns the part of the texture to draw. A negative width or height mirrors the sprite.
Rect Image::DrawnUv() const {
  Rect uv = sprite ? sprite->Uv() : Rect{0.5f, 0.5f, 0, 0};
  if (mirrored) uv = {uv.Right(), uv.y, -uv.width, uv.height};
  if (upsideDown) uv = {uv.x, uv.Top(), uv.width, -uv.height};
  return uv;
}

void Image::BuildQuads(QuadList& quads) {
  if (color.a <= 0 && gradient == Gradient::None) return;  // such an image is only there to receive taps
  if (kind == Kind::Sliced && sprite) {
    BuildSliced(quads);
  } else if (kind == Kind::Filled && fillAmount < 1) {
    BuildFilled(quads);
  } else {
    quads.push_back(Quad::Of(DrawnRect(), DrawnUv(), color));
  }
  if (gradient != Gradient::None) PaintGradient(quads);
}

void Image::PaintGradient(QuadList& quads) const {
  const Rect whole = DrawnRect();
  for (Quad& quad : quads) {
    for (Vertex& vertex : quad.corners) {
      const float share = gradient == Gradient::LeftToRight
                              ? (vertex.position.x - whole.x) / whole.width
                              : (whole.Top() - vertex.position.y) / whole.height;
      vertex.color = Mix(color, secondColor, share);
    }
  }
}

void Image::BuildSliced(QuadList& quads) const {
  const Rect place = Self().LocalRect(), uv = DrawnUv();
  // If the two borders of an axis don't fit into the rectangle, all borders are scaled down.
  const Vec4 wanted = sprite->border * borderScale;
  const float shrink = std::min({1.f, place.width / std::max(wanted.x + wanted.z, 1.f),
                                 place.height / std::max(wanted.y + wanted.w, 1.f)});
  const Vec4 border = wanted * shrink;
  const Vec2 texel = Vec2(uv.width, uv.height) / sprite->Size();
  const std::array<float, 4> x{place.x, place.x + border.x, place.Right() - border.z, place.Right()};
  const std::array<float, 4> y{place.y, place.y + border.y, place.Top() - border.w, place.Top()};
  const std::array<float, 4> u{uv.x, uv.x + sprite->border.x * texel.x,
                               uv.Right() - sprite->border.z * texel.x, uv.Right()};
  const std::array<float, 4> v{uv.Top(), uv.Top() - sprite->border.y * texel.y,
                               uv.y + sprite->border.w * texel.y, uv.y};
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      const Rect part{x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]};
      if (part.width <= 0 || part.height <= 0) continue;
      const Rect partUv{u[column], v[row + 1], u[column + 1] - u[column], v[row] - v[row + 1]};
      quads.push_back(Quad::Of(part, partUv, color));
    }
  }
}

void Image::BuildFilled(QuadList& quads) const {
  const float amount = std::clamp(fillAmount, 0.f, 1.f);
  if (amount == 0) return;
  if (fill == Fill::Clockwise) return BuildClockwise(quads);
  Rect place = DrawnRect(), uv = DrawnUv();
  if (fill == Fill::LeftToRight) {
    place.width *= amount;
    uv.width *= amount;
  } else {
    place.height *= amount;
    uv.y += uv.height * (1 - amount);
    uv.height *= amount;
  }
  quads.push_back(Quad::Of(place, uv, color));
}

// Draws the filled part as triangles between the centre and the edge, clockwise from the top. Each triangle
// ends at the next corner of the rectangle or where the filled part ends.
void Image::BuildClockwise(QuadList& quads) const {
  const Rect place = DrawnRect(), uv = DrawnUv();
  const auto at = [&](Vec2 p) {  // p ranges from -1 to 1 in x and y
    const Vec2 share = (p + Vec2(1)) / 2.f;
    return Vertex{{place.x + share.x * place.width, place.y + share.y * place.height},
                  {uv.x + share.x * uv.width, uv.Top() - share.y * uv.height},
                  color};
  };
  const auto edge = [](float turn) {
    const float angle = turn * 2 * std::numbers::pi_v<float>;
    const Vec2 direction{std::sin(angle), std::cos(angle)};
    return direction / std::max(std::abs(direction.x), std::abs(direction.y));
  };
  constexpr std::array<float, 6> turns{0, 0.125f, 0.375f, 0.625f, 0.875f, 1};
  for (size_t i = 0; i + 1 < turns.size() && turns[i] < fillAmount; ++i) {
    const Vertex centre = at({0, 0}), from = at(edge(turns[i])),
                 to = at(edge(std::min(turns[i + 1], fillAmount)));
    quads.push_back({{centre, from, to, to}});
  }
}

}  // namespace Engine
