#pragma once

#include <filesystem>
#include <map>
#include <memory>

#include "engine/render/Texture.h"
#include "hidden-object/core/levels/SceneDocument.h"

namespace HiddenObject {

// The picture of a level, ready to be shown: the description of its layers, and their textures.
struct LoadedScene : SceneDocument {
  using TextureRef = std::shared_ptr<Engine::Texture>;

  struct LayerPicture;

  TextureRef sheetTex;
  TextureRef BgTex, FgTex, previewTex;  // null if the level doesn't have this picture
  // The positions of the pictures in the sprite sheet by name, in pixels from its bottom left corner.
  std::map<std::string, Engine::Rect> rectDic;
  // The textures of layers that are not in the sprite sheet, by the names of the layers.
  std::map<std::string, TextureRef> texDic;

  // Loads the unpacked files of a level. It can be called on any thread. Throws std::runtime_error with a
  // description of the problem.
  static LoadedScene loadSceneFiles(const std::filesystem::path& folder);
  std::vector<TextureRef> Textures() const;

  // Returns the picture of a layer. Its texture is null if there is no picture.
  LayerPicture PictureOf(const HogSceneItemVO& layer) const;
  // Returns the picture of an item for the tray, the bar with the things to find. If the level has no
  // separate picture for the tray, returns the item's picture in the level.
  LayerPicture TrayPictureOf(const HogSceneItemVO& itemToFind) const;

  // Return the position of a picture in the sprite sheet, in pixels or as texture coordinates. The rectangle
  // is empty if the sheet doesn't contain the picture.
  Engine::Rect getRect(const std::string& pictureId) const;
  Engine::Rect getUV(const std::string& pictureId) const;
  static Engine::Rect getUVFlippedH(const Engine::Rect& uv) {
    return {uv.Right(), uv.y, -uv.width, uv.height};
  }
  static Engine::Rect getUVFlippedV(const Engine::Rect& uv) { return {uv.x, uv.Top(), uv.width, -uv.height}; }

  // The texture with the picture of a layer, and the part of the texture that contains it.
  struct LayerPicture {
    TextureRef texture;
    Engine::Rect uv{0, 0, 1, 1};

    float Aspect() const;  // width divided by height
  };
};

}  // namespace HiddenObject
