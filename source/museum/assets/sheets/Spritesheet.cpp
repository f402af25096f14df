/*
 * Reads sprite sheet descriptions and loads their textures in the background, with a time limit.
 * LoadSheetC starts a load through StartLoad and waits for its end; the callback of the background
 * work stores the textures, gives them to the materials and raises TextureUpdated. loadNumber_
 * ties these steps together: it changes when a load starts and when it ends, so that the waiting
 * routine notices the end and late results are dropped.
 */
#include "museum/assets/sheets/Spritesheet.h"

#include "engine/files/Content.h"
#include "engine/files/Files.h"
#include "engine/render/Placeholder.h"
#include "engine/routines/Background.h"
#include "museum/assets/sheets/LowResolution.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::CoroutineDirector;

namespace {

constexpr double kLoadTimeoutSeconds = 5;
constexpr double kNoLoad = -1;

struct BuiltInSheets {
  std::map<std::string, SpritesheetRef> byFile;
};

SpritesheetRef ReadSheet(const std::string& file) {
  try {
    const auto text = ReadContentText(file);
    if (!text) throw JsonProblem("the sprite sheet is missing");
    const auto sheet = Spritesheet::FromJson(*text, std::filesystem::path(file).stem().string());
    if (sheet->TextureLocation.empty()) sheet->TextureLocation = SpritesheetDescription::PicturePath(file);
    return sheet;
  } catch (const JsonProblem& problem) {
    ReportError("{}: {}", file, problem.what());
    return nullptr;
  }
}

// Returns an empty picture if the file is missing or damaged.
Picture ReadPicture(const AssetBundleRef& bundle, const std::string& location) {
  // Content locations may lack the ending: "rooms/hall" is read as "rooms/hall.png" if there is no
  // file of the exact name. A bundle gets the location unchanged.
  const std::string file = FindContent(location) ? location : location + ".png";
  const auto bytes = bundle ? bundle->Read(location) : ReadContentText(file);
  try {
    return bytes ? DecodePicture(AsBytes(*bytes)) : Picture();
  } catch (const std::runtime_error&) {
    return {};
  }
}

}  // namespace

SpritesheetRef Spritesheet::Load(const std::string& file) {
  // The entry stays even if it is null, so a damaged file isn't read and reported again at the
  // next call.
  const auto [place, isNew] = Shared<BuiltInSheets>().byFile.try_emplace(file);
  if (isNew) place->second = ReadSheet(file);
  return place->second;
}

SpritesheetRef Spritesheet::FromJson(const std::string& text, const std::string& name) {
  return std::make_shared<Spritesheet>(name, SpritesheetDescription::FromJson(text, name));
}

Spritesheet::Spritesheet(std::string name, SpritesheetDescription description)
    : SpritesheetDescription(std::move(description)), name(name), materials_(name) {}

Routine Spritesheet::LoadSheetC() {
  return LoadTextureOf(shared_from_this());
}

void Spritesheet::LoadSheet() {
  CoroutineDirector::StartCoroutine(LoadSheetC());
}

// Takes the pointer by value, so the coroutine keeps the sheet alive while it waits.
Routine Spritesheet::LoadTextureOf(SpritesheetRef sheet) {
  if (sheet->IsLoaded() || GameClock().realNow < sheet->loadDeadline_) co_return;
  sheet->StartLoad();
  // StartLoad has already raised loadNumber_, so a further change means that this load has
  // succeeded, failed or been cancelled by FullUnload, or that a newer one has begun.
  const auto hasEnded = [&, number = sheet->loadNumber_] { return sheet->loadNumber_ != number; };
  co_await Until([&] { return hasEnded() || GameClock().realNow >= sheet->loadDeadline_; });
  // The end of a load also sets the deadline to -1, which looks like a timeout to the condition
  // above; hasEnded tells the two cases apart.
  if (!hasEnded()) sheet->OnLoadFailed(/*timedOut=*/true);
}

