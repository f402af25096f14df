#include "museum/Trimming.h"

#include <optional>

namespace ContentBuilder {

namespace {

constexpr float stripWidthMetres = 0.04f, safetyMarginMetres = 0.02f;
// The game shows the picture of a piece of furniture on the sides of a box. A side can be cut into smaller
// rectangles, to leave out transparent areas. Each cut must remove more transparent area than this, in square
// metres. For a smaller area, drawing four more corners takes more time than the cut saves.
constexpr float smallestAreaWorthCutting = 0.3f;

// A rectangle on a side of the furniture's box. The side is divided into narrow vertical strips. `left` and
// `right` are counted in strips from the side's left edge. `bottom` and `top` are fractions of the side's
// height, from 0 to 1.
struct Rectangle {
  int left = 0, right = 0;
  float bottom = 1, top = 0;

  bool IsEmpty() const { return left == right; }

  // Extends the rectangle so that it contains the part of a vertical strip between `stripBottom` and
  // `stripTop`. `strip` is the index of this strip, which must be to the right of the rectangle.
  void ExtendTo(int strip, float stripBottom, float stripTop) {
    if (IsEmpty()) left = strip;
    right = strip + 1;
    bottom = std::min(bottom, stripBottom);
    top = std::max(top, stripTop);
  }
};

// Returns a matrix that converts an offset in the painted picture to an offset on a side of the furniture's
// box. In the picture, the offset is in metres (see ProjectOntoPicture). On the side of the box, it is in
// fractions of the side's width and height.
glm::mat2 MatrixFromMetresToFractionOfSide(const Quad& side) {
  return glm::inverse(glm::mat2(ProjectOntoPicture(side.widthEdge), ProjectOntoPicture(side.heightEdge)));
}

// Returns the size of the margin that remains around each visible pixel when transparent areas are cut away.
// It is given in fractions of the width and height of a side of the furniture's box.
vec2 SafetyMarginAroundPixel(const glm::mat2& metresToFractionOfSide) {
  const vec2 extentOfOneMetre = glm::abs(metresToFractionOfSide[0]) + glm::abs(metresToFractionOfSide[1]);
  return safetyMarginMetres * extentOfOneMetre;
}

// Cuts a side of the furniture's box into pieces without large transparent areas. For this, it divides the
// side into narrow vertical strips, and finds for each of them the part of its height in which the painted
// picture is visible.
class TransparentAreaCutter {
 public:
  TransparentAreaCutter(const Quad& sideOfModel, const ModelSprite& sprite)
      : sideOfModel_(sideOfModel),
        verticalStrips_(1 + static_cast<size_t>(glm::length(sideOfModel.widthEdge) / stripWidthMetres)),
        areaOfStrip_(glm::length(sideOfModel.widthEdge) * glm::length(sideOfModel.heightEdge) /
                     static_cast<float>(StripCount())) {
    MarkVisibleAreas(sprite);
  }

  // Returns the rectangle around everything visible, cut into pieces that leave out large transparent areas.
  // The rectangle stays whole if cuts would cause visible gaps in the picture.
  std::vector<Rectangle> FindVisibleRectangles() const {
    const Rectangle visible = RectangleAroundVisiblePart(0, StripCount());
    if (visible.IsEmpty()) return {};
    if (WouldCutsLeaveVisibleGaps()) return {visible};
    std::vector<Rectangle> pieces;
    AddInPieces(visible, pieces);
    return pieces;
  }

  Quad PartOfSide(const Rectangle& part) const {
    const vec3 oneStrip = sideOfModel_.widthEdge / static_cast<float>(StripCount());
    return {sideOfModel_.corner + oneStrip * static_cast<float>(part.left) +
                sideOfModel_.heightEdge * part.bottom,
            oneStrip * static_cast<float>(part.right - part.left),
            sideOfModel_.heightEdge * (part.top - part.bottom)};
  }

 private:
  // One of the narrow vertical strips into which `sideOfModel_` is divided. The picture is visible between
  // two heights, which are given as fractions from 0 (bottom of the strip) to 1 (top).
  struct VerticalStrip {
    float visibleBottom = 1, visibleTop = 0;
  };

  void MarkVisibleAreas(const ModelSprite& sprite) {
    const glm::mat2 metresToFractionOfSide = MatrixFromMetresToFractionOfSide(sideOfModel_);
    const vec2 safetyMargin = SafetyMarginAroundPixel(metresToFractionOfSide);
    const vec2 sideCornerInMetres = ProjectOntoPicture(sideOfModel_.corner);
    const Size size = sprite.picture.GetSize();
    for (int y = 0; y < size.height; ++y) {
      for (int x = 0; x < size.width; ++x) {
        const bool isTransparent = sprite.picture.At(x, y).alpha == 0;
        if (isTransparent) continue;
        const vec2 metresFromSideCorner = sprite.PixelCentreInMetres(x, y) - sideCornerInMetres;
        const vec2 positionOnSide = metresToFractionOfSide * metresFromSideCorner;
        MarkAreaAsVisible(positionOnSide - safetyMargin, positionOnSide + safetyMargin);
      }
    }
  }

