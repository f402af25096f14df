#pragma once

#include "engine/render/MeshList.h"
#include "engine/scene/System.h"
#include "engine/space/Camera.h"

namespace Engine {

// Collects the meshes that the main camera sees, in each frame. They are drawn behind the canvases.
class Space : public System {
 public:
  // Returns the meshes of the last frame. The list is empty if there is no camera.
  const MeshList& GetMeshList() const { return list_; }
  // Fills the list with the meshes that a camera sees now, for a picture with this aspect ratio.
  void CollectMeshes(const Camera& camera, float aspect, bool smoothEdges, MeshList& list) const;

  void AfterComponentUpdates() override;

 private:
  MeshList list_;
};

}  // namespace Engine
