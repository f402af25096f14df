/*
 * Downloads assets and keeps them for as long as they are locked. Create returns one shared
 * Obtainer per location, and Obtain adds a lock and starts Load. From there the path is
 * SendDownloadRequest, DecodeDownloadedAsset with its background task, and OnAssetLoaded, which
 * stores the asset and runs the callbacks. Failures go to OnAssetLoadFailed, which queues a retry
 * or gives up. CheckLocks runs about once a second for each asset type in use; it starts the
 * retries and unloads assets whose last lock was released long enough ago.
 */
#include "museum/assets/downloads/Obtainer.h"

#include "engine/routines/Background.h"
#include "museum/assets/AssetSettings.h"
#include "museum/assets/downloads/Decoding.h"
#include "museum/assets/downloads/MethodThrottler.h"
#include "services/Answer.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::CoroutineDirector;

namespace {

// Counts the first attempt too: the seventh failure in a row is final, after six retries.
constexpr int kMaxAttempts = 7;
constexpr double kSecondsBetweenLockChecks = 1;

template <class T>
Services::Result<std::shared_ptr<T>> TryDecode(const std::string& bytes, const std::string& location) {
  // Exceptions become a result here, so that a decoding error takes the same retry path as a
  // failed download.
  try {
    return {.value = DecodeAsset<T>(bytes, location)};
  } catch (const std::exception& problem) {
    return {{problem.what()}};
  }
}

Routine CheckLocksRepeatedly(void (*check)()) {
  while (true) {
    co_await RealSeconds{kSecondsBetweenLockChecks};
    check();
  }
}

}  // namespace

// All Obtainer objects for one type of asset, such as textures.
template <class T>
struct Obtainer<T>::ObtainersOfType {
  ObtainersOfType() { CoroutineDirector::StartCoroutine(CheckLocksRepeatedly(&CheckLocks)); }

  // Owns the objects; QueuedRetries only points to them.
  std::map<std::string, std::unique_ptr<Obtainer>> HeldObtainers;
  std::vector<Obtainer*> QueuedRetries;
};

template <class T>
std::string Obtainer<T>::GetUniqueId(const std::string& location) {
  return fmt::format("{:02X}{}", ObtainerId, location);
}

template <class T>
Obtainer<T>& Obtainer<T>::Create(const std::string& location) {
  auto& obtainer = Shared<ObtainersOfType>().HeldObtainers[GetUniqueId(location)];
  if (!obtainer) obtainer.reset(new Obtainer(location));
  return *obtainer;
}

template <class T>
Obtainer<T>* Obtainer<T>::TryGetObtainer(const std::string& uniqueId) {
  const auto& held = Shared<ObtainersOfType>().HeldObtainers;
  const auto found = held.find(uniqueId);
  return found != held.end() ? found->second.get() : nullptr;
}

template <class T>
void Obtainer<T>::Obtain() {
  ClearRetryCounter();
  ++lockCount_;
  Load();
}

template <class T>
void Obtainer<T>::Release(float gracePeriod) {
  // Only the release of the last lock starts the grace period, and surplus calls are ignored.
  // Released at 100 s with a period of 5, the asset can go at the first check from 105 s on.
  if (lockCount_ > 0 && --lockCount_ == 0) unloadTime_ = GameClock().realNow + gracePeriod;
}

template <class T>
void Obtainer<T>::OnComplete(Callback callback) {
  if (IsLoaded()) return callback(*this);
  // These callbacks also run after the final failure, so they have to check whether the asset is
  // loaded.
  onComplete_.push_back(std::move(callback));
}

template <class T>
float Obtainer<T>::GetDownloadProgress() const {
  if (IsLoaded()) return 1;
  return webRequest_ ? webRequest_->Progress() : 0;
}

template <class T>
void Obtainer<T>::Load() {
  // Done before the early return, so that a new request during a cancelled download lets its
  // result be kept after all.
  cancelled_ = false;
  if (IsLoaded() || loading_) return;
  if (!AssetSettings::Current().AllowIndividualRemoteAssetLoading)
    return MarkDownloadAsFailed("it is not built in, and the download of single assets is switched off");
  loading_ = true;
  RunWhenFrameHasTime([this] { SendDownloadRequest(); });
}

