#include "scenes/RayTracer.h"

#include <tuple>

namespace ContentBuilder {

namespace {

constexpr float infinity = 1e9f;
constexpr size_t mostFacesInLeaf = 4;

struct Bounds {
  vec3 low{infinity}, high{-infinity};

  void Add(vec3 otherLow, vec3 otherHigh) { low = glm::min(low, otherLow), high = glm::max(high, otherHigh); }
  float Area() const {
    const vec3 size = glm::max(high - low, 0.f);
    return size.x * size.y + size.y * size.z + size.z * size.x;
  }
};

// The bounding box of several faces, and their number.
struct FaceGroup {
  Bounds bounds;
  size_t faceCount = 0;

  void Add(const FaceGroup& other) {
    bounds.Add(other.bounds.low, other.bounds.high);
    faceCount += other.faceCount;
  }
  // Returns how much time rays need for this group, compared to others. Rays hit large boxes more often.
  // After a hit, the faces in the box are tested four at a time.
  float SearchCost() const { return bounds.Area() * ((faceCount + 3) / 4); }
};

// Combines several groups of faces into one. The result contains the bounding box of all their faces, and the
// number of these faces.
FaceGroup Join(std::span<const FaceGroup> slices) {
  FaceGroup sum;
  for (const FaceGroup& slice : slices) sum.Add(slice);
  return sum;
}

// These functions calculate with four vectors at once. `a` and `b` contain one element for each axis.
std::array<FourFloats, 3> CrossProduct(const auto& a, const auto& b) {
  return {a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]};
}
FourFloats DotProduct(const auto& a, const auto& b) {
  return a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
}

// Interpolates a value, such as the normal, between the three corners of the hit face. `value` is the member
// of Corner that contains it. Returns the result at the point of the hit.
template <class T>
T Interpolate(const Hit& hit, T Corner::* value) {
  const auto& corners = hit.face->corners;
  return corners[0].*value * (1 - hit.weights.x - hit.weights.y) + corners[1].*value * hit.weights.x +
         corners[2].*value * hit.weights.y;
}

using FaceSpan = std::span<BoundedFace>;

std::pair<FaceSpan, FaceSpan> SplitAt(FaceSpan boundedFaces, size_t index) {
  return {boundedFaces.first(index), boundedFaces.subspan(index)};
}

// Splits the faces into two groups with small bounding boxes, so that few rays have to be tested against the
// faces of both. For this, divides the space around the faces into slices along each axis, and finds the best
// split between two slices.
std::pair<FaceSpan, FaceSpan> SortIntoTwoGroups(FaceSpan boundedFaces) {
  constexpr int sliceCount = 12;
  // Twice the centre of a bounding box, which is as good as the centre itself for comparisons.
  const auto doubledCentre = [](const BoundedFace& boundedFace) {
    return boundedFace.low + boundedFace.high;
  };
  Bounds centres;
  for (const BoundedFace& boundedFace : boundedFaces)
    centres.Add(doubledCentre(boundedFace), doubledCentre(boundedFace));
  const vec3 slicesPerUnit = (sliceCount - 0.01f) / (centres.high - centres.low + 1e-6f);
  const auto sliceOf = [&](const BoundedFace& boundedFace, int axis) {
    return static_cast<int>((doubledCentre(boundedFace)[axis] - centres.low[axis]) * slicesPerUnit[axis]);
  };

  float leastCost = infinity;
  int bestAxis = -1, bestFirstSliceOfSecondGroup = 0;
  for (int axis = 0; axis < 3; ++axis) {
    std::array<FaceGroup, sliceCount> slices;
    for (const BoundedFace& boundedFace : boundedFaces)
      slices[sliceOf(boundedFace, axis)].Add({{boundedFace.low, boundedFace.high}, 1});
    for (int split = 1; split < sliceCount; ++split) {
      const FaceGroup first = Join(std::span(slices).first(split));
      const FaceGroup second = Join(std::span(slices).subspan(split));
      const float cost = first.SearchCost() + second.SearchCost();
      if (first.faceCount > 0 && second.faceCount > 0 && cost < leastCost) {
        leastCost = cost;
        bestAxis = axis;
        bestFirstSliceOfSecondGroup = split;
      }
    }
  }
  if (bestAxis < 0) return SplitAt(boundedFaces, boundedFaces.size() / 2);
  const auto isInFirstGroup = [&](const BoundedFace& boundedFace) {
    return sliceOf(boundedFace, bestAxis) < bestFirstSliceOfSecondGroup;
  };
  const auto secondGroup = std::stable_partition(boundedFaces.begin(), boundedFaces.end(), isInFirstGroup);
  return SplitAt(boundedFaces, secondGroup - boundedFaces.begin());
}

// Sorts the faces of a branch into four groups for its children. Some groups can be empty.
std::array<FaceSpan, 4> SortIntoFourGroups(FaceSpan boundedFaces) {
  std::array<FaceSpan, 4> groups{boundedFaces};
  for (size_t groupCount = 1; groupCount < groups.size(); ++groupCount) {
    FaceSpan& largestGroup = *std::ranges::max_element(groups, {}, &FaceSpan::size);
    if (largestGroup.size() <= mostFacesInLeaf) break;
    std::tie(largestGroup, groups[groupCount]) = SortIntoTwoGroups(largestGroup);
  }
  return groups;
}

Bounds BoundsOfGroup(std::span<const BoundedFace> boundedFaces) {
  Bounds bounds;
  for (const BoundedFace& boundedFace : boundedFaces) bounds.Add(boundedFace.low, boundedFace.high);
  return bounds;
}

}  // namespace

