#pragma once

#include "scenes/Tracer.h"

namespace ContentBuilder {

// How much of each kind of light arrives somewhere.
struct Exposure {
  float sun = 0, lamps = 0, ambient = 0;  // shares that nothing is in the way of
  vec3 bounced{};

  void Add(const Exposure& other, float weight);
};

// Light from one direction.
struct Beam {
  vec3 towards{}, colour{};
};

// The shadows and the scattered light of a room. They are measured with few rays at every other pixel and
// smoothed along the surfaces, which is fast and looks soft.
class Lighting {
 public:
  Lighting(const Room& room, const Tracer& tracer);

  // For a point that is seen at a pixel.
  Exposure Seen(vec2 pixel, vec3 position, vec3 normal) const;
  // For any point, from a few rays whose directions are set by two numbers from 0 to 1.
  Exposure Measure(vec3 position, vec3 normal, vec2 chance) const;

  static Beam BeamOf(const Lamp& lamp, vec3 position);

 private:
  struct Probe {
    vec3 position{}, normal{};
    float Likeness(vec3 otherPosition, vec3 otherNormal) const;
  };

  float LampShare(vec3 position, vec3 normal, vec2 chance) const;
  vec3 Reflected(const Hit& hit, vec3 from, vec3 step) const;
  void Smooth(int stride);

  const Room& room_;
  const Tracer& tracer_;
  Grid<Probe> probes_;
  Grid<Exposure> exposures_;
};

}  // namespace ContentBuilder
