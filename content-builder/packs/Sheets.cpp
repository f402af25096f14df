#include "packs/Sheets.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "Json.h"
#include "pictures/Packing.h"

namespace ContentBuilder {

namespace {

// The largest width and height of a sprite sheet in pixels. It is limited because the game also keeps a small
// copy of each sheet. This copy is square, so a long sheet would be blurred along its length.
constexpr int largestSide = 2560;
// Pixels around each picture. Most pictures also have a transparent edge. Together, these keep neighbouring
// pictures apart when the sheet is drawn at a quarter of its size.
constexpr int margin = 2;
// The sides of a sheet are multiples of this number of pixels, because the game halves the size of a sheet
// several times.
constexpr int sideStep = 16;

// Returns the size to which the sheet can be cut. An empty part of a sheet would use as much memory in the
// game as pictures do.
Size SizeTaken(const std::vector<Size>& sizes, const std::vector<Placement>& places) {
  const auto roundUp = [](int length) { return (length + sideStep - 1) / sideStep * sideStep; };
  Size taken{sideStep, sideStep};
  for (size_t i = 0; i < sizes.size(); ++i) {
    taken.width = std::max(taken.width, roundUp(places[i].at.x + sizes[i].width));
    taken.height = std::max(taken.height, roundUp(places[i].at.y + sizes[i].height));
  }
  return taken;
}

Json Describe(int assetId, Point at, Size size) {
  const auto rect = [&](Point corner) {
    return Json{{"X", corner.x}, {"Y", corner.y}, {"Width", size.width}, {"Height", size.height}};
  };
  return {{"Filename", fmt::format("{:08X}.png", static_cast<uint32_t>(assetId))},
          {"Frame", rect(at)},
          {"SpriteSourceSize", rect({0, 0})},
          {"SourceSize", {{"x", size.width}, {"y", size.height}}}};
}

}  // namespace

Files MakeSheet(const std::string& name, const std::map<int, Picture>& pictures) {
  // Identical pictures share one place on the sheet. Some appearances of furniture have the same picture, and
  // differ only in parts that move on it.
  std::vector<const Picture*> different;
  std::vector<size_t> shown;
  for (const auto& [id, picture] : pictures) {
    const auto same =
        std::ranges::find_if(different, [&](const Picture* other) { return *other == picture; });
    shown.push_back(same - different.begin());
    if (same == different.end()) different.push_back(&picture);
  }

  std::vector<Size> sizes;
  for (const Picture* picture : different)
    sizes.push_back({picture->GetSize().width + 2 * margin, picture->GetSize().height + 2 * margin});
  const auto places = PackTightly(sizes, largestSide);
  if (std::ranges::any_of(places, [](const Placement& place) { return place.page > 0; }))
    throw std::runtime_error("the pictures don't fit on one sheet");

  const Size size = SizeTaken(sizes, places);
  Picture atlas(size);
  Json frames = Json::array();
  for (auto [id, picture] : pictures) {
    const Point corner = places[shown[frames.size()]].at, at{corner.x + margin, corner.y + margin};
    picture.BleedColours();
    atlas.Paste(picture, at, margin);
    frames.push_back(Describe(id, at, picture.GetSize()));
  }
  const Json meta{{"Image", name + ".png"},
                  {"Format", "RGBA8888"},
                  {"Size", {{"x", size.width}, {"y", size.height}}},
                  {"Scale", 1}};
  return {{name + ".ss-json", Json{{"Frames", frames}, {"Meta", meta}}.dump()},
          {name + ".png", atlas.ToPng()}};
}

}  // namespace ContentBuilder
