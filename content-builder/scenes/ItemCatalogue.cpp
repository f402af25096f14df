#include "scenes/ItemCatalogue.h"

#include <fmt/format.h>

#include <stdexcept>

#include "BuildQueue.h"
#include "pictures/Emoji.h"
#include "scenes/ModelPicture.h"
#include "scenes/RoomBuilder.h"

namespace ContentBuilder {

namespace {

constexpr char listOfItems[] = "things.json", folderOfDrawings[] = "things";
constexpr int portraitPixels = 256;
// Converts the size of a model from centimetres to metres, and triples it. Large round shapes are built from
// more sides than small ones, so they look smoother.
constexpr float modelScale = 0.03f;

void CheckNames(const HideableItem& item) {
  if (item.name.size() < 3 || item.name.find_first_not_of("abcdefghijklmnopqrstuvwxyz ") != item.name.npos)
    throw std::runtime_error(
        "its name needs at least three characters, and can only have the letters a to z and blanks");
  if (item.de.empty() || item.es.empty() || item.fr.empty())
    throw std::runtime_error("it needs a German, a Spanish and a French name");
}

// Returns the weight of a pixel at this distance for bicubic scaling. It keeps enlarged pictures sharp.
float CubicWeight(float distance) {
  const float x = std::abs(distance);
  return x < 1 ? (1.4f * x - 2.4f) * x * x + 1 : -0.6f * (((x - 5) * x + 8) * x - 4);
}

// Returns the premultiplied colour at a position between pixels. Whole coordinates are the centres of pixels.
vec4 InterpolateColour(const LinearColourPicture& picture, vec2 position) {
  vec4 premultipliedColour(0);
  const vec2 upperLeftPixel = glm::floor(position);
  for (const int down : {-1, 0, 1, 2}) {
    for (const int right : {-1, 0, 1, 2}) {
      const vec2 pixel = upperLeftPixel + vec2(right, down), distance = pixel - position;
      if (picture.Contains(pixel.x, pixel.y))
        premultipliedColour +=
            picture.At(pixel.x, pixel.y) * CubicWeight(distance.x) * CubicWeight(distance.y);
    }
  }
  const float alpha = std::clamp(premultipliedColour.a, 0.f, 1.f);
  return glm::clamp(premultipliedColour, 0.f, alpha);
}

LinearColourPicture EnlargeToDoubleSize(const LinearColourPicture& picture) {
  // Each pixel is replaced by 2 x 2 smaller ones. So the centre of the first small pixel is further left and
  // further up than that of the first original pixel. The distance is a quarter of an original pixel.
  constexpr float shiftOfFirstPixel = 0.25f;
  LinearColourPicture doubleSizePicture({picture.Width() * 2, picture.Height() * 2});
  doubleSizePicture.ForEach([&](int x, int y, vec4& colour) {
    colour = InterpolateColour(picture, vec2(x, y) / 2.f - shiftOfFirstPixel);
  });
  return doubleSizePicture;
}

// Replaces the colours of a picture by a single one, as if the item were carved or cast. Its light and dark
// areas stay visible.
void ReplaceColours(LinearColourPicture& picture, vec3 colour) {
  vec4 sum{};
  picture.ForEach([&](int, int, vec4 pixel) { sum += pixel; });
  const float meanBrightness = Luminance(sum) / sum.a;
  picture.ForEach([&](int, int, vec4& pixel) {
    const float relativeBrightness = Luminance(pixel) / (meanBrightness * pixel.a + 1e-6f);
    const float brightnessFactor = std::clamp(std::pow(relativeBrightness, 1.3f), 0.3f, 2.f);
    pixel = vec4(glm::min(colour * brightnessFactor, 1.f), 1) * pixel.a;
  });
}

// Returns a room script that contains only the 3D model of an item and the lights. Items that stand are seen
// slightly from above, and others almost from the front.
RoomScript MakeScriptForModel(const HideableItem& item) {
  const bool stands = item.pose == Pose::Stands || item.pose == Pose::Sits;
  const int tiltDegrees = stands ? 14 : 5, turnDegrees = stands ? -18 : -8;
  return ParseRoomScript(fmt::format("use studio\nat 0 0 0 tilt={}\n  {} 0 0 0 turn={} scale={}", tiltDegrees,
                                     item.DrawingOrModelName(), turnDegrees, modelScale),
                         fmt::format("the model of \"{}\"", item.name));
}

}  // namespace

std::string HideableItem::DrawingOrModelName() const {
  std::string file = name;
  std::ranges::replace(file, ' ', '-');
  return file;
}

ItemCatalogue::ItemCatalogue(std::filesystem::path scenes)
    : scenes_(std::move(scenes)), drawingLibrary_(scenes_ / folderOfDrawings) {
  for (const Json& entry : ReadJson(scenes_ / listOfItems)) {
    try {
      const HideableItem item = FromJson<HideableItem>(entry);
      CheckNames(item);
      const bool isNewName = items_.emplace(item.name, item).second;
      if (!isNewName) throw std::runtime_error("it is listed twice");
    } catch (const std::exception& problem) {
      throw std::runtime_error(
          fmt::format("things.json: \"{}\": {}", entry.value("name", ""), problem.what()));
    }
  }
}

const HideableItem& ItemCatalogue::Find(const std::string& name) const {
  const auto found = items_.find(name);
  if (found == items_.end()) throw std::runtime_error(fmt::format("things.json has no \"{}\"", name));
  return found->second;
}

LinearColourPicture ItemCatalogue::MakePicture(const HideableItem& item) const {
  LinearColourPicture picture = LoadOrRenderPicture(item);
  if (!item.made.empty()) ReplaceColours(picture, ReadColour(item.made));
  return PaintInRoomStyle(picture, item.skin);
}

LinearColourPicture ItemCatalogue::LoadOrRenderPicture(const HideableItem& item) const {
  if (!item.emoji.empty())
    return EnlargeToDoubleSize(ToLinearColours(PaintEmoji(FirstCharacter(item.emoji))));
  if (exists(DrawingOf(item)))
    return ToLinearColours(Svg(drawingLibrary_.MakeSelfContainedSvg(ReadFile(DrawingOf(item)))).Paint(2));
  return RenderModel(RoomBuilder::Build(scenes_, MakeScriptForModel(item)), portraitPixels);
}

void ItemCatalogue::AddItemsToFingerprint(const std::vector<std::string>& itemNames,
                                          Fingerprint& fingerprint) const {
  const std::string sharedPartsOfDrawings = drawingLibrary_.MakeSelfContainedSvg("<svg></svg>");
  fingerprint.Add(sharedPartsOfDrawings);
  RoomBuilder::AddScriptToFingerprint(scenes_, MakeScriptForModel({.name = "any"}), fingerprint);
  for (const std::string& name : itemNames) {
    const HideableItem& item = Find(name);
    fingerprint.Add(Json(item).dump());
    if (exists(DrawingOf(item))) fingerprint.AddFile(DrawingOf(item));
  }
}

std::filesystem::path ItemCatalogue::DrawingOf(const HideableItem& item) const {
  return scenes_ / folderOfDrawings / (item.DrawingOrModelName() + ".svg");
}

}  // namespace ContentBuilder
