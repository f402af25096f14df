/*
 * Plays one-shot clips through a small pool of audio sources that grows on demand. Both public
 * ways to play a sound lead to PlayClip, which picks a source, detaches the position tracking that
 * an earlier sound left on it, and starts the clip. A sound with a position then attaches the
 * target's TimedPositionalAudio to the picked source, and positionalAudio_ remembers this link
 * until the source is used again.
 */
#include "museum/assets/sound/SoundEffectBank.h"

#include "game-bridge/RenovationGameApi.h"
#include "museum/assets/sound/AudioHelpers.h"

namespace Vantorel::Museum {

using namespace Engine;
using RenovationGame::RenovationGameApi;

void SoundEffectBank::OnStart() {
  RenovationGameApi::Metagame().AudioSettings.SoundEffectsEnabled.Changed.Subscribe(
      *this, [this](const auto& enabled, bool) {
        if (!enabled.Value()) StopAll();
      });
}

void SoundEffectBank::Play(const SoundRef& clip, float volumeScale, float pitch) {
  PlayClip(clip, volumeScale, pitch);
}

void SoundEffectBank::PlayClip(const SoundRef& clip, float volumeScale, float pitch,
                               const std::function<void(AudioSource&)>& callback) {
  if (!clip || !RenovationGameApi::Metagame().AudioSettings.SoundEffectsEnabled.Value()) return;
  AudioSource& source = FindIdleSourceOrReuseFirst();
  // If this source has played a sound with a position, the PositionalAudio of that sound would still change
  // its panning and volume. So disable it.
  const auto previous = std::exchange(positionalAudio_[&source], nullptr);
  // A target keeps one TimedPositionalAudio for all its sounds, so this component may have moved
  // on to another source since. It must stay enabled then, because it follows the newer sound.
  if (previous && previous->Source == source) previous->SetEnabled(false);
  source.SetPitch(pitch);
  source.PlayOnce(clip, volumeScale);
  if (callback) callback(source);
}

void SoundEffectBank::PlayWithPositionalAudio(const SoundRef& clip, Node& target, float volumeScale,
                                              float pitch) {
  // PlayClip calls the callback before it returns, so the lambda can capture the parameters by
  // reference.
  PlayClip(clip, volumeScale, pitch, [&](AudioSource& source) {
    auto* positional = target.Get<TimedPositionalAudio>();
    if (!positional) positional = &AudioHelpers::CreateOptimizedPositionalAudio<TimedPositionalAudio>(target);
    positionalAudio_[&source] = *positional;
    positional->SetSource(source);
    positional->Restart(static_cast<float>(clip->length));
  });
}

void SoundEffectBank::StopAll() {
  for (const auto& source : sources_) source->Stop();
}

AudioSource& SoundEffectBank::FindIdleSourceOrReuseFirst() {
  const auto idle = std::ranges::find_if(sources_, [](const auto& source) { return !source->IsPlaying(); });
  if (idle != sources_.end()) return **idle;
  if (sources_.size() >= MaxSources) return *sources_.front();
  return *sources_.emplace_back(AudioHelpers::CreateOptimizedAudioSource(Self()));
}

void PlaySoundOnStart::OnStart() {
  if (auto* bank = SoundEffectBank::Instance()) bank->Play(Clip, Volume);
}

}  // namespace Vantorel::Museum