SurfacePoint Hit::PointOnSurface() const {
  return {Interpolate(*this, &Corner::uv), Interpolate(*this, &Corner::uvInMetres), face->surfaceSize,
          face->shapeSeed};
}

vec3 Hit::Normal(vec3 directionOfIncomingRay) const {
  const vec3 smoothNormal = glm::normalize(Interpolate(*this, &Corner::normal));
  const vec3 firstCorner = face->corners[0].position;
  const vec3 faceNormal =
      glm::cross(face->corners[1].position - firstCorner, face->corners[2].position - firstCorner);
  const bool pointsAwayFromRay =
      glm::dot(faceNormal, directionOfIncomingRay) * glm::dot(faceNormal, smoothNormal) > 0;
  return pointsAwayFromRay ? -smoothNormal : smoothNormal;
}

RayTracer::RayTracer(const Room& room) : room_(room) {
  std::vector<BoundedFace> boundedFaces;
  for (const Face& face : room.faces) {
    Bounds bounds;
    for (const Corner& corner : face.corners) bounds.Add(corner.position - 1e-4f, corner.position + 1e-4f);
    boundedFaces.push_back({bounds.low, bounds.high, static_cast<int>(boundedFaces.size())});
  }
  root_ = BuildTree(boundedFaces);
}

// References to leaves are negative. A reference to a branch is simply its index.
static NodeReference ReferenceToLeaf(int indexOfLeaf) {
  return ~indexOfLeaf;
}

NodeReference RayTracer::AddLeaf(std::span<const BoundedFace> boundedFaces) {
  FourTriangles& leaf = leaves_.emplace_back();
  for (size_t i = 0; i < boundedFaces.size(); ++i) {
    leaf.faces[i] = boundedFaces[i].face;
    const auto& corners = room_.faces[leaf.faces[i]].corners;
    for (int axis = 0; axis < 3; ++axis) {
      leaf.firstCorner[axis][i] = corners[0].position[axis];
      leaf.edgeToSecond[axis][i] = corners[1].position[axis] - corners[0].position[axis];
      leaf.edgeToThird[axis][i] = corners[2].position[axis] - corners[0].position[axis];
    }
  }
  const int indexOfLeaf = static_cast<int>(leaves_.size() - 1);
  return ReferenceToLeaf(indexOfLeaf);
}

NodeReference RayTracer::BuildTree(std::span<BoundedFace> boundedFaces) {
  if (boundedFaces.size() <= mostFacesInLeaf) return AddLeaf(boundedFaces);
  const std::array<FaceSpan, 4> groups = SortIntoFourGroups(boundedFaces);
  TreeBranch branch{};
  for (int i = 0; i < 4; ++i) {
    const Bounds bounds = BoundsOfGroup(groups[i]);
    auto& [lowCorners, highCorners] = branch.bounds;
    for (int axis = 0; axis < 3; ++axis) {
      lowCorners[axis][i] = bounds.low[axis];
      highCorners[axis][i] = bounds.high[axis];
    }
    if (!groups[i].empty()) branch.children[i] = BuildTree(groups[i]);
  }
  branches_.push_back(branch);
  const NodeReference referenceToBranch = static_cast<int>(branches_.size() - 1);
  return referenceToBranch;
}

