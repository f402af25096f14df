/*
 * Collects a camera's meshes into a list of its own, so the list that Space keeps for the main
 * camera stays unchanged, and draws it to a texture.
 */
#include "engine/space/Snapshot.h"

#include "engine/render/Renderer.h"
#include "engine/scene/World.h"
#include "engine/space/Space.h"

namespace Engine {

std::shared_ptr<Texture> Snapshot(const Camera& camera, int width, int height, bool smoothEdges) {
  // A height of 0 would also break the aspect ratio below.
  if (!Renderer::IsReady() || width <= 0 || height <= 0) return nullptr;
  const Rect whole{0, 0, static_cast<float>(width), static_cast<float>(height)};
  MeshList world;
  World::Current().Get<Space>().CollectMeshes(camera, whole.width / whole.height, smoothEdges, world);
  DrawList list;
  list.Begin(whole.Size(), &world);
  return Renderer::Current()->DrawToTexture(list, whole, width, height, {}, Renderer::Purpose::Picture);
}

}  // namespace Engine
