#pragma once

#include <vector>

#include "engine/render/Mesh.h"
#include "engine/render/MeshMaterial.h"

namespace Engine {

// What shades lit materials: light from all round, and more from one direction.
struct Lighting {
  Vec3 ambient{1}, direct{0};
  Vec3 direction = -kUp;
  bool perPixel = false;  // smoother on round things, but costs more
};

// What a camera draws, in its order and in as few calls as that allows: queue by queue, in each first the
// opaque things by material, then the others from far to near.
class MeshList {
 public:
  struct View {
    Mat4 toView{1};            // from space to -1..1 across the screen, and from near to far
    Vec3 sortAxis = kForward;  // points to what is drawn first
    Color background{0, 0, 0, 1};
    Lighting lighting;
    bool smoothEdges = false;
  };
  // One of the copies that a call draws, as the graphics card takes it.
  struct Instance {
    glm::mat3x4 placeRows;
    AtlasFrame frame;
    Color color;
    float darkness;
  };
  struct Call {
    MeshRef mesh;
    MaterialRef material;
    size_t submesh;
    bool mirrored;
    size_t firstInstance, instanceCount;
    bool isPrepass = false;
  };

  void Begin(const View& view);
  bool Sees(const Box& bounds) const { return frustum_.Touches(bounds); }
  // Mesh and material are held by reference until End. Things with one `middle` stay in their order.
  void Add(const MeshRef& mesh, size_t submesh, const MaterialRef& material, const Mat4& place,
           const MeshLook& look, Vec3 middle);
  void End();

  const View& GetView() const { return view_; }
  const std::vector<Instance>& Instances() const { return instances_; }
  const std::vector<Call>& Calls() const { return calls_; }

 private:
  struct Item {
    const MeshRef* mesh;
    const MaterialRef* material;
    uint32_t submesh;
    bool mirrored;
    int queue;
    bool blends;
    float distance;
    uint32_t added;

    auto Look() const { return std::tuple(material->get(), mesh->get(), submesh, mirrored); }
    bool ComesBefore(const Item& other) const;
  };

  void AddPrepasses();

  View view_;
  Frustum frustum_;
  std::vector<Item> items_;
  std::vector<Instance> added_, instances_;
  std::vector<Call> calls_;
};

}  // namespace Engine
