#pragma once

#include "engine/canvas/effects/GraphicEffect.h"
#include "engine/motion/Motion.h"

namespace Engine {

// A band of light that sweeps over a picture.
class Shine : public GraphicEffect {
 public:
  Shine() : GraphicEffect(PixelStep::Shine) {}

  float place = 0;       // 0 is just before the picture, 0.5 in its middle, 1 just past it
  float width = 0.3f;    // as a share of the picture
  float rotation = -20;  // degrees by which the sweep is turned: 0 goes to the right, 90 up
  float softness = 1;    // of the band's edges
  float brightness = 0.7f;
  float gloss = 0.3f;     // 0 adds white, 1 strengthens the picture's own colours
  float duration = 0.8f;  // of one sweep, in seconds
  bool loop = false;      // sweeps from the start on, again and again
  float pause = 2;        // seconds between the sweeps of a loop
  FIELDS(place, width, rotation, softness, brightness, gloss, duration, loop, pause)

  // Sweeps from the start; after a single sweep the band is out of sight.
  void Play();
  void Stop();
  METHODS(Play, Stop)

 private:
  void OnStart() override;
  void Write(PixelValues& values, Vec2 graphicSize) const override;

  Motion sweep_;
};

}  // namespace Engine
