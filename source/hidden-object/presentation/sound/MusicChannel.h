#pragma once

#include "engine/audio/AudioSource.h"

namespace HiddenObject {

// A track that repeats, and the one fade that it is in. Once told to stop, it comes back only by being
// played.
class MusicChannel {
 public:
  void AttachTo(Engine::Node& node);

  // Rises from silence.
  void Play(Engine::SoundRef clip, float volume, double seconds);
  void Stop(double seconds, std::function<void()> onStopped = {});
  void FadeTo(float volume, double seconds);
  // At once, whatever fade was under way.
  void SetVolume(float volume);

  bool IsPlaying() const { return source_->IsPlaying(); }
  const Engine::AudioSource& Source() const { return *source_; }

 private:
  bool IsStopping() const { return stopping_ && fade_.IsActive(); }

  Engine::Ref<Engine::AudioSource> source_;
  Engine::Motion fade_;
  bool stopping_ = false;
};

}  // namespace HiddenObject
