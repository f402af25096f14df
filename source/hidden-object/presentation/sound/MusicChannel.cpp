/*
 * Controls the volume of one looping source through fades. A set isStopped_ with an active fade_
 * marks a fade-out that Stop began, and FadeTo leaves that one alone.
 */
#include "hidden-object/presentation/sound/MusicChannel.h"

#include "engine/scene/Node.h"

namespace HiddenObject {

using namespace Engine;

void MusicChannel::AttachTo(Node& node) {
  source_ = &node.Add<AudioSource>();
  source_->loop = true;
  source_->group = SoundGroup::Music;
}

void MusicChannel::Play(SoundRef clip, float volume, double fadeInSeconds) {
  isStopped_ = false;
  // Ends a fade-out left from Stop, which would otherwise stop the new track when it finished.
  SetVolume(0);
  source_->Play(std::move(clip));
  FadeTo(volume, fadeInSeconds);
}

void MusicChannel::Stop(double fadeOutSeconds, std::function<void()> onStopped) {
  isStopped_ = true;
  fade_ = source_->FadeTo(0, fadeOutSeconds).OnEnd([source = source_, onStopped = std::move(onStopped)] {
    source->Stop();
    if (onStopped) onStopped();
  });
}

void MusicChannel::FadeTo(float volume, double seconds) {
  if (!IsFadingOut()) fade_ = source_->FadeTo(volume, seconds);
}

void MusicChannel::SetVolume(float volume) {
  if (IsFadingOut() && volume > 0) return;
  // Volume 0 makes the rest of the fade-out pointless, so the track stops now.
  if (IsFadingOut()) source_->Stop();
  isStopped_ = false;
  fade_.Kill();
  source_->SetVolume(volume);
}

}  // namespace HiddenObject
