#include "scenes/Lighting.h"

#include <numbers>

#include "BuildQueue.h"
#include "scenes/Dice.h"

namespace ContentBuilder {

namespace {

constexpr int pixelsPerProbe = 3;
constexpr int raysPerProbe = 3;
constexpr float sunRadius = 0.006f;
constexpr float ambientReach = 0.9f;  // metres; surfaces further away block no ambient light
constexpr int occlusionRays = 8;
constexpr float occlusionReach = 0.13f;

vec3 OnSphere(vec2 random) {
  const float height = random.x * 2 - 1, angle = random.y * 2 * std::numbers::pi_v<float>;
  const float radius = std::sqrt(1 - height * height);
  return {radius * std::cos(angle), height, radius * std::sin(angle)};
}

// Returns the random numbers for one ray of a probe (a measured point), so that its rays are evenly
// distributed.
vec2 QuasiRandomOfRay(vec2 random, int ray) {
  return glm::fract(vec2((random.x + ray) / raysPerProbe, random.y + ray * 0.382f));
}

float Facing(vec3 normal, vec3 towards) {
  return std::max(0.f, glm::dot(normal, towards));
}

// Returns how closely other surfaces surround a point. This darkens the places where things touch the ground,
// which are hardly visible in the smoothed light.
float OcclusionAt(const RayTracer& tracer, vec3 position, vec3 normal, vec2 random) {
  float sum = 0;
  for (int ray = 0; ray < occlusionRays; ++ray) {
    const vec2 rayRandom = glm::fract(vec2((random.x + ray) / occlusionRays, random.y + ray * 0.382f));
    const vec3 direction = OnSphere(rayRandom);
    // Halved in the next line, because most nearby objects are beside the point and not above it.
    const float height = glm::dot(direction, normal);
    const vec3 step =
        glm::normalize(direction + normal * (std::abs(height) * 0.5f - height)) * occlusionReach;
    const auto hit = tracer.Trace(position + normal * 0.003f, step, 1);
    if (hit) sum += 1 - hit->distance;
  }
  return sum / occlusionRays;
}

}  // namespace

void Exposure::Add(const Exposure& other, float weight) {
  sun += other.sun * weight;
  lamps += other.lamps * weight;
  ambient += other.ambient * weight;
  bounced += other.bounced * weight;
  occlusion += other.occlusion * weight;
}

float Lighting::Probe::Similarity(vec3 otherPosition, vec3 otherNormal) const {
  const float facing = Facing(normal, otherNormal) * Facing(normal, otherNormal);
  const float distance = glm::dot(position - otherPosition, otherNormal) / 0.006f;
  return facing * facing / (1 + distance * distance * distance * distance) + 1e-7f;
}

Lighting::Lighting(const Room& room, const RayTracer& tracer)
    : probes_({levelPictureSize.width / pixelsPerProbe, levelPictureSize.height / pixelsPerProbe}),
      exposures_(probes_.GetSize()) {
  const LightMeter meter(room, tracer);
  RunInParallel(probes_.Height(), [&](int y) {
    for (int x = 0; x < probes_.Width(); ++x) {
      const vec3 step = room.camera.RayThrough((vec2(x, y) + 0.5f) * float{pixelsPerProbe});
      const auto hit = tracer.Trace(room.camera.eye, step);
      if (!hit || room.materials[hit->face->material].glow > 0) continue;
      const Probe& probe = probes_.At(x, y) = {room.camera.eye + step * hit->distance, hit->Normal(step)};
      exposures_.At(x, y) = meter.Measure(probe.position, probe.normal, QuasiRandom(x, y));
      exposures_.At(x, y).occlusion = OcclusionAt(tracer, probe.position, probe.normal, QuasiRandom(x, y));
    }
  });
  for (const int stride : {1, 2, 3, 5, 9}) Smooth(stride);
}

vec2 QuasiRandom(int x, int y) {
  return vec2(glm::fract(x * 0.7548776662 + y * 0.5698402910), glm::fract(x * 0.41421356 + y * 0.7320508));
}

Beam BeamOf(const Lamp& lamp, vec3 position) {
  const vec3 direction = lamp.position - position;
  const float squared = glm::dot(direction, direction) + 1e-6f;
  return {direction / std::sqrt(squared), lamp.colour / (squared + 0.35f)};
}

Exposure LightMeter::Measure(vec3 position, vec3 normal, vec2 random) const {
  const vec3 from = position + normal * 0.004f;
  Exposure exposure;
  if (room_.sun != vec3(0))
    exposure.sun = !tracer_.IsLightBlocked(from, room_.toSun + OnSphere(random) * sunRadius, 100);
  exposure.lamps = VisibleLampFraction(from, normal, random);
  for (int ray = 0; ray < raysPerProbe; ++ray) {
    const vec3 step = glm::normalize(normal * 1.01f + OnSphere(QuasiRandomOfRay(random, ray)));
    const auto hit = tracer_.Trace(from, step, 4);
    exposure.ambient += (hit ? std::min(1.f, hit->distance / ambientReach) : 1) / raysPerProbe;
    if (hit) exposure.bounced += ReflectedLight(*hit, from, step) / float{raysPerProbe};
  }
  return exposure;
}

// Returns the fraction of the lamps' light that reaches a point. Each ray tests one lamp, and is more likely
// to choose one that gives much light here.
float LightMeter::VisibleLampFraction(vec3 position, vec3 normal, vec2 random) const {
  thread_local std::vector<float> sums;
  sums.clear();
  float total = 0, fraction = 0;
  for (const Lamp& lamp : room_.lamps) {
    const Beam beam = BeamOf(lamp, position);
    sums.push_back(total += Luminance(beam.colour) * Facing(normal, beam.towards));
  }
  if (total <= 0) return 0;
  for (int ray = 0; ray < raysPerProbe; ++ray) {
    const vec2 rayRandom = QuasiRandomOfRay(random, ray);
    const Lamp& lamp = room_.lamps[std::ranges::lower_bound(sums, rayRandom.x * total) - sums.begin()];
    const vec3 target = lamp.position + OnSphere({rayRandom.y, glm::fract(rayRandom.x * 17)}) * lamp.radius;
    if (!tracer_.IsLightBlocked(position, target - position,
                                1 - lamp.radius / glm::distance(target, position)))
      ++fraction;
  }
  return fraction / raysPerProbe;
}

vec3 LightMeter::ReflectedLight(const Hit& hit, vec3 from, vec3 step) const {
  const Material& material = room_.materials[hit.face->material];
  if (material.glow > 0) return glm::min(material.MeanColour() * material.glow, 1.5f);
  const vec3 normal = hit.Normal(step), position = from + step * hit.distance + normal * 0.004f;
  vec3 light = room_.ambient * 0.5f;
  for (const Lamp& lamp : room_.lamps) {
    const Beam beam = BeamOf(lamp, position);
    light += beam.colour * Facing(normal, beam.towards) * 0.6f;
  }
  const vec3 sun = room_.sun * Facing(normal, room_.toSun);
  if (sun != vec3(0) && !tracer_.IsLightBlocked(position, room_.toSun, 100)) light += sun;
  return glm::min(light * material.MeanColour(), 1.5f);
}

// Averages each probe with its neighbours at a distance of `stride`. The softer a kind of light is, the
// larger the distances with which it is smoothed, so the shadows of the sun stay sharp.
void Lighting::Smooth(int stride) {
  const Grid<Exposure> before = exposures_;
  RunInParallel(probes_.Height(), [&](int y) {
    for (int x = 0; x < probes_.Width(); ++x) {
      const Probe& probe = probes_.At(x, y);
      Exposure sum;
      float total = 0;
      for (int i = 0; i < 9; ++i) {
        const int otherX = x + (i % 3 - 1) * stride, otherY = y + (i / 3 - 1) * stride;
        if (!probes_.Contains(otherX, otherY)) continue;
        const float weight = probes_.At(otherX, otherY).Similarity(probe.position, probe.normal);
        sum.Add(before.At(otherX, otherY), weight);
        total += weight;
      }
      Exposure& exposure = exposures_.At(x, y);
      if (stride <= 1) exposure.sun = sum.sun / total;
      if (stride <= 2) exposure.occlusion = sum.occlusion / total;
      if (stride <= 3) exposure.lamps = sum.lamps / total, exposure.ambient = sum.ambient / total;
      exposure.bounced = sum.bounced / total;
    }
  });
}

Exposure Lighting::LightAtPixel(vec2 pixel, vec3 position, vec3 normal) const {
  const vec2 at = pixel / float{pixelsPerProbe} + 0.5f, fraction = glm::fract(at);
  Exposure sum, mean;
  float total = 0;
  for (int i = 0; i < 4; ++i) {
    const int x = static_cast<int>(at.x) - 1 + i % 2, y = static_cast<int>(at.y) - 1 + i / 2;
    const float near = (i % 2 ? fraction.x : 1 - fraction.x) * (i / 2 ? fraction.y : 1 - fraction.y) + 0.01f;
    const float weight = near * probes_.Nearest(x, y).Similarity(position, normal);
    sum.Add(exposures_.Nearest(x, y), weight);
    total += weight;
  }
  mean.Add(sum, 1 / total);
  return mean;
}

}  // namespace ContentBuilder
