#include "museum/world/characters/decorations/BlobShadow.h"

#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"

namespace Vantorel::Museum {

using namespace Engine;

void BlobShadow::OnCreate() {
  if (!Follow) Follow = Self().ParentInSpace();
  if (!RotationFollow) RotationFollow = Self().ParentInSpace();
}

void BlobShadow::OnLateFrame() {
  if (UseNavmesh && Follow && RotationFollow) UpdatePositionUsingNavmesh();
}

void BlobShadow::UpdatePositionUsingNavmesh() {
  constexpr float kReach = 2, kVanishing = 0.4f;
  const auto floor = World::Current().Get<Navigation>().NearestPoint(Follow->WorldPosition(), kReach);
  if (!floor) return;
  Self().SetWorldPosition(*floor + FloorOffset);
  const float distance = glm::distance(Follow->WorldPosition(), *floor);
  Self().SetLocalScale(Vec3(std::clamp(1.3f - distance / kVanishing, 0.f, 1.f)));
  Self().SetWorldRotation(FromEuler({90, 0, -ToEuler(RotationFollow->WorldRotation()).y}));
}

}  // namespace Vantorel::Museum
