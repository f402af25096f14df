#pragma once

#include "engine/space/Drawable.h"

namespace Engine {

// Shows a mesh at its node's place. The fields are read anew in every frame.
//
//   auto& renderer = node.Add<MeshRenderer>();
//   renderer.mesh = Mesh::Basic("cube");
//   renderer.materials = {MeshMaterial::Load("gallery/marble")};
class MeshRenderer : public Drawable {
 public:
  MeshRef mesh;
  // One for each submesh; a submesh without one is not drawn.
  std::vector<MaterialRef> materials;

  // Of this renderer alone, so that mesh and materials can stay shared.
  Color tint;
  float opacity = 1;  // shows only with a material that blends
  float darkness = 0;
  AtlasFrame frame;
  FIELDS(mesh, materials, tint, opacity, darkness)

  // None for a slot that is empty or does not exist.
  MaterialRef GetMaterial(size_t slot = 0) const {
    return slot < materials.size() ? materials[slot] : nullptr;
  }
  void SetMaterial(MaterialRef material, size_t slot = 0);

  // In the world. Without a mesh it is the node's position.
  Box Bounds() const;

  void Draw(MeshList& list) const override;
};

}  // namespace Engine