template <class T>
void Obtainer<T>::Unload() {
  // A running download isn't aborted; the flag makes OnAssetLoaded drop its result.
  cancelled_ = !IsLoaded();
  asset_.reset();
}

template <class T>
void Obtainer<T>::ClearRetryCounter() {
  if (std::exchange(failed_, false)) retryCounter_ = 0;
}

template <class T>
void Obtainer<T>::CheckLocks() {
  ObtainersOfType& obtainers = Shared<ObtainersOfType>();
  // Retries that are queued while this loop runs go into the new, empty list and wait for the next
  // check.
  const auto retries = std::exchange(obtainers.QueuedRetries, {});
  std::for_each(retries.rbegin(), retries.rend(), [](Obtainer* obtainer) {
    if (obtainer->retryCounter_ > 0) obtainer->Load();  // 0 if the asset was loaded or given up meanwhile
  });
  for (const auto& [id, obtainer] : obtainers.HeldObtainers) {
    if (obtainer->CanAssetBeUnloaded()) obtainer->Unload();
  }
}

template <class T>
bool Obtainer<T>::CanAssetBeUnloaded() const {
  return (IsLoaded() || loading_) && lockCount_ == 0 && GameClock().realNow >= unloadTime_;
}

// Runs the step through the MethodThrottler, which limits the work in each frame. Steps for raw data take
// hardly any time, so they run immediately.
template <class T>
void Obtainer<T>::RunWhenFrameHasTime(std::function<void()> loadingStep) {
  if constexpr (std::is_same_v<Obtainer, DirectDataObtainer>) {
    loadingStep();
  } else {
    MethodThrottler::Enqueue(std::move(loadingStep));
  }
}

template <class T>
void Obtainer<T>::SendDownloadRequest() {
  webRequest_ = Http::Get(location_);
  webRequest_->Then(*this, [this](const HttpResponse& response) {
    response.Succeeded() ? DecodeDownloadedAsset(response) : OnAssetLoadFailed(response.error);
  });
}

// Decodes the asset on another thread. The callbacks that receive the asset may need much time, too, so they
// are called in a frame that has time for them.
template <class T>
void Obtainer<T>::DecodeDownloadedAsset(const HttpResponse& response) {
  // The task gets its own copies and doesn't touch the Obtainer from the other thread.
  Background::Run([bytes = response.body, location = location_] {
    return TryDecode<T>(bytes, location);
  })->Then(*this, [this](const auto& decoded) {
    if (!decoded.value) return OnAssetLoadFailed(decoded.error);
    RunWhenFrameHasTime([this, asset = decoded.value] { OnAssetLoaded(asset); });
  });
}

template <class T>
void Obtainer<T>::OnAssetLoaded(std::shared_ptr<T> asset) {
  loading_ = failed_ = false;
  retryCounter_ = 0;
  webRequest_.reset();
  if (cancelled_) return;
  asset_ = std::move(asset);
  CallCompletionCallbacks();
}

template <class T>
void Obtainer<T>::OnAssetLoadFailed(const std::string& error) {
  loading_ = false;
  webRequest_.reset();
  if (++retryCounter_ >= kMaxAttempts) return MarkDownloadAsFailed(error);
  Shared<ObtainersOfType>().QueuedRetries.push_back(this);
}

template <class T>
void Obtainer<T>::MarkDownloadAsFailed(const std::string& error) {
  ReportError("The asset at \"{}\" could not be obtained: {}", location_, error);
  failed_ = true;
  retryCounter_ = 0;
  CallCompletionCallbacks();
}

template <class T>
void Obtainer<T>::CallCompletionCallbacks() {
  // The list is emptied first, so a callback runs once for each registration, and one registered
  // meanwhile goes into a fresh list.
  for (const Callback& callback : std::exchange(onComplete_, {})) {
    try {
      callback(*this);
    } catch (...) {
      ReportCaughtException("A callback for a downloaded asset has failed");
    }
  }
}

// The templates are defined in this file, so a new asset type needs a line here and a DecodeAsset
// specialisation.
template class Obtainer<Texture>;
template class Obtainer<Mesh>;
template class Obtainer<const SoundClip>;
template class Obtainer<const std::vector<uint8_t>>;

}  // namespace Vantorel::Museum
