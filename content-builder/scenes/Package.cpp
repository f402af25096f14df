/*
 * Turns a finished level picture into the files of a ZIP archive: a JPEG background, one PNG sheet
 * with the other pictures, and two JSON texts. One text lists the layers with their places in the
 * level, the other tells where each picture is on the sheet. Both refer to a layer's picture by
 * the same file name, which is what connects them. The preview is made separately and passed in as
 * finished JPEG bytes.
 */
#include "scenes/Package.h"

#include <fmt/format.h>
#include <turbojpeg.h>

#include <memory>
#include <stdexcept>

#include "Json.h"
#include "Zip.h"
#include "pictures/Packing.h"
#include "scenes/TrayPicture.h"

namespace ContentBuilder {

namespace {

constexpr int largestSheet = 2048, padding = 2;  // in pixels

using NamedPictures = std::vector<std::pair<std::string, Picture>>;

// Encodes without transparency: TJPF_RGBX skips the fourth byte of each pixel. Passing 0 as the
// row pitch means that rows follow each other without gaps.
std::string ToJpeg(const Picture& picture) {
  const auto [width, height] = picture.GetSize();
  constexpr int quality = 92;
  const std::unique_ptr<void, decltype(&tjDestroy)> compressor(tjInitCompress(), tjDestroy);
  // tjBufSize returns the largest size the JPEG can have, so the compressor can write straight
  // into the string and TJFLAG_NOREALLOC can forbid it to allocate another buffer.
  std::string bytes(tjBufSize(width, height, TJSAMP_444), '\0');
  auto* target = reinterpret_cast<unsigned char*>(bytes.data());
  unsigned long length = bytes.size();
  if (tjCompress2(compressor.get(), &picture.At(0, 0).red, width, 0, height, TJPF_RGBX, &target, &length,
                  TJSAMP_444, quality, TJFLAG_NOREALLOC | TJFLAG_ACCURATEDCT) != 0) {
    throw std::runtime_error(tjGetErrorStr2(compressor.get()));
  }
  // The compressor has replaced `length` with the number of bytes actually written; the rest of
  // the buffer is cut off.
  bytes.resize(length);
  return bytes;
}

// Averages the luminance of the nearly opaque pixels only, so soft edges and the transparent
// surroundings don't count. Returns 0 if there are no such pixels.
float BrightnessOf(const Picture& picture) {
  const auto [width, height] = picture.GetSize();
  float sum = 0, count = 0;
  for (int i = 0; i < width * height; ++i) {
    const Pixel pixel = picture.At(i % width, i / width);
    if (pixel.alpha > 200) sum += Luminance(ColourOf(pixel)), ++count;
  }
  return count > 0 ? sum / count : 0;
}

// This name is both the layer's source in the layer list and its key in the sheet's frames, so
// layer names must be unique within a level: a second frame with the same key would replace the
// first.
std::string FileNameOf(const Layer& layer) {
  return layer.name + ".png";
}

std::string DescribeLayers(const LevelPicture& level) {
  Json layers = Json::array();
  const auto addLayer = [&](const Layer& layer, const std::string& pictureFile) {
    // Counts down as entries are added. With three layers, the background gets 3 because the list
    // is still empty, and the layers after it get 2, 1 and 0.
    const size_t numberFromFront = level.layers.size() - layers.size();
    layers.push_back({{"name", layer.name},
                      {"source", pictureFile},
                      {"x", layer.at.x},
                      {"y", layer.at.y},
                      {"width", layer.picture.GetSize().width},
                      {"height", layer.picture.GetSize().height},
                      {"type", layer.findable ? "normal" : "background"},
                      {"layerId", numberFromFront},
                      {"visible", true},
                      {"blendMode", "normal"},
                      {"opacity", 1.0},
                      {"brightness", std::round(BrightnessOf(layer.picture) * 100.0) / 100}});
  };
  addLayer({"background_back", {}, level.background}, "bg.jpg");
  for (const Layer& layer : level.layers) addLayer(layer, FileNameOf(layer));
  const auto [width, height] = level.background.GetSize();
  return Json{{"name", level.name},
              {"width", width},
              {"height", height},
              {"fileVersion", "1"},
              {"composite", "levelPreview.jpg"},
              {"layers", layers}}
      .dump(1);
}

// Pictures are placed on the sheet unrotated and untrimmed, so the source size equals the size of
// the frame.
Json DescribeFrame(Point at, Size size) {
  const auto [w, h] = size;
  return {{"frame", {{"x", at.x}, {"y", at.y}, {"w", w}, {"h", h}}},
          {"rotated", false},
          {"trimmed", false},
          {"spriteSourceSize", {{"x", 0}, {"y", 0}, {"w", w}, {"h", h}}},
          {"sourceSize", {{"w", w}, {"h", h}}}};
}

// Returns the pictures of all layers. For each item that the player may have to find, there is also another
// picture for the tray, the bar with the items to find.
NamedPictures PicturesForSpriteSheet(const LevelPicture& level) {
  NamedPictures pictures;
  for (const Layer& layer : level.layers) {
    pictures.emplace_back(FileNameOf(layer), layer.picture);
    // The prefix "tray/" keeps the key of this second picture apart from that of the layer. Tray
    // pictures appear only on the sheet, not in the layer list.
    if (layer.findable && layer.hiddenItem)
      pictures.emplace_back("tray/" + FileNameOf(layer), PaintItemForSearchTray(*layer.hiddenItem));
  }
  return pictures;
}

// A PNG file with many pictures, and a JSON text that tells where each picture is.
struct SpriteSheet {
  std::string png, framesJson;
};

// Returns the smallest size of a sheet that contains all pictures with their padding. Throws if one sheet
// isn't enough for them.
Size SheetSizeFor(const std::vector<PositionOnPage>& positions, const std::vector<Size>& paddedSizes) {
  // Starting at 1 by 1 keeps the sheet from having no pixels when there are no pictures.
  Size sheetSize{1, 1};
  for (size_t i = 0; i < positions.size(); ++i) {
    const bool needsSecondSheet = positions[i].page > 0;
    if (needsSecondSheet) throw std::runtime_error("the layers don't fit on one sheet");
    const Point topLeft = positions[i].at;
    sheetSize.width = std::max(sheetSize.width, topLeft.x + paddedSizes[i].width);
    sheetSize.height = std::max(sheetSize.height, topLeft.y + paddedSizes[i].height);
  }
  return sheetSize;
}

SpriteSheet MakeSpriteSheet(const NamedPictures& layerPictures) {
  // Packing works with sizes that include the padding on both sides: a picture of 100 by 50 pixels
  // is packed as 104 by 54. Neighbours therefore end up at least 4 pixels apart.
  std::vector<Size> paddedSizes;
  for (const auto& [name, picture] : layerPictures)
    paddedSizes.push_back({picture.GetSize().width + 2 * padding, picture.GetSize().height + 2 * padding});
  const std::vector<PositionOnPage> paddedPositions = PackTightly(paddedSizes, largestSheet);
  const Size sheetSize = SheetSizeFor(paddedPositions, paddedSizes);
  Picture sheet(sheetSize);
  Json frames = Json::object();
  // Names, sizes and positions are matched by index, so the three lists must keep the same order.
  for (size_t i = 0; i < layerPictures.size(); ++i) {
    const auto& [name, picture] = layerPictures[i];
    const Point paddedTopLeft = paddedPositions[i].at;
    // The frame excludes the padding: a padded place at (104, 0) puts the picture at (106, 2).
    const Point pictureTopLeft{paddedTopLeft.x + padding, paddedTopLeft.y + padding};
    sheet.Paste(picture, pictureTopLeft, padding);
    frames[name] = DescribeFrame(pictureTopLeft, picture.GetSize());
  }
  const Json meta{{"app", "scene-builder"}, {"image", "scene.png"},
                  {"format", "RGBA8888"},   {"version", 1.0},
                  {"scale", 1.0},           {"size", {{"w", sheetSize.width}, {"h", sheetSize.height}}}};
  return {sheet.ToPng(), Json{{"frames", frames}, {"meta", meta}}.dump()};
}

}  // namespace

std::string MakeLevelZip(const LevelPicture& level, const std::string& previewJpeg) {
  const SpriteSheet sheet = MakeSpriteSheet(PicturesForSpriteSheet(level));
  // The names of bg.jpg, scene.png and levelPreview.jpg are also written inside the two JSON
  // texts, so rename them in both places.
  return ToZip({{"psd-data.json", DescribeLayers(level)},
                {"bg.jpg", ToJpeg(level.background)},
                {"scene.png", sheet.png},
                {"scene.txt", sheet.framesJson},
                {"levelPreview.jpg", previewJpeg}});
}

std::string MakePreviewJpeg(const LevelPicture& level, int shrinkFactor) {
  const Picture original = level.Flattened();
  const auto [width, height] = original.GetSize();
  const int pixelsToAverage = shrinkFactor * shrinkFactor;
  // The integer division drops leftover columns and rows at the right and bottom: a width of 1000
  // with a factor of 3 gives 333, and the last column is ignored.
  Picture preview({width / shrinkFactor, height / shrinkFactor});
  for (int y = 0; y < height / shrinkFactor; ++y) {
    for (int x = 0; x < width / shrinkFactor; ++x) {
      vec3 sum{};
      for (int i = 0; i < pixelsToAverage; ++i) {
        // Walks through the square of original pixels row by row: with a factor of 3, i = 5 is the
        // pixel 2 to the right and 1 down.
        const int right = i % shrinkFactor, down = i / shrinkFactor;
        sum += ColourOf(original.At(x * shrinkFactor + right, y * shrinkFactor + down));
      }
      preview.At(x, y) = ToPixel(sum / static_cast<float>(pixelsToAverage));
    }
  }
  return ToJpeg(preview);
}

}  // namespace ContentBuilder
