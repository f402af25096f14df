#pragma once

#include "engine/audio/AudioSource.h"

namespace Vantorel::Museum {

// Makes a sound come from this node: it is panned to the node's side of the screen, and gets quieter if the
// node is outside the view or the camera is zoomed out. While sound effects are switched on, the component
// also plays the clip of its source. A looping clip is played only while it can be heard.
class PositionalAudio : public Engine::Component {
 public:
  Engine::Ref<Engine::AudioSource> Source;
  float PanMultiplier = 0.5f;
  float DistanceMultiplier = 0.2f;
  float ZoomMultiplier = 0.05f;
  float VolumeBoost = 1;
  float InitialDelay = 0;  // seconds of silence before the sound fades in
  bool waitForTheGameToStart = false;
  FIELDS(Source, PanMultiplier, DistanceMultiplier, ZoomMultiplier, VolumeBoost, InitialDelay,
         waitForTheGameToStart)

  // Replaces the source. The previous one gets full volume and no panning.
  void SetSource(Engine::AudioSource& source);

 protected:
  void OnFrame() override;

 private:
  void OnStart() override;
  void OnEnable() override { sourceNeedsUpdate_ = true; }
  void OnDisable() override { ResetVolumeAndPan(); }

  void StaySilentUntilGameStarts();
  void FadeInAfterDelay();
  void StartOrStopSource();
  void UpdateVolumeAndPan();
  bool IsAudible() const;
  void ResetVolumeAndPan();

  Engine::Subscription gameStart_;
  float delayVolumeBoost_ = 1;
  bool isWaitingForGame_ = false, sourceNeedsUpdate_ = false, wasAudible_ = true;
};

// A PositionalAudio for one short sound. It disables itself when the sound has ended.
class TimedPositionalAudio : public PositionalAudio {
 public:
  void Restart(float duration);

 private:
  void OnFrame() override;

  double endtime_ = 0;
};

}  // namespace Vantorel::Museum
