#pragma once

#include <string>
#include <vector>

#include "engine/audio/SoundClip.h"
#include "engine/render/Mesh.h"
#include "engine/render/Texture.h"
#include "engine/routines/Routine.h"
#include "engine/video/VideoClip.h"
#include "game-bridge/Ids.h"

namespace Vantorel::Museum {

// Names one picture, mesh, sound, film or text.
struct AssetDefinition {
  Museum::AssetId AssetId;
  std::string Type;       // "Image", "Texture", "Mesh", "Audio", "Video", ...
  std::string Address;    // where it was made from; one that ends in "empty.png" is shown as nothing
  std::string RemoteUrl;  // where it is downloaded from unless it is built in
  int PixelWidth = 0, PixelHeight = 0;
  bool ForceInclude = false;
  FIELDS(AssetId, Type, Address, RemoteUrl, PixelWidth, PixelHeight, ForceInclude)

  // Where it lies in the content if it is built in, as ".png", ".jpg", ".ogg", ".wav", ".ogv", ".txt" or
  // ".srt": "__MuseumBundledAssets/2/000004D2". Meshes lie at "__MuseumBundledAssets/Mesh/1234.vtm".
  static std::string GetBundledLocation(Museum::AssetId assetId);
  std::string CachedRemoteUrl() const;

  // These call back at once with what is built in or already downloaded, else when the download has ended,
  // with none if it failed. By then the caller may be gone, so it passes Refs. Asked for an asset of another
  // Type, they throw std::invalid_argument.
  template <class Loaded>
  using Callback = std::function<void(const Loaded&)>;
  void LoadTexture(Callback<std::shared_ptr<Engine::Texture>> callback) const;
  void LoadModel(Callback<Engine::MeshRef> callback) const;
  void LoadAudio(Callback<Engine::SoundRef> callback) const;
  // These two are never downloaded.
  void LoadVideo(Callback<Engine::VideoRef> callback) const;
  void LoadString(Callback<std::optional<std::string>> callback) const;

  // A picture that is built in is decoded in the background, and stays for as long as the result is kept.
  std::shared_ptr<Engine::Waitable> PreloadTexture() const;

  // Spare: nothing calls these at present.
  void PreloadAudio() const;
  // Ends at once unless a download was asked for.
  Engine::Routine WaitForTextureLoad() const;
};

// Assets that are used together, such as a pool of music.
struct AssetGroupDefinition {
  int AssetGroupId = 0;
  std::string Type, Name;
  std::vector<AssetId> AssetIds;
  FIELDS(AssetGroupId, Type, Name, AssetIds)
};

}  // namespace Vantorel::Museum
