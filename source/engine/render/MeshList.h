#pragma once

#include <span>
#include <vector>

#include "engine/render/DrawList.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshMaterial.h"

namespace Engine {

// What shades lit materials: light from all round, and more from one direction.
struct Lighting {
  Vec3 ambient{1}, direct{0};
  Vec3 direction = -kUp;
  bool perPixel = false;  // smoother on round things, but costs more
  // Where lamps are, and how far each reaches. They shine on soft materials, the more the darker these are.
  std::array<Vec4, 4> lamps{};
  // Gives back what darkness has taken to all that is in its beam.
  struct Torch {
    Vec3 place{0};
    float reach = 0;
    Vec3 way = kForward;
    float spread = 0;  // half of how wide it is, as a share of how far
    Vec3 foot{0};      // of who stands in its light and throws a shadow
    float girth = 0;
  };
  std::array<Torch, 2> torches{};
};

// What a camera sees, as one list of triangles that takes as few calls as their order allows: queue by queue,
// in each first the opaque things from near to far, then the others from far to near. A museum is hundreds of
// small meshes, and to tell the driver of each takes longer than to copy them.
class MeshList {
 public:
  struct View {
    Mat4 toView{1};            // from space to -1..1 across the screen, and from near to far
    Vec3 sortAxis = kForward;  // points to what is far
    Color background{0, 0, 0, 1};
    Lighting lighting;
    bool smoothEdges = false;
  };
  struct Vertex {
    Vec3 position, normal;  // in space; the normal has any length
    Vec2 uv;                // from the top left of the texture
    Vec2 inFrame;           // 0..1 across what may be shown; with a second texture the mesh's own coordinates
    PackedColor color;
    PackedColor marks;  // how dark it is, which of the call's pictures it shows, and whether it covers
  };
  // Draws things whose materials differ in little more than their textures, each vertex naming its own.
  struct Call {
    static constexpr size_t kMostPictures = 4;

    MaterialRef material;
    std::vector<std::shared_ptr<Texture>> pictures;
    size_t firstIndex = 0, indexCount = 0, firstVertex = 0, endVertex = 0, things = 0;
    bool isPrepass = false;

    bool Takes(const MeshMaterial& other) const;
    uint8_t NumberOf(const std::shared_ptr<Texture>& picture);
  };

  void Begin(const View& view);
  bool Sees(const Box& bounds) const { return frustum_.Touches(bounds); }
  // Mesh and material are held by reference until End. Things with one `middle` stay in their order.
  void Add(const MeshRef& mesh, size_t submesh, const MaterialRef& material, const Mat4& place,
           const MeshLook& look, Vec3 middle);
  void End();

  const View& GetView() const { return view_; }
  std::span<const Vertex> Vertices() const { return {vertices_.data(), vertexCount_}; }
  std::span<const uint32_t> Indices() const { return {indices_.data(), indexCount_}; }
  const std::vector<Call>& Calls() const { return calls_; }

 private:
  struct Thing {
    const Mesh* mesh;
    const MaterialRef* material;
    size_t submesh;
    Mat4 place;
    AtlasFrame frame;
    Color color;
    float darkness;

    const MeshShape& Shape() const { return mesh->Shape(); }
    const std::vector<uint32_t>& Triangles() const { return Shape().submeshes[submesh]; }
  };
  // How far something reaches on the screen in four directions. Two are those of walls, which run along the
  // axes of space; without them, neighbours in a row along these would seem to cover each other.
  struct Outline {
    Vec4 low, high;

    bool Overlaps(const Outline& other) const {
      return glm::all(glm::lessThan(low, other.high)) && glm::all(glm::lessThan(other.low, high));
    }
  };
  // A thing's place in the order.
  struct Entry {
    int queue;
    bool blends;
    float distance;
    size_t thing;
    size_t call = 0;
    uint8_t picture = 0;
    Outline outline{};  // of what blends

    bool ComesBefore(const Entry& other) const;
  };

  void AssignCalls();
  size_t CallFor(const Entry& entry, size_t earliest) const;
  Outline OutlineOf(const Thing& thing) const;
  void WriteTriangles();
  size_t WriteIndices(const Thing& thing, uint32_t* to);
  void WriteVertices(const Thing& thing, uint8_t picture);
  void AddPrepasses();

  View view_;
  Frustum frustum_;
  glm::mat3x4 outlineAxes_{1};
  float viewHeight_ = 0;
  std::vector<Thing> things_;
  std::vector<Entry> order_;
  std::vector<const Entry*> drawn_;       // call by call
  std::vector<uint32_t> used_, numbers_;  // of the vertices of the thing that is being written
  // These keep their length, for a vector clears what it grows by.
  std::vector<Vertex> vertices_;
  std::vector<uint32_t> indices_;
  size_t vertexCount_ = 0, indexCount_ = 0;
  std::vector<Call> calls_;
};

}  // namespace Engine
