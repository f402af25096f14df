#pragma once

#include "scenes/RayTracer.h"

namespace ContentBuilder {

// A surface blocks the sunlight only for points up to this distance from the surface.
constexpr float farthestShadowMetres = 100;

// The amount of light of each kind that reaches a point.
struct IncomingLight {
  // For the sun, the lamps and the ambient light: 1 if nothing blocks the light, and 0 if none of it arrives.
  float sunFraction = 0, lampsFraction = 0, ambientFraction = 0;
  vec3 bouncedLight{};  // light that other surfaces reflect to the point
  float occlusion = 0;  // how closely other surfaces surround the point, from 0 to 1

  void AddWeighted(const IncomingLight& light, float weight);
  IncomingLight DividedBy(float divisor) const;
};

// Light that reaches a point from one direction.
struct Beam {
  vec3 towardsLight{}, colour{};
};

Beam BeamFromLamp(const Lamp& lamp, vec3 litPoint);

// Returns two evenly distributed numbers from 0 to 1 for a pixel or a light probe, by its column and row.
// They determine the directions of the rays that measure the light there. Neighbours get very different
// numbers, so the average light of a few neighbours is already accurate.
vec2 QuasiRandomPairAt(int x, int y);

// Measures the light at a point with a few rays in random directions.
class LightMeter {
 public:
  LightMeter(const Room& room, const RayTracer& rayTracer) : room_(room), rayTracer_(rayTracer) {}

  IncomingLight Measure(vec3 position, vec3 normal, vec2 randomForRayDirections) const;

 private:
  float VisibleLampFraction(vec3 position, vec3 normal, vec2 random) const;
  bool CanRayReachLamp(vec3 rayStart, const Lamp& lamp, vec2 random) const;
  vec3 LightReflectedBy(const Hit& surface, vec3 rayStart, vec3 rayVector) const;

  const Room& room_;
  const RayTracer& rayTracer_;
};

// A point of a room at which the light is measured.
struct LightProbe {
  vec3 position{}, normal{};

  // Returns how much this probe tells about the light at another point: close to 1 if both are on the same
  // surface, and close to 0 if not.
  float WeightForPoint(vec3 otherPosition, vec3 otherNormal) const;
};

// The shadows and the scattered light of a room. They are measured with a few rays at every third pixel, and
// then smoothed along the surfaces, which is fast and looks soft.
class Lighting {
 public:
  Lighting(const Room& room, const RayTracer& rayTracer);

  // Returns the interpolated light at a point of the room that is visible at `pixel`.
  IncomingLight LightAtPixel(vec2 pixel, vec3 position, vec3 normal) const;

 private:
  void MeasureLightAtProbe(int x, int y, const Room& room, const RayTracer& rayTracer);
  void BlurLight(int distanceInProbes);
  IncomingLight AverageOfNeighbours(const Grid<IncomingLight>& lightAtProbes, int x, int y,
                                    int distanceInProbes) const;

  Grid<LightProbe> probes_;
  Grid<IncomingLight> lightAtProbes_;
};

}  // namespace ContentBuilder
