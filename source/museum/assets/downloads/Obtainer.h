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

// The one download of an asset, shared by all who need what lies at that address:
//
//   auto& obtainer = DirectTextureObtainer::Create(address);
//   obtainer.OnComplete([](auto& done) { Show(done.Asset()); });
//   obtainer.Obtain();
//
// An attempt that fails, on the way or in decoding, is made again a second later, seven times in all.
template <class T>
class Obtainer : public Engine::Object {
 public:
  using Callback = std::function<void(Obtainer&)>;

  static constexpr uint8_t ObtainerId = 1;
  static std::string GetUniqueId(const std::string& location);

  // The obtainer of that address, made when there is none yet. It lives as long as the world.
  static Obtainer& Create(const std::string& location);
  static Obtainer* TryGetObtainer(const std::string& uniqueId);

  // Takes a lock, and starts the download unless the asset is there or on its way.
  void Obtain();
  // Gives one back. Without any left, the asset is dropped after that many seconds.
  void Release(float gracePeriod);
  // Calls once: when the asset is there, which may be now, or when the download has failed for good.
  void OnComplete(Callback callback);

  // None unless it is loaded.
  const std::shared_ptr<T>& Asset() const { return asset_; }
  bool IsLoaded() const { return asset_ != nullptr; }
  bool Loading() const { return loading_; }
  bool Failed() const { return failed_; }
  int GetFailedDownloadAttempts() const { return retryCounter_; }
  float GetDownloadProgress() const;

  void Load();
  // Drops the asset, or the one that is on its way.
  void Unload();
  // Forgets that it has failed for good.
  void ClearRetryCounter();

  // Makes the attempts that are due and unloads what nobody holds. It runs by itself once a second.
  static void CheckLocks();

 private:
  struct Family;

  explicit Obtainer(std::string location) : location_(std::move(location)) {}

  void Throttled(std::function<void()> step);
  void Send();
  void Decode(const Engine::HttpResponse& response);
  void Loaded(std::shared_ptr<T> asset);
  void LoadFailed(const std::string& why);
  void GiveUp(const std::string& why);
  void Complete();
  bool IsAbandoned() const;

  const std::string location_;
  std::shared_ptr<T> asset_;
  Engine::Http::Transfer webRequest_;
  std::deque<Callback> onComplete_;
  int lockCount_ = 0, retryCounter_ = 0;
  double unloadTime_ = 0;  // in real time
  bool loading_ = false, failed_ = false, cancelled_ = false;
};

using DirectTextureObtainer = Obtainer<Engine::Texture>;
using DirectMeshObtainer = Obtainer<Engine::Mesh>;
using DirectAudioObtainer = Obtainer<const Engine::SoundClip>;
using DirectDataObtainer = Obtainer<const std::vector<uint8_t>>;

}  // namespace Vantorel::Museum
