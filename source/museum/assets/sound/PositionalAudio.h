#pragma once

#include "engine/audio/AudioSource.h"

namespace Vantorel::Museum {

// Lets a source sound from where this node is on the screen: to its side, and softer the farther it is out of
// view or the camera is away. It plays the source's clip, if there is one, while sound effects are on; one
// that repeats only while it can be heard.
class PositionalAudio : public Engine::Component {
 public:
  Engine::Ref<Engine::AudioSource> Source;
  float PanMultiplier = 0.5f;
  float DistanceMultiplier = 0.2f;
  float ZoomMultiplier = 0.05f;
  float VolumeBoost = 1;
  float InitialDelay = 0;  // seconds of silence, after which it fades in
  bool waitForTheGameToStart = false;
  FIELDS(Source, PanMultiplier, DistanceMultiplier, ZoomMultiplier, VolumeBoost, InitialDelay,
         waitForTheGameToStart)

  // The one before is handed back as it was.
  void SetSource(Engine::AudioSource& source);

 protected:
  void OnFrame() override;

 private:
  void OnStart() override;
  void OnEnable() override { playIsDue_ = true; }
  void OnDisable() override { ResetSource(); }

  void AwaitGameStart();
  void FadeInAfterDelay();
  void FollowSwitch();
  void FollowCamera();
  bool IsWithinEarshot() const;
  void ResetSource();

  Engine::Subscription gameStart_;
  float delayVolumeBoost_ = 1;
  bool awaitsGame_ = false, playIsDue_ = false, wasHeard_ = true;
};

// The same for as long as one sound lasts.
class TimedPositionalAudio : public PositionalAudio {
 public:
  void Restart(float duration);

 private:
  void OnFrame() override;

  double endtime_ = 0;
};

}  // namespace Vantorel::Museum
