#include "engine/render/MeshList.h"

namespace Engine {

void MeshList::Begin(const View& view) {
  view_ = view;
  frustum_ = Frustum::Of(view.toView);
  items_.clear();
  added_.clear();
  instances_.clear();
  calls_.clear();
}

void MeshList::Add(const MeshRef& mesh, size_t submesh, const MaterialRef& material, const Mat4& place,
                   const MeshLook& look, Vec3 middle) {
  const auto& submeshes = mesh->Shape().submeshes;
  const Color color = material->color * look.tint;
  const bool blends = material->blend != Blend::Opaque;
  const float distance = glm::dot(middle, view_.sortAxis);
  if (submesh >= submeshes.size() || submeshes[submesh].empty()) return;
  if ((blends && color.a <= 0) || std::isnan(distance)) return;

  const bool mirrored = glm::determinant(glm::mat3(place)) < 0;
  items_.push_back({&mesh, &material, static_cast<uint32_t>(submesh), mirrored, material->queue, blends,
                    distance, static_cast<uint32_t>(added_.size())});
  // A shadow that is multiplied in would darken a dark room twice.
  const float darkness = material->blend == Blend::Multiply ? 0 : std::max(material->darkness, look.darkness);
  added_.push_back({glm::mat3x4(glm::transpose(place)), look.frame, color, darkness});
}

bool MeshList::Item::ComesBefore(const Item& other) const {
  if (queue != other.queue) return queue < other.queue;
  if (blends != other.blends) return other.blends;
  if (!blends && Look() != other.Look()) return Look() < other.Look();
  // Opaque things that are near save the work on what they hide.
  if (distance != other.distance) return (distance > other.distance) == blends;
  return added < other.added;
}

void MeshList::End() {
  std::ranges::sort(items_, [](const Item& a, const Item& b) { return a.ComesBefore(b); });
  const Item* last = nullptr;
  for (const Item& item : items_) {
    if (!last || item.Look() != last->Look())
      calls_.push_back({*item.mesh, *item.material, item.submesh, item.mirrored, instances_.size(), 0});
    instances_.push_back(added_[item.added]);
    ++calls_.back().instanceCount;
    last = &item;
  }
  AddPrepasses();
}

// Neighbours lay their depth together, so that a figure of many parts fades as one solid.
void MeshList::AddPrepasses() {
  const auto wantsOne = [this](size_t i) { return calls_[i].material->depth == Depth::Prepass; };
  for (size_t first = 0; first < calls_.size(); ++first) {
    if (!wantsOne(first)) continue;
    const int queue = calls_[first].material->queue;
    size_t count = 0;
    for (size_t i = first; i < calls_.size() && wantsOne(i) && calls_[i].material->queue == queue; i += 2) {
      Call prepass = calls_[i];
      prepass.isPrepass = true;
      calls_.insert(calls_.begin() + static_cast<ptrdiff_t>(first + count++), std::move(prepass));
    }
    first += 2 * count - 1;
  }
}

}  // namespace Engine
