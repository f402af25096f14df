/*
 * Fits stencil covers to a given size, collects the group delays in one shared map, and lends
 * covers from a pool. A returned cover is deactivated and reused before the template is copied
 * again.
 */
#include "museum/world/rooms/FloorAnimationDirector.h"

namespace Vantorel::Museum {

using namespace Engine;

void FloorDitheredStencilCover::SetSize(float x, float z) {
  MainQuad->SetLocalScale({x, z, 1});
  // For x = 4 the center is at -1.5. A quad one unit wide then reaches from 0.5 to -3.5, and
  // DitherQuad is centered on that far end.
  MainQuad->SetLocalPosition({(x - 1) * -0.5f, 0, 0});
  DitherQuad->SetLocalScale({1, z, 1});
  DitherQuad->SetLocalPosition({0.5f - x, 0, 0});
  if (auto* edge = DitherQuad->Get<MeshRenderer>()) edge->GetMaterial()->tiling.scale = {1, z};
}

std::map<ObjectGroupId, float>& FloorAnimationDirector::ObjectGroupDelaysDict() {
  struct Delays {
    std::map<ObjectGroupId, float> byGroup;
  };
  return Shared<Delays>().byGroup;
}

void FloorAnimationDirector::OnCreate() {
  for (const auto& [id, delay] : ObjectGroupDelays) ObjectGroupDelaysDict()[id] = delay;
}

FloorDitheredStencilCover* FloorAnimationDirector::GetStencilCover() {
  // Without this, back() could yield a null cover below.
  std::erase(stencilCoverPool_, nullptr);
  if (stencilCoverPool_.empty())
    return StencilCoverTemplate ? &StencilCoverTemplate->Copy<FloorDitheredStencilCover>(Self()) : nullptr;
  FloorDitheredStencilCover* cover = stencilCoverPool_.back().Get();
  stencilCoverPool_.pop_back();
  cover->Self().SetActive(true);
  return cover;
}

void FloorAnimationDirector::RemoveStencilCover(FloorDitheredStencilCover& cover) {
  cover.Self().SetActive(false);
  stencilCoverPool_.push_back(cover);
}

}  // namespace Vantorel::Museum
