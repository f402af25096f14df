#include "packs/Sheets.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "Json.h"
#include "pictures/Packing.h"

namespace ContentBuilder {

namespace {

constexpr int smallestSide = 256, largestSide = 4096;
// Wide enough that neighbours keep apart in the game's small copy of a sheet, too.
constexpr int margin = 8;

struct Layout {
  int side;
  std::vector<Placement> places;
};

Layout LayOut(const std::vector<Size>& sizes) {
  for (int side = smallestSide; side <= largestSide; side *= 2) {
    if (std::ranges::any_of(sizes, [&](Size size) { return std::max(size.width, size.height) > side; }))
      continue;
    const auto places = Pack(sizes, side);
    if (std::ranges::all_of(places, [](const Placement& place) { return place.page == 0; }))
      return {side, places};
  }
  throw std::runtime_error("the pictures don't fit on one sheet");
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
  std::vector<Size> sizes;
  for (const auto& [id, picture] : pictures)
    sizes.push_back({picture.GetSize().width + 2 * margin, picture.GetSize().height + 2 * margin});
  const auto [side, places] = LayOut(sizes);

  Picture atlas({side, side});
  Json frames = Json::array();
  for (auto [id, picture] : pictures) {
    const Point corner = places[frames.size()].at, at{corner.x + margin, corner.y + margin};
    picture.BleedColours();
    atlas.Paste(picture, at, margin);
    frames.push_back(Describe(id, at, picture.GetSize()));
  }
  const Json meta{
      {"Image", name + ".png"}, {"Format", "RGBA8888"}, {"Size", {{"x", side}, {"y", side}}}, {"Scale", 1}};
  return {{name + ".ss-json", Json{{"Frames", frames}, {"Meta", meta}}.dump()},
          {name + ".png", atlas.ToPng()}};
}

}  // namespace ContentBuilder
