#pragma once

#include "engine/audio/Audio.h"
#include "engine/motion/Motion.h"
#include "engine/scene/Component.h"

namespace Engine {

// Plays sounds while its node is shown: one clip that can be steered, and any number of short ones on top of
// it.
//
//   source.Play(LoadSound("music/lobby"));
//   source.FadeTo(0, 1.6).OnEnd([&source] { source.Stop(); });
class AudioSource : public Component {
 public:
  SoundRef clip;
  float volume = 1;  // 0 to 1
  float pitch = 1;   // 2 is an octave higher and takes half the time
  float pan = 0;     // -1 is left, 1 is right
  bool loop = false;
  SoundGroup group = SoundGroup::Effects;
  FIELDS(clip, volume, pitch, pan, loop, group)

  // From the start; what it still plays of its clip is cut off.
  void Play();
  void Play(SoundRef newClip);
  // Along with all that it plays already.
  void PlayOnce(SoundRef sound, float loudness = 1);

  // These hold for everything it plays.
  void Pause();
  void Resume();
  void Stop();

  bool IsPlaying() const;
  // Seconds since the start of the clip; 0 when it has ended.
  double Time() const;

  void SetVolume(float volume);
  void SetPitch(float pitch);
  void SetPan(float pan);
  void SetLoop(bool loop);
  // Replaces the fade before it.
  Motion FadeTo(float volume, double seconds);

 private:
  struct Sound {
    std::shared_ptr<Voice> voice;
    float loudness;
  };

  void OnDisable() override { Stop(); }
  std::shared_ptr<Voice> Start(SoundRef sound, float loudness);

  std::vector<Sound> sounds_;
  std::shared_ptr<Voice> clipVoice_;  // the one of them that plays the clip
  Motion fade_;
};

}  // namespace Engine
