#include "engine/space/Light.h"

namespace Engine {

namespace {

template <class Lights>
Lights NearestToScreenCentre(const auto& running, const Mat4& toView, const auto& toShaderValue) {
  std::vector<std::pair<float, typename Lights::value_type>> found;
  for (const auto* light : running) {
    if (!light->IsAlive()) continue;
    const Vec3 position = light->Self().WorldPosition();
    found.emplace_back(glm::length(Vec2(TransformPoint(toView, position))), toShaderValue(*light));
  }
  Lights lights{};
  const size_t count = std::min(found.size(), lights.size());
  std::ranges::partial_sort(found, found.begin() + static_cast<ptrdiff_t>(count), {},
                            [](const auto& light) { return light.first; });
  for (size_t i = 0; i < count; ++i) lights[i] = found[i].second;
  return lights;
}

}  // namespace

Lighting Light::CurrentLighting() {
  const Light* strongest = nullptr;
  for (const Light* light : Running()) {
    if (light->IsAlive() && (!strongest || light->intensity > strongest->intensity)) strongest = light;
  }
  if (!strongest) return {};
  const auto rgb = [](const Color& of) { return Vec3(of.r, of.g, of.b); };
  return {rgb(strongest->ambient), rgb(strongest->color) * strongest->intensity, strongest->Self().Forward(),
          strongest->mode == Mode::Automatic};
}

decltype(Lighting::lamps) Lamp::SelectForShaders(const Mat4& toView) {
  return NearestToScreenCentre<decltype(Lighting::lamps)>(
      Running(), toView, [](const Lamp& lamp) { return Vec4(lamp.Self().WorldPosition(), lamp.reach); });
}

decltype(Lighting::torches) Torch::SelectForShaders(const Mat4& toView) {
  return NearestToScreenCentre<decltype(Lighting::torches)>(Running(), toView, [](const Torch& torch) {
    return Lighting::Torch{torch.Self().WorldPosition(),
                           torch.reach,
                           torch.Self().Forward(),
                           torch.spread,
                           torch.foot,
                           torch.girth};
  });
}

}  // namespace Engine
