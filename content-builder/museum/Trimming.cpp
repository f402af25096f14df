#include "museum/Trimming.h"

namespace ContentBuilder {

namespace {

constexpr float columnWidth = 0.04f, margin = 0.02f;
// Smallest area, in square metres, for which a piece is cut in two. Below it, drawing four more corners costs
// more than it saves.
constexpr float leastSaving = 0.3f;

// A range of columns, and the part of their height in which the picture is not transparent, as fractions from
// 0 to 1.
struct Band {
  int first = 0, end = 0;
  float low = 1, high = 0;
};

class Columns {
 public:
  Columns(const Side& side, const Cutting& cutting)
      : columns_(1 + static_cast<size_t>(glm::length(side.along) / columnWidth)),
        columnArea_(glm::length(side.along) * glm::length(side.up) / static_cast<float>(Count())) {
    const glm::mat2 toSide = glm::inverse(glm::mat2(OnScreen(side.along), OnScreen(side.up)));
    const vec2 reach = margin * (glm::abs(toSide[0]) + glm::abs(toSide[1]));
    const Size size = cutting.picture.GetSize();
    for (int y = 0; y < size.height; ++y) {
      for (int x = 0; x < size.width; ++x) {
        const vec2 place = toSide * (cutting.PlaceOf(x, y) - OnScreen(side.corner));
        if (cutting.picture.At(x, y).alpha > 0) Mark(place - reach, place + reach);
      }
    }
  }

  int Count() const { return static_cast<int>(columns_.size()); }

  // Returns the band for a range of columns, without transparent columns at both ends.
  Band Between(int first, int end) const {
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
    float least = Area(band) - leastSaving;
    int best = band.first;
    for (int at = band.first + 1; at < band.end; ++at) {
      const float area = Area(Between(band.first, at)) + Area(Between(at, band.end));
      if (area < least) least = area, best = at;
    }
    if (best == band.first) return pieces.push_back(band);
    Cut(Between(band.first, best), pieces);
    Cut(Between(best, band.end), pieces);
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

std::vector<Side> Trim(const Side& side, const Cutting& cutting) {
  const Columns columns(side, cutting);
  const Band whole = columns.Between(0, columns.Count());
  if (whole.first == whole.end) return {};
  std::vector<Band> bands;
  // Only sides that are vertical in the museum are cut. Slanted cuts could leave thin gaps, through which the
  // background would shine.
  side.up.y > 0 ? columns.Cut(whole, bands) : bands.push_back(whole);

  const vec3 column = side.along / static_cast<float>(columns.Count());
  std::vector<Side> pieces;
  for (const auto& [first, end, low, high] : bands)
    pieces.push_back({side.corner + column * static_cast<float>(first) + side.up * low,
                      column * static_cast<float>(end - first), side.up * (high - low)});
  return pieces;
}

}  // namespace ContentBuilder
