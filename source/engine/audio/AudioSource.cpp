/*
 * Starts sounds through Audio and keeps them in sounds_, so that a change of volume, pitch or pan
 * also reaches those already playing. Both Play and PlayOnce go through Start. The clip's sound is
 * additionally held in soundOfClip_, because looping, Time and the interruption by the next Play
 * apply to it alone.
 */
#include "engine/audio/AudioSource.h"

#include "engine/audio/PlayingSound.h"

namespace Engine {

void AudioSource::Play() {
  if (soundOfClip_) soundOfClip_->Stop();
  soundOfClip_ = Start(clip, 1);
  SetLoop(loop);
}

void AudioSource::Play(SoundRef newClip) {
  clip = std::move(newClip);
  Play();
}

void AudioSource::PlayOnce(SoundRef sound, float volumeFactor) {
  Start(std::move(sound), volumeFactor);
}

std::shared_ptr<PlayingSound> AudioSource::Start(SoundRef sound, float volumeFactor) {
  // Ended sounds are dropped only here, so the list stays short without an update in each frame.
  std::erase_if(sounds_, [](const Sound& played) { return played.playingSound->HasEnded(); });
  // After this null, soundOfClip_ is null too, which SetLoop and Time check for.
  if (!sound || sound->length <= 0 || !IsActiveAndEnabled()) return nullptr;
  const auto playingSound = Audio::Play(std::move(sound), group, volume * volumeFactor);
  sounds_.push_back({playingSound, volumeFactor});
  // These calls give the new sound the current fields, which may have been assigned directly, and
  // clamp volume and pan.
  SetVolume(volume);
  SetPitch(pitch);
  SetPan(pan);
  return playingSound;
}

void AudioSource::Pause() {
  for (const Sound& sound : sounds_) sound.playingSound->Pause();
}

void AudioSource::Resume() {
  for (const Sound& sound : sounds_) sound.playingSound->Resume();
}

void AudioSource::Stop() {
  for (const Sound& sound : sounds_) sound.playingSound->Stop();
}

bool AudioSource::IsPlaying() const {
  return std::ranges::any_of(sounds_, [](const Sound& sound) { return sound.playingSound->IsPlaying(); });
}

double AudioSource::Time() const {
  return soundOfClip_ ? soundOfClip_->Time() : 0;
}

void AudioSource::SetVolume(float newVolume) {
  volume = std::clamp(newVolume, 0.f, 1.f);
  for (const Sound& sound : sounds_) sound.playingSound->SetVolume(volume * sound.volumeFactor);
}

void AudioSource::SetPitch(float newPitch) {
  pitch = newPitch;
  for (const Sound& sound : sounds_) sound.playingSound->SetPitch(pitch);
}

void AudioSource::SetPan(float newPan) {
  pan = std::clamp(newPan, -1.f, 1.f);
  for (const Sound& sound : sounds_) sound.playingSound->SetPan(pan);
}

void AudioSource::SetLoop(bool newLoop) {
  loop = newLoop;
  if (soundOfClip_) soundOfClip_->SetLoop(loop);
}

Motion AudioSource::FadeTo(float target, double seconds) {
  // Two fades at once would both write the volume.
  fade_.Kill();
  const auto get = [this] { return volume; };
  fade_ = AnimateTo(*this, get, target, seconds, [this](float value) { SetVolume(value); });
  return fade_;
}

}  // namespace Engine
