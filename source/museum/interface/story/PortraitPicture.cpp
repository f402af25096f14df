#include "museum/interface/story/PortraitPicture.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Returns a value, such as the position, at a point of the quad. (0, 0) is the lower left corner and (1, 1)
// the upper right one.
Vec2 Interpolate(const Quad& quad, Vec2 Vertex::* value, float x, float y) {
  const auto& [lowLeft, topLeft, topRight, lowRight] = quad.corners;
  return glm::mix(glm::mix(lowLeft.*value, lowRight.*value, x), glm::mix(topLeft.*value, topRight.*value, x),
                  y);
}

}  // namespace

void PortraitPicture::SetPosture(const Posture& posture) {
  posture_ = posture;
  if (IsEnabled()) MarkChanged();
}

// Divides the picture into a grid of small quads, so that the bent face looks smooth.
void PortraitPicture::BuildQuads(QuadList& quads) {
  constexpr float kCell = 60;
  constexpr int kMaxColumns = 12;
  SpritesheetUiImage::BuildQuads(quads);
  if (quads.empty()) return;
  const Quad whole = quads.back();
  quads.pop_back();
  const RectNode& rect = Self();
  const RectNode& parent = *rect.ParentRect();
  const bool isPart = parent.Get<PortraitPicture>() != nullptr;
  // The position of this picture in the portrait, which is the parent if this is only a part of the face.
  const Vec2 offset =
      isPart ? (glm::mix(rect.AnchorMin(), rect.AnchorMax(), rect.Pivot()) - parent.Pivot()) * parent.Size()
             : Vec2(0);
  const float height = isPart ? parent.Size().y : rect.Size().y;
  const int columns = std::clamp(static_cast<int>(std::ceil(rect.Size().x / kCell)), 1, kMaxColumns),
            rows = std::max(1, static_cast<int>(std::ceil(rect.Size().y / kCell)));
  const auto makeVertex = [&](int column, int row) {
    const float x = static_cast<float>(column) / static_cast<float>(columns),
                y = static_cast<float>(row) / static_cast<float>(rows);
    const Vec2 position = Interpolate(whole, &Vertex::position, x, y);
    return Vertex{Bend(position + offset, height) - offset, Interpolate(whole, &Vertex::uv, x, y),
                  whole.corners[0].color};
  };
  std::array<Vertex, kMaxColumns + 1> below, above;
  for (int column = 0; column <= columns; ++column) below[column] = makeVertex(column, 0);
  for (int row = 1; row <= rows; ++row, std::swap(below, above)) {
    for (int column = 0; column <= columns; ++column) above[column] = makeVertex(column, row);
    for (int column = 0; column < columns; ++column)
      quads.push_back({{below[column], above[column], above[column + 1], below[column + 1]}});
  }
}

// Returns the new position of a point of the portrait. Positions are relative to the middle of the lower
// edge.
Vec2 PortraitPicture::Bend(Vec2 place, float height) const {
  constexpr Vec2 kNeck{0.02f, 0.25f}, kFace{0.02f, 0.52f}, kFaceSize{0.25f, 0.35f};
  constexpr float kChin = 0.17f, kCheeks = 0.42f, kShortened = 0.6f;
  Vec2 at = place / height;
  const Vec2 fromFace = (at - kFace) / kFaceSize;
  const float face = std::max(0.f, 1 - glm::dot(fromFace, fromFace)),
              head = glm::smoothstep(kChin, kCheeks, at.y);
  at.x += posture_.turn * face * face;
  at.y -= posture_.bow * head * (1 + kShortened * (at.y - kNeck.y));
  // The cosine, approximated for small angles.
  const float angle = glm::radians(posture_.tilt) * head, straight = 1 - angle * angle / 2;
  const Vec2 fromNeck = at - kNeck;
  at = kNeck + Vec2(fromNeck.x * straight - fromNeck.y * angle, fromNeck.x * angle + fromNeck.y * straight);
  at.x += posture_.lean * at.y;
  at.y *= 1 + posture_.rise;
  return at * height;
}

}  // namespace Vantorel::Museum
