#include "museum/Trimming.h"

namespace ContentBuilder {

namespace {

constexpr float stripWidthMetres = 0.04f, marginMetres = 0.02f;
// A piece of a quad is cut in two only if this saves more than this area, in square metres. Otherwise drawing
// four more corners would cost more time than the cut saves.
constexpr float leastSavedArea = 0.3f;

// Some neighbouring strips of a quad, all with the same lower and upper end. The two ends are fractions of
// the quad's height, from 0 to 1.
struct Rectangle {
  int firstStrip = 0, endStrip = 0;
  float bottom = 1, top = 0;
};

// Divides a quad into narrow vertical strips. Each of them stores the part of its height in which the painted
// picture is visible.
class VisibleStrips {
 public:
  VisibleStrips(const Quad& quad, const PaintedModel& painted)
      : strips_(1 + static_cast<size_t>(glm::length(quad.along) / stripWidthMetres)),
        stripArea_(glm::length(quad.along) * glm::length(quad.up) / static_cast<float>(Count())) {
    const glm::mat2 screenToQuad = glm::inverse(glm::mat2(ToScreen(quad.along), ToScreen(quad.up)));
    const vec2 extentOfOneMetreOnQuad = glm::abs(screenToQuad[0]) + glm::abs(screenToQuad[1]);
    const vec2 margin = marginMetres * extentOfOneMetreOnQuad;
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

  int Count() const { return static_cast<int>(strips_.size()); }

  // Returns the smallest rectangle that contains everything visible in a range of strips.
  Rectangle VisiblePart(int firstStrip, int endStrip) const {
    Rectangle visible{firstStrip, firstStrip};
    for (int i = firstStrip; i < endStrip; ++i) {
      const auto [bottom, top] = strips_[i];
      const bool isTransparent = bottom >= top;
      if (isTransparent) continue;
      const bool isFirstVisible = visible.endStrip == firstStrip;
      if (isFirstVisible) visible.firstStrip = i;
      visible.endStrip = i + 1;
      visible.bottom = std::min(visible.bottom, bottom);
      visible.top = std::max(visible.top, top);
    }
    return visible;
  }

  // Adds the rectangle to `pieces`. Before that, cuts it into smaller ones as long as each cut removes enough
  // transparent area.
  void AddInPieces(const Rectangle& rectangle, std::vector<Rectangle>& pieces) const {
    const auto [firstStrip, endStrip, bottom, top] = rectangle;
    float smallestArea = Area(rectangle) - leastSavedArea;
    int bestCut = firstStrip;
    for (int cut = firstStrip + 1; cut < endStrip; ++cut) {
      const float area = Area(VisiblePart(firstStrip, cut)) + Area(VisiblePart(cut, endStrip));
      if (area >= smallestArea) continue;
      smallestArea = area;
      bestCut = cut;
    }
    const bool isWorthCutting = bestCut != firstStrip;
    if (!isWorthCutting) {
      pieces.push_back(rectangle);
      return;
    }
    AddInPieces(VisiblePart(firstStrip, bestCut), pieces);
    AddInPieces(VisiblePart(bestCut, endStrip), pieces);
  }

 private:
  struct Strip {
    float bottom = 1, top = 0;
  };

  // Marks a rectangle as visible. Its corners are given as fractions of the quad's width and height.
  void MarkAsVisible(vec2 low, vec2 high) {
    const bool isOutsideQuad = std::min(high.x, high.y) < 0 || std::max(low.x, low.y) > 1;
    if (isOutsideQuad) return;
    const auto stripAt = [this](float x) {
      return std::clamp(static_cast<int>(x * static_cast<float>(Count())), 0, Count() - 1);
    };
    for (int i = stripAt(low.x); i <= stripAt(high.x); ++i)
      strips_[i] = {std::min(strips_[i].bottom, std::max(low.y, 0.f)),
                    std::max(strips_[i].top, std::min(high.y, 1.f))};
  }

  float Area(const Rectangle& rectangle) const {
    return stripArea_ * static_cast<float>(rectangle.endStrip - rectangle.firstStrip) *
           (rectangle.top - rectangle.bottom);
  }

  std::vector<Strip> strips_;
  float stripArea_;
};

}  // namespace

std::vector<Quad> CutAwayTransparentAreas(const Quad& quad, const PaintedModel& painted) {
  const VisibleStrips strips(quad, painted);
  const Rectangle visible = strips.VisiblePart(0, strips.Count());
  const bool isTransparent = visible.firstStrip == visible.endStrip;
  if (isTransparent) return {};

  // The cuts run along the `up` direction of the quad. Gaps between the pieces would only be visible along
  // slanted cuts.
  const bool areCutsSlantedOnScreen = quad.up.y <= 0;
  const bool wouldBackgroundShineThroughCuts = areCutsSlantedOnScreen;
  std::vector<Rectangle> rectangles;
  if (wouldBackgroundShineThroughCuts) {
    rectangles = {visible};
  } else {
    strips.AddInPieces(visible, rectangles);
  }

  const vec3 oneStrip = quad.along / static_cast<float>(strips.Count());
  std::vector<Quad> pieces;
  for (const auto& [firstStrip, endStrip, bottom, top] : rectangles)
    pieces.push_back({quad.corner + oneStrip * static_cast<float>(firstStrip) + quad.up * bottom,
                      oneStrip * static_cast<float>(endStrip - firstStrip), quad.up * (top - bottom)});
  return pieces;
}

}  // namespace ContentBuilder
