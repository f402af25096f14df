#include "engine/space/Space.h"

#include "engine/canvas/Canvases.h"
#include "engine/scene/World.h"
#include "engine/space/Drawable.h"
#include "engine/space/Light.h"
#include "engine/space/SpaceCanvas.h"

namespace Engine {
namespace {

// Returns the sunlight, and the lamps and torches that are nearest to the middle of the screen. Lamps shine
// in all directions, torches throw a beam.
Lighting CollectLights(const Mat4& worldToClipSpace) {
  Lighting lighting = Light::CurrentLighting();
  lighting.lamps = Lamp::SelectLampsForShader(worldToClipSpace);
  lighting.torches = Torch::SelectTorchesForShader(worldToClipSpace);
  return lighting;
}

std::vector<const Drawable*> FindDrawablesInLayers(LayerMask layers) {
  const auto isShown = [&](const Drawable* drawable) {
    return drawable->IsAlive() && drawable->Self().IsIn(layers);
  };
  std::vector<const Drawable*> shown;
  std::ranges::copy_if(Drawable::Running(), std::back_inserter(shown), isShown);
  return shown;
}

}  // namespace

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
  const Lighting lighting = CollectLights(worldToClipSpace);
  const Vec3 sortAxis = camera.sortAxis.value_or(camera.Self().Forward());
  list.BeginCollecting({worldToClipSpace, sortAxis, camera.background, lighting, smoothEdges});
  // Selects the objects before the first one is drawn. Their nodes are scattered in memory, and in a separate
  // loop the CPU can load several at the same time.
  const std::vector<const Drawable*> drawables = FindDrawablesInLayers(camera.layers);
  for (const Drawable* drawable : drawables) drawable->Draw(list);
  list.BuildDrawCalls();
}

}  // namespace Engine
