#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/scene/Shared.h"
#include "museum/assets/sound/PositionalAudio.h"

namespace Vantorel::Museum {

// Plays the museum's short sounds while the player has them switched on:
//
//   if (auto* bank = SoundEffectBank::Instance()) bank->Play(chime);
class SoundEffectBank : public Engine::Component, public Engine::Single<SoundEffectBank> {
 public:
  // When all of them are busy, more sounds join what the first one plays.
  static constexpr size_t MaxSources = 10;

  void Play(const Engine::SoundRef& clip, float volumeScale = 1, float pitch = 1);
  // Calls back with the source that plays it, if it is played.
  void PlayClip(const Engine::SoundRef& clip, float volumeScale, float pitch,
                const std::function<void(Engine::AudioSource&)>& callback = nullptr);
  // The sound follows the target's place on the screen for as long as it lasts.
  void PlayWithPositionalAudio(const Engine::SoundRef& clip, Engine::Node& target, float volumeScale = 1,
                               float pitch = 1);

 private:
  void OnStart() override;
  void StopAll();
  Engine::AudioSource& FindSource();

  std::vector<Engine::Ref<Engine::AudioSource>> sources_;
  std::map<const Engine::AudioSource*, Engine::Ref<PositionalAudio>> followers_;
};

// Plays one sound through the bank when its node is first shown.
class PlaySoundOnStart : public Engine::Component {
 public:
  Engine::SoundRef Clip;
  float Volume = 1;
  FIELDS(Clip, Volume)

 private:
  void OnStart() override;
};

}  // namespace Vantorel::Museum
