#pragma once

#include <array>
#include <atomic>
#include <mutex>
#include <optional>
#include <vector>

#include "engine/audio/Audio.h"
#include "engine/audio/Decoder.h"

namespace Engine {

// One sound being played. The main thread steers it; whoever keeps the device going feeds it with samples.
class Voice {
 public:
  Voice(SoundRef clip, SoundGroup group);
  ~Voice();
  Voice(const Voice&) = delete;
  Voice& operator=(const Voice&) = delete;

  void SetLoop(bool loop) { loop_ = loop; }
  void SetVolume(float volume);
  void SetGroupVolume(float volume);
  SoundGroup Group() const { return group_; }
  void SetPitch(float pitch);
  void SetPan(float pan);

  void Pause();
  void Resume();
  void Stop();

  bool IsPlaying() const { return state_ == State::Playing; }
  bool HasEnded() const { return state_ == State::Ended; }
  // Seconds from the start of the clip.
  double Time() const;

  // Keeps some samples ahead of what is heard.
  void Feed();

  // Before a device is closed, and when another is open: the voice goes on there from the same place. One
  // that has ended lets go of its file as well.
  void Disconnect();
  void Connect();

 private:
  enum class State { Playing, Paused, Ended };
  static constexpr size_t kBuffers = 4;

  void Open();
  void ApplySettings();
  void FeedWhole();
  void TakeBackPlayed();
  bool Fill(unsigned buffer);
  void KeepGoing();

  const SoundRef clip_;
  const SoundGroup group_;
  float volume_ = 1, groupVolume_ = 1, pitch_ = 1, pan_ = 0;
  std::optional<Decoder> decoder_;
  // A short sound is decoded once, for all who play it at the time.
  struct Whole;
  std::shared_ptr<const Whole> whole_;
  int rate_ = 0;  // known once it plays
  unsigned source_ = 0;
  std::array<unsigned, kBuffers> buffers_{};  // of a connected one, as is its source
  std::vector<unsigned> free_;

  mutable std::mutex mutex_;  // for the source, and the state together with it
  std::atomic<State> state_ = State::Playing;
  std::atomic<bool> loop_ = false;
  int64_t framesPlayed_ = 0;
};

}  // namespace Engine
