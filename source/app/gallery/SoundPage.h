#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/canvas/Widget.h"
#include "engine/scene/Template.h"

namespace App {

// A page of the gallery, which shows developers what the engine can do. This page can play each sound effect
// of the game, and music at the same time.
class SoundPage : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> sounds, volumes;  // the lists of sound effects and of volume sliders
  std::shared_ptr<const Engine::Template> sound, volume;
  Engine::Ref<Engine::AudioSource> effects, music;
  FIELDS(sounds, volumes, sound, volume, effects, music)

  void PlayMusic();
  void FadeMusic();
  void ChangePitch();
  METHODS(PlayMusic, FadeMusic, ChangePitch)

 private:
  void OnCreate() override;
  void ListSounds();
  void ListVolumes();
};

}  // namespace App
