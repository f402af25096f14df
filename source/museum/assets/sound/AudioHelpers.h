#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/scene/Node.h"

namespace Vantorel::Museum {

// Sound components as the museum's code adds them.
class AudioHelpers {
  static constexpr float kFading = 1.2f, kFadingByZoom = 0.1f;

 public:
  static Engine::AudioSource& CreateOptimizedAudioSource(Engine::Node& node) {
    return node.Add<Engine::AudioSource>();
  }

  // The size of the view from which nothing is heard of what such a component plays.
  static constexpr float kEarshot = 1 / (kFading * kFadingByZoom);

  // It fades much sooner than one that was placed by hand.
  template <class Positional>
  static Positional& CreateOptimizedPositionalAudio(Engine::Node& node) {
    auto& audio = node.Add<Positional>();
    audio.PanMultiplier = 0.5f;
    audio.DistanceMultiplier = kFading;
    audio.ZoomMultiplier = kFadingByZoom;
    audio.VolumeBoost = 1.1f;
    return audio;
  }
};

}  // namespace Vantorel::Museum
