#include "engine/canvas/Image.h"

#include <numbers>

namespace Engine {
namespace {

struct EdgeWidths {
  float left, bottom, right, top;
};
EdgeWidths ToEdgeWidths(const Vec4& widths) {
  return {.left = widths.x, .bottom = widths.y, .right = widths.z, .top = widths.w};
}

// Returns the widths of the border that is drawn. If the wanted border is wider or higher than the image, all
// its widths are reduced by the same factor.
EdgeWidths ShrinkToFit(const Vec4& wantedWidths, Vec2 imageSize) {
  const auto [left, bottom, right, top] = ToEdgeWidths(wantedWidths);
  const float factor =
      std::min({1.f, imageSize.x / std::max(left + right, 1.f), imageSize.y / std::max(bottom + top, 1.f)});
  return ToEdgeWidths(wantedWidths * factor);
}

// Returns a point on the edge of the square from (-1, -1) to (1, 1). The turn is clockwise from the middle of
// the top edge: 0.25 is the middle of the right edge, and 1 is the top again.
Vec2 PointOnSquareEdge(float turn) {
  const float angle = turn * 2 * std::numbers::pi_v<float>;
  const Vec2 direction{std::sin(angle), std::cos(angle)};
  return direction / std::max(std::abs(direction.x), std::abs(direction.y));
}

}  // namespace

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
  const Rect target = Self().LocalRect();
  if (!keepsProportions || !sprite || target.width <= 0 || target.height <= 0) return target;
  const Vec2 size = sprite->Size();
  const float scale = std::min(target.width / size.x, target.height / size.y);
  const Vec2 fitted = size * scale, corner = target.Centre() - fitted / 2.f;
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
    BuildNineSlicedImage(quads);
  } else if (kind == Kind::Filled && fillAmount < 1) {
    BuildPartlyFilledImage(quads);
  } else {
    quads.push_back(Quad::Of(DrawnRect(), DrawnUv(), color));
  }
  if (gradient != Gradient::None) PaintGradient(quads);
}

void Image::PaintGradient(QuadList& quads) const {
  const Rect target = DrawnRect();
  for (Quad& quad : quads) {
    for (Vertex& vertex : quad.corners) {
      const float fraction = gradient == Gradient::LeftToRight
                                 ? (vertex.position.x - target.x) / target.width
                                 : (target.Top() - vertex.position.y) / target.height;
      vertex.color = Mix(color, secondColor, fraction);
    }
  }
}

void Image::BuildNineSlicedImage(QuadList& quads) const {
  const Rect target = Self().LocalRect(), uv = DrawnUv();
  const EdgeWidths spriteBorder = ToEdgeWidths(sprite->border),
                   drawnBorder = ShrinkToFit(sprite->border * borderScale, target.Size());
  const Vec2 uvPerPixel = Vec2(uv.width, uv.height) / sprite->Size();
  // The lines that divide the rectangle and the texture into three columns and three rows.
  const std::array<float, 4> columnX{target.x, target.x + drawnBorder.left,
                                     target.Right() - drawnBorder.right, target.Right()};
  const std::array<float, 4> rowY{target.y, target.y + drawnBorder.bottom, target.Top() - drawnBorder.top,
                                  target.Top()};
  const std::array<float, 4> columnU{uv.x, uv.x + spriteBorder.left * uvPerPixel.x,
                                     uv.Right() - spriteBorder.right * uvPerPixel.x, uv.Right()};
  const std::array<float, 4> rowV{uv.Top(), uv.Top() - spriteBorder.bottom * uvPerPixel.y,
                                  uv.y + spriteBorder.top * uvPerPixel.y, uv.y};
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      const Rect part{columnX[column], rowY[row], columnX[column + 1] - columnX[column],
                      rowY[row + 1] - rowY[row]};
      if (part.width <= 0 || part.height <= 0) continue;
      const Rect partUv{columnU[column], rowV[row + 1], columnU[column + 1] - columnU[column],
                        rowV[row] - rowV[row + 1]};
      quads.push_back(Quad::Of(part, partUv, color));
    }
  }
}

void Image::BuildPartlyFilledImage(QuadList& quads) const {
  const float amount = std::clamp(fillAmount, 0.f, 1.f);
  if (amount == 0) return;
  if (fill == Fill::Clockwise) return BuildClockwiseFill(quads);
  Rect rect = DrawnRect(), uv = DrawnUv();
  if (fill == Fill::LeftToRight) {
    rect.width *= amount;
    uv.width *= amount;
  } else if (fill == Fill::BottomToTop) {
    const float uvHeightOfHiddenTop = uv.height * (1 - amount);
    rect.height *= amount;
    uv.y += uvHeightOfHiddenTop;
    uv.height *= amount;
  }
  quads.push_back(Quad::Of(rect, uv, color));
}

// Draws the filled part as triangles between the centre and the edge, clockwise from the top. Each triangle
// ends at the next corner of the rectangle or where the filled part ends.
void Image::BuildClockwiseFill(QuadList& quads) const {
  const Rect target = DrawnRect(), uv = DrawnUv();
  const auto vertexAt = [&](Vec2 pointInSquare) {  // from -1 to 1 in x and y
    const Vec2 fraction = (pointInSquare + Vec2(1)) / 2.f;
    return Vertex{{target.x + fraction.x * target.width, target.y + fraction.y * target.height},
                  {uv.x + fraction.x * uv.width, uv.Top() - fraction.y * uv.height},
                  color};
  };
  constexpr std::array<float, 6> fillAmountsAtTopAndCorners{0, 0.125f, 0.375f, 0.625f, 0.875f, 1};
  for (size_t i = 0; i + 1 < fillAmountsAtTopAndCorners.size(); ++i) {
    const float triangleStart = fillAmountsAtTopAndCorners[i],
                triangleEnd = std::min(fillAmountsAtTopAndCorners[i + 1], fillAmount);
    if (triangleStart >= fillAmount) break;
    constexpr Vec2 kCentreOfSquare(0);
    const Vertex centre = vertexAt(kCentreOfSquare), start = vertexAt(PointOnSquareEdge(triangleStart)),
                 end = vertexAt(PointOnSquareEdge(triangleEnd));
    const Quad triangle{{centre, start, end, end}};
    quads.push_back(triangle);
  }
}

}  // namespace Engine