// Loads the texture in the background. The result is handled by the callback `onFinished` and not by the
// coroutine LoadTextureOf, because the coroutine may be stopped before the texture is loaded.
void Spritesheet::StartLoad() {
  loadDeadline_ = GameClock().realNow + kLoadTimeoutSeconds;
  // Copies what the background work needs, so that it doesn't touch the sheet's members.
  const auto readTextures = [bundle = assetBundle_, location = TextureLocation, needsLowRes = !lowRes_] {
    Textures textures;
    Picture picture = ReadPicture(bundle, location);
    if (picture.IsEmpty()) return textures;
    if (needsLowRes) textures.lowRes = std::make_shared<Texture>(LowResolutionCopy(picture));
    textures.full = std::make_shared<Texture>(std::move(picture));
    return textures;
  };
  // For example, the first load has number 1. A timeout raises loadNumber_ to 2, so a result that
  // arrives afterwards is ignored; the next load has number 3.
  const auto onFinished = [this, thisLoad = ++loadNumber_](const Textures& textures) {
    const bool isLatestLoad = thisLoad == loadNumber_;
    if (!isLatestLoad) return;
    if (textures.full) {
      OnTextureLoaded(textures);
    } else {
      OnLoadFailed(/*timedOut=*/false);
    }
  };
  Background::Run(readTextures)->Then(*this, onFinished);
}

void Spritesheet::MarkLoadAsFinished() {
  loadDeadline_ = kNoLoad;
  ++loadNumber_;
}

void Spritesheet::OnTextureLoaded(const Textures& textures) {
  MarkLoadAsFinished();
  failureReported_ = false;
  texture_ = textures.full;
  if (!lowRes_) lowRes_ = textures.lowRes;
  UpdateTextureOfMaterials();
}

// A visible room tries to load its sheet again in each frame, so only the first failure is reported.
void Spritesheet::OnLoadFailed(bool timedOut) {
  MarkLoadAsFinished();
  if (std::exchange(failureReported_, true)) return;
  ReportError("{0} for {1}\nTimeout: {2}\n", "Failed to load asset bundle texture", name,
              timedOut ? "True" : "False");
  // The placeholder goes to the materials alone: GetTexture still returns null and IsLoaded false,
  // so a later call tries again.
  if (!lowRes_) materials_.SetTexture(PlaceholderTexture());
}

void Spritesheet::UnloadSheet() {
  if (locks > 0 || !texture_) return;
  texture_.reset();
  UpdateTextureOfMaterials();
}

void Spritesheet::FullUnload() {
  // Ends a running load first; otherwise its result would bring the textures back.
  MarkLoadAsFinished();
  texture_.reset();
  lowRes_.reset();
  materials_.SetTexture(nullptr);
}

void Spritesheet::UpdateTextureOfMaterials() {
  const TextureRef texture = GetTexture();
  materials_.SetTexture(texture);
  TextureUpdated.Raise(texture);
}

MaterialRef Spritesheet::GetMaterial(const MeshMaterial& defaultMaterial, const std::string& key,
                                     BlendMode blend, int drawOrderAdjustment) {
  return materials_.GetShared(defaultMaterial, key, blend, drawOrderAdjustment);
}

MaterialRef Spritesheet::GetUniqueMaterial(const MeshMaterial& defaultMaterial, const std::string& suffix,
                                           BlendMode blend, int drawOrderAdjustment) {
  return materials_.CreateUnique(defaultMaterial, suffix, blend, drawOrderAdjustment);
}

}  // namespace Vantorel::Museum

void Engine::JsonCodec<Vantorel::Museum::SpritesheetRef>::Read(JsonReader&, const Json& json,
                                                               Vantorel::Museum::SpritesheetRef& value) {
  if (!json.is_string()) throw JsonProblem("expected the path of a sprite sheet");
  // A missing or damaged sheet gives null here and doesn't stop the reading of the outer JSON.
  value = Vantorel::Museum::Spritesheet::Load(json.get<std::string>());
}
