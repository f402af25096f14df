#pragma once

#include <AL/alc.h>

#include <array>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/audio/SoundClip.h"
#include "engine/base/Fields.h"
#include "engine/scene/System.h"

namespace Engine {

class PlayingSound;

enum class SoundGroup { All, Effects, Music };
ENUM_NAMES(SoundGroup, All, Effects, Music)

// The sound device and the volumes of all sounds. Use an AudioSource to play a sound. Without a device, as in
// tests, nothing can be heard, but sounds have their usual length, measured by the game's clock.
class Audio : public System {
 public:
  // Volumes are from 0 to 1. The volume of SoundGroup::All also applies to effects and music.
  static void SetVolume(SoundGroup group, float volume);
  static float GetVolume(SoundGroup group);

  Audio();
  ~Audio() override;
  // Opens the default sound device. If it is disconnected later, all sounds continue on the next device that
  // is found.
  void OpenDevice();
  // Pauses or resumes all sounds, for example when the game's window loses or gets the focus.
  void SetPaused(bool paused);
  void BeforeComponentUpdates() override;

 private:
  friend class AudioSource;

  // Starts a sound. The volume is a parameter because it must be set before the sound can be heard.
  static std::shared_ptr<PlayingSound> Play(SoundRef clip, SoundGroup group, float volume);

  using Device = std::shared_ptr<ALCdevice>;

  static Device FindDevice();
  // Moves all sounds to another device. If it is null, they continue silently.
  void SwitchTo(Device device);
  void OpenSilentDevice();
  // `deviceAttributes` contains pairs of OpenAL attributes and values, and ends with 0.
  void Open(Device device, const int* deviceAttributes);
  void CloseDevice();
  bool HasSoundDevice() const { return refillThread_.joinable(); }
  bool IsDeviceDisconnected() const;
  void SearchForDevice();
  void AdvanceSoundsSilently();
  // Provides all playing sounds with samples. Returns false if there are none.
  bool RefillBuffersIfAnySoundPlays();
  void RemoveEndedSounds();
  void StartBufferRefillThread();
  void RunBufferRefillThread();
  void StopBufferRefillThread();
  float GroupVolume(SoundGroup group) const;

  std::array<float, 3> volumes_{1, 1, 1};
  Device device_;
  ALCcontext* context_ = nullptr;
  bool paused_ = false;
  static constexpr double kNoDeviceSearch = -1;
  double nextDeviceSearchTime_ = kNoDeviceSearch;  // real time of the next search for a device

  // Provides the sound device with samples. This is a separate thread, so that sounds continue even if the
  // game is slow. Without a sound device, the thread doesn't run, and nothing is audible. The main thread
  // then advances the sounds in each frame, so that they end after their usual time.
  std::thread refillThread_;
  std::vector<std::shared_ptr<PlayingSound>> soundsToRefill_;
  double framesToRender_ = 0;

  std::mutex mutex_;  // protects the members below
  std::condition_variable wakeRefillThread_;
  std::vector<std::shared_ptr<PlayingSound>> playingSounds_;
  bool shouldRefill_ = false;
};

}  // namespace Engine
