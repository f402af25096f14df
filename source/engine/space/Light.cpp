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

}  // namespace Engine
