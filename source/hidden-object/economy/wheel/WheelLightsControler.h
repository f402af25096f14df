#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// The lamps on the rim of the wheel. Every second lamp belongs to the same group.
class WheelLightsControler : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> evenLights, oddLights;
  double freq = 0.3;
  FIELDS(evenLights, oddLights, freq)

  // Lights up the two groups of lamps in turn until Stop is called.
  void Play();
  void Stop() { switching_.Kill(); }
  void GentleFade();

 private:
  void OnStart() override { LightUpOtherGroup(); }
  void LightUpOtherGroup();

  bool oddOn_ = false;
  Engine::Motion switching_, evenFade_, oddFade_;
};

}  // namespace HiddenObject
