#pragma once

#include "museum/world/characters/acting/CharacterAnimationManager.h"

namespace Vantorel::Museum {

// Keeps the shadow on this node flat on the floor below a character. A character above the floor, for example
// on a seat, has no shadow.
class BlobShadow : public Engine::SpaceComponent {
 public:
  Engine::Ref<Engine::SpaceNode> Follow, RotationFollow;  // the parent node by default
  // If true, the shadow stays on the floor even while the character jumps. If false, the shadow keeps its
  // offset from its parent node.
  bool UseNavmesh = false;
  bool FallsFromSun = false;  // the shadow points away from the sun instead of turning with the character
  Engine::Vec3 FloorOffset{0, 0.005f, 0};
  FIELDS(Follow, RotationFollow, UseNavmesh, FallsFromSun, FloorOffset)

  void UpdatePositionUsingNavmesh();

 private:
  void OnCreate() override;
  void OnLateFrame() override;
  Engine::Quat ShadowRotation() const;
  bool IsCharacterSittingStill() const;

  Engine::Ref<CharacterAnimationManager> animation_;
  float scale_ = 1;
};

}  // namespace Vantorel::Museum
