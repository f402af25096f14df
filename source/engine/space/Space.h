#pragma once

#include "engine/render/MeshList.h"
#include "engine/scene/System.h"
#include "engine/space/Camera.h"

namespace Engine {

// Gathers what the main camera sees in each frame, for the canvases to be drawn over.
class Space : public System {
 public:
  // Draws a mesh's first submesh in this frame only, without a node:
  // World::Current().Get<Space>().DrawOnce(square, glow, PlaceMatrix(position, rotation, scale));
  void DrawOnce(MeshRef mesh, MaterialRef material, const Mat4& place, const MeshLook& look = {});

  // What was gathered last; it is empty without a camera.
  const MeshList& GetMeshList() const { return list_; }
  // What any camera sees now, in a picture of that aspect.
  void Gather(const Camera& camera, float aspect, bool smoothEdges, MeshList& list) const;

  void BeforeComponents() override { once_.clear(); }
  void AfterComponents() override;

 private:
  struct Once {
    MeshRef mesh;
    MaterialRef material;
    Mat4 place;
    MeshLook look;
  };

  std::vector<Once> once_;
  MeshList list_;
};

}  // namespace Engine
