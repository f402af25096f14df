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

// Rotates the point around the centre. The sine and the cosine are approximated for small angles.
Vec2 RotateSlightly(Vec2 point, Vec2 centre, float radians) {
  const float sine = radians, cosine = 1 - radians * radians / 2;
  const Vec2 arm = point - centre;
  return centre + Vec2(arm.x * cosine - arm.y * sine, arm.x * sine + arm.y * cosine);
}

// The following positions are fractions of the portrait's height.

// Returns 1 in the middle of the face and 0 outside of it.
float CloseToMiddleOfFace(Vec2 point) {
  constexpr Vec2 kMiddle{0.02f, 0.52f}, kSize{0.25f, 0.35f};
  const Vec2 fromMiddle = (point - kMiddle) / kSize;
  return std::max(0.f, 1 - glm::dot(fromMiddle, fromMiddle));
}

// Returns where a point of the portrait is when the head has turned, bowed and tilted.
Vec2 MoveWithHead(Vec2 point, const Posture& posture) {
  constexpr Vec2 kNeck{0.02f, 0.25f};
  constexpr float kChinHeight = 0.17f, kCheekHeight = 0.42f, kForeshortening = 0.6f;
  const float faceWeight = CloseToMiddleOfFace(point);
  const float headWeight = glm::smoothstep(kChinHeight, kCheekHeight, point.y);
  point.x += posture.turn * faceWeight * faceWeight;
  point.y -= posture.bow * headWeight * (1 + kForeshortening * (point.y - kNeck.y));
  return RotateSlightly(point, kNeck, glm::radians(posture.tilt) * headWeight);
}

// Returns the number of grid cells along one side of the picture. The cells are small, so that the picture
// looks smooth when the posture bends it.
int CellsForSmoothBend(float length) {
  constexpr float kCellSize = 60;
  return std::max(1, static_cast<int>(std::ceil(length / kCellSize)));
}

}  // namespace

struct PortraitPicture::PositionInPortrait {
  Vec2 offset;
  float portraitHeight;
};

void PortraitPicture::SetPosture(const Posture& posture) {
  posture_ = posture;
  if (IsEnabled()) MarkChanged();
}

// Returns where this picture is in the portrait. If it shows only a part of the face, such as the mouth, the
// portrait is the parent's picture. Otherwise this picture is the portrait itself.
PortraitPicture::PositionInPortrait PortraitPicture::FindPositionInWholePortrait() const {
  const RectNode& rect = Self();
  const RectNode& parent = *rect.ParentRect();
  const bool isPartOfFace = parent.Get<PortraitPicture>() != nullptr;
  if (!isPartOfFace) return {Vec2(0), rect.Size().y};
  const Vec2 anchor = glm::mix(rect.AnchorMin(), rect.AnchorMax(), rect.Pivot());
  return {(anchor - parent.Pivot()) * parent.Size(), parent.Size().y};
}

// Divides the picture into a grid of small quads. The character's posture, such as a tilted head, moves the
// corners of these quads.
void PortraitPicture::BuildQuads(QuadList& quads) {
  SpritesheetUiImage::BuildQuads(quads);
  if (quads.empty()) return;
  const Quad pictureInNeutralPosture = quads.back();
  quads.pop_back();

  const Vec2 size = Self().Size();
  const int columns = std::min(CellsForSmoothBend(size.x), kMaxColumns);
  const int rows = CellsForSmoothBend(size.y);
  AddGridOfBentPicture(pictureInNeutralPosture, columns, rows, quads);
}

void PortraitPicture::AddGridOfBentPicture(const Quad& flatPicture, int columns, int rows,
                                           QuadList& quads) const {
  const auto [offset, portraitHeight] = FindPositionInWholePortrait();
  std::array<Vertex, kMaxColumns + 1> lowerRow, upperRow;
  const auto fillRow = [&](auto& vertices, int row) {
    const float y = static_cast<float>(row) / static_cast<float>(rows);
    for (int column = 0; column <= columns; ++column) {
      const float x = static_cast<float>(column) / static_cast<float>(columns);
      const Vec2 flatPosition = Interpolate(flatPicture, &Vertex::position, x, y);
      const Vec2 bentPosition = ApplyPosture(flatPosition + offset, portraitHeight) - offset;
      vertices[column] = {bentPosition, Interpolate(flatPicture, &Vertex::uv, x, y),
                          flatPicture.corners[0].color};
    }
  };
  fillRow(lowerRow, 0);
  for (int row = 1; row <= rows; ++row) {
    fillRow(upperRow, row);
    for (int column = 0; column < columns; ++column)
      quads.push_back({{lowerRow[column], upperRow[column], upperRow[column + 1], lowerRow[column + 1]}});
    std::swap(lowerRow, upperRow);
  }
}

// Returns where a point of the portrait is when the posture has bent it. Positions are relative to the middle
// of the lower edge.
Vec2 PortraitPicture::ApplyPosture(Vec2 pointInPortrait, float portraitHeight) const {
  Vec2 point = MoveWithHead(pointInPortrait / portraitHeight, posture_);
  point.x += posture_.lean * point.y;
  point.y *= 1 + posture_.rise;
  return point * portraitHeight;
}

}  // namespace Vantorel::Museum
