#pragma once

#include "engine/canvas/Slider.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

// Lets the volume of the slider beside it be heard when the finger leaves it.
class SliderExt : public Engine::Widget {
 private:
  void OnCreate() override {
    Engine::Ref(Self().Get<Engine::Slider>())->onRelease.Subscribe(*this, [](float) {
      if (auto* am = AudioManager::Instance()) am->playVolumePreview();
    });
  }
};

}  // namespace HiddenObject
