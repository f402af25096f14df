#pragma once

#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

// Keeps its node flat on the floor under a character. Who is off it, as on a seat, casts none there.
class BlobShadow : public Engine::SpaceComponent {
 public:
  Engine::Ref<Engine::SpaceNode> Follow, RotationFollow;  // by default its parent
  bool UseNavmesh = false;                                // without, it stays as it was placed
  Engine::Vec3 FloorOffset{0, 0.005f, 0};
  FIELDS(Follow, RotationFollow, UseNavmesh, FloorOffset)

  void UpdatePositionUsingNavmesh();

 private:
  void OnCreate() override;
  void OnLateFrame() override;
};

}  // namespace Vantorel::Museum
