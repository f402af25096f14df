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

class Voice;

enum class SoundGroup { All, Effects, Music };
ENUM_NAMES(SoundGroup, All, Effects, Music)

// What concerns all sounds together; each one is played by an AudioSource. Without a device, as in tests,
// nothing is heard, but every sound takes its time, in step with the game's clock.
class Audio : public System {
 public:
  // From 0 to 1. That of All goes on top of the other two.
  static void SetVolume(SoundGroup group, float volume);
  static float GetVolume(SoundGroup group);

  Audio();
  ~Audio() override;
  // Looks for a loudspeaker. When that goes away, the next one is found, and all sounds go on there.
  void OpenDevice();
  // Holds everything, as while the player is away from the game.
  void SetPaused(bool paused);
  void BeforeComponents() override;

 private:
  friend class AudioSource;

  // Its volume is set before anybody can hear it.
  static std::shared_ptr<Voice> Play(SoundRef clip, SoundGroup group, float volume);

  using Device = std::shared_ptr<ALCdevice>;

  static Device FindDevice();
  // Moves all sounds there; without a device, into silence.
  void Use(Device device);
  void OpenSilence();
  void Open(Device device, const int* format);
  void Close();
  bool IsDeviceGone() const;
  void LookForDevice();
  // False when nothing plays.
  bool FeedVoices();
  void KeepFeeding();
  void StopFeeding();
  float GainOf(SoundGroup group) const;

  std::array<float, 3> volumes_{1, 1, 1};
  Device device_;
  ALCcontext* context_ = nullptr;
  bool paused_ = false;
  double lookAt_ = -1;  // when to look for a device again; never while there is one

  // A device plays on whatever the game does, so a thread of its own feeds it. Silence is fed with each
  // frame.
  std::thread feeder_;
  std::vector<std::shared_ptr<Voice>> feeding_;
  double framesOwed_ = 0;

  std::mutex mutex_;  // for what follows
  std::condition_variable changed_;
  std::vector<std::shared_ptr<Voice>> voices_;
  bool isFeeding_ = false;
};

}  // namespace Engine
