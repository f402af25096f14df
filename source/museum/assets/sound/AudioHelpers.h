#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/scene/Node.h"

namespace Vantorel::Museum {

// Adds sound components with the settings that the museum's code uses.
class AudioHelpers {
  static constexpr float kDistanceFalloff = 1.2f, kZoomFalloff = 0.1f;

 public:
  static Engine::AudioSource& CreateOptimizedAudioSource(Engine::Node& node) {
    return node.Add<Engine::AudioSource>();
  }

  // If the camera's size is larger than this, sounds from CreateOptimizedPositionalAudio can't be heard.
  static constexpr float kMaxAudibleCameraSize = 1 / (kDistanceFalloff * kZoomFalloff);

  // Adds a component whose sound gets quieter with distance much faster than with the default settings.
  template <class Positional>
  static Positional& CreateOptimizedPositionalAudio(Engine::Node& node) {
    auto& audio = node.Add<Positional>();
    audio.PanMultiplier = 0.5f;
    audio.DistanceMultiplier = kDistanceFalloff;
    audio.ZoomMultiplier = kZoomFalloff;
    audio.VolumeBoost = 1.1f;
    return audio;
  }
};

}  // namespace Vantorel::Museum
