#include "engine/render/MeshList.h"

namespace Engine {
namespace {

// A mesh can have one or two simpler versions. The height of the camera's visible area, in world units,
// determines which version is drawn. Above kSimplestMeshHeight, it is the simplest one. If there are two
// simpler versions, the more detailed of them is drawn between kSimplerMeshHeight and kSimplestMeshHeight.
constexpr float kSimplestMeshHeight = 18, kSimplerMeshHeight = 6;
// The slope of a wall's lower edge on the screen would be almost infinite if the camera sees the wall nearly
// from its end. If the width of a wall on the screen is less than this fraction of its length, the slope 0 is
// used instead.
constexpr float kMinWallWidth = 0.01f;

template <class T>
T At(std::span<const T> list, size_t index, const T& without) {
  return list.empty() ? without : list[index];
}

// Returns the matrix for normals. Unlike `toWorld` itself, it is also correct if the mesh is scaled unevenly.
glm::mat3 NormalMatrix(const Mat4& toWorld) {
  const Vec3 x = toWorld[0], y = toWorld[1], z = toWorld[2];
  const Vec3 across = glm::cross(y, z);
  return glm::mat3(across, glm::cross(z, x), glm::cross(x, y)) * (glm::dot(x, across) < 0 ? -1.f : 1.f);
}

// Returns the version of the mesh to draw if the camera's visible area has this height in world units.
const Mesh& MeshForViewHeight(const Mesh& mesh, float viewHeight) {
  const Mesh* shown = &mesh;
  if (mesh.simplerMesh && mesh.simplerMesh->simplerMesh && viewHeight > kSimplerMeshHeight)
    shown = mesh.simplerMesh.get();
  return viewHeight > kSimplestMeshHeight && shown->simplerMesh ? *shown->simplerMesh : *shown;
}

// Two objects don't overlap on the screen if their extents along one of several axes don't overlap. This
// returns these axes as the rows of a matrix. See MeshList::ScreenExtent.
glm::mat3x4 AxesForOverlapTest(Vec3 right, Vec3 up) {
  const auto perpendicularToWallOnScreen = [&](Vec3 wallDirection) {
    const float width = glm::dot(wallDirection, right);
    const float slope = std::abs(width) > kMinWallWidth ? glm::dot(wallDirection, up) / width : 0;
    return up - slope * right;
  };
  return glm::transpose(
      glm::mat4x3(right, up, perpendicularToWallOnScreen(kRight), perpendicularToWallOnScreen(kForward)));
}

// Returns the last of the draw calls, from the index `first` on, that can also draw this material.
std::optional<size_t> FindLastSuitableCall(std::span<const MeshDrawCall> calls, size_t first,
                                           const MeshMaterial& material) {
  for (size_t i = calls.size(); i > first; --i) {
    if (calls[i - 1].CanAlsoDraw(material)) return i - 1;
  }
  return std::nullopt;
}

struct UvRange {
  Vec2 low, high;
};

// Returns the range of the mesh's texture coordinates that shows `content`, the part of the picture that the
// atlas contains. Transparent edges of the picture may have been cut off. Triangles outside the range are
// invisible, because the picture isn't repeated.
UvRange VisibleUvRange(const Tiling& tiling, const Rect& content) {
  const Vec2 begin(content.x, content.y), one = (begin - tiling.offset) / tiling.scale,
                                          other = (begin + content.Size() - tiling.offset) / tiling.scale;
  return {glm::min(one, other), glm::max(one, other)};
}

// Loads the start of a shape's lists into the CPU cache shortly before they are needed, because they are
// scattered in memory.
void Prefetch(const MeshShape& shape, size_t submesh) {
  __builtin_prefetch(shape.submeshes[submesh].data());
  __builtin_prefetch(shape.positions.data());
  __builtin_prefetch(shape.normals.data());
  __builtin_prefetch(shape.uvs.data());
  __builtin_prefetch(shape.colors.data());
}

}  // namespace

// A call with several textures is slower for every pixel. This is worthwhile only for transparent objects:
// their order must be kept, so they would need many calls if each call had only one texture.
bool MeshList::Call::CanAlsoDraw(const MeshMaterial& other) const {
  const bool hasRoom = material->blend != Blend::Opaque && textures.size() < kMaxTextures;
  return (hasRoom || std::ranges::count(textures, other.texture) > 0) && material->CanShareDrawCall(other);
}

uint8_t MeshList::Call::FindOrAddTexture(const std::shared_ptr<Texture>& texture) {
  const auto found = std::ranges::find(textures, texture);
  const auto index = static_cast<uint8_t>(found - textures.begin());
  if (found == textures.end()) textures.push_back(texture);
  return index;
}

void MeshList::BeginCollecting(const View& cameraView) {
  view_ = cameraView;
  frustum_ = Frustum::Of(cameraView.toView);
  const Mat4 viewRows = glm::transpose(cameraView.toView);
  viewHeight_ = 2 / glm::length(Vec3(viewRows[1]));
  axesForOverlapTest_ = AxesForOverlapTest(DirectionOf(viewRows[0]), DirectionOf(viewRows[1]));
  objects_.clear();
  order_.clear();
  calls_.clear();
}

void MeshList::Add(const MeshRef& mesh, size_t submesh, const MaterialRef& material, const Mat4& toWorld,
                   const MeshLook& look, Vec3 middle) {
  const Mesh& shown = MeshForViewHeight(*mesh, viewHeight_);
  const auto& submeshes = shown.Shape().submeshes;
  const Color color = material->color * look.tint;
  const bool blends = material->blend != Blend::Opaque;
  const float distance = glm::dot(middle, view_.sortAxis);
  if (submesh >= submeshes.size() || submeshes[submesh].empty()) return;
  if ((blends && color.a <= 0) || std::isnan(distance)) return;

  order_.push_back({material->queue, blends, distance, objects_.size()});
  // Materials with Blend::Multiply are shadows. They don't become darker themselves, because they would
  // darken a dark room twice.
  const float darkness = material->blend == Blend::Multiply ? 0 : std::max(material->darkness, look.darkness);
  objects_.push_back({&shown, &material, submesh, toWorld, look.frame, color, darkness});
}

bool MeshList::DrawOrderEntry::ComesBefore(const DrawOrderEntry& other) const {
  if (queue != other.queue) return queue < other.queue;
  if (isTransparent != other.isTransparent) return other.isTransparent;
  // The nearest opaque objects are drawn first, because the hidden pixels behind them are then skipped.
  if (distance != other.distance) return (distance > other.distance) == isTransparent;
  return object < other.object;
}

bool MeshList::DrawOrderEntry::CanJoinSameDrawCallsAs(const DrawOrderEntry& other) const {
  return isTransparent == other.isTransparent && (isTransparent || queue == other.queue);
}

void MeshList::BuildDrawCalls() {
  std::ranges::sort(order_,
                    [](const DrawOrderEntry& a, const DrawOrderEntry& b) { return a.ComesBefore(b); });
  AssignObjectsToDrawCalls();
  WriteVerticesAndIndices();
  AddDepthPrepasses();
}

// Adds each object to an existing draw call with suitable settings, or to a new one. Opaque objects can join
// any suitable call of their queue, because the depth test keeps them in order. Transparent objects can join
// an earlier draw call only if no object in a later draw call overlaps them on the screen.
void MeshList::AssignObjectsToDrawCalls() {
  size_t firstJoinableCall = 0;
  const DrawOrderEntry* previous = nullptr;
  for (DrawOrderEntry& entry : order_) {
    const bool mustBeDrawnAfterAllPrevious = previous && !entry.CanJoinSameDrawCallsAs(*previous);
    if (mustBeDrawnAfterAllPrevious) firstJoinableCall = calls_.size() - 1;
    AssignToDrawCall(entry, firstJoinableCall);
    previous = &entry;
  }
}

void MeshList::AssignToDrawCall(DrawOrderEntry& entry, size_t firstJoinableCall) {
  const DrawnObject& object = objects_[entry.object];
  if (entry.isTransparent) entry.extent = ExtentOf(object);
  entry.call = ChooseDrawCall(entry, firstJoinableCall);
  const bool needsNewCall = entry.call == calls_.size();
  if (needsNewCall) calls_.push_back({*object.material});
  Call& call = calls_[entry.call];
  entry.textureIndex = call.FindOrAddTexture((*object.material)->texture);
  ++call.objectCount;
}

size_t MeshList::ChooseDrawCall(const DrawOrderEntry& entry, size_t firstJoinableCall) const {
  const size_t newCall = calls_.size();
  const auto suitableCall =
      FindLastSuitableCall(calls_, firstJoinableCall, **objects_[entry.object].material);
  if (!suitableCall) return newCall;
  const bool wouldBeCovered = entry.isTransparent && WouldBeCoveredInDrawCall(entry, *suitableCall);
  return wouldBeCovered ? newCall : *suitableCall;
}

bool MeshList::WouldBeCoveredInDrawCall(const DrawOrderEntry& entry, size_t drawCallToJoin) const {
  const bool isLastCall = drawCallToJoin + 1 == calls_.size();
  if (isLastCall) return false;
  const std::span<const DrawOrderEntry> entriesWithCall(order_.data(), &entry);
  return std::ranges::any_of(entriesWithCall, [&](const DrawOrderEntry& other) {
    return other.call > drawCallToJoin && other.extent.Overlaps(entry.extent);
  });
}

MeshList::ScreenExtent MeshList::ExtentOf(const DrawnObject& object) const {
  constexpr float kFar = std::numeric_limits<float>::max();
  ScreenExtent extent{Vec4(kFar), Vec4(-kFar)};
  for (const Vec3 position : object.Shape().positions) {
    const Vec4 reach = axesForOverlapTest_ * TransformPoint(object.toWorld, position);
    extent = {glm::min(extent.low, reach), glm::max(extent.high, reach)};
  }
  return extent;
}

// Writes the triangles sorted by draw call, so that the vertices of each call are contiguous.
void MeshList::WriteVerticesAndIndices() {
  GroupObjectsByDrawCall();
  vertexCount_ = indexCount_ = 0;
  constexpr size_t kPrefetchDistance = 3;
  for (size_t i = 0; i < entriesByCall_.size(); ++i) {
    const DrawOrderEntry& laterEntry =
        *entriesByCall_[std::min(i + kPrefetchDistance, entriesByCall_.size() - 1)];
    const DrawnObject& laterObject = objects_[laterEntry.object];
    Prefetch(laterObject.Shape(), laterObject.submesh);
    AppendToDrawCall(*entriesByCall_[i]);
  }
}

void MeshList::AppendToDrawCall(const DrawOrderEntry& entry) {
  const DrawnObject& object = objects_[entry.object];
  Call& call = calls_[entry.call];
  const bool isFirstInCall = call.indexCount == 0;
  if (isFirstInCall) {
    call.firstIndex = indexCount_;
    call.firstVertex = vertexCount_;
  }
  indexCount_ += WriteIndices(object, &indices_[indexCount_]);
  vertexCount_ += WriteVertices(object, entry.textureIndex);
  call.indexCount = indexCount_ - call.firstIndex;
  call.endVertex = vertexCount_;
}

// Fills entriesByCall_, and makes sure that indices_ is large enough for all triangles.
void MeshList::GroupObjectsByDrawCall() {
  std::vector<size_t> nextOfCall(calls_.size());
  for (size_t i = 1; i < calls_.size(); ++i) nextOfCall[i] = nextOfCall[i - 1] + calls_[i - 1].objectCount;
  entriesByCall_.resize(order_.size());
  size_t maxIndexCount = 0;
  for (const DrawOrderEntry& entry : order_) {
    entriesByCall_[nextOfCall[entry.call]++] = &entry;
    maxIndexCount += objects_[entry.object].Triangles().size();
  }
  if (indices_.size() < maxIndexCount) indices_.resize(maxIndexCount);
}

// Writes the indices of the visible triangles and returns their number. Triangles on the far side of an
// object are skipped. Vertices that only they use are not written either, which saves half of the work for
// solid objects.
size_t MeshList::WriteIndices(const DrawnObject& object, uint32_t* destination) {
  constexpr uint32_t kNone = ~0u;
  const MeshMaterial& material = **object.material;
  const std::span<const Vec3> positions = object.Shape().positions;
  const bool isClipped = material.clipsToFrame && !material.secondTexture && !object.Shape().uvs.empty();
  const UvRange visible = isClipped ? VisibleUvRange(material.tiling, object.frame.content) : UvRange();
  const auto isOutsideFrame = [&](uint32_t a, uint32_t b, uint32_t c) {
    const std::vector<Vec2>& uvs = object.Shape().uvs;
    const Vec2 low = glm::min(uvs[a], glm::min(uvs[b], uvs[c])),
               high = glm::max(uvs[a], glm::max(uvs[b], uvs[c]));
    return glm::any(glm::lessThan(high, visible.low)) || glm::any(glm::greaterThan(low, visible.high));
  };
  const Vec3 towardsCamera = -Vec3(glm::transpose(view_.toView)[2]),
             visibleSide = material.twoSided ? Vec3(0) : towardsCamera * NormalMatrix(object.toWorld);
  const auto firstVertex = static_cast<uint32_t>(vertexCount_);
  uint32_t* const start = destination;
  newIndices_.assign(positions.size(), kNone);
  usedVertices_.clear();
  const std::vector<uint32_t>& triangles = object.Triangles();
  for (size_t i = 0; i < triangles.size(); i += 3) {
    const uint32_t a = triangles[i], b = triangles[i + 1], c = triangles[i + 2];
    const Vec3 normal = glm::cross(positions[b] - positions[a], positions[c] - positions[a]);
    const bool facesAway = glm::dot(normal, visibleSide) < 0;
    if (facesAway || (isClipped && isOutsideFrame(a, b, c))) continue;
    for (const uint32_t vertex : {a, b, c}) {
      uint32_t& newIndex = newIndices_[vertex];
      if (newIndex == kNone) {
        newIndex = firstVertex + static_cast<uint32_t>(usedVertices_.size());
        usedVertices_.push_back(vertex);
      }
      *destination++ = newIndex;
    }
  }
  return destination - start;
}

// The values that all vertices need are copied to local variables before the loop. Otherwise the compiler
// would load them again for each vertex, because writing a vertex could have changed them. Returns the number
// of vertices.
size_t MeshList::WriteVertices(const DrawnObject& object, uint8_t textureIndex) {
  const MeshShape& shape = object.Shape();
  const MeshMaterial& material = **object.material;
  const std::span<const Vec3> positions = shape.positions, normals = shape.normals;
  const std::span<const Vec2> uvs = shape.uvs;
  const std::span<const Color> colors = shape.colors;
  const Mat4 toWorld = object.toWorld;
  const glm::mat3 turn = material.lit ? NormalMatrix(toWorld) : glm::mat3(1);
  const auto [scale, offset] = material.tiling;
  const auto [toAtlas, content] = object.frame;
  const Affine toTexture =
      Affine{{1, 0}, {0, -1}, {0, 1}}.After(toAtlas).After({{scale.x, 0}, {0, scale.y}, offset});
  const bool hasSecond = material.secondTexture != nullptr;
  const Vec2 frameScale = hasSecond ? Vec2(1) : scale / content.Size();
  const Vec2 frameOffset = hasSecond ? Vec2(0) : (offset - Vec2(content.x, content.y)) / content.Size();
  PackedColor color = object.color;
  Color vertexColor;  // colour of the previous vertex; `color` is recomputed only for a vertex that differs
  PackedColor darknessTextureBlend = Color{object.darkness, 0, material.blend == Blend::Additive ? 0.f : 1.f};
  darknessTextureBlend.g = textureIndex;
  const size_t end = vertexCount_ + usedVertices_.size();
  if (vertices_.size() < end) vertices_.resize(end);
  Vertex* to = vertices_.data() + vertexCount_;
  for (const uint32_t i : usedVertices_) {
    const Vec2 meshUv = At(uvs, i, Vec2(0));
    to->position = TransformPoint(toWorld, positions[i]);
    if (material.lit) to->normal = turn * At(normals, i, kUp);
    to->uv = toTexture.Apply(meshUv);
    to->placeInFrame = meshUv * frameScale + frameOffset;
    if (!colors.empty() && colors[i] != vertexColor) {
      vertexColor = colors[i];
      color = object.color * vertexColor;
    }
    to->color = color;
    to->darknessTextureBlend = darknessTextureBlend;
    ++to;
  }
  return usedVertices_.size();
}

static bool NeedsDepthPrepass(const MeshDrawCall& call) {
  return call.material->depth == Depth::Prepass;
}

static bool FadeTogether(const MeshDrawCall& a, const MeshDrawCall& b) {
  return NeedsDepthPrepass(a) && NeedsDepthPrepass(b) && a.material->queue == b.material->queue;
}

static void AppendDepthPrepassesOfGroup(std::span<const MeshDrawCall> fadingCalls,
                                        std::vector<MeshDrawCall>& calls) {
  for (const MeshDrawCall& fadingCall : fadingCalls) calls.emplace_back(fadingCall).isPrepass = true;
}

// Prevents the back and the inner parts of a fading object from showing through its front. For this, each
// object with Depth::Prepass gets a second draw call, which writes only its depth, before the one that draws
// its colours. If several such objects with the same queue follow each other, the depth of all is written
// first. So the parts of a character don't show through each other, either.
void MeshList::AddDepthPrepasses() {
  if (std::ranges::none_of(calls_, NeedsDepthPrepass)) return;
  std::vector<Call> callsAndPrepasses;
  for (auto groupBegin = calls_.begin(); groupBegin != calls_.end();) {
    const Call& firstCall = *groupBegin;
    const auto isInSameGroup = [&](const Call& call) { return FadeTogether(firstCall, call); };
    const auto groupEnd = std::find_if_not(std::next(groupBegin), calls_.end(), isInSameGroup);
    if (NeedsDepthPrepass(firstCall)) AppendDepthPrepassesOfGroup({groupBegin, groupEnd}, callsAndPrepasses);
    std::move(groupBegin, groupEnd, std::back_inserter(callsAndPrepasses));
    groupBegin = groupEnd;
  }
  calls_ = std::move(callsAndPrepasses);
}

}  // namespace Engine
