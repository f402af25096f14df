/*
 * Gathers the values that the shaders need from the running lights, lamps and torches. Of the
 * lights, only the strongest is passed on. Lamps and torches share one selection, which ranks them
 * by their distance from the middle of the view and fills an array with as many places as Lighting
 * has.
 */
#include "engine/space/Light.h"

namespace Engine {

namespace {

template <class Lights>
Lights NearestToScreenCentre(const auto& runningLights, const Mat4& worldToClipSpace,
                             const auto& toShaderValue) {
  struct Candidate {
    float distanceToCentre;
    typename Lights::value_type shaderValue;
  };
  std::vector<Candidate> candidates;
  for (const auto* light : runningLights) {
    if (!light->IsAlive()) continue;
    // The middle of the view is the origin of clip space, and the depth is dropped. Both axes
    // reach from -1 to 1 whatever the aspect ratio, so on a wide screen a step sideways counts
    // less than an equal step upwards.
    const Vec2 positionInView(TransformPoint(worldToClipSpace, light->Self().WorldPosition()));
    candidates.push_back({glm::length(positionInView), toShaderValue(*light)});
  }
  Lights nearest{};
  const size_t count = std::min(candidates.size(), nearest.size());
  // Only the first `count` candidates have to be in order, as the others aren't used.
  std::ranges::partial_sort(candidates, candidates.begin() + static_cast<ptrdiff_t>(count), {},
                            &Candidate::distanceToCentre);
  // With fewer candidates than places, the remaining places keep their default values.
  for (size_t i = 0; i < count; ++i) nearest[i] = candidates[i].shaderValue;
  return nearest;
}

}  // namespace

Lighting Light::CurrentLighting() {
  const Light* strongest = nullptr;
  for (const Light* light : Running()) {
    // If two lights are equally strong, the one that was enabled first wins, since a later one has
    // to be stronger to replace it.
    if (light->IsAlive() && (!strongest || light->intensity > strongest->intensity)) strongest = light;
  }
  if (!strongest) return {};
  const auto rgb = [](const Color& of) { return Vec3(of.r, of.g, of.b); };
  return {rgb(strongest->ambient), rgb(strongest->color) * strongest->intensity, strongest->Self().Forward(),
          strongest->mode == Mode::Automatic};
}

decltype(Lighting::lamps) Lamp::SelectLampsForShader(const Mat4& worldToClipSpace) {
  return NearestToScreenCentre<decltype(Lighting::lamps)>(Running(), worldToClipSpace, [](const Lamp& lamp) {
    return Vec4(lamp.Self().WorldPosition(), lamp.reach);
  });
}

decltype(Lighting::torches) Torch::SelectTorchesForShader(const Mat4& worldToClipSpace) {
  return NearestToScreenCentre<decltype(Lighting::torches)>(
      Running(), worldToClipSpace, [](const Torch& torch) {
        return Lighting::Torch{torch.Self().WorldPosition(),
                               torch.reach,
                               torch.Self().Forward(),
                               torch.spread,
                               torch.foot,
                               torch.girth};
      });
}

}  // namespace Engine
