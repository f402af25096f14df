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
constexpr int occlusionRayCount = 8;
constexpr float occlusionReachMetres = 0.13f;

// Rays that measure light start at this distance from a surface, so that they don't hit the surface itself.
constexpr float metresAboveSurface = 0.004f;

// Returns a point on a sphere with the radius 1. Random numbers from 0 to 1 give evenly distributed points.
vec3 PointOnSphere(vec2 random) {
  const float height = random.x * 2 - 1, angle = random.y * 2 * std::numbers::pi_v<float>;
  const float radius = std::sqrt(1 - height * height);
  return {radius * std::cos(angle), height, radius * std::sin(angle)};
}

// Returns the random numbers for one of several rays from the same point, so that the rays are evenly
// distributed.
vec2 RandomNumbersOfRay(vec2 random, int ray, int rayCount) {
  return glm::fract(vec2((random.x + ray) / rayCount, random.y + ray * 0.382f));
}

// Chooses an element at random. `runningTotals` contains for each element the sum of its weight and all
// weights before it. The higher the weight is, the more likely the element is chosen.
size_t ChooseByWeight(const std::vector<float>& runningTotals, float random) {
  return std::ranges::lower_bound(runningTotals, random * runningTotals.back()) - runningTotals.begin();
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

// Adapts a direction for a ray that starts at a point of a surface and searches for objects near this point.
// If the direction leads into the surface, it is turned to the outside. It is also tilted towards the
// surface, because most nearby objects are beside the point and not above it.
vec3 TurnToOutsideOfSurface(vec3 direction, vec3 normal) {
  const float heightAboveSurface = glm::dot(direction, normal);
  const float wantedHeight = std::abs(heightAboveSurface) * 0.5f;
  return glm::normalize(direction + normal * (wantedHeight - heightAboveSurface));
}

// Follows a line from its start to its end. Returns how near to the start the first surface is: 1 at the
// start, and 0 at the end or if there is no surface.
float NearnessOfFirstSurface(const RayTracer& rayTracer, vec3 start, vec3 startToEnd) {
  constexpr float wholeLine = 1;
  const auto surface = rayTracer.Trace(start, startToEnd, wholeLine);
  return surface ? 1 - surface->distance : 0;
}

// Returns how closely other surfaces surround a point, from 0 to 1. The higher this value is, the darker the
// point is painted, for example where an object touches the ground.
float OcclusionAt(const RayTracer& rayTracer, vec3 position, vec3 normal, vec2 random) {
  const vec3 justAboveSurface = position + normal * 0.003f;
  float sum = 0;
  for (int ray = 0; ray < occlusionRayCount; ++ray) {
    const vec3 randomDirection = PointOnSphere(RandomNumbersOfRay(random, ray, occlusionRayCount));
    const vec3 rayVector = TurnToOutsideOfSurface(randomDirection, normal) * occlusionReachMetres;
    sum += NearnessOfFirstSurface(rayTracer, justAboveSurface, rayVector);
  }
  return sum / occlusionRayCount;
}

// The position of a pixel in the grid of points where the light was measured (probes).
struct PositionInGrid {
  glm::ivec2 upperLeftProbe;  // column and row of the nearest probe to the left of the pixel and above it
  vec2 fractionToNextProbe;   // from 0 at this probe to 1 at the next probe to the right and below
};

PositionInGrid FindPositionInGrid(vec2 pixel) {
  constexpr float edgeOfPictureToFirstProbe = 0.5f;  // in units of the distance between two probes
  const vec2 distanceFromProbeOutsidePicture = pixel / float{pixelsPerProbe} + edgeOfPictureToFirstProbe;
  return {.upperLeftProbe = glm::ivec2(distanceFromProbeOutsidePicture) - 1,
          .fractionToNextProbe = glm::fract(distanceFromProbeOutsidePicture)};
}

struct NearbyProbe {
  int column, row;
  float weight;  // for bilinear interpolation
};

// For pixels at the border of the picture, some of the returned probes are outside the grid.
std::array<NearbyProbe, 4> FindFourNearestProbes(vec2 pixel) {
  const auto [upperLeftProbe, fractionToNextProbe] = FindPositionInGrid(pixel);
  const int left = upperLeftProbe.x, right = left + 1;
  const int top = upperLeftProbe.y, bottom = top + 1;
  const float weightOfRight = fractionToNextProbe.x, weightOfLeft = 1 - weightOfRight;
  const float weightOfBottom = fractionToNextProbe.y, weightOfTop = 1 - weightOfBottom;
  constexpr float smallestWeight = 0.01f;
  return {{{left, top, weightOfLeft * weightOfTop + smallestWeight},
           {right, top, weightOfRight * weightOfTop + smallestWeight},
           {left, bottom, weightOfLeft * weightOfBottom + smallestWeight},
           {right, bottom, weightOfRight * weightOfBottom + smallestWeight}}};
}

// Smooths the light at a probe, one of the points where the light in a room was measured. `blurred` is the
// average of the light at this probe and at neighbours that are `blurDistance` probes away. This function is
// called first for the nearest neighbours, and then for farther ones. Sunlight is smoothed only with the
// nearest neighbours, so that its shadows stay sharp.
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

Lighting::Lighting(const Room& room, const RayTracer& rayTracer)
    : probes_({levelPictureSize.width / pixelsPerProbe, levelPictureSize.height / pixelsPerProbe}),
      lightAtProbes_(probes_.GetSize()) {
  RunInParallel(probes_.Height(), [&](int y) {
    for (int x = 0; x < probes_.Width(); ++x) MeasureLightAtProbe(x, y, room, rayTracer);
  });
  for (const int distanceInProbes : {1, 2, 3, 5, 9}) BlurLight(distanceInProbes);
}

void Lighting::MeasureLightAtProbe(int x, int y, const Room& room, const RayTracer& rayTracer) {
  const vec2 pixel = (vec2(x, y) + 0.5f) * float{pixelsPerProbe};
  const vec3 viewVector = room.camera.ViewRayThroughPixel(pixel);
  const auto surface = rayTracer.Trace(room.camera.eye, viewVector);
  if (!surface) return;
  const bool glowsByItself = room.materials[surface->face->material].glow > 0;
  if (glowsByItself) return;
  const LightProbe probe{room.camera.eye + viewVector * surface->distance, surface->Normal(viewVector)};
  const vec2 random = QuasiRandomPairAt(x, y);
  IncomingLight light = LightMeter(room, rayTracer).Measure(probe.position, probe.normal, random);
  light.occlusion = OcclusionAt(rayTracer, probe.position, probe.normal, random);
  probes_.At(x, y) = probe;
  lightAtProbes_.At(x, y) = light;
}

vec2 QuasiRandomPairAt(int x, int y) {
  return vec2(glm::fract(x * 0.7548776662 + y * 0.5698402910), glm::fract(x * 0.41421356 + y * 0.7320508));
}

Beam BeamFromLamp(const Lamp& lamp, vec3 litPoint) {
  const vec3 toLamp = lamp.position - litPoint;
  const float squaredDistance = glm::dot(toLamp, toLamp) + 1e-6f;
  return {toLamp / std::sqrt(squaredDistance), lamp.colour / (squaredDistance + 0.35f)};
}

IncomingLight LightMeter::Measure(vec3 position, vec3 normal, vec2 randomForRayDirections) const {
  const vec3 rayStart = position + normal * metresAboveSurface;
  IncomingLight incomingLight;
  const bool doesSunShine = room_.sunColour != vec3(0);
  if (doesSunShine) {
    const vec3 toPointOnSun = room_.toSun + PointOnSphere(randomForRayDirections) * sunRadius;
    incomingLight.sunFraction = !rayTracer_.IsLightBlocked(rayStart, toPointOnSun, farthestShadowMetres);
  }
  incomingLight.lampsFraction = VisibleLampFraction(rayStart, normal, randomForRayDirections);
  for (int ray = 0; ray < raysPerMeasurement; ++ray) {
    const vec3 direction = RandomDirectionAboveSurface(
        normal, RandomNumbersOfRay(randomForRayDirections, ray, raysPerMeasurement));
    constexpr float farthestSurfaceMetres = 4;
    const auto surface = rayTracer_.Trace(rayStart, direction, farthestSurfaceMetres);
    const float ambientFraction = surface ? std::min(1.f, surface->distance / ambientReachMetres) : 1;
    incomingLight.ambientFraction += ambientFraction / raysPerMeasurement;
    if (surface)
      incomingLight.bouncedLight +=
          LightReflectedBy(*surface, rayStart, direction) / float{raysPerMeasurement};
  }
  return incomingLight;
}

// Estimates which fraction of the lamps' light reaches a point without being blocked. For this, traces a few
// rays to randomly chosen lamps. Lamps that are bright at this point are chosen more often.
float LightMeter::VisibleLampFraction(vec3 position, vec3 normal, vec2 random) const {
  // For each lamp, the brightness of this lamp and all lamps before it.
  thread_local std::vector<float> runningTotals;
  runningTotals.clear();
  float totalBrightness = 0;
  for (const Lamp& lamp : room_.lamps) {
    const Beam beam = BeamFromLamp(lamp, position);
    totalBrightness += Luminance(beam.colour) * FacingFactor(normal, beam.towardsLight);
    runningTotals.push_back(totalBrightness);
  }
  if (totalBrightness <= 0) return 0;
  float raysThatReachLamp = 0;
  for (int ray = 0; ray < raysPerMeasurement; ++ray) {
    const vec2 rayRandom = RandomNumbersOfRay(random, ray, raysPerMeasurement);
    const Lamp& lamp = room_.lamps[ChooseByWeight(runningTotals, rayRandom.x)];
    const float anotherRandomNumber = glm::fract(rayRandom.x * 17);
    if (CanRayReachLamp(position, lamp, {rayRandom.y, anotherRandomNumber})) ++raysThatReachLamp;
  }
  return raysThatReachLamp / raysPerMeasurement;
}

// Traces a ray to a random point on the lamp. The ray ends a little before this point, so that the lamp
// itself is less likely to block it.
bool LightMeter::CanRayReachLamp(vec3 rayStart, const Lamp& lamp, vec2 random) const {
  const vec3 pointOnLamp = lamp.position + PointOnSphere(random) * lamp.radius;
  const float fractionOfRayBeforeLamp = 1 - lamp.radius / glm::distance(pointOnLamp, rayStart);
  return !rayTracer_.IsLightBlocked(rayStart, pointOnLamp - rayStart, fractionOfRayBeforeLamp);
}

// Only the shadows of the sun are traced. For the other light, fixed estimates are used, which is faster.
vec3 LightMeter::LightReflectedBy(const Hit& surface, vec3 rayStart, vec3 rayVector) const {
  constexpr float brightestReflection = 1.5f;
  constexpr float estimatedUnblockedAmbientLight = 0.5f, estimatedUnblockedLamplight = 0.6f;
  const Material& material = room_.materials[surface.face->material];
  if (material.glow > 0) return glm::min(material.MeanColour() * material.glow, brightestReflection);
  const vec3 normal = surface.Normal(rayVector);
  const vec3 position = rayStart + rayVector * surface.distance + normal * metresAboveSurface;
  vec3 light = room_.ambient * estimatedUnblockedAmbientLight;
  for (const Lamp& lamp : room_.lamps) {
    const Beam beam = BeamFromLamp(lamp, position);
    light += beam.colour * FacingFactor(normal, beam.towardsLight) * estimatedUnblockedLamplight;
  }
  const vec3 sunlight = room_.sunColour * FacingFactor(normal, room_.toSun);
  if (sunlight != vec3(0) && !rayTracer_.IsLightBlocked(position, room_.toSun, farthestShadowMetres))
    light += sunlight;
  return glm::min(light * material.MeanColour(), brightestReflection);
}

// Smooths the light at the probes, which are the points where the light was measured. The light at each probe
// is averaged with that at up to 8 neighbours. They are `distanceInProbes` columns or rows of the grid away.
// Some kinds of light are only smoothed over short distances (see ReplaceSoftLight).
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
  IncomingLight sum, mean;
  float totalWeight = 0;
  for (const auto& [column, row, weightOfDistance] : FindFourNearestProbes(pixel)) {
    const float weight = weightOfDistance * probes_.AtClamped(column, row).WeightForPoint(position, normal);
    sum.AddWeighted(lightAtProbes_.AtClamped(column, row), weight);
    totalWeight += weight;
  }
  mean.AddWeighted(sum, 1 / totalWeight);
  return mean;
}

}  // namespace ContentBuilder
