#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/scene/Node.h"

namespace Vantorel::Museum {

// Sound components as the museum's code adds them.
class AudioHelpers {
 public:
  static Engine::AudioSource& CreateOptimizedAudioSource(Engine::Node& node) {
    return node.Add<Engine::AudioSource>();
  }

  // It fades much sooner than one that was placed by hand.
  template <class Positional>
  static Positional& CreateOptimizedPositionalAudio(Engine::Node& node) {
    auto& audio = node.Add<Positional>();
    audio.PanMultiplier = 0.5f;
    audio.DistanceMultiplier = 1.2f;
    audio.ZoomMultiplier = 0.1f;
    audio.VolumeBoost = 1.1f;
    return audio;
  }
};

}  // namespace Vantorel::Museum
