#include "packs/Sheets.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "Json.h"
#include "pictures/Packing.h"

namespace ContentBuilder {

namespace {

// The largest width and height of a sprite sheet in pixels. The game also keeps a small square copy of each
// sheet. The longer a side of the sheet is, the more it is shrunk for this copy, and the more it is blurred.
constexpr int largestSheetSide = 2560;
// Pixels around each picture. Most pictures also have a transparent edge. Together, these keep neighbouring
// pictures apart when the sheet is drawn at a quarter of its size.
constexpr int margin = 2;
// The sides of a sheet are multiples of this number of pixels, because the game halves the size of a sheet
// several times.
constexpr int sheetSideStep = 16;

// Returns the size to which the sheet can be cut. An empty part of a sheet would use as much memory in the
// game as pictures do.
Size SizeOfContent(const std::vector<Size>& sizes, const std::vector<PositionOnPage>& placements) {
  const auto roundUp = [](int length) {
    return (length + sheetSideStep - 1) / sheetSideStep * sheetSideStep;
  };
  Size content{sheetSideStep, sheetSideStep};
  for (size_t i = 0; i < sizes.size(); ++i) {
    content.width = std::max(content.width, roundUp(placements[i].at.x + sizes[i].width));
    content.height = std::max(content.height, roundUp(placements[i].at.y + sizes[i].height));
  }
  return content;
}

Json DescribeFrame(int assetId, Point at, Size size) {
  const auto rect = [&](Point corner) {
    return Json{{"X", corner.x}, {"Y", corner.y}, {"Width", size.width}, {"Height", size.height}};
  };
  return {{"Filename", fmt::format("{:08X}.png", static_cast<uint32_t>(assetId))},
          {"Frame", rect(at)},
          {"SpriteSourceSize", rect({0, 0})},
          {"SourceSize", {{"x", size.width}, {"y", size.height}}}};
}

struct UniquePictures {
  std::vector<const Picture*> pictures;
  std::map<int, size_t> indicesById;  // indices in `pictures`, by the ids of the original pictures
};

// Identical pictures share one place on the sheet. Some designs of furniture have the same picture, and
// differ only in their effects, such as a flame.
UniquePictures FindUniquePictures(const std::map<int, Picture>& pictures) {
  UniquePictures unique;
  for (const auto& [id, picture] : pictures) {
    const auto same =
        std::ranges::find_if(unique.pictures, [&](const Picture* other) { return *other == picture; });
    unique.indicesById[id] = same - unique.pictures.begin();
    if (same == unique.pictures.end()) unique.pictures.push_back(&picture);
  }
  return unique;
}

}  // namespace

Files MakeSpriteSheet(const std::string& name, const std::map<int, Picture>& pictures) {
  const UniquePictures unique = FindUniquePictures(pictures);
  std::vector<Size> sizesWithMargin;
  for (const Picture* picture : unique.pictures)
    sizesWithMargin.push_back(
        {picture->GetSize().width + 2 * margin, picture->GetSize().height + 2 * margin});
  const auto placements = PackTightly(sizesWithMargin, largestSheetSide);
  const bool needSecondSheet =
      std::ranges::any_of(placements, [](const PositionOnPage& placement) { return placement.page > 0; });
  if (needSecondSheet) throw std::runtime_error("the pictures don't fit on one sheet");

  const Size sheetSize = SizeOfContent(sizesWithMargin, placements);
  Picture sheet(sheetSize);
  Json frames = Json::array();
  for (auto [id, picture] : pictures) {
    const Point cornerOfMargin = placements[unique.indicesById.at(id)].at;
    const Point at{cornerOfMargin.x + margin, cornerOfMargin.y + margin};
    picture.SpreadColoursToTransparentPixels();
    sheet.Paste(picture, at, margin);
    frames.push_back(DescribeFrame(id, at, picture.GetSize()));
  }
  const Json meta{{"Image", name + ".png"},
                  {"Format", "RGBA8888"},
                  {"Size", {{"x", sheetSize.width}, {"y", sheetSize.height}}},
                  {"Scale", 1}};
  return {{name + ".ss-json", Json{{"Frames", frames}, {"Meta", meta}}.dump()},
          {name + ".png", sheet.ToPng()}};
}

}  // namespace ContentBuilder
