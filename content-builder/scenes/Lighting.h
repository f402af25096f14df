#pragma once

#include "scenes/Tracer.h"

namespace ContentBuilder {

// How much of each kind of light arrives somewhere.
struct Exposure {
  float sun = 0, lamps = 0, ambient = 0;  // shares that nothing is in the way of
  vec3 bounced{};
  float nook = 0;  // how closely it is surrounded

  void Add(const Exposure& other, float weight);
};

// Light from one direction.
struct Beam {
  vec3 towards{}, colour{};
};

Beam BeamOf(const Lamp& lamp, vec3 position);

// Two numbers from 0 to 1 that are far apart for neighbouring pixels, so that their mean is soon right.
vec2 EvenChance(int x, int y);

// Tells how much light arrives at a point, from a few rays whose directions are set by chance.
class LightMeter {
 public:
  LightMeter(const Room& room, const Tracer& tracer) : room_(room), tracer_(tracer) {}

  Exposure Measure(vec3 position, vec3 normal, vec2 chance) const;

 private:
  float LampShare(vec3 position, vec3 normal, vec2 chance) const;
  vec3 Reflected(const Hit& hit, vec3 from, vec3 step) const;

  const Room& room_;
  const Tracer& tracer_;
};

// The shadows and the scattered light of a room. They are measured with few rays at every other pixel and
// smoothed along the surfaces, which is fast and looks soft.
class Lighting {
 public:
  Lighting(const Room& room, const Tracer& tracer);

  // For a point that is seen at a pixel.
  Exposure Seen(vec2 pixel, vec3 position, vec3 normal) const;

 private:
  struct Probe {
    vec3 position{}, normal{};
    float Likeness(vec3 otherPosition, vec3 otherNormal) const;
  };

  void Smooth(int stride);

  Grid<Probe> probes_;
  Grid<Exposure> exposures_;
};

}  // namespace ContentBuilder
