#pragma once

#include "engine/space/Drawable.h"

namespace Engine {

// Draws a mesh at the position of its node. Changes to the fields are visible in the next frame.
//
//   auto& renderer = node.Add<MeshRenderer>();
//   renderer.mesh = Mesh::Basic("cube");
//   renderer.materials = {MeshMaterial::Load("gallery/stone")};
class MeshRenderer : public Drawable {
 public:
  MeshRef mesh;
  // One material for each submesh. A submesh without a material isn't drawn.
  std::vector<MaterialRef> materials;

  // These fields apply only to this renderer, so that several renderers can share the mesh and the materials.
  Color tint;
  float opacity = 1;  // has no effect on opaque materials
  float darkness = 0;
  AtlasFrame frame;
  FIELDS(mesh, materials, tint, opacity, darkness)

  // Returns null if the slot is empty or doesn't exist.
  MaterialRef GetMaterial(size_t slot = 0) const {
    return slot < materials.size() ? materials[slot] : nullptr;
  }
  void SetMaterial(MaterialRef material, size_t slot = 0);

  // Returns the bounding box in world coordinates. Without a mesh, this is the position of the node.
  Box Bounds() const;

  void Draw(MeshList& list) const override;
};

}  // namespace Engine
