#include "engine/space/Light.h"

namespace Engine {

Lighting Light::InWorld() {
  const Light* strongest = nullptr;
  for (const Light* light : Running()) {
    if (light->IsAlive() && (!strongest || light->intensity > strongest->intensity)) strongest = light;
  }
  if (!strongest) return {};
  const auto rgb = [](const Color& of) { return Vec3(of.r, of.g, of.b); };
  return {rgb(strongest->ambient), rgb(strongest->color) * strongest->intensity, strongest->Self().Forward(),
          strongest->mode == Mode::Automatic};
}

decltype(Lighting::lamps) Lamp::InView(const Mat4& toView) {
  std::vector<std::pair<float, Vec4>> found;
  for (const Lamp* lamp : Running()) {
    if (!lamp->IsAlive()) continue;
    const Vec3 at = lamp->Self().WorldPosition();
    found.emplace_back(glm::length(Vec2(TransformPoint(toView, at))), Vec4(at, lamp->reach));
  }
  decltype(Lighting::lamps) lamps{};
  const size_t count = std::min(found.size(), lamps.size());
  std::ranges::partial_sort(found, found.begin() + static_cast<ptrdiff_t>(count), {},
                            [](const auto& lamp) { return lamp.first; });
  for (size_t i = 0; i < count; ++i) lamps[i] = found[i].second;
  return lamps;
}

}  // namespace Engine
