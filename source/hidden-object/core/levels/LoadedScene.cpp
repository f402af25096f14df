#include "hidden-object/core/levels/LoadedScene.h"

#include <atomic>
#include <future>

#include "engine/base/Report.h"
#include "engine/files/Files.h"
#include "hidden-object/core/levels/TPSpriteSheetParser.h"

namespace HiddenObject {

using namespace Engine;

namespace {

// The maximum for all pictures of a level together, several times as much as real levels have. Without it, a
// small compressed file could fill the whole memory.
constexpr int64_t kMaxPixels = 48'000'000;

// The folder with the unpacked files of a level. The names of the files come from a download, so PathOf
// checks them.
struct UnpackedFiles {
  std::filesystem::path folder;
  mutable std::atomic<int64_t> pixelCount = 0;

  std::filesystem::path PathOf(const std::string& name) const {
    const auto path = SafePath(folder, name);
    if (!path) throw std::runtime_error(fmt::format("\"{}\" is not a valid file name in the package", name));
    return *path;
  }
  bool Has(const std::string& name) const { return !name.empty() && Exists(PathOf(name)); }

  std::string Read(const std::string& name) const {
    auto content = ReadText(PathOf(name));
    if (!content) throw std::runtime_error("NOT FOUND: " + PathOf(name).string());
    return std::move(*content);
  }
  LoadedScene::TextureRef loadTexFromFile(const std::string& name) const {
    const std::string file = Read(name);
    pixelCount += CountPixels(AsBytes(file));
    if (pixelCount > kMaxPixels) throw std::runtime_error("the pictures are too large");
    return std::make_shared<Texture>(DecodePicture(AsBytes(file)));
  }
  LoadedScene::TextureRef LoadIfExists(const std::string& name) const {
    return Has(name) ? loadTexFromFile(name) : nullptr;
  }
  // For optional pictures. If the file is damaged, this is reported, and the result is null.
  LoadedScene::TextureRef LoadIfReadable(const std::string& name) const {
    try {
      return LoadIfExists(name);
    } catch (const std::runtime_error& problem) {
      ReportWarning("{}: {}", name, problem.what());
      return nullptr;
    }
  }
};

// The positions of the pictures in the sprite sheet, by name.
using SpriteSheetFrames = std::map<std::string, Rect>;

bool HasPicture(const HogSceneItemVO& layer, const UnpackedFiles& files, const SpriteSheetFrames& frames) {
  const bool found = layer.loadFromExternalPNG ? files.Has(layer.source) : frames.contains(layer.source);
  if (!found) ReportError("Texture source: {} not found for {}", layer.source, layer.name);
  return found;
}

// Loads the foreground, which is the frontmost layer, and the other scenery that is in files of its own.
void LoadForeground(LoadedScene& scene, const UnpackedFiles& files) {
  if (scene.fgItem) scene.FgTex = files.LoadIfExists(scene.fgItem->source);
  for (const HogSceneItemVO& object : scene.fgItems) {
    if (object.loadFromExternalPNG) scene.texDic[object.name] = files.loadTexFromFile(object.source);
  }
}

// Loads all pictures, the two largest ones on threads of their own, because they take the most time.
void LoadPictures(LoadedScene& scene, const UnpackedFiles& files) {
  auto sheet = std::async(std::launch::async, &UnpackedFiles::loadTexFromFile, &files, "scene.png");
  auto background = std::async(std::launch::async, &UnpackedFiles::LoadIfExists, &files, "bg.jpg");
  scene.previewTex = files.LoadIfReadable("levelPreview.jpg");
  LoadForeground(scene, files);
  scene.sheetTex = sheet.get();
  scene.BgTex = background.get();
  if (!scene.BgTex) ReportError("Scene Background not found!");
}

}  // namespace

// Throws an exception if the scene has no items to find, because the level could never be won.
LoadedScene LoadedScene::loadSceneFiles(const std::filesystem::path& folder) {
  const UnpackedFiles files{folder};
  const std::string layers = files.Read("psd-data.json");
  SpriteSheetFrames frames = TPSpriteSheetParser::Parse(files.Read("scene.txt"));
  const auto hasPicture = [&](const auto& layer) { return HasPicture(layer, files, frames); };
  LoadedScene scene{HOGSceneParser::Parse(layers, hasPicture)};
  if (scene.normalItems.empty()) throw std::runtime_error("the scene has no items to find");
  scene.rectDic = std::move(frames);
  LoadPictures(scene, files);
  return scene;
}

std::vector<LoadedScene::TextureRef> LoadedScene::Textures() const {
  std::vector<TextureRef> textures{sheetTex, BgTex, FgTex, previewTex};
  for (const auto& [name, texture] : texDic) textures.push_back(texture);
  std::erase(textures, nullptr);
  return textures;
}

LoadedScene::LayerPicture LoadedScene::PictureOf(const HogSceneItemVO& layer) const {
  if (layer.textureNotFound) return {};
  if (layer.loadFromExternalPNG) return {texDic.at(layer.name)};
  if (layer.index == bgItem.index) return {BgTex};
  if (FgTex && layer.index == fgItem->index) return {FgTex};
  if (rectDic.contains(layer.source)) return {sheetTex, getUV(layer.source)};
  return {};
}

LoadedScene::LayerPicture LoadedScene::TrayPictureOf(const HogSceneItemVO& itemToFind) const {
  const std::string source = "tray/" + itemToFind.source;
  return rectDic.contains(source) ? LayerPicture{sheetTex, getUV(source)} : PictureOf(itemToFind);
}

float LoadedScene::LayerPicture::Aspect() const {
  return texture ? uv.width * texture->Width() / std::max(uv.height * texture->Height(), 1.f) : 1;
}

Rect LoadedScene::getRect(const std::string& pictureId) const {
  const auto found = rectDic.find(pictureId);
  return found != rectDic.end() ? found->second : Rect{};
}

Rect LoadedScene::getUV(const std::string& pictureId) const {
  const Rect rect = getRect(pictureId);
  const Vec2 sheet(sheetTex->Width(), sheetTex->Height());
  return {rect.x / sheet.x, rect.y / sheet.y, rect.width / sheet.x, rect.height / sheet.y};
}

}  // namespace HiddenObject
