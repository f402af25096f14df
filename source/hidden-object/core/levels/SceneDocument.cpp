#include "hidden-object/core/levels/SceneDocument.h"

#include "engine/base/Json.h"
#include "engine/base/Report.h"
#include "engine/base/Utf8.h"

namespace HiddenObject::HOGSceneParser {

using namespace Engine;

namespace {

bool IsAnyOf(const std::string& text, std::initializer_list<std::string_view> texts) {
  return std::ranges::find(texts, ToLower(text)) != texts.end();
}

bool CoversWholeScene(const HogSceneItemVO& layer, const HOGSceneVO& scene) {
  return layer.width == scene.width && layer.height == scene.height;
}

// Returns whether the layer is scenery, and not an item to find. Artists enter the type by hand, so this also
// accepts usual typing errors.
bool HasBackgroundType(const HogSceneItemVO& layer) {
  return IsAnyOf(layer.type,
                 {"background", " background", "background copy", "backgroud", "bakcground", "backgound"});
}

bool IsMainBackground(const HogSceneItemVO& layer) {
  return ToLower(layer.name) == "background_back";
}

// Some screens don't show a strip along an edge of the picture. Returns whether the whole item is in this
// strip, and so is invisible on these screens. `cornerOnInnerSide` is a corner on the item's side that is
// farthest from the edge, for example a right corner for the strip at the left edge.
bool IsCutOffWithStrip(const Rect& item, const Rect& strip, Vec2 cornerOnInnerSide) {
  return strip.Overlaps(item) && strip.Contains(cornerOnInnerSide);
}

// Returns whether the item is outside the picture, or invisible on some screens.
bool IsTooCloseToBorder(const Rect& item, Vec2 scene) {
  const bool isOutsideScene = !item.Overlaps({0, 0, scene.x, scene.y});
  if (isOutsideScene) return true;
  const Vec2 border = scene * Vec2(SceneDocument::UnsafeHBorderRatio, SceneDocument::UnsafeVBorderRatio);
  const Rect leftStrip{0, 0, border.x, scene.y}, rightStrip{scene.x - border.x, 0, border.x, scene.y};
  const Rect topStrip{0, 0, scene.x, border.y}, bottomStrip{0, scene.y - border.y, scene.x, border.y};
  const Vec2 topLeft{item.x, item.y}, bottomRight{item.x + item.width, item.y + item.height};
  return IsCutOffWithStrip(item, leftStrip, bottomRight) || IsCutOffWithStrip(item, topStrip, bottomRight) ||
         IsCutOffWithStrip(item, rightStrip, topLeft) || IsCutOffWithStrip(item, bottomStrip, topLeft);
}

void AddItemToFind(HogSceneItemVO& layer, SceneDocument& document, const HasPictureCallback& hasPicture) {
  if (!layer.visible) return;
  layer.tooClose2Border = IsTooCloseToBorder(layer.Area(), Vec2(document.SceneWid, document.SceneHei));
  layer.textureNotFound = !hasPicture(layer);
  if (!layer.tooClose2Border && !layer.textureNotFound) document.normalItems.push_back(layer);
}

void AddScenery(HogSceneItemVO& layer, bool coversWholeScene, SceneDocument& document,
                const HasPictureCallback& hasPicture) {
  const bool isMiddleLayer = ToLower(layer.name).find("middle") != std::string::npos;
  layer.loadFromExternalPNG = isMiddleLayer;
  const bool isForeground =
      coversWholeScene || IsAnyOf(layer.name, {"foreground_back", "foreground", "all_back"});
  const bool isMainForeground = isForeground && !isMiddleLayer;
  if (!isMainForeground) {
    layer.textureNotFound = !hasPicture(layer);
    if (!layer.textureNotFound) document.fgItems.push_back(layer);
  } else if (document.fgItem) {
    ReportError("ALREADY FOUND ONE MAIN gfItem! {}", document.SceneName);
  } else {
    document.fgItem = layer;
  }
}

HOGSceneVO ReadScene(const std::string& text) {
  HOGSceneVO scene;
  JsonReader("psd-data.json").Read(ParseJson(text), scene);
  if (scene.width <= 0 || scene.height <= 0) throw std::runtime_error("the scene has no size");
  return scene;
}

}  // namespace

bool IsItemToFind(const HogSceneItemVO& layer, const HOGSceneVO& scene) {
  return !CoversWholeScene(layer, scene) && !HasBackgroundType(layer);
}

SceneDocument Parse(const std::string& jsonText, const HasPictureCallback& hasPicture) {
  auto scene = ReadScene(jsonText);
  SceneDocument document;
  document.SceneName = scene.name;
  document.SceneWid = scene.width;
  document.SceneHei = scene.height;
  bool hasBackground = false;
  for (int index = 0; auto& layer : scene.layers) {
    layer.index = index++;
    if (IsItemToFind(layer, scene)) {
      AddItemToFind(layer, document, hasPicture);
    } else if (IsMainBackground(layer)) {
      document.bgItem = layer;
      hasBackground = true;
    } else {
      AddScenery(layer, CoversWholeScene(layer, scene), document, hasPicture);
    }
  }
  if (!hasBackground) throw std::runtime_error("NO BACKGROUND FOUND! " + scene.name);
  document.AllItems = std::move(scene.layers);
  return document;
}

}  // namespace HiddenObject::HOGSceneParser
