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

// A picture, mesh, sound, video or text file.
struct AssetDefinition {
  Museum::AssetId AssetId;
  std::string Type;       // "Image", "Texture", "Mesh", "Audio", "Video", ...
  std::string Address;    // the source file; nothing is drawn if its name ends with "empty.png"
  std::string RemoteUrl;  // the download address, used if the asset is not built in
  int PixelWidth = 0, PixelHeight = 0;
  bool ForceInclude = false;
  FIELDS(AssetId, Type, Address, RemoteUrl, PixelWidth, PixelHeight, ForceInclude)

  // Returns the path of a built-in asset in the content without the file's ending, for example
  // "__MuseumBundledAssets/2/000004D2". Possible endings are ".png", ".jpg", ".ogg", ".wav", ".ogv", ".txt"
  // and ".srt". Meshes are stored elsewhere, as "__MuseumBundledAssets/Mesh/1234.vtm".
  static std::string GetBundledLocation(Museum::AssetId assetId);
  std::string CachedRemoteUrl() const;

  // These functions load the asset and pass it to the callback. If it is built in or was already downloaded,
  // the callback is called at once, otherwise when the download has ended. If the download failed, the
  // callback gets null. The caller may have been destroyed by then, so the callback should use Refs instead
  // of pointers. All except LoadString can throw std::invalid_argument if the asset has the wrong Type.
  template <class Loaded>
  using Callback = std::function<void(const Loaded&)>;
  void LoadTexture(Callback<std::shared_ptr<Engine::Texture>> callback) const;
  void LoadModel(Callback<Engine::MeshRef> callback) const;
  void LoadAudio(Callback<Engine::SoundRef> callback) const;
  // Videos and texts must be built in. They are not downloaded.
  void LoadVideo(Callback<Engine::VideoRef> callback) const;
  void LoadString(Callback<std::optional<std::string>> callback) const;

  // Loads the picture before it is needed. A built-in picture is decoded in the background and stays in
  // memory as long as the result is kept. For other pictures, this starts the download and returns null.
  std::shared_ptr<Engine::Waitable> PreloadTexture() const;

  // Spare: not called by the game, but code outside this repository may use these functions.
  void PreloadAudio() const;
  // Waits for the download of the picture. Ends at once if no download was started.
  Engine::Routine WaitForTextureLoad() const;
};

// Assets that belong together, such as the tracks of a music pool.
struct AssetGroupDefinition {
  int AssetGroupId = 0;
  std::string Type, Name;
  std::vector<AssetId> AssetIds;
  FIELDS(AssetGroupId, Type, Name, AssetIds)
};

}  // namespace Vantorel::Museum
