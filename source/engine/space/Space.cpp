#include "engine/space/Space.h"

#include "engine/canvas/Canvases.h"
#include "engine/scene/World.h"
#include "engine/space/Drawable.h"
#include "engine/space/Light.h"
#include "engine/space/SpaceCanvas.h"

namespace Engine {

void Space::AfterComponentUpdates() {
  const Camera* camera = Camera::Main();
  World::Current().Get<Canvases>().SetSceneBehindCanvases(camera ? &list_ : nullptr);
  for (SpaceCanvas* canvas : SpaceCanvas::Running()) canvas->FollowCamera(camera);
  if (camera) {
    CollectMeshes(*camera, camera->Aspect(), camera->smoothEdges, list_);
  } else {
    list_.BeginCollecting({});
  }
}

void Space::CollectMeshes(const Camera& camera, float aspect, bool smoothEdges, MeshList& list) const {
  const Mat4 worldToClipSpace = camera.WorldToClipSpace(aspect);
  Lighting lighting = Light::CurrentLighting();
  lighting.lamps = Lamp::SelectLampsForShader(worldToClipSpace);
  lighting.torches = Torch::SelectTorchesForShader(worldToClipSpace);
  const Vec3 sortAxis = camera.sortAxis.value_or(camera.Self().Forward());
  list.BeginCollecting({worldToClipSpace, sortAxis, camera.background, lighting, smoothEdges});
  // Selects the objects before the first one is drawn. Their nodes are scattered in memory, and in a separate
  // loop the CPU can load several at the same time.
  const std::vector<Drawable*>& activeDrawables = Drawable::Running();
  const auto isShown = [&](const Drawable* drawable) {
    return drawable->IsAlive() && drawable->Self().IsIn(camera.layers);
  };
  std::vector<const Drawable*> shown;
  std::ranges::copy_if(activeDrawables, std::back_inserter(shown), isShown);
  for (const Drawable* drawable : shown) drawable->Draw(list);
  list.BuildDrawCalls();
}

}  // namespace Engine
