#pragma once

#include <array>
#include <atomic>
#include <mutex>
#include <optional>
#include <vector>

#include "engine/audio/Audio.h"
#include "engine/audio/SoundDecoder.h"

namespace Engine {

// One playing sound. The main thread controls it, and Audio calls RefillBuffers to provide it with samples,
// usually on another thread.
class PlayingSound {
 public:
  PlayingSound(SoundRef clip, SoundGroup group);
  ~PlayingSound();
  PlayingSound(const PlayingSound&) = delete;
  PlayingSound& operator=(const PlayingSound&) = delete;

  void SetLoop(bool loop) { loop_ = loop; }
  void SetVolume(float volume);
  void ApplyGroupVolume(float groupVolume);
  SoundGroup Group() const { return group_; }
  void SetPitch(float pitch);
  void SetPan(float pan);

  void Pause();
  void Resume();
  void Stop();

  bool IsPlaying() const { return state_ == State::Playing; }
  bool HasEnded() const { return state_ == State::Ended; }
  // Returns the position in the clip in seconds.
  double Time() const;

  // Decodes the next samples before they are needed. Audio calls this regularly.
  void RefillBuffers();

  // To move the sound to another device, call DisconnectFromDevice before the old device is closed, and
  // ConnectToDevice when the new one is open. The sound continues at the same position. If it has ended,
  // DisconnectFromDevice also closes its file.
  void DisconnectFromDevice();
  void ConnectToDevice();

 private:
  enum class State { Playing, Paused, Ended };
  static constexpr size_t kBufferCount = 4;

  void OpenDecoder();
  void ApplySettings();
  void AttachCachedSamples();
  void PlayCachedSamples();
  void ReclaimPlayedBuffers();
  bool FillAndQueue(unsigned buffer);
  void StartOrResumeSource();

  const SoundRef clip_;
  const SoundGroup group_;
  float volume_ = 1, groupVolume_ = 1, pitch_ = 1, pan_ = 0;
  std::optional<SoundDecoder> decoder_;
  // The samples of a short sound. They are decoded only once, even if it is played several times at once.
  struct CachedSamples;
  std::shared_ptr<const CachedSamples> cachedSamples_;
  int sampleRate_ = 0;  // samples per second; 0 until the file has been opened
  unsigned source_ = 0;
  std::array<unsigned, kBufferCount> buffers_{};  // like source_, valid only while connected to a device
  std::vector<unsigned> freeBuffers_;

  mutable std::mutex mutex_;  // protects source_ and its settings
  std::atomic<State> state_ = State::Playing;
  std::atomic<bool> loop_ = false;
  int64_t framesPlayed_ = 0;
};

}  // namespace Engine
