#include "museum/Trimming.h"

#include <optional>

namespace ContentBuilder {

namespace {

constexpr float stripWidthMetres = 0.04f, safetyMarginMetres = 0.02f;
// A cut through a quad must remove more transparent area than this, in square metres. If it removes less,
// drawing the four additional corners takes more time than the cut saves.
constexpr float smallestAreaWorthCutting = 0.3f;

// A part of a quad, which is divided into narrow vertical strips. `left` and `right` are counted in strips
// from the quad's left edge. `bottom` and `top` are fractions of the quad's height, from 0 to 1.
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

// Returns a matrix that converts an offset in the painted picture to an offset on the quad. In the picture,
// the offset is in metres to the right and up (see ProjectOntoPicture). On the quad, it is in fractions of
// the quad's width and height.
glm::mat2 MatrixFromPictureToQuad(const Quad& quad) {
  return glm::inverse(glm::mat2(ProjectOntoPicture(quad.widthEdge), ProjectOntoPicture(quad.heightEdge)));
}

// Returns the margin around each visible pixel, in fractions of the quad's width and height.
vec2 SafetyMarginAroundPixel(const glm::mat2& pictureToQuad) {
  const vec2 extentOfOneMetreOnQuad = glm::abs(pictureToQuad[0]) + glm::abs(pictureToQuad[1]);
  return safetyMarginMetres * extentOfOneMetreOnQuad;
}

// Cuts a quad into pieces without large transparent areas. For this, it divides the quad into narrow vertical
// strips, and finds for each of them the part of its height in which the painted picture is visible.
class TransparentAreaCutter {
 public:
  TransparentAreaCutter(const Quad& quad, const ModelSprite& sprite)
      : quad_(quad),
        verticalStrips_(1 + static_cast<size_t>(glm::length(quad.widthEdge) / stripWidthMetres)),
        areaOfStrip_(glm::length(quad.widthEdge) * glm::length(quad.heightEdge) /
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

  Quad PartOfQuad(const Rectangle& part) const {
    const vec3 oneStrip = quad_.widthEdge / static_cast<float>(StripCount());
    return {quad_.corner + oneStrip * static_cast<float>(part.left) + quad_.heightEdge * part.bottom,
            oneStrip * static_cast<float>(part.right - part.left),
            quad_.heightEdge * (part.top - part.bottom)};
  }

 private:
  // The visible part of a narrow vertical strip, in fractions of the quad's height.
  struct VerticalStrip {
    float visibleBottom = 1, visibleTop = 0;
  };

  void MarkVisibleAreas(const ModelSprite& sprite) {
    const glm::mat2 pictureToQuad = MatrixFromPictureToQuad(quad_);
    const vec2 safetyMargin = SafetyMarginAroundPixel(pictureToQuad);
    const vec2 quadCornerInPicture = ProjectOntoPicture(quad_.corner);
    const Size size = sprite.picture.GetSize();
    for (int y = 0; y < size.height; ++y) {
      for (int x = 0; x < size.width; ++x) {
        const bool isTransparent = sprite.picture.At(x, y).alpha == 0;
        if (isTransparent) continue;
        const vec2 pixelInPicture = sprite.PixelCentreInMetres(x, y);
        const vec2 pixelOnQuad = pictureToQuad * (pixelInPicture - quadCornerInPicture);
        MarkAreaAsVisible(pixelOnQuad - safetyMargin, pixelOnQuad + safetyMargin);
      }
    }
  }

  int StripCount() const { return static_cast<int>(verticalStrips_.size()); }

  // Returns whether gaps would be visible between the pieces if the quad were cut. Cuts run along
  // `heightEdge`. In an upright quad, they are vertical on the screen, and the pieces join without gaps. In a
  // horizontal quad, such as the top of a box, they are slanted on the screen. The background would then be
  // visible through small gaps along the cuts.
  bool WouldCutsLeaveVisibleGaps() const { return quad_.heightEdge.y <= 0; }

  // Returns the smallest rectangle around everything visible in some of the quad's vertical strips. `left` is
  // the index of the first of these strips, and `right` is the index after the last one.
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

  // Finds the vertical cut that removes most transparent area. Cuts are only possible between two strips.
  // Returns the position of the cut, counted in strips from the quad's left edge. Returns nullopt if no cut
  // removes enough area.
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

  // Marks a rectangle as visible. Its corners are given as fractions of the quad's width and height.
  void MarkAreaAsVisible(vec2 lowerLeft, vec2 upperRight) {
    const bool isOutsideQuad =
        std::min(upperRight.x, upperRight.y) < 0 || std::max(lowerLeft.x, lowerLeft.y) > 1;
    if (isOutsideQuad) return;
    const auto stripAt = [this](float x) {
      return std::clamp(static_cast<int>(x * static_cast<float>(StripCount())), 0, StripCount() - 1);
    };
    for (int strip = stripAt(lowerLeft.x); strip <= stripAt(upperRight.x); ++strip) {
      auto& [visibleBottom, visibleTop] = verticalStrips_[strip];
      visibleBottom = std::min(visibleBottom, std::max(lowerLeft.y, 0.f));
      visibleTop = std::max(visibleTop, std::min(upperRight.y, 1.f));
    }
  }

  float Area(const Rectangle& rectangle) const {
    return areaOfStrip_ * static_cast<float>(rectangle.right - rectangle.left) *
           (rectangle.top - rectangle.bottom);
  }

  const Quad& quad_;
  std::vector<VerticalStrip> verticalStrips_;
  float areaOfStrip_;
};

}  // namespace

std::vector<Quad> CutAwayTransparentAreas(const Quad& quad, const ModelSprite& sprite) {
  const TransparentAreaCutter cutter(quad, sprite);
  std::vector<Quad> pieces;
  for (const Rectangle& rectangle : cutter.FindVisibleRectangles())
    pieces.push_back(cutter.PartOfQuad(rectangle));
  return pieces;
}

}  // namespace ContentBuilder
