#include "museum/Trimming.h"

namespace ContentBuilder {

namespace {

constexpr float columnWidth = 0.04f, margin = 0.02f;
// Smallest area, in square metres, for which a piece is cut in two. Below it, drawing four more corners costs
// more than it saves.
constexpr float smallestSaving = 0.3f;

// A range of columns, and the part of their height in which the picture is not transparent, as fractions from
// 0 to 1.
struct Band {
  int first = 0, end = 0;
  float low = 1, high = 0;
};

class Columns {
 public:
  Columns(const Quad& quad, const PaintedModel& painted)
      : columns_(1 + static_cast<size_t>(glm::length(quad.along) / columnWidth)),
        columnArea_(glm::length(quad.along) * glm::length(quad.up) / static_cast<float>(Count())) {
    const glm::mat2 toFractions = glm::inverse(glm::mat2(ToScreen(quad.along), ToScreen(quad.up)));
    const vec2 reach = margin * (glm::abs(toFractions[0]) + glm::abs(toFractions[1]));
    const Size size = painted.picture.GetSize();
    for (int y = 0; y < size.height; ++y) {
      for (int x = 0; x < size.width; ++x) {
        const vec2 place = toFractions * (painted.PlaceOf(x, y) - ToScreen(quad.corner));
        if (painted.picture.At(x, y).alpha > 0) Mark(place - reach, place + reach);
      }
    }
  }

  int Count() const { return static_cast<int>(columns_.size()); }

  // Returns the band for a range of columns, without transparent columns at both ends.
  Band VisibleBand(int first, int end) const {
    Band band{first, first};
    for (int i = first; i < end; ++i) {
      const auto [low, high] = columns_[i];
      if (low >= high) continue;
      if (band.end == first) band.first = i;
      band = {band.first, i + 1, std::min(band.low, low), std::max(band.high, high)};
    }
    return band;
  }

  // Adds the band to `pieces`. Before that, cuts it into smaller bands as long as this saves enough area.
  void Cut(const Band& band, std::vector<Band>& pieces) const {
    float least = Area(band) - smallestSaving;
    int best = band.first;
    for (int at = band.first + 1; at < band.end; ++at) {
      const float area = Area(VisibleBand(band.first, at)) + Area(VisibleBand(at, band.end));
      if (area < least) least = area, best = at;
    }
    if (best == band.first) return pieces.push_back(band);
    Cut(VisibleBand(band.first, best), pieces);
    Cut(VisibleBand(best, band.end), pieces);
  }

 private:
  struct Column {
    float low = 1, high = 0;
  };

  void Mark(vec2 low, vec2 high) {
    if (std::min(high.x, high.y) < 0 || std::max(low.x, low.y) > 1) return;
    const auto columnAt = [this](float x) {
      return std::clamp(static_cast<int>(x * static_cast<float>(Count())), 0, Count() - 1);
    };
    for (int i = columnAt(low.x); i <= columnAt(high.x); ++i)
      columns_[i] = {std::min(columns_[i].low, std::max(low.y, 0.f)),
                     std::max(columns_[i].high, std::min(high.y, 1.f))};
  }

  float Area(const Band& band) const {
    return columnArea_ * static_cast<float>(band.end - band.first) * (band.high - band.low);
  }

  std::vector<Column> columns_;
  float columnArea_;
};

}  // namespace

std::vector<Quad> Trim(const Quad& quad, const PaintedModel& painted) {
  const Columns columns(quad, painted);
  const Band wholeBand = columns.VisibleBand(0, columns.Count());
  if (wholeBand.first == wholeBand.end) return {};
  std::vector<Band> bands;
  // Only sides that are vertical in the museum are cut. Slanted cuts could leave thin gaps, through which the
  // background would shine.
  quad.up.y > 0 ? columns.Cut(wholeBand, bands) : bands.push_back(wholeBand);

  const vec3 column = quad.along / static_cast<float>(columns.Count());
  std::vector<Quad> pieces;
  for (const auto& [first, end, low, high] : bands)
    pieces.push_back({quad.corner + column * static_cast<float>(first) + quad.up * low,
                      column * static_cast<float>(end - first), quad.up * (high - low)});
  return pieces;
}

}  // namespace ContentBuilder
