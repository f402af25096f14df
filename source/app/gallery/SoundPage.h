#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/canvas/Widget.h"
#include "engine/scene/Template.h"

namespace App {

// Plays every sound of the content, and music along with them.
class SoundPage : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> sounds, volumes;  // get a row for each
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
