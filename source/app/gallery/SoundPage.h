#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/canvas/Widget.h"
#include "engine/scene/Template.h"

namespace App {

// Plays every sound of the content, and music along with them.
class SoundPage : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> sounds;  // gets a button for each
  std::shared_ptr<const Engine::Template> design;
  Engine::Ref<Engine::AudioSource> effects, music;
  FIELDS(sounds, design, effects, music)

  void PlayMusic();
  void FadeMusic();
  void ChangePitch();
  void SetVolume(float volume) { Engine::Audio::SetVolume(Engine::SoundGroup::All, volume); }
  void SetEffectsVolume(float volume) { Engine::Audio::SetVolume(Engine::SoundGroup::Effects, volume); }
  void SetMusicVolume(float volume) { Engine::Audio::SetVolume(Engine::SoundGroup::Music, volume); }
  METHODS(PlayMusic, FadeMusic, ChangePitch, SetVolume, SetEffectsVolume, SetMusicVolume)

 private:
  void OnCreate() override;
};

}  // namespace App
