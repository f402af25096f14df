#include "scenes/ModelPicture.h"

#include "scenes/Shading.h"

namespace ContentBuilder {

LinearPicture RenderModel(const Room& studio, int pixels) {
  constexpr vec3 step(0, 0, -1);
  const RayTracer tracer(studio);
  const LightMeter meter(studio, tracer);
  const auto [low, high] = BoundsOf(studio.faces);
  const float side = std::max(high.x - low.x, high.y - low.y) * 1.04f;
  LinearPicture portrait({pixels, pixels});
  Grid<float> depths(portrait.GetSize(), -1);
  portrait.ForEach([&](int x, int y, vec4& value) {
    const vec2 offset = (vec2(x + 0.5f, pixels - y - 0.5f) / static_cast<float>(pixels) - 0.5f) * side;
    const vec3 from(vec2(low + high) / 2.f + offset, high.z + 1);
    const auto hit = tracer.Trace(from, step);
    if (!hit) return;
    const vec3 position = from + step * hit->distance;
    const Exposure exposure = meter.Measure(position, hit->Normal(step), QuasiRandom(x, y));
    const vec3 light = Shade(studio, *hit, position, step, exposure);
    value = vec4(light / glm::sqrt(1.f + light * light), 1);
    depths.At(x, y) = hit->distance / side;
  });
  // Draw a dark outline around everything that is in front of something else, as in the pictures of the
  // rooms.
  portrait.ForEach([&](int x, int y, vec4& value) {
    const float farthest = std::max({depths.Nearest(x - 2, y), depths.Nearest(x + 2, y),
                                     depths.Nearest(x, y - 2), depths.Nearest(x, y + 2)});
    value *= vec4(vec3(1 - 0.6f * glm::smoothstep(0.03f, 0.06f, farthest - depths.At(x, y))), 1);
  });
  return portrait;
}

}  // namespace ContentBuilder
