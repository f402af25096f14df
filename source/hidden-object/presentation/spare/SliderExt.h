#pragma once

#include "engine/canvas/Slider.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

// Plays a sound when the player releases the volume slider on the same node, so that the new volume can be
// heard.
class SliderExt : public Engine::Widget {
 private:
  void OnCreate() override {
    Engine::Ref(Self().Get<Engine::Slider>())->onRelease.Subscribe(*this, [](float) {
      if (auto* audio = AudioManager::Instance()) audio->playVolumePreview();
    });
  }
};

}  // namespace HiddenObject
