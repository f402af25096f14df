#pragma once

#include "engine/audio/AudioSource.h"

namespace Vantorel::Museum {

// Plays music and crossfades from one piece to the next. Play, Pause and Resume end a fade that is still in
// progress.
class AudioCrossfader : public Engine::Component {
 public:
  // TrackApproachingEnd is raised this many seconds before the end of a piece.
  float triggerTrackNearEndEvent = 2;
  FIELDS(triggerTrackNearEndEvent)

  // The volume at the end of the next fade-in.
  float MaxVolume = 1;
  Engine::Event<> TrackApproachingEnd;

  void Play(Engine::SoundRef clip, float crossfadeSeconds);
  void PlayInstant(Engine::SoundRef clip);
  void Pause(float fadeOutSeconds);
  void Resume(float fadeInSeconds);
  void UnloadClips();

  // Returns whether there is paused music, or music that is fading out for a pause. A piece that was paused
  // right at its beginning doesn't count.
  bool CanResume() const;
  // In seconds. Infinite if no music is playing.
  float TimeUntilEndOfCurrentTrack() const;
  const Engine::AudioSource& ActiveChannel() const { return *activeChannel_; }

 private:
  void OnCreate() override { Setup(); }
  void OnFrame() override;
  void Setup();
  // Changes the volume of the active channel from `startVolume` to `endVolume`, and fades the passive channel
  // out.
  void Fade(float startVolume, float endVolume, float seconds, bool pauseAtEnd = false);

  Engine::Ref<Engine::AudioSource> activeChannel_, passiveChannel_;
  Engine::Motion fade_;
  bool pausing_ = false;
  double lastTrackEndTrigger_ = 0;
};

}  // namespace Vantorel::Museum
