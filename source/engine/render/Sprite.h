#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Json.h"
#include "engine/render/Texture.h"
#include "engine/routines/Pending.h"

namespace Engine {

// A picture by name: the whole of a texture or a frame in an atlas.
struct Sprite {
  std::string name;
  std::shared_ptr<Texture> texture;
  Rect frame;      // pixels from the texture's top left
  Vec4 border{0};  // left, bottom, right, top: what keeps its size when the sprite is stretched
  Vec2 pivot{0.5f, 0.5f};

  Vec2 Size() const { return frame.Size(); }
  Rect Uv() const;
};

using SpriteRef = std::shared_ptr<const Sprite>;

// "panels/parchment": looked up in the content's atlases, then as a file of its own; or the full path of any
// picture file. A missing one is reported and gives a loud placeholder.
SpriteRef LoadSprite(const std::string& name);
SpriteRef SpriteFromTexture(std::shared_ptr<Texture> texture, std::string name = "");

// A whole picture by its file: "pictures/map.png".
std::shared_ptr<Texture> LoadTexture(const std::string& file);

// Brings a picture file, of the content or by its full path, into memory in the background, ahead of a screen
// that needs it; none when it is missing or damaged.
std::shared_ptr<Pending<std::shared_ptr<Texture>>> LoadTextureAsync(const std::string& file);

template <>
struct JsonCodec<std::shared_ptr<Texture>> {
  static void Read(JsonReader&, const Json& json, std::shared_ptr<Texture>& value) {
    if (!json.is_string()) throw JsonProblem("expected the file of a picture");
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
