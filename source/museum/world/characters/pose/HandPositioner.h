#pragma once

#include "museum/world/characters/pose/Footwork.h"

namespace Vantorel::Museum {

// Moves a character's hands from where the animation clip has them to what they should touch. Back and knees
// bend so that the hands can reach it. The component Pose restores the joints afterwards.
class HandPositioner {
 public:
  // `hips` is the parent of "Chest/LeftArm/LeftForearm" and the corresponding joints on the right.
  explicit HandPositioner(Engine::SpaceNode& hips);

  // Returns the position of the forearm's hand in the world.
  static Engine::Vec3 HandPosition(const Engine::SpaceNode& forearm);

  // Moves both hands by an offset in world space.
  void MoveHandsAndBendBodyAndLegs(Engine::Vec3 handOffset, Footwork& legs);
  // Moves the right hand to the place, or only a fraction of the way to it.
  void MoveRightHandTo(Engine::Vec3 place, float fraction);

 private:
  struct Arm;
  void ShiftHipsForReach(Engine::Vec3 handOffset, Footwork& legs);
  void BendChestAndHeadForReach(float handOffsetUpwards);
  static void BendArm(const Arm& arm, Engine::Vec3 targetPosition);

  struct Arm {
    Engine::Ref<Engine::SpaceNode> upper, lower;
  };

  Engine::Ref<Engine::SpaceNode> hips_, chest_, head_;
  std::array<Arm, 2> arms_;
};

}  // namespace Vantorel::Museum