// Tests four triangles at once with the Möller-Trumbore algorithm.
template <bool isShadowRay>
void RayTracer::TestFourTriangles(const FourTriangles& triangles, vec3 rayStart, vec3 rayVector,
                                  Hit& nearest) const {
  const std::array<FourFloats, 3> cornerToStart{rayStart.x - triangles.firstCorner[0],
                                                rayStart.y - triangles.firstCorner[1],
                                                rayStart.z - triangles.firstCorner[2]};
  const auto rayCrossEdge = CrossProduct(rayVector, triangles.edgeToThird);
  const auto startCrossEdge = CrossProduct(cornerToStart, triangles.edgeToSecond);
  const FourFloats inverseDeterminant = 1.f / DotProduct(triangles.edgeToSecond, rayCrossEdge);
  const FourFloats weightOfSecond = DotProduct(cornerToStart, rayCrossEdge) * inverseDeterminant;
  const FourFloats weightOfThird = DotProduct(rayVector, startCrossEdge) * inverseDeterminant;
  const FourFloats distance = DotProduct(triangles.edgeToThird, startCrossEdge) * inverseDeterminant;
  const auto isInsideTriangle =
      (weightOfSecond >= -1e-5f) & (weightOfThird >= -1e-5f) & (weightOfSecond + weightOfThird <= 1.00001f);
  const auto isHit = isInsideTriangle & (distance > 0.f);
  for (int i = 0; i < 4; ++i) {
    if (!isHit[i] || distance[i] >= nearest.distance) continue;
    const Hit hit{&room_.faces[triangles.faces[i]], distance[i], {weightOfSecond[i], weightOfThird[i]}};
    const Material& material = room_.materials[hit.face->material];
    const bool isLampThatLightPassesThrough = isShadowRay && material.glow > 0;
    if (isLampThatLightPassesThrough) continue;
    const bool isInHole = material.isCutOut && material.TextureColourAt(hit.PointOnSurface()).a < 0.5f;
    if (!isInHole) nearest = hit;
  }
}

template <bool isShadowRay>
std::optional<Hit> RayTracer::FindHit(vec3 rayStart, vec3 rayVector, float farthest) const {
  const vec3 inverse = 1.f / (rayVector + 1e-12f);
  const int entrySide[] = {inverse.x < 0, inverse.y < 0, inverse.z < 0};  // index in TreeBranch::bounds
  Hit nearest{nullptr, farthest};
  struct PendingNode {
    int node;
    float distance;
  } stack[192];
  stack[0] = {root_, 0};
  for (int count = 1; count > 0 && !(isShadowRay && nearest.face);) {
    const PendingNode next = stack[--count];
    if (next.distance > nearest.distance) continue;
    const bool isLeaf = next.node < 0;
    if (isLeaf) {
      TestFourTriangles<isShadowRay>(leaves_[~next.node], rayStart, rayVector, nearest);
      continue;
    }
    const TreeBranch& branch = branches_[next.node];
    FourFloats enter{},
        leave = FourFloats{} + nearest.distance;  // where the ray enters and leaves the four boxes
    for (int axis = 0; axis < 3; ++axis) {
      const FourFloats enterAxis = (branch.bounds[entrySide[axis]][axis] - rayStart[axis]) * inverse[axis];
      const FourFloats leaveAxis =
          (branch.bounds[1 - entrySide[axis]][axis] - rayStart[axis]) * inverse[axis];
      enter = enterAxis > enter ? enterAxis : enter;
      leave = leaveAxis < leave ? leaveAxis : leave;
    }
    const auto bits = (enter <= leave) & decltype(enter <= leave){1, 2, 4, 8};
    const int firstNew = count;
    for (unsigned hitBoxes = bits[0] | bits[1] | bits[2] | bits[3]; hitBoxes != 0; hitBoxes &= hitBoxes - 1) {
      const int box = __builtin_ctz(hitBoxes);
      int place = count++;
      // Sort the new nodes, so that the nearest one is searched first. For shadows, any order will do.
      for (; !isShadowRay && place > firstNew && stack[place - 1].distance < enter[box]; --place)
        stack[place] = stack[place - 1];
      stack[place] = {branch.children[box], enter[box]};
    }
  }
  return nearest.face ? std::optional(nearest) : std::nullopt;
}

std::optional<Hit> RayTracer::Trace(vec3 rayStart, vec3 rayVector, float farthest) const {
  return FindHit<false>(rayStart, rayVector, farthest);
}

bool RayTracer::IsLightBlocked(vec3 rayStart, vec3 rayVector, float farthest) const {
  return FindHit<true>(rayStart, rayVector, farthest).has_value();
}

}  // namespace ContentBuilder