  int StripCount() const { return static_cast<int>(verticalStrips_.size()); }

  // Returns whether the background would be visible through small gaps along the cuts. There are no gaps if
  // the cuts are vertical on the screen, as in an upright side of a box. In a horizontal side, such as the
  // top, the cuts are slanted.
  bool WouldCutsLeaveVisibleGaps() const { return sideOfModel_.heightEdge.y <= 0; }

  // Returns the smallest rectangle around everything visible in some of the vertical strips into which
  // `sideOfModel_` is divided. `left` is the index of the first of these strips, and `right` is the index
  // after the last one.
  Rectangle RectangleAroundVisiblePart(int left, int right) const {
    Rectangle visible{.left = left, .right = left};
    for (int strip = left; strip < right; ++strip) {
      const auto [bottom, top] = verticalStrips_[strip];
      const bool isTransparent = bottom >= top;
      if (!isTransparent) visible.ExtendTo(strip, bottom, top);
    }
    return visible;
  }

  // Adds the rectangle to `pieces`. Before that, cuts it into smaller ones as long as each cut removes enough
  // transparent area.
  void AddInPieces(const Rectangle& rectangle, std::vector<Rectangle>& pieces) const {
    const std::optional<int> cut = FindCutThatRemovesMostTransparentArea(rectangle);
    if (!cut) {
      pieces.push_back(rectangle);
      return;
    }
    AddInPieces(RectangleAroundVisiblePart(rectangle.left, *cut), pieces);
    AddInPieces(RectangleAroundVisiblePart(*cut, rectangle.right), pieces);
  }

  // Finds the best place to cut a rectangle into a left and a right part. After the cut, both parts shrink to
  // their visible areas. Returns the index of the first strip to the right of the cut, or nullopt if no cut
  // removes enough transparent area.
  std::optional<int> FindCutThatRemovesMostTransparentArea(const Rectangle& rectangle) const {
    std::optional<int> bestCut;
    float remainingAreaToBeat = Area(rectangle) - smallestAreaWorthCutting;
    for (int cut = rectangle.left + 1; cut < rectangle.right; ++cut) {
      const float remainingArea = Area(RectangleAroundVisiblePart(rectangle.left, cut)) +
                                  Area(RectangleAroundVisiblePart(cut, rectangle.right));
      if (remainingArea >= remainingAreaToBeat) continue;
      remainingAreaToBeat = remainingArea;
      bestCut = cut;
    }
    return bestCut;
  }

  // Records that the painted picture is visible in a rectangle of `sideOfModel_`. The corners of the
  // rectangle are given as fractions of the side's width and height.
  void MarkAreaAsVisible(vec2 lowerLeftFraction, vec2 upperRightFraction) {
    const bool isOutsideSideOfModel = std::min(upperRightFraction.x, upperRightFraction.y) < 0 ||
                                      std::max(lowerLeftFraction.x, lowerLeftFraction.y) > 1;
    if (isOutsideSideOfModel) return;
    const auto stripAt = [this](float fractionOfWidth) {
      return std::clamp(static_cast<int>(fractionOfWidth * static_cast<float>(StripCount())), 0,
                        StripCount() - 1);
    };
    for (int strip = stripAt(lowerLeftFraction.x); strip <= stripAt(upperRightFraction.x); ++strip) {
      auto& [visibleBottom, visibleTop] = verticalStrips_[strip];
      visibleBottom = std::min(visibleBottom, std::max(lowerLeftFraction.y, 0.f));
      visibleTop = std::max(visibleTop, std::min(upperRightFraction.y, 1.f));
    }
  }

  float Area(const Rectangle& rectangle) const {
    return areaOfStrip_ * static_cast<float>(rectangle.right - rectangle.left) *
           (rectangle.top - rectangle.bottom);
  }

  const Quad& sideOfModel_;
  std::vector<VerticalStrip> verticalStrips_;
  float areaOfStrip_;
};

}  // namespace

std::vector<Quad> CutAwayTransparentAreas(const Quad& sideOfModel, const ModelSprite& sprite) {
  const TransparentAreaCutter cutter(sideOfModel, sprite);
  std::vector<Quad> pieces;
  for (const Rectangle& rectangle : cutter.FindVisibleRectangles())
    pieces.push_back(cutter.PartOfSide(rectangle));
  return pieces;
}

}  // namespace ContentBuilder
