#include "scenes/RayTracer.h"

namespace ContentBuilder {

namespace {

constexpr float infinity = 1e9f;

struct Bounds {
  vec3 low{infinity}, high{-infinity};

  void Add(vec3 otherLow, vec3 otherHigh) { low = glm::min(low, otherLow), high = glm::max(high, otherHigh); }
  float Area() const {
    const vec3 size = glm::max(high - low, 0.f);
    return size.x * size.y + size.y * size.z + size.z * size.x;
  }
};

struct Group {
  Bounds bounds;
  size_t count = 0;

  void Add(const Group& other) {
    bounds.Add(other.bounds.low, other.bounds.high);
    count += other.count;
  }
  // Rays hit large boxes more often, and each hit costs time for every four faces in the box.
  float Cost() const { return bounds.Area() * ((count + 3) / 4); }
};

template <class T>
T Blend(const Hit& hit, T Corner::* value) {
  const auto& corners = hit.face->corners;
  return corners[0].*value * (1 - hit.weights.x - hit.weights.y) + corners[1].*value * hit.weights.x +
         corners[2].*value * hit.weights.y;
}

}  // namespace

SurfacePoint Hit::Skin() const {
  return {Blend(*this, &Corner::uv), Blend(*this, &Corner::metres), face->extent, face->seed};
}

vec3 Hit::Normal(vec3 step) const {
  const vec3 normal = glm::normalize(Blend(*this, &Corner::normal));
  const vec3 origin = face->corners[0].position;
  const vec3 flat = glm::cross(face->corners[1].position - origin, face->corners[2].position - origin);
  return glm::dot(flat, step) * glm::dot(flat, normal) > 0 ? -normal : normal;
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

// Sorts the faces into two groups that few rays hit, because their bounding boxes are small. Returns the
// size of the first group.
size_t RayTracer::SplitFaces(std::span<BoundedFace> boundedFaces) {
  constexpr int binCount = 12;
  Bounds centres;
  for (const BoundedFace& boundedFace : boundedFaces)
    centres.Add(boundedFace.low + boundedFace.high, boundedFace.low + boundedFace.high);
  const vec3 perUnit = (binCount - 0.01f) / (centres.high - centres.low + 1e-6f);
  const auto binOf = [&](const BoundedFace& boundedFace, int axis) {
    return static_cast<int>((boundedFace.low[axis] + boundedFace.high[axis] - centres.low[axis]) *
                            perUnit[axis]);
  };
  float leastCost = infinity;
  int bestAxis = -1, bestBin = 0;
  for (int axis = 0; axis < 3; ++axis) {
    std::array<Group, binCount> bins;
    for (const BoundedFace& boundedFace : boundedFaces)
      bins[binOf(boundedFace, axis)].Add({{boundedFace.low, boundedFace.high}, 1});
    for (int split = 1; split < binCount; ++split) {
      Group first, second;
      for (int bin = 0; bin < binCount; ++bin) (bin < split ? first : second).Add(bins[bin]);
      const float cost = first.Cost() + second.Cost();
      if (first.count > 0 && second.count > 0 && cost < leastCost) {
        leastCost = cost;
        bestAxis = axis;
        bestBin = split;
      }
    }
  }
  if (bestAxis < 0) return boundedFaces.size() / 2;
  const auto isFirst = [&](const BoundedFace& boundedFace) { return binOf(boundedFace, bestAxis) < bestBin; };
  return std::stable_partition(boundedFaces.begin(), boundedFaces.end(), isFirst) - boundedFaces.begin();
}

int RayTracer::BuildTree(std::span<BoundedFace> boundedFaces) {
  if (boundedFaces.size() <= 4) {
    Leaf& leaf = leaves_.emplace_back();
    for (size_t i = 0; i < boundedFaces.size(); ++i) {
      const auto& corners = room_.faces[leaf.faces[i] = boundedFaces[i].face].corners;
      for (int axis = 0; axis < 3; ++axis) {
        leaf.origin[axis][i] = corners[0].position[axis];
        leaf.first[axis][i] = corners[1].position[axis] - corners[0].position[axis];
        leaf.second[axis][i] = corners[2].position[axis] - corners[0].position[axis];
      }
    }
    return ~static_cast<int>(leaves_.size() - 1);
  }
  std::vector<std::span<BoundedFace>> groups{boundedFaces};
  while (groups.size() < 4) {
    const auto largest = std::ranges::max_element(groups, {}, &std::span<BoundedFace>::size);
    const std::span<BoundedFace> group = *largest;
    if (group.size() <= 4) break;
    *largest = group.first(SplitFaces(group));
    groups.push_back(group.subspan(largest->size()));
  }
  groups.resize(4);
  Branch branch{};
  for (int i = 0; i < 4; ++i) {
    Bounds bounds;
    for (const BoundedFace& boundedFace : groups[i]) bounds.Add(boundedFace.low, boundedFace.high);
    for (int axis = 0; axis < 3; ++axis) {
      branch.bounds[0][axis][i] = bounds.low[axis];
      branch.bounds[1][axis][i] = bounds.high[axis];
    }
    if (!groups[i].empty()) branch.children[i] = BuildTree(groups[i]);
  }
  branches_.push_back(branch);
  return static_cast<int>(branches_.size() - 1);
}

template <bool forLight>
void RayTracer::SearchLeaf(const Leaf& leaf, vec3 from, vec3 step, Hit& nearest) const {
  const auto &a = leaf.first, &b = leaf.second;
  const Float4 p[] = {step.y * b[2] - step.z * b[1], step.z * b[0] - step.x * b[2],
                      step.x * b[1] - step.y * b[0]};
  const Float4 t[] = {from.x - leaf.origin[0], from.y - leaf.origin[1], from.z - leaf.origin[2]};
  const Float4 q[] = {t[1] * a[2] - t[2] * a[1], t[2] * a[0] - t[0] * a[2], t[0] * a[1] - t[1] * a[0]};
  const Float4 scale = 1.f / (a[0] * p[0] + a[1] * p[1] + a[2] * p[2]);
  const Float4 u = (t[0] * p[0] + t[1] * p[1] + t[2] * p[2]) * scale;
  const Float4 v = (step.x * q[0] + step.y * q[1] + step.z * q[2]) * scale;
  const Float4 distance = (b[0] * q[0] + b[1] * q[1] + b[2] * q[2]) * scale;
  const auto met = (u >= -1e-5f) & (v >= -1e-5f) & (u + v <= 1.00001f) & (distance > 0.f);
  for (int i = 0; i < 4; ++i) {
    if (!met[i] || distance[i] >= nearest.distance) continue;
    const Hit hit{&room_.faces[leaf.faces[i]], distance[i], {u[i], v[i]}};
    const Material& material = room_.materials[hit.face->material];
    if (forLight && material.glow > 0) continue;
    if (!material.cut || material.PictureAt(hit.Skin()).a >= 0.5f) nearest = hit;
  }
}

template <bool forLight>
std::optional<Hit> RayTracer::Search(vec3 from, vec3 step, float farthest) const {
  const vec3 inverse = 1.f / (step + 1e-12f);
  const int entry[] = {inverse.x < 0, inverse.y < 0, inverse.z < 0};
  Hit nearest{nullptr, farthest};
  struct Pending {
    int node;
    float distance;
  } stack[192];
  stack[0] = {root_, 0};
  for (int count = 1; count > 0 && !(forLight && nearest.face);) {
    const Pending next = stack[--count];
    if (next.distance > nearest.distance) continue;
    if (next.node < 0) {
      SearchLeaf<forLight>(leaves_[~next.node], from, step, nearest);
      continue;
    }
    const Branch& branch = branches_[next.node];
    Float4 enter{}, leave = Float4{} + nearest.distance;
    for (int axis = 0; axis < 3; ++axis) {
      const Float4 in = (branch.bounds[entry[axis]][axis] - from[axis]) * inverse[axis];
      const Float4 out = (branch.bounds[1 - entry[axis]][axis] - from[axis]) * inverse[axis];
      enter = in > enter ? in : enter;
      leave = out < leave ? out : leave;
    }
    const auto bits = (enter <= leave) & decltype(enter <= leave){1, 2, 4, 8};
    const int first = count;
    for (unsigned met = bits[0] | bits[1] | bits[2] | bits[3]; met != 0; met &= met - 1) {
      const int i = __builtin_ctz(met);
      int at = count++;
      for (; !forLight && at > first && stack[at - 1].distance < enter[i]; --at) stack[at] = stack[at - 1];
      stack[at] = {branch.children[i], enter[i]};
    }
  }
  return nearest.face ? std::optional(nearest) : std::nullopt;
}

std::optional<Hit> RayTracer::Trace(vec3 from, vec3 step, float farthest) const {
  return Search<false>(from, step, farthest);
}

bool RayTracer::IsLightBlocked(vec3 from, vec3 step, float farthest) const {
  return Search<true>(from, step, farthest).has_value();
}

}  // namespace ContentBuilder
