#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/render/Texture.h"
#include "engine/routines/Pending.h"

namespace Engine {

// A picture with a name: a whole texture, or a part of an atlas, which is a texture with many pictures.
struct Sprite {
  std::string name;
  std::shared_ptr<Texture> texture;
  Rect frame;  // in pixels from the top left of the texture
  // Widths of the left, bottom, right and top border, which keep their size when the sprite is stretched.
  Vec4 border{0};
  Vec2 pivot{0.5f, 0.5f};

  Vec2 Size() const { return frame.Size(); }
  Rect Uv() const;
};

using SpriteRef = std::shared_ptr<const Sprite>;

// Loads a sprite by its name, such as "panels/parchment", from an atlas or from the folder content/pictures.
// The name can also be the absolute path of a picture file. If the picture is missing, this reports an error
// and returns a placeholder.
SpriteRef LoadSprite(const std::string& name);
SpriteRef SpriteFromTexture(std::shared_ptr<Texture> texture, std::string name = "");

// Loads a picture file. `file` is a path in the content, such as "pictures/map.png", or an absolute path. If
// the file is missing, this reports an error and returns a placeholder.
std::shared_ptr<Texture> LoadTexture(const std::string& file);

// Loads a picture file in the background, for example before a screen that needs it is opened. `file` is a
// path in the content or an absolute path. The result is null if the file is missing or damaged.
std::shared_ptr<Pending<std::shared_ptr<Texture>>> LoadTextureAsync(const std::string& file);

template <>
struct JsonCodec<std::shared_ptr<Texture>> {
  static void Read(JsonReader&, const Json& json, std::shared_ptr<Texture>& value) {
    if (!json.is_string()) throw JsonProblem("expected the path of a picture file");
    value = LoadTexture(json.get<std::string>());
  }
};

template <>
struct JsonCodec<SpriteRef> {
  static void Read(JsonReader&, const Json& json, SpriteRef& value) {
    if (!json.is_string()) throw JsonProblem("expected the name of a picture");
    value = LoadSprite(json.get<std::string>());
  }
  static Json Write(const SpriteRef& value) { return value ? Json(value->name) : Json(nullptr); }
};

}  // namespace Engine
