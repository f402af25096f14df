#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/scene/Shared.h"
#include "museum/assets/sound/PositionalAudio.h"

namespace Vantorel::Museum {

// Plays short sounds in the museum, unless the player has switched sound effects off:
//
//   if (auto* bank = SoundEffectBank::Instance()) bank->Play(chime);
class SoundEffectBank : public Engine::Component, public Engine::Single<SoundEffectBank> {
 public:
  // The maximum number of audio sources. If all of them are busy, a new sound is added to the sounds that the
  // first source is already playing.
  static constexpr size_t MaxSources = 10;

  void Play(const Engine::SoundRef& clip, float volumeScale = 1, float pitch = 1);
  // Plays the clip, and calls `callback` with the audio source that plays it. Does nothing if sound effects
  // are switched off.
  void PlayClip(const Engine::SoundRef& clip, float volumeScale, float pitch,
                const std::function<void(Engine::AudioSource&)>& callback = nullptr);
  // The sound comes from the target's position on the screen, also while the target moves.
  void PlayWithPositionalAudio(const Engine::SoundRef& clip, Engine::Node& target, float volumeScale = 1,
                               float pitch = 1);

 private:
  void OnStart() override;
  void StopAll();
  Engine::AudioSource& FindIdleSourceOrReuseFirst();

  std::vector<Engine::Ref<Engine::AudioSource>> sources_;
  std::map<const Engine::AudioSource*, Engine::Ref<PositionalAudio>> positionalAudio_;
};

// Plays a sound when its node is active for the first time.
class PlaySoundOnStart : public Engine::Component {
 public:
  Engine::SoundRef Clip;
  float Volume = 1;
  FIELDS(Clip, Volume)

 private:
  void OnStart() override;
};

}  // namespace Vantorel::Museum
