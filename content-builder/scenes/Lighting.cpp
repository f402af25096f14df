#include "scenes/Lighting.h"

#include <numbers>

#include "BuildQueue.h"
#include "scenes/RandomNumbers.h"

namespace ContentBuilder {

namespace {

constexpr int pixelsPerProbe = 3;
constexpr int raysPerMeasurement = 3;
constexpr float sunRadius = 0.006f;  // relative to the distance of the sun; a larger sun has softer shadows
constexpr float ambientReachMetres = 0.9f;  // surfaces further away block no ambient light
constexpr int occlusionRays = 8;
constexpr float occlusionReachMetres = 0.13f;

// Returns a point on a sphere with the radius 1. Random numbers from 0 to 1 give evenly distributed points.
vec3 PointOnSphere(vec2 random) {
  const float height = random.x * 2 - 1, angle = random.y * 2 * std::numbers::pi_v<float>;
  const float radius = std::sqrt(1 - height * height);
  return {radius * std::cos(angle), height, radius * std::sin(angle)};
}

// Returns the random numbers for one ray of a probe (a measured point), so that its rays are evenly
// distributed.
vec2 RandomNumbersOfRay(vec2 random, int ray) {
  return glm::fract(vec2((random.x + ray) / raysPerMeasurement, random.y + ray * 0.382f));
}

// Returns a random direction away from a surface. Directions near the normal are more likely, because light
// from there is brighter on the surface.
vec3 RandomDirectionAboveSurface(vec3 normal, vec2 random) {
  return glm::normalize(normal * 1.01f + PointOnSphere(random));
}

// Returns how much of the light a surface receives because of its angle: from 1 if it faces the light to 0 if
// the light comes from the side or from behind.
float FacingFactor(vec3 normal, vec3 towardsLight) {
  return std::max(0.f, glm::dot(normal, towardsLight));
}

// Turns a ray to the outside of a surface, and more to the side, because most nearby objects are beside a
// point and not above it.
vec3 TurnToOutsideOfSurface(vec3 direction, vec3 normal) {
  const float heightAboveSurface = glm::dot(direction, normal);
  const float wantedHeight = std::abs(heightAboveSurface) * 0.5f;
  return glm::normalize(direction + normal * (wantedHeight - heightAboveSurface));
}

// Returns how closely other surfaces surround a point, from 0 to 1. The result is used to darken the narrow
// shadows where objects touch the ground, because the other light is smoothed too much to show them.
float OcclusionAt(const RayTracer& tracer, vec3 position, vec3 normal, vec2 random) {
  float sum = 0;
  for (int ray = 0; ray < occlusionRays; ++ray) {
    const vec2 rayRandom = glm::fract(vec2((random.x + ray) / occlusionRays, random.y + ray * 0.382f));
    const vec3 randomDirection = PointOnSphere(rayRandom);
    const vec3 rayVector = TurnToOutsideOfSurface(randomDirection, normal) * occlusionReachMetres;
    constexpr float endOfRayVector = 1;
    const auto nearSurface = tracer.Trace(position + normal * 0.003f, rayVector, endOfRayVector);
    if (!nearSurface) continue;
    const float fractionOfReach = nearSurface->distance;
    sum += 1 - fractionOfReach;
  }
  return sum / occlusionRays;
}

// Replaces the light with a blurred one. `blurDistance` tells from how far away light was mixed in. Sunlight
// only accepts the shortest distance, so that the shadows of the sun stay sharp.
void ReplaceSoftLight(IncomingLight& light, const IncomingLight& blurred, int blurDistance) {
  constexpr int farthestForSun = 1, farthestForOcclusion = 2, farthestForLamps = 3;  // in probes
  if (blurDistance <= farthestForSun) light.sunFraction = blurred.sunFraction;
  if (blurDistance <= farthestForOcclusion) light.occlusion = blurred.occlusion;
  if (blurDistance <= farthestForLamps) light.lampsFraction = blurred.lampsFraction;
  if (blurDistance <= farthestForLamps) light.ambientFraction = blurred.ambientFraction;
  light.bouncedLight = blurred.bouncedLight;
}

}  // namespace

void IncomingLight::AddWeighted(const IncomingLight& light, float weight) {
  sunFraction += light.sunFraction * weight;
  lampsFraction += light.lampsFraction * weight;
  ambientFraction += light.ambientFraction * weight;
  bouncedLight += light.bouncedLight * weight;
  occlusion += light.occlusion * weight;
}

IncomingLight IncomingLight::DividedBy(float divisor) const {
  return {.sunFraction = sunFraction / divisor,
          .lampsFraction = lampsFraction / divisor,
          .ambientFraction = ambientFraction / divisor,
          .bouncedLight = bouncedLight / divisor,
          .occlusion = occlusion / divisor};
}

float LightProbe::WeightForPoint(vec3 otherPosition, vec3 otherNormal) const {
  constexpr float toleranceMetres = 0.006f;
  const float parallel = FacingFactor(normal, otherNormal) * FacingFactor(normal, otherNormal);
  const float distance = glm::dot(position - otherPosition, otherNormal) / toleranceMetres;
  return parallel * parallel / (1 + distance * distance * distance * distance) + 1e-7f;
}

Lighting::Lighting(const Room& room, const RayTracer& tracer)
    : probes_({levelPictureSize.width / pixelsPerProbe, levelPictureSize.height / pixelsPerProbe}),
      lightAtProbes_(probes_.GetSize()) {
  RunInParallel(probes_.Height(), [&](int y) {
    for (int x = 0; x < probes_.Width(); ++x) MeasureLightAtProbe(x, y, room, tracer);
  });
  for (const int distanceInProbes : {1, 2, 3, 5, 9}) BlurLight(distanceInProbes);
}

void Lighting::MeasureLightAtProbe(int x, int y, const Room& room, const RayTracer& tracer) {
  const vec2 pixel = (vec2(x, y) + 0.5f) * float{pixelsPerProbe};
  const vec3 viewVector = room.camera.RayPerMetreOfDepth(pixel);
  const auto surface = tracer.Trace(room.camera.eye, viewVector);
  if (!surface || room.materials[surface->face->material].glow > 0) return;
  const LightProbe probe{room.camera.eye + viewVector * surface->distance, surface->Normal(viewVector)};
  const vec2 random = QuasiRandom(x, y);
  IncomingLight light = LightMeter(room, tracer).Measure(probe.position, probe.normal, random);
  light.occlusion = OcclusionAt(tracer, probe.position, probe.normal, random);
  probes_.At(x, y) = probe;
  lightAtProbes_.At(x, y) = light;
}

vec2 QuasiRandom(int x, int y) {
  return vec2(glm::fract(x * 0.7548776662 + y * 0.5698402910), glm::fract(x * 0.41421356 + y * 0.7320508));
}

Beam BeamFromLamp(const Lamp& lamp, vec3 litPoint) {
  const vec3 toLamp = lamp.position - litPoint;
  const float squaredDistance = glm::dot(toLamp, toLamp) + 1e-6f;
  return {toLamp / std::sqrt(squaredDistance), lamp.colour / (squaredDistance + 0.35f)};
}

IncomingLight LightMeter::Measure(vec3 position, vec3 normal, vec2 randomForRays) const {
  const vec3 rayStart = position + normal * 0.004f;
  IncomingLight incomingLight;
  if (room_.sun != vec3(0)) {
    const vec3 toPointOnSun = room_.toSun + PointOnSphere(randomForRays) * sunRadius;
    incomingLight.sunFraction = !tracer_.IsLightBlocked(rayStart, toPointOnSun, farthestShadowMetres);
  }
  incomingLight.lampsFraction = VisibleLampFraction(rayStart, normal, randomForRays);
  for (int ray = 0; ray < raysPerMeasurement; ++ray) {
    const vec3 direction = RandomDirectionAboveSurface(normal, RandomNumbersOfRay(randomForRays, ray));
    constexpr float farthestSurfaceMetres = 4;
    const auto surface = tracer_.Trace(rayStart, direction, farthestSurfaceMetres);
    const float ambientFraction = surface ? std::min(1.f, surface->distance / ambientReachMetres) : 1;
    incomingLight.ambientFraction += ambientFraction / raysPerMeasurement;
    if (surface)
      incomingLight.bouncedLight +=
          LightReflectedBy(*surface, rayStart, direction) / float{raysPerMeasurement};
  }
  return incomingLight;
}

// Returns the fraction of the lamps' light that reaches a point. Each ray tests one lamp, and is more likely
// to choose one that gives much light here.
float LightMeter::VisibleLampFraction(vec3 position, vec3 normal, vec2 random) const {
  // For each lamp, the brightness of this lamp and all lamps before it.
  thread_local std::vector<float> brightnessSums;
  brightnessSums.clear();
  float totalBrightness = 0;
  for (const Lamp& lamp : room_.lamps) {
    const Beam beam = BeamFromLamp(lamp, position);
    totalBrightness += Luminance(beam.colour) * FacingFactor(normal, beam.towardsLight);
    brightnessSums.push_back(totalBrightness);
  }
  if (totalBrightness <= 0) return 0;
  float raysThatReachLamp = 0;
  for (int ray = 0; ray < raysPerMeasurement; ++ray) {
    const vec2 rayRandom = RandomNumbersOfRay(random, ray);
    const auto chosenSum = std::ranges::lower_bound(brightnessSums, rayRandom.x * totalBrightness);
    const Lamp& chosenLamp = room_.lamps[chosenSum - brightnessSums.begin()];
    const float anotherRandomNumber = glm::fract(rayRandom.x * 17);
    const vec3 pointOnLamp =
        chosenLamp.position + PointOnSphere({rayRandom.y, anotherRandomNumber}) * chosenLamp.radius;
    const float fractionOutsideLamp = 1 - chosenLamp.radius / glm::distance(pointOnLamp, position);
    if (!tracer_.IsLightBlocked(position, pointOnLamp - position, fractionOutsideLamp)) ++raysThatReachLamp;
  }
  return raysThatReachLamp / raysPerMeasurement;
}

vec3 LightMeter::LightReflectedBy(const Hit& surface, vec3 rayStart, vec3 rayVector) const {
  const Material& material = room_.materials[surface.face->material];
  if (material.glow > 0) return glm::min(material.MeanColour() * material.glow, 1.5f);
  const vec3 normal = surface.Normal(rayVector);
  const vec3 position = rayStart + rayVector * surface.distance + normal * 0.004f;
  vec3 light = room_.ambient * 0.5f;
  for (const Lamp& lamp : room_.lamps) {
    const Beam beam = BeamFromLamp(lamp, position);
    light += beam.colour * FacingFactor(normal, beam.towardsLight) * 0.6f;
  }
  const vec3 sunlight = room_.sun * FacingFactor(normal, room_.toSun);
  if (sunlight != vec3(0) && !tracer_.IsLightBlocked(position, room_.toSun, farthestShadowMetres))
    light += sunlight;
  return glm::min(light * material.MeanColour(), 1.5f);
}

// Averages the light at each probe with that at 8 neighbours. Called with growing distances.
void Lighting::BlurLight(int distanceInProbes) {
  const Grid<IncomingLight> before = lightAtProbes_;
  RunInParallel(probes_.Height(), [&](int y) {
    for (int x = 0; x < probes_.Width(); ++x) {
      const IncomingLight blurred = AverageOfNeighbours(before, x, y, distanceInProbes);
      ReplaceSoftLight(lightAtProbes_.At(x, y), blurred, distanceInProbes);
    }
  });
}

// Returns the average light at a probe and its neighbours. Probes on the same surface count most.
IncomingLight Lighting::AverageOfNeighbours(const Grid<IncomingLight>& lightAtProbes, int x, int y,
                                            int distanceInProbes) const {
  const LightProbe& probe = probes_.At(x, y);
  IncomingLight sum;
  float totalWeight = 0;
  for (const int neighbourY : {y - distanceInProbes, y, y + distanceInProbes}) {
    for (const int neighbourX : {x - distanceInProbes, x, x + distanceInProbes}) {
      if (!probes_.Contains(neighbourX, neighbourY)) continue;
      const float weight = probes_.At(neighbourX, neighbourY).WeightForPoint(probe.position, probe.normal);
      sum.AddWeighted(lightAtProbes.At(neighbourX, neighbourY), weight);
      totalWeight += weight;
    }
  }
  return sum.DividedBy(totalWeight);
}

IncomingLight Lighting::LightAtPixel(vec2 pixel, vec3 position, vec3 normal) const {
  const vec2 positionInProbeGrid = pixel / float{pixelsPerProbe} + 0.5f;
  const vec2 fraction = glm::fract(positionInProbeGrid);
  const int leftColumn = static_cast<int>(positionInProbeGrid.x) - 1;
  const int upperRow = static_cast<int>(positionInProbeGrid.y) - 1;
  IncomingLight sum, mean;
  float totalWeight = 0;
  for (const bool isLowerProbe : {false, true}) {
    for (const bool isRightProbe : {false, true}) {
      const int column = leftColumn + isRightProbe, row = upperRow + isLowerProbe;
      const float horizontalNearness = isRightProbe ? fraction.x : 1 - fraction.x;
      const float verticalNearness = isLowerProbe ? fraction.y : 1 - fraction.y;
      const float nearness = horizontalNearness * verticalNearness + 0.01f;
      const float weight = nearness * probes_.AtClamped(column, row).WeightForPoint(position, normal);
      sum.AddWeighted(lightAtProbes_.AtClamped(column, row), weight);
      totalWeight += weight;
    }
  }
  mean.AddWeighted(sum, 1 / totalWeight);
  return mean;
}

}  // namespace ContentBuilder
