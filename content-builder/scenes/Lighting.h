#pragma once

#include "scenes/RayTracer.h"

namespace ContentBuilder {

// How much light of each kind reaches a point.
struct Exposure {
  float sun = 0, lamps = 0, ambient = 0;  // fractions of the light that nothing blocks
  vec3 bounced{};
  float occlusion = 0;  // how closely other surfaces surround the point, from 0 to 1

  void Add(const Exposure& other, float weight);
};

// Light that reaches a point from one direction.
struct Beam {
  vec3 towards{}, colour{};
};

Beam BeamOf(const Lamp& lamp, vec3 position);

// Returns two evenly distributed numbers from 0 to 1 for a pixel. They differ strongly between neighbouring
// pixels, so the average over a few pixels is already accurate.
vec2 QuasiRandom(int x, int y);

// Measures the light at a point with a few rays in random directions.
class LightMeter {
 public:
  LightMeter(const Room& room, const RayTracer& tracer) : room_(room), tracer_(tracer) {}

  Exposure Measure(vec3 position, vec3 normal, vec2 random) const;

 private:
  float VisibleLampFraction(vec3 position, vec3 normal, vec2 random) const;
  vec3 ReflectedLight(const Hit& hit, vec3 from, vec3 step) const;

  const Room& room_;
  const RayTracer& tracer_;
};

// The shadows and the scattered light of a room. They are measured with a few rays at every third pixel, and
// then smoothed along the surfaces, which is fast and looks soft.
class Lighting {
 public:
  Lighting(const Room& room, const RayTracer& tracer);

  // Returns the interpolated light at a point of the room that is visible at `pixel`.
  Exposure LightAtPixel(vec2 pixel, vec3 position, vec3 normal) const;

 private:
  struct Probe {
    vec3 position{}, normal{};
    float Similarity(vec3 otherPosition, vec3 otherNormal) const;
  };

  void Smooth(int stride);

  Grid<Probe> probes_;
  Grid<Exposure> exposures_;
};

}  // namespace ContentBuilder
