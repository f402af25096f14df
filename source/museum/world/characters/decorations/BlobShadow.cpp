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
  constexpr float kReach = 2;
  const auto floor = World::Current().Get<Navigation>().NearestPoint(Follow->WorldPosition(), kReach);
  if (!floor) return;
  Self().SetWorldPosition(*floor + FloorOffset);
  Self().SetWorldRotation(FromEuler({90, 0, -ToEuler(RotationFollow->WorldRotation()).y}));
}

}  // namespace Vantorel::Museum
