/*
 * Calculates the colour of one visible point from its material and the light that reaches it.
 * Shade takes the surface colour first. Glowing materials return at once, while others go through
 * CollectLight, which adds up ambient light, sun and lamps. Metal and glass then change the colour
 * and the highlights, occlusion darkens the received light, and the last line combines both sums.
 */
#include "scenes/Shading.h"

namespace ContentBuilder {

namespace {

// Returns a brightness factor that makes the edges of shapes lighter, as if they were worn.
float BrightnessOfWornEdge(const SurfacePoint& point) {
  const vec2 metresToEdges = glm::min(point.uv, 1.f - point.uv) * point.surfaceSize;
  // The effect is full within 2 mm of the nearest edge and has faded out at 8 mm.
  const float nearness = 1 - glm::smoothstep(0.002f, 0.008f, std::min(metresToEdges.x, metresToEdges.y));
  return nearness > 0 ? 1 + nearness * (0.25f + 0.9f * Noise(point.uvInMetres * 23.f)) : 1;
}

// Returns the brightness that a shiny surface reflects from this direction. Noise replaces the real
// surroundings.
float ReflectedBrightness(vec3 direction) {
  const float patches = Noise(vec2(direction.x * 3.1f + 5, direction.y * 2.3f + direction.z));
  return 0.25f + 2.2f * patches * patches * (0.7f + 0.4f * direction.y);
}

// The light that a surface receives, and the highlights that it reflects to the viewer.
struct SurfaceLight {
  vec3 received{}, highlights{};
};

SurfaceLight CollectLight(const Room& room, const Material& material, vec3 position, vec3 normal,
                          vec3 mirroredViewDirection, const IncomingLight& incomingLight) {
  SurfaceLight sum;
  sum.received =
      room.ambient * incomingLight.ambientFraction * (0.9f + 0.25f * normal.y) + incomingLight.bouncedLight;
  const auto addBeam = [&](const Beam& beam, float visibleFraction) {
    const float facingLight = glm::dot(normal, beam.towardsLight);
    const bool isProbablyLeaf = material.isCutOut;
    // A leaf lets 60% of the light from behind through: if facingLight is -1, it receives 0.6. For
    // other materials, the 0 cuts off light from behind.
    const float lightThroughLeaf = isProbablyLeaf ? -0.6f * facingLight : 0.f;
    sum.received += beam.colour * visibleFraction * std::max(facingLight, lightThroughLeaf);
    const float cosineToReflection = glm::dot(mirroredViewDirection, beam.towardsLight);
    // Highlights start where the cosine exceeds 0.8. At 0.9, shine is 0.5, and its fourth power is
    // only about 0.06.
    const float shine = std::max(0.f, 1 - (1 - cosineToReflection) * 5);
    if (facingLight > 0) sum.highlights += beam.colour * visibleFraction * (shine * shine * shine * shine);
  };
  addBeam({room.toSun, room.sunColour}, incomingLight.sunFraction);
  for (const Lamp& lamp : room.lamps) addBeam(BeamFromLamp(lamp, position), incomingLight.lampsFraction);
  return sum;
}

}  // namespace

vec3 Shade(const Room& room, const Hit& hit, vec3 position, vec3 viewVector,
           const IncomingLight& incomingLight) {
  const Material& material = room.materials[hit.face->material];
  const SurfacePoint surfacePoint = hit.PointOnSurface();
  vec3 colour = material.ColourAt(surfacePoint);
  const vec3 normal = hit.Normal(viewVector), viewDirection = glm::normalize(viewVector);
  const float facingViewer = std::abs(glm::dot(normal, viewDirection));
  if (material.glow > 0) {
    const float glowOfGlass = facingViewer * facingViewer + 0.15f;
    return colour * material.glow * glm::mix(1.f, glowOfGlass, material.glass);
  }
  if (hit.face->hasWornEdges && material.brightnessVariation > 0)
    colour *= BrightnessOfWornEdge(surfacePoint);

  const vec3 mirroredViewDirection = glm::reflect(viewDirection, normal);
  auto [light, highlights] =
      CollectLight(room, material, position, normal, mirroredViewDirection, incomingLight);
  if (material.metal > 0) colour *= glm::mix(1.f, ReflectedBrightness(mirroredViewDirection), material.metal);
  if (material.glass > 0) {
    // Pure glass gets the factor 1.55 if seen head-on, but only 0.25 at a grazing angle, which
    // darkens its outline.
    const float brightnessOfGlass = 0.25f + 1.3f * facingViewer * facingViewer * facingViewer;
    colour *= glm::mix(1.f, brightnessOfGlass, material.glass);
    const float brightReflection = glm::smoothstep(1.2f, 1.7f, ReflectedBrightness(mirroredViewDirection));
    // This needs the light as it is before occlusion reduces it below, so the order matters.
    highlights += light * material.glass * 0.25f * brightReflection;
  }
  // Inside a plant, leaves surround each point closely. Limit how dark they get, so that the plant doesn't
  // look black.
  const bool isPlant = material.isCutOut;
  const float mostDarkening = isPlant ? 0.2f : 0.75f;
  // With an occlusion of 0.2, a solid surface keeps 54% of its light, but a plant keeps 80%.
  // Highlights are not darkened.
  light *= 1 - std::min(mostDarkening, 2.3f * incomingLight.occlusion);
  const vec3 highlightColour = glm::mix(vec3(1), colour * 3.f, material.metal);
  return colour * light + highlights * material.gloss * highlightColour;
}

}  // namespace ContentBuilder
