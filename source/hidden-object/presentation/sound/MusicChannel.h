#pragma once

#include "engine/audio/AudioSource.h"

namespace HiddenObject {

// Plays one music track in a loop and fades its volume. After Stop, only Play makes the channel audible
// again.
class MusicChannel {
 public:
  void AttachTo(Engine::Node& node);

  // Starts the track silently and fades it in.
  void Play(Engine::SoundRef clip, float volume, double fadeInSeconds);
  void Stop(double fadeOutSeconds, std::function<void()> onStopped = {});
  void FadeTo(float volume, double seconds);
  // Ends a running fade and sets the volume at once. A channel that is fading out after Stop ignores volumes
  // above 0.
  void SetVolume(float volume);

  bool IsPlaying() const { return source_->IsPlaying(); }
  const Engine::AudioSource& Source() const { return *source_; }

 private:
  bool IsFadingOut() const { return isStopped_ && fade_.IsActive(); }

  Engine::Ref<Engine::AudioSource> source_;
  Engine::Motion fade_;
  bool isStopped_ = false;
};

}  // namespace HiddenObject
