#pragma once

#include <span>
#include <vector>

#include "engine/render/DrawList.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshMaterial.h"

namespace Engine {

// The light on materials with the field `lit`: ambient light, and direct light from one direction.
struct Lighting {
  Vec3 ambient{1}, direct{0};
  Vec3 direction = -kUp;
  // If true, the light is computed per pixel, not per vertex. That is smoother on round objects, but slower.
  bool perPixel = false;
  // The position of each lamp (x, y, z) and its range (w). Lamps light only materials whose field `soft` is
  // true. The darker such a material is, the more strongly the lamps light it.
  std::array<Vec4, 4> lamps{};
  // A torch. Objects in its beam are no longer dark.
  struct Torch {
    Vec3 position{0};
    float reach = 0;
    Vec3 way = kForward;
    float spread = 0;  // half the width of the beam, divided by the distance from the torch
    // The position of a character who stands in the beam and throws a shadow, and roughly the radius of its
    // body.
    Vec3 foot{0};
    float girth = 0;
  };
  std::array<Torch, 2> torches{};
};

struct MeshListView {
  Mat4 toView{1};            // from world coordinates to clip space, which is from -1 to 1 in all directions
  Vec3 sortAxis = kForward;  // points away from the camera; objects are sorted along this axis
  Color background{0, 0, 0, 1};
  Lighting lighting;
  bool smoothEdges = false;
};

struct MeshVertex {
  Vec3 position, normal;  // in world coordinates; the normal can have any length
  Vec2 uv;                // measured from the top left of the texture
  // The position in the visible part of the texture, for example in one sprite of an atlas, from 0 to 1. If
  // the material has a second texture, this contains the unchanged texture coordinates of the MeshShape
  // instead.
  Vec2 placeInFrame;
  PackedColor color;
  // Red: darkness. Green: index of the texture in MeshDrawCall::textures. Blue: 0 for additive materials,
  // otherwise 1.
  PackedColor darknessTextureBlend;
};

// A draw call for several objects. Their materials can have different textures, so each vertex contains the
// index of its texture.
struct MeshDrawCall {
  static constexpr size_t kMaxTextures = 4;

  MaterialRef material;
  std::vector<std::shared_ptr<Texture>> textures;
  size_t firstIndex = 0, indexCount = 0, firstVertex = 0, endVertex = 0, objectCount = 0;
  bool isPrepass = false;

  bool CanAlsoDraw(const MeshMaterial& other) const;
  // Returns the index in `textures`.
  uint8_t FindOrAddTexture(const std::shared_ptr<Texture>& texture);
};

// Collects all meshes that a camera sees, and combines their triangles into as few draw calls as possible.
// Materials with a lower queue are drawn first. Within a queue, opaque objects come first, from near to far,
// then transparent ones, from far to near. The vertices are copied, because a museum consists of hundreds of
// small meshes, and a draw call for each would take longer than copying them.
class MeshList {
 public:
  using View = MeshListView;
  using Vertex = MeshVertex;
  using Call = MeshDrawCall;

  // Clears the list. The meshes that are then added are sorted for this view.
  void BeginCollecting(const View& cameraView);
  bool IsInView(const Box& bounds) const { return frustum_.Touches(bounds); }
  // Adds an object. The mesh and the variable that is passed as `material` must exist until BuildDrawCalls,
  // because the list stores only pointers to them. `middle` determines the distance by which objects are
  // sorted. Objects with the same `middle` are drawn in the order in which they were added.
  void Add(const MeshRef& mesh, size_t submesh, const MaterialRef& material, const Mat4& toWorld,
           const MeshLook& look, Vec3 middle);
  void BuildDrawCalls();

  const View& GetCameraView() const { return view_; }
  std::span<const Vertex> Vertices() const { return {vertices_.data(), vertexCount_}; }
  std::span<const uint32_t> Indices() const { return {indices_.data(), indexCount_}; }
  const std::vector<MeshDrawCall>& Calls() const { return calls_; }

 private:
  struct DrawnObject;
  struct ScreenExtent;
  struct DrawOrderEntry;

  void AssignObjectsToDrawCalls();
  void AssignToDrawCall(DrawOrderEntry& entry, size_t firstJoinableCall);
  // Returns the index of the call that the object joins, or the number of calls if it needs a new one.
  size_t ChooseDrawCall(const DrawOrderEntry& entry, size_t firstJoinableCall) const;
  // Returns whether objects of later draw calls would cover this object if it were added to `drawCallToJoin`.
  bool WouldBeCoveredInDrawCall(const DrawOrderEntry& entry, size_t drawCallToJoin) const;
  ScreenExtent ExtentOf(const DrawnObject& object) const;
  void WriteVerticesAndIndices();
  void GroupObjectsByDrawCall();
  void AppendToDrawCall(const DrawOrderEntry& entry);
  size_t WriteIndices(const DrawnObject& object, uint32_t* destination);
  size_t WriteVertices(const DrawnObject& object, uint8_t textureIndex);
  void AddDepthPrepasses();

  struct DrawnObject {
    const Mesh* mesh;
    const MaterialRef* material;
    size_t submesh;
    Mat4 toWorld;
    AtlasFrame frame;
    Color color;
    float darkness;

    const MeshShape& Shape() const { return mesh->Shape(); }
    const std::vector<uint32_t>& Triangles() const { return Shape().submeshes[submesh]; }
  };
  // The extent of an object on the screen, measured along four axes. Two axes are horizontal and vertical. On
  // the screen, the lower edges of walls are usually sloping lines, and the other two axes are perpendicular
  // to them. Without these two axes, neighbouring objects along a wall would seem to overlap.
  struct ScreenExtent {
    Vec4 low, high;

    bool Overlaps(const ScreenExtent& other) const {
      return glm::all(glm::lessThan(low, other.high)) && glm::all(glm::lessThan(other.low, high));
    }
  };
  // An object's position in the drawing order.
  struct DrawOrderEntry {
    int queue;
    bool isTransparent;
    float distance;
    size_t object;
    size_t call = 0;
    uint8_t textureIndex = 0;
    ScreenExtent extent{};  // only for transparent objects

    bool ComesBefore(const DrawOrderEntry& other) const;
    // Returns whether both are transparent, or both are opaque and in the same queue.
    bool CanJoinSameDrawCallsAs(const DrawOrderEntry& other) const;
  };

  View view_;
  Frustum frustum_;
  glm::mat3x4 axesForOverlapTest_{1};
  float viewHeight_ = 0;
  std::vector<DrawnObject> objects_;
  std::vector<DrawOrderEntry> order_;
  std::vector<const DrawOrderEntry*> entriesByCall_;  // sorted by draw call
  // For the object that is being written: its visible vertices, and their new indices.
  std::vector<uint32_t> usedVertices_, newIndices_;
  // These vectors never get shorter, because a vector initializes each element that is added again, which
  // takes time.
  std::vector<Vertex> vertices_;
  std::vector<uint32_t> indices_;
  size_t vertexCount_ = 0, indexCount_ = 0;
  std::vector<Call> calls_;
};

}  // namespace Engine
