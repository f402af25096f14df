#include "scenes/Shading.h"

namespace ContentBuilder {

namespace {

// Returns a brightness factor that makes the edges of solids lighter, as if they were worn.
float EdgeWear(const SurfacePoint& skin) {
  const vec2 toEdges = glm::min(skin.uv, 1.f - skin.uv) * skin.extent;
  const float nearness = 1 - glm::smoothstep(0.002f, 0.008f, std::min(toEdges.x, toEdges.y));
  return nearness > 0 ? 1 + nearness * (0.25f + 0.9f * Noise(skin.metres * 23.f)) : 1;
}

// Returns the brightness that a shiny surface reflects from this direction. Noise replaces the real
// surroundings.
float ReflectedBrightness(vec3 direction) {
  const float patches = Noise(vec2(direction.x * 3.1f + 5, direction.y * 2.3f + direction.z));
  return 0.25f + 2.2f * patches * patches * (0.7f + 0.4f * direction.y);
}

}  // namespace

vec3 Shade(const Room& room, const Hit& hit, vec3 position, vec3 step, const Exposure& exposure) {
  const Material& material = room.materials[hit.face->material];
  const SurfacePoint skin = hit.Skin();
  vec3 colour = material.ColourAt(skin);
  const vec3 normal = hit.Normal(step), view = glm::normalize(step);
  const float facing = std::abs(glm::dot(normal, view));
  if (material.glow > 0)
    return colour * material.glow * glm::mix(1.f, facing * facing + 0.15f, material.glass);
  if (hit.face->edged && material.vary > 0) colour *= EdgeWear(skin);

  const vec3 mirrored = glm::reflect(view, normal);
  vec3 light = room.ambient * exposure.ambient * (0.9f + 0.25f * normal.y) + exposure.bounced, shine{};
  const auto add = [&](const Beam& beam, float fraction) {
    const float slant = glm::dot(normal, beam.towards);
    // Materials with cut-out shapes are mostly leaves, which let some light through.
    light += beam.colour * fraction * std::max(slant, material.cut ? -0.6f * slant : 0.f);
    const float aim = std::max(0.f, 1 - (1 - glm::dot(mirrored, beam.towards)) * 5);
    if (slant > 0) shine += beam.colour * fraction * (aim * aim * aim * aim);
  };
  add({room.toSun, room.sun}, exposure.sun);
  for (const Lamp& lamp : room.lamps) add(BeamOf(lamp, position), exposure.lamps);

  if (material.metal > 0) colour *= glm::mix(1.f, ReflectedBrightness(mirrored), material.metal);
  if (material.glass > 0) {
    colour *= glm::mix(1.f, 0.25f + 1.3f * facing * facing * facing, material.glass);
    shine += light * material.glass * 0.25f * glm::smoothstep(1.2f, 1.7f, ReflectedBrightness(mirrored));
  }
  // Inside a plant, leaves surround each point closely. Limit how dark they get, so that the plant doesn't
  // look black.
  light *= 1 - std::min(material.cut ? 0.2f : 0.75f, 2.3f * exposure.occlusion);
  return colour * light + shine * material.gloss * glm::mix(vec3(1), colour * 3.f, material.metal);
}

}  // namespace ContentBuilder
