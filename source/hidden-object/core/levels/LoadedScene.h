#pragma once

#include <filesystem>
#include <map>
#include <memory>

#include "engine/render/Texture.h"
#include "hidden-object/core/levels/SceneDocument.h"

namespace HiddenObject {

// A scene that is ready to be shown: its layers and their pictures.
struct LoadedScene : SceneDocument {
  using TextureRef = std::shared_ptr<Engine::Texture>;

  // What a RawImage needs to show a layer.
  struct LayerPicture {
    TextureRef texture;
    Engine::Rect uv{0, 0, 1, 1};

    float Aspect() const;  // width by height
  };

  TextureRef sheetTex;
  TextureRef BgTex, FgTex, previewTex;  // each may be missing
  // By frame name, in pixels of the sheet from its bottom left.
  std::map<std::string, Engine::Rect> rectDic;
  // By layer name, of the layers that have a picture of their own.
  std::map<std::string, TextureRef> texDic;

  // From an unpacked package, on any thread. Throws std::runtime_error, which says what is wrong with it.
  static LoadedScene loadSceneFiles(const std::filesystem::path& folder);
  std::vector<TextureRef> Textures() const;

  // Of any layer, wherever its picture lies; without a texture when it has none.
  LayerPicture PictureOf(const HogSceneItemVO& layer) const;
  // As the tray shows it: by itself, if the package has such a picture.
  LayerPicture TrayPictureOf(const HogSceneItemVO& layer) const;

  // Of a frame; empty when there is no such frame.
  Engine::Rect getRect(const std::string& id) const;
  Engine::Rect getUV(const std::string& id) const;
  static Engine::Rect getUVFlippedH(const Engine::Rect& uv) {
    return {uv.Right(), uv.y, -uv.width, uv.height};
  }
  static Engine::Rect getUVFlippedV(const Engine::Rect& uv) { return {uv.x, uv.Top(), uv.width, -uv.height}; }
};

}  // namespace HiddenObject
