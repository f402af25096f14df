#pragma once

#include "museum/world/characters/pose/Footwork.h"

namespace Vantorel::Museum {

// Carries a figure's hands from where a clip has them to what they are to touch, and bends her back and knees
// so that they get there. Her Pose puts back what it changes.
class Grasp {
 public:
  // The hips are above "Chest/LeftArm/LeftForearm" and the like.
  explicit Grasp(Engine::SpaceNode& hips);

  // The place in the world of the hand at the forearm's end.
  static Engine::Vec3 HandOf(const Engine::SpaceNode& forearm);

  // Moves both hands by `away` in the world.
  void Reach(Engine::Vec3 away, Footwork& feet);
  // Takes her right hand to that place, or only an amount of the way there.
  void Take(Engine::Vec3 place, float amount);

 private:
  struct Arm {
    Engine::Ref<Engine::SpaceNode> upper, lower;
  };
  static void Bend(const Arm& arm, Engine::Vec3 hand);

  Engine::Ref<Engine::SpaceNode> hips_, chest_, head_;
  std::array<Arm, 2> arms_;
};

}  // namespace Vantorel::Museum
