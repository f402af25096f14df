#pragma once

#include "engine/canvas/Particles.h"
#include "engine/canvas/effects/ColorOverlay.h"
#include "engine/canvas/effects/Dissolve.h"
#include "engine/canvas/effects/HueSaturationBrightness.h"
#include "engine/motion/Motion.h"

namespace App {

// A page of the gallery, which shows developers what the engine can do. This page contains graphic effects.
// The fields of an effect can be changed at any time, for example by an animation or a slider.
class EffectsPage : public Engine::Widget {
 public:
  Engine::Ref<Engine::HueSaturationBrightness> colors;
  Engine::Ref<Engine::ColorOverlay> shadow;
  Engine::Ref<Engine::Dissolve> fire;
  Engine::Ref<Engine::RectNode> closer, prize;
  Engine::Ref<Engine::Particles> sparkles;
  FIELDS(colors, shadow, fire, closer, prize, sparkles)

  void SetHue(float hue) { colors->hue = hue; }
  void SetSaturation(float saturation) { colors->saturation = saturation; }
  void SetBrightness(float brightness) { colors->brightness = brightness; }
  void Reveal();
  void Burn();
  void LookCloser() { closer->SetActive(!closer->IsActiveSelf()); }
  void Unlock();
  METHODS(SetHue, SetSaturation, SetBrightness, Reveal, Burn, LookCloser, Unlock)

 private:
  Engine::Motion revealing_, burning_;
};

}  // namespace App
