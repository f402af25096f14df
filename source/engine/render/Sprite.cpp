#include "engine/render/Sprite.h"

#include "engine/base/Report.h"
#include "engine/files/Content.h"

namespace Engine {
namespace {

// "atlases/sprites.json", written by the content builder.
struct AtlasIndex {
  struct Entry {
    std::string atlas;
    Rect frame;
    Vec4 border{0};
    Vec2 pivot{0.5f, 0.5f};
    FIELDS(atlas, frame, border, pivot)
  };
  std::unordered_map<std::string, Entry> sprites;
  FIELDS(sprites)
};

const AtlasIndex& Index() {
  static const AtlasIndex index = [] {
    AtlasIndex read;
    constexpr const char* file = "atlases/sprites.json";
    if (const auto text = ReadContentText(file)) FromJsonText(*text, read, file);
    return read;
  }();
  return index;
}

std::shared_ptr<Texture> Placeholder() {
  Picture picture(2, 2);
#ifdef QUORVANE_DEVELOPMENT
  const std::array<uint8_t, 16> checks{255, 0, 255, 255, 40, 0, 40, 255, 40, 0, 40, 255, 255, 0, 255, 255};
  std::ranges::copy(checks, picture.pixels.begin());
#endif
  return std::make_shared<Texture>(std::move(picture), false);
}

SpriteRef MakeSprite(const std::string& name) {
  const auto found = Index().sprites.find(name);
  if (found == Index().sprites.end()) return SpriteFromTexture(LoadTexture("pictures/" + name + ".png"), name);
  const auto& entry = found->second;
  return std::make_shared<Sprite>(
      Sprite{name, LoadTexture("atlases/" + entry.atlas), entry.frame, entry.border, entry.pivot});
}

}  // namespace

std::shared_ptr<Texture> LoadTexture(const std::string& file) {
  static std::unordered_map<std::string, std::weak_ptr<Texture>> cache;
  if (auto known = cache[file].lock()) return known;
  std::shared_ptr<Texture> texture;
  if (const auto bytes = ReadContent(file)) {
    try {
      texture = std::make_shared<Texture>(DecodePicture(*bytes));
    } catch (const std::runtime_error& error) {
      ReportError("{}: {}", file, error.what());
    }
  } else {
    ReportError("{}: the picture is missing", file);
  }
  if (!texture) texture = Placeholder();
  cache[file] = texture;
  return texture;
}

Rect Sprite::Uv() const {
  const float width = static_cast<float>(texture->Width()), height = static_cast<float>(texture->Height());
  return {frame.x / width, frame.y / height, frame.width / width, frame.height / height};
}

SpriteRef LoadSprite(const std::string& name) {
  static std::unordered_map<std::string, std::weak_ptr<const Sprite>> cache;
  if (auto known = cache[name].lock()) return known;
  const SpriteRef sprite = MakeSprite(name);
  cache[name] = sprite;
  return sprite;
}

SpriteRef SpriteFromTexture(std::shared_ptr<Texture> texture, std::string name) {
  const Rect frame{0, 0, static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
  return std::make_shared<Sprite>(Sprite{std::move(name), std::move(texture), frame});
}

}  // namespace Engine
