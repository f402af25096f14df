/*
 * Loads assets by id from the content that comes with the game and, for textures, meshes and
 * sounds, downloads them if they aren't there. Results arrive through a callback. For a bundled
 * asset it is called before the Load method returns, so callers must be ready for that. Videos and
 * strings are never downloaded.
 */
#include "museum/data/content/AssetRecords.h"

#include "engine/base/Assets.h"
#include "engine/files/Content.h"
#include "engine/render/Sprite.h"
#include "museum/assets/AssetSettings.h"
#include "museum/assets/downloads/Decoding.h"
#include "museum/assets/downloads/Obtainer.h"
#include "museum/assets/sheets/BundledAssets.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// The download address of an asset (RemoteUrl) begins with the address of the original server, which has this
// many characters. CachedRemoteUrl replaces it with the server address from the settings.
constexpr size_t kServerNameLength = 30;

// The order of the endings decides which file wins: with {".png", ".jpg"}, the PNG is used if both
// exist.
std::optional<std::string> FindFile(const std::string& location, std::initializer_list<const char*> endings) {
  for (const char* ending : endings) {
    if (FindContent(location + ending)) return location + ending;
  }
  return std::nullopt;
}

std::optional<std::string> FindPicture(AssetId assetId) {
  return FindFile(AssetDefinition::GetBundledLocation(assetId), {".png", ".jpg"});
}

MeshRef FindBuiltInMesh(AssetId assetId) {
  if (MeshRef mesh = BundledAssets::FindMesh(assetId)) return mesh;
  // These mesh files are named by the plain id, not by the hexadecimal path from
  // GetBundledLocation.
  const auto file = FindFile(fmt::format("__MuseumBundledAssets/Mesh/{}", assetId), {".vtm"});
  if (!file) return nullptr;
  return Assets::Load<Mesh>(*file, Assets::Keep::UntilReleased,
                            [&] { return DecodeAsset<Mesh>(ReadContentText(*file).value_or(""), *file); });
}

template <class Obtainer, class Callback>
void Download(const std::string& address, Callback callback) {
  Obtainer& obtainer = Obtainer::Create(address);
  // The callback is attached before Obtain starts the work, so it is in place however early the
  // download completes.
  obtainer.OnComplete([callback = std::move(callback)](Obtainer& done) { callback(done.Asset()); });
  obtainer.Obtain();
}

Routine WaitForDownload(Ref<DirectTextureObtainer> download) {
  // A failed download also ends the wait, as does a missing one. Otherwise the routine would never
  // finish.
  co_await Until([&] { return !download || download->IsLoaded() || download->Failed(); });
}

}  // namespace

std::string AssetDefinition::GetBundledLocation(Museum::AssetId assetId) {
  // The number 419 gives "000001A3", and its last digit names the folder:
  // "__MuseumBundledAssets/3/000001A3". The cast makes a negative number eight plain digits
  // without a minus sign, so -1 becomes "FFFFFFFF".
  const std::string digits = fmt::format("{:08X}", static_cast<uint32_t>(assetId.number));
  return fmt::format("__MuseumBundledAssets/{}/{}", digits.back(), digits);
}

std::string AssetDefinition::CachedRemoteUrl() const {
  return AssetSettings::Current().ImageCdnAddress +
         RemoteUrl.substr(std::min(kServerNameLength, RemoteUrl.size()));
}

void AssetDefinition::LoadTexture(Callback<std::shared_ptr<Texture>> callback) const {
  // The type is checked only after this search, so a bundled picture is loaded whatever the type
  // says. LoadModel checks the type first.
  if (const auto file = FindPicture(AssetId)) return callback(Engine::LoadTexture(*file));
  if (Type != "Image" && Type != "Texture")
    throw std::invalid_argument("Attempting to load texture for non-image asset");
  Download<DirectTextureObtainer>(RemoteUrl, std::move(callback));
}

void AssetDefinition::LoadModel(Callback<MeshRef> callback) const {
  if (Type != "Mesh") throw std::invalid_argument("Attempting to load mesh for non-mesh asset");
  if (const MeshRef mesh = FindBuiltInMesh(AssetId)) return callback(mesh);
  Download<DirectMeshObtainer>(RemoteUrl, std::move(callback));
}

void AssetDefinition::LoadAudio(Callback<SoundRef> callback) const {
  if (const SoundRef sound = FindSound(GetBundledLocation(AssetId))) return callback(sound);
  if (Type != "Audio") throw std::invalid_argument("Attempting to load audio for non-audio asset");
  Download<DirectAudioObtainer>(RemoteUrl, std::move(callback));
}

void AssetDefinition::LoadVideo(Callback<VideoRef> callback) const {
  const VideoRef video = FindVideo(GetBundledLocation(AssetId));
  if (!video && Type != "Video") throw std::invalid_argument("Attempting to load video for non-video asset");
  // The video is null here if the type is right but no bundled video was found.
  callback(video);
}

void AssetDefinition::LoadString(Callback<std::optional<std::string>> callback) const {
  const auto file = FindFile(GetBundledLocation(AssetId), {".txt", ".srt"});
  callback(file ? ReadContentText(*file) : std::nullopt);
}

std::shared_ptr<Waitable> AssetDefinition::PreloadTexture() const {
  if (const auto file = FindPicture(AssetId)) return LoadTextureAsync(*file);
  // Starts the download and ignores its result. The caller gets null instead of something to wait
  // for, and can use WaitForTextureLoad.
  LoadTexture([](const auto&) {});
  return nullptr;
}

void AssetDefinition::PreloadAudio() const {
  LoadAudio([](const auto&) {});
}

Routine AssetDefinition::WaitForTextureLoad() const {
  return WaitForDownload(
      DirectTextureObtainer::TryGetObtainer(DirectTextureObtainer::GetUniqueId(RemoteUrl)));
}

}  // namespace Vantorel::Museum
