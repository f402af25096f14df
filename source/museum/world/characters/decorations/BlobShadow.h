#pragma once

#include "museum/world/characters/acting/CharacterAnimationManager.h"

namespace Vantorel::Museum {

// Keeps its node, which shows a shadow, flat on the floor under a character. Whoever is off the floor, as on
// a seat, has none.
class BlobShadow : public Engine::SpaceComponent {
 public:
  Engine::Ref<Engine::SpaceNode> Follow, RotationFollow;  // by default its parent
  bool UseNavmesh = false;                                // without, it stays as it was placed
  bool FallsFromSun = false;  // it points away from the sun, however she is turned
  Engine::Vec3 FloorOffset{0, 0.005f, 0};
  FIELDS(Follow, RotationFollow, UseNavmesh, FallsFromSun, FloorOffset)

  void UpdatePositionUsingNavmesh();

 private:
  void OnCreate() override;
  void OnLateFrame() override;

  Engine::Ref<CharacterAnimationManager> animation_;
  float size_ = 1;
};

}  // namespace Vantorel::Museum
