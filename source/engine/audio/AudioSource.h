#pragma once

#include "engine/audio/Audio.h"
#include "engine/motion/Motion.h"
#include "engine/scene/Component.h"

namespace Engine {

// Plays sounds while its node is active: one clip, which can be repeated, and any number of other sounds at
// the same time.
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

  // Plays the clip from the start. If it is still playing, it is interrupted.
  void Play();
  void Play(SoundRef newClip);
  // Plays a sound in addition to those that are already playing. Its volume is `volumeFactor` times that of
  // this source.
  void PlayOnce(SoundRef sound, float volumeFactor = 1);

  // These functions affect the clip and all other sounds of this source.
  void Pause();
  void Resume();
  void Stop();

  bool IsPlaying() const;
  // Returns the position in the clip in seconds, or 0 if the clip has ended.
  double Time() const;

  void SetVolume(float volume);
  void SetPitch(float pitch);
  void SetPan(float pan);
  void SetLoop(bool loop);
  // Changes the volume gradually. Stops an earlier fade.
  Motion FadeTo(float volume, double seconds);

 private:
  struct Sound {
    std::shared_ptr<PlayingSound> playingSound;
    float volumeFactor;
  };

  void OnDisable() override { Stop(); }
  std::shared_ptr<PlayingSound> Start(SoundRef sound, float volumeFactor);

  std::vector<Sound> sounds_;
  std::shared_ptr<PlayingSound> soundOfClip_;  // plays the sound in the field `clip`; can be null
  Motion fade_;
};

}  // namespace Engine
