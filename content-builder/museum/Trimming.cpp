#include "museum/Trimming.h"

namespace ContentBuilder {

namespace {

constexpr float columnMetres = 0.04f, marginMetres = 0.02f;
// A piece of a quad is cut in two only if this saves more than this area, in square metres. Otherwise drawing
// four more corners would cost more time than the cut saves.
constexpr float leastSavedArea = 0.3f;

// Some neighbouring columns of a quad, all with the same lower and upper end. These are fractions of the
// quad's height, from 0 to 1.
struct Rectangle {
  int firstColumn = 0, endColumn = 0;
  float bottom = 1, top = 0;
};

// Divides a quad into narrow columns. Each of them stores the part of its height in which the painted picture
// is visible.
class VisibleColumns {
 public:
  VisibleColumns(const Quad& quad, const PaintedModel& painted)
      : columns_(1 + static_cast<size_t>(glm::length(quad.along) / columnMetres)),
        columnArea_(glm::length(quad.along) * glm::length(quad.up) / static_cast<float>(Count())) {
    const glm::mat2 screenToQuad = glm::inverse(glm::mat2(ToScreen(quad.along), ToScreen(quad.up)));
    const vec2 margin = marginMetres * (glm::abs(screenToQuad[0]) + glm::abs(screenToQuad[1]));
    const Size size = painted.picture.GetSize();
    for (int y = 0; y < size.height; ++y) {
      for (int x = 0; x < size.width; ++x) {
        const bool isTransparent = painted.picture.At(x, y).alpha == 0;
        if (isTransparent) continue;
        const vec2 pixelOnQuad = screenToQuad * (painted.PixelCentreInMetres(x, y) - ToScreen(quad.corner));
        MarkAsVisible(pixelOnQuad - margin, pixelOnQuad + margin);
      }
    }
  }

  int Count() const { return static_cast<int>(columns_.size()); }

  // Returns the smallest rectangle that contains everything visible in a range of columns.
  Rectangle VisiblePart(int firstColumn, int endColumn) const {
    Rectangle visible{firstColumn, firstColumn};
    for (int i = firstColumn; i < endColumn; ++i) {
      const auto [bottom, top] = columns_[i];
      const bool isTransparent = bottom >= top;
      if (isTransparent) continue;
      const bool isFirstVisible = visible.endColumn == firstColumn;
      if (isFirstVisible) visible.firstColumn = i;
      visible.endColumn = i + 1;
      visible.bottom = std::min(visible.bottom, bottom);
      visible.top = std::max(visible.top, top);
    }
    return visible;
  }

  // Adds the rectangle to `pieces`. Before that, cuts it into smaller ones as long as each cut removes enough
  // transparent area.
  void AddInPieces(const Rectangle& rectangle, std::vector<Rectangle>& pieces) const {
    const auto [firstColumn, endColumn, bottom, top] = rectangle;
    float smallestArea = Area(rectangle) - leastSavedArea;
    int bestCut = firstColumn;
    for (int cut = firstColumn + 1; cut < endColumn; ++cut) {
      const float area = Area(VisiblePart(firstColumn, cut)) + Area(VisiblePart(cut, endColumn));
      if (area >= smallestArea) continue;
      smallestArea = area;
      bestCut = cut;
    }
    const bool isWorthCutting = bestCut != firstColumn;
    if (!isWorthCutting) {
      pieces.push_back(rectangle);
      return;
    }
    AddInPieces(VisiblePart(firstColumn, bestCut), pieces);
    AddInPieces(VisiblePart(bestCut, endColumn), pieces);
  }

 private:
  struct Column {
    float bottom = 1, top = 0;
  };

  // Marks a rectangle as visible. Its corners are given as fractions of the quad's width and height.
  void MarkAsVisible(vec2 low, vec2 high) {
    const bool isOutsideQuad = std::min(high.x, high.y) < 0 || std::max(low.x, low.y) > 1;
    if (isOutsideQuad) return;
    const auto columnAt = [this](float x) {
      return std::clamp(static_cast<int>(x * static_cast<float>(Count())), 0, Count() - 1);
    };
    for (int i = columnAt(low.x); i <= columnAt(high.x); ++i)
      columns_[i] = {std::min(columns_[i].bottom, std::max(low.y, 0.f)),
                     std::max(columns_[i].top, std::min(high.y, 1.f))};
  }

  float Area(const Rectangle& rectangle) const {
    return columnArea_ * static_cast<float>(rectangle.endColumn - rectangle.firstColumn) *
           (rectangle.top - rectangle.bottom);
  }

  std::vector<Column> columns_;
  float columnArea_;
};

}  // namespace

std::vector<Quad> CutAwayTransparentAreas(const Quad& quad, const PaintedModel& painted) {
  const VisibleColumns columns(quad, painted);
  const Rectangle visible = columns.VisiblePart(0, columns.Count());
  const bool isTransparent = visible.firstColumn == visible.endColumn;
  if (isTransparent) return {};

  std::vector<Rectangle> rectangles;
  const bool isVertical = quad.up.y > 0;
  // The background would shine through such gaps between slanted pieces.
  const bool wouldCutsLeaveGaps = !isVertical;
  if (wouldCutsLeaveGaps) {
    rectangles = {visible};
  } else {
    columns.AddInPieces(visible, rectangles);
  }

  const vec3 oneColumn = quad.along / static_cast<float>(columns.Count());
  std::vector<Quad> pieces;
  for (const auto& [firstColumn, endColumn, bottom, top] : rectangles)
    pieces.push_back({quad.corner + oneColumn * static_cast<float>(firstColumn) + quad.up * bottom,
                      oneColumn * static_cast<float>(endColumn - firstColumn), quad.up * (top - bottom)});
  return pieces;
}

}  // namespace ContentBuilder
