#include "engine/render/Sprite.h"

#include "engine/base/Assets.h"
#include "engine/base/Report.h"
#include "engine/files/Content.h"
#include "engine/render/Placeholder.h"
#include "engine/render/UploadTextures.h"
#include "engine/routines/Background.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

using TextureRef = std::shared_ptr<Texture>;

constexpr const char* kAtlasFolder = "atlases/";

bool IsFullPath(const std::string& file) {
  return std::filesystem::path(file).is_absolute();
}

// The content of atlases/sprites.json, which the content builder writes.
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

TextureRef DecodeNow(const std::string&, std::span<const uint8_t> bytes) {
  return std::make_shared<Texture>(DecodePicture(bytes));
}

Picture PictureIn(const std::string& file, glm::ivec2 size) {
  try {
    return DecodePicture(ReadContent(file).value_or(std::vector<uint8_t>()));
  } catch (const std::runtime_error& error) {
    ReportError("{}: {}", file, error.what());
    return {size.x, size.y};
  }
}

// Creates a texture whose file is decoded only when it is first drawn. This is for atlases, because hidden
// screens refer to many that may never be drawn.
TextureRef DecodeWhenDrawn(const std::string& file, std::span<const uint8_t> bytes) {
  const glm::ivec2 size = MeasurePicture(bytes);
  return std::make_shared<Texture>(size, [file, size] { return PictureIn(file, size); });
}

// Creates a texture whose file is decoded on a background thread. If the texture is drawn before that thread
// has begun, the main thread decodes the file.
TextureRef DecodeInBackground(const std::string& file, std::span<const uint8_t> bytes) {
  TextureRef texture = DecodeWhenDrawn(file, bytes);
  if (World::Exists()) Background::Run(texture->DecodingJob());
  return texture;
}

// Reads a picture file, and passes its content to `createTexture`. Returns null if the file is missing or
// damaged. With the default for `createTexture`, this can run on any thread.
TextureRef ReadTexture(const std::string& file, decltype(&DecodeNow) createTexture = DecodeNow) {
  try {
    if (const auto bytes = ReadContent(file)) return createTexture(file, *bytes);
    ReportError("{}: the picture is missing", file);
  } catch (const std::runtime_error& error) {
    ReportError("{}: {}", file, error.what());
  }
  return nullptr;
}

TextureRef FindTexture(const std::string& file) {
  const TextureRef texture = Assets::Find<Texture>(file);
  return texture && !texture->WasLostWhenWindowClosed() ? texture : nullptr;
}

// Adds a texture to the cache. Unused atlases stay in the cache until Assets::ReleaseUnused is called,
// because they are usually needed again soon.
void KeepTexture(const std::string& file, const TextureRef& texture) {
  if (IsFullPath(file)) return;  // the content of such a file can change
  Assets::Add(file, file.starts_with(kAtlasFolder) ? Assets::Keep::UntilReleased : Assets::Keep::WhileUsed,
              texture);
}

SpriteRef MakeSprite(const std::string& name) {
  const auto found = Index().sprites.find(name);
  if (found == Index().sprites.end())
    return SpriteFromTexture(LoadTexture("pictures/" + name + ".png"), name);
  const auto& entry = found->second;
  return std::make_shared<Sprite>(
      Sprite{name, LoadTexture(kAtlasFolder + entry.atlas), entry.frame, entry.border, entry.pivot});
}

std::shared_ptr<Pending<TextureRef>> FinishedPending(const TextureRef& texture) {
  auto pending = std::make_shared<Pending<TextureRef>>();
  pending->Finish(texture);
  return pending;
}

Routine LoadInBackground(std::string file, std::shared_ptr<Pending<TextureRef>> pending) {
  TextureRef texture = FindTexture(file);
  if (!texture) {
    const auto reading = Background::Run([file] { return ReadTexture(file); });
    co_await reading;
    texture = FindTexture(file);  // LoadTexture may have loaded it in the meantime
    if (!texture && (texture = reading->Result())) KeepTexture(file, texture);
  }
  if (texture) co_await UploadTextures({texture});
  pending->Finish(texture);
}

}  // namespace

TextureRef LoadTexture(const std::string& file) {
  TextureRef texture = FindTexture(file);
  if (texture) return texture;
  const auto createTexture = file.starts_with(kAtlasFolder) ? DecodeWhenDrawn : DecodeInBackground;
  texture = ReadTexture(file, IsFullPath(file) ? DecodeNow : createTexture);
  if (!texture) texture = PlaceholderTexture();
  KeepTexture(file, texture);
  return texture;
}

Rect Sprite::Uv() const {
  const float width = static_cast<float>(texture->Width()), height = static_cast<float>(texture->Height());
  return {frame.x / width, frame.y / height, frame.width / width, frame.height / height};
}

SpriteRef LoadSprite(const std::string& name) {
  if (IsFullPath(name)) return SpriteFromTexture(LoadTexture(name), name);
  return Assets::Load<const Sprite>(name, Assets::Keep::WhileUsed, [&] { return MakeSprite(name); });
}

SpriteRef SpriteFromTexture(TextureRef texture, std::string name) {
  const Rect frame{0, 0, static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
  return std::make_shared<Sprite>(Sprite{std::move(name), std::move(texture), frame});
}

std::shared_ptr<Pending<TextureRef>> LoadTextureAsync(const std::string& file) {
  if (const auto pending = Assets::Find<Pending<TextureRef>>(file); pending && pending->Waiting())
    return pending;
  if (const auto texture = FindTexture(file); texture && !texture->DecodingJob())
    return FinishedPending(texture);

  const auto pending = std::make_shared<Pending<TextureRef>>();
  Assets::Add(file, Assets::Keep::WhileUsed, pending);
  World::Current().routines.Start(LoadInBackground(file, pending));
  return pending;
}

}  // namespace Engine
