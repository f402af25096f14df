#pragma once

#include "engine/audio/AudioSource.h"

namespace Vantorel::Museum {

// Plays one piece of music at a time and fades from one to the next. Whatever it is told ends the fade that
// is under way.
class AudioCrossfader : public Engine::Component {
 public:
  // Seconds before the end of a piece at which TrackApproachingEnd is raised.
  float triggerTrackNearEndEvent = 2;
  FIELDS(triggerTrackNearEndEvent)

  // What the next fade leads up to.
  float MaxVolume = 1;
  Engine::Event<> TrackApproachingEnd;

  void Play(Engine::SoundRef clip, float crossfadeTime);
  void PlayInstant(Engine::SoundRef clip);
  void Pause(float transition);
  void Resume(float transition);
  void UnloadClips();

  // Whether a piece is fading into a pause, or has been paused after more than its first moment.
  bool CanResume() const;
  // Infinite while nothing plays.
  float TimeUntilEndOfCurrentTrack() const;
  const Engine::AudioSource& ActiveChannel() const { return *activeChannel_; }

 private:
  void OnCreate() override { Setup(); }
  void OnFrame() override;
  void Setup();
  // The passive channel falls silent meanwhile.
  void Fade(float from, float to, float seconds, bool pauses = false);

  Engine::Ref<Engine::AudioSource> activeChannel_, passiveChannel_;
  Engine::Motion fade_;
  bool pausing_ = false;
  double lastTrackEndTrigger_ = 0;
};

}  // namespace Vantorel::Museum
