#pragma once

#include "engine/render/MeshList.h"
#include "engine/scene/System.h"
#include "engine/space/Camera.h"

namespace Engine {

// Gathers what the main camera sees in each frame, for the canvases to be drawn over.
class Space : public System {
 public:
  // What was gathered last; it is empty without a camera.
  const MeshList& GetMeshList() const { return list_; }
  // What any camera sees now, in a picture of that aspect.
  void Gather(const Camera& camera, float aspect, bool smoothEdges, MeshList& list) const;

  void AfterComponents() override;

 private:
  MeshList list_;
};

}  // namespace Engine
