#pragma once

#include "engine/canvas/effects/GraphicEffect.h"
#include "engine/motion/Motion.h"

namespace Engine {

// Moves a band of light over the graphic on the same node.
class Shine : public GraphicEffect {
 public:
  Shine() : GraphicEffect(PixelEffectType::Shine) {}

  float place = 0;  // position of the band: 0 is just before the graphic, 0.5 in its middle, 1 just after it
  float width = 0.3f;    // as a fraction of the graphic's size
  float rotation = -20;  // direction of the movement in degrees: 0 is to the right, 90 up
  float softness = 1;    // from 0 (sharp edges) to 1 (soft edges)
  float brightness = 0.7f;
  float gloss = 0.3f;     // 0 adds white light, 1 intensifies the graphic's own colours
  float duration = 0.8f;  // seconds in which the band crosses the graphic
  bool loop = false;      // if true, the band starts by itself and repeats its movement
  float pause = 2;        // seconds between two repetitions
  FIELDS(place, width, rotation, softness, brightness, gloss, duration, loop, pause)

  // Starts the movement of the band of light from the beginning. If `loop` is false, the band crosses the
  // graphic once and is then invisible.
  void Play();
  void Stop();
  METHODS(Play, Stop)

 private:
  void OnStart() override;
  void Write(PixelEffectParameters& parameters, Vec2 graphicSize) const override;

  Motion sweep_;
};

}  // namespace Engine
