#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>

#include "engine/audio/SoundClip.h"
#include "engine/files/Http.h"
#include "engine/render/Mesh.h"
#include "engine/render/Texture.h"

namespace Vantorel::Museum {

// Downloads an asset and keeps it in memory while it is needed. There is one Obtainer for each address, so
// code in different places shares the download:
//
//   auto& obtainer = DirectTextureObtainer::Create(address);
//   obtainer.OnComplete([](auto& done) { Show(done.Asset()); });
//   obtainer.Obtain();
//
// If the download or the decoding fails, it is repeated within about a second. After seven failed attempts,
// the Obtainer gives up.
template <class T>
class Obtainer : public Engine::Object {
 public:
  using Callback = std::function<void(Obtainer&)>;

  static constexpr uint8_t ObtainerId = 1;
  static std::string GetUniqueId(const std::string& assetAddress);

  // Returns the Obtainer that downloads and caches the asset at this address. It is created by the first call
  // and exists as long as the world.
  static Obtainer& Create(const std::string& assetAddress);
  static Obtainer* TryGetObtainer(const std::string& uniqueIdOfAsset);

  // Adds a lock, which keeps the asset in memory, and starts the download unless the asset is loaded or
  // loading.
  void Obtain();
  // Removes a lock. If it was the last one, the asset is unloaded after this time.
  void Release(float secondsUntilAssetIsUnloaded);
  // Calls the callback once: when the asset is loaded, which may be immediately, or when the Obtainer gives
  // up.
  void OnComplete(Callback callback);

  // Null unless the asset is loaded.
  const std::shared_ptr<T>& Asset() const { return asset_; }
  bool IsLoaded() const { return asset_ != nullptr; }
  bool Loading() const { return loading_; }
  bool Failed() const { return failed_; }
  int GetFailedDownloadAttempts() const { return retryCounter_; }
  float GetDownloadProgress() const;

  void Load();
  // Removes the asset from memory. If it is still loading, the result of the download will be ignored.
  void Unload();
  // If Failed() is true, sets it to false and the number of failed attempts to 0. Otherwise, does nothing.
  void ClearRetryCounter();

  // Repeats failed downloads, and unloads assets that no code has locked with Obtain. It is called
  // automatically once a second.
  static void CheckLocks();

 private:
  struct ObtainersOfType;

  explicit Obtainer(std::string location) : location_(std::move(location)) {}

  void RunWhenFrameHasTime(std::function<void()> loadingStep);
  void SendDownloadRequest();
  void DecodeDownloadedAsset(const Engine::HttpResponse& response);
  void OnAssetLoaded(std::shared_ptr<T> asset);
  void OnAssetLoadFailed(const std::string& error);
  void MarkDownloadAsFailed(const std::string& error);
  void CallCompletionCallbacks();
  bool CanAssetBeUnloaded() const;

  const std::string location_;
  std::shared_ptr<T> asset_;
  Engine::Http::Transfer webRequest_;
  std::deque<Callback> onComplete_;
  int lockCount_ = 0, retryCounter_ = 0;
  double unloadTime_ = 0;  // when an asset without locks is unloaded, in seconds of real time
  bool loading_ = false, failed_ = false, cancelled_ = false;
};

using DirectTextureObtainer = Obtainer<Engine::Texture>;
using DirectMeshObtainer = Obtainer<Engine::Mesh>;
using DirectAudioObtainer = Obtainer<const Engine::SoundClip>;
using DirectDataObtainer = Obtainer<const std::vector<uint8_t>>;

}  // namespace Vantorel::Museum
