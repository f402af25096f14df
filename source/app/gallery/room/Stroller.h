#pragma once

#include <deque>

#include "engine/motion/Animator.h"
#include "engine/space/HeadLook.h"

namespace App {

// An animated character that walks to given positions and turns its head towards an object.
class Stroller : public Engine::SpaceComponent {
 public:
  Engine::Ref<Engine::Animator> animator;
  Engine::Ref<Engine::HeadLook> look;
  Engine::Ref<Engine::SpaceNode> sight;
  FIELDS(animator, look, sight)

  // Starts to walk. Returns the reachable point nearest to `destination`, where the walk will end, or nullopt
  // if there is no path.
  using ReachablePoint = std::optional<Engine::Vec3>;
  ReachablePoint WalkTo(Engine::Vec3 destination);
  bool IsWalking() const { return !corners_.empty(); }

 private:
  void OnFrame() override;
  void WalkTowardsNextCorner(float seconds);
  void RotateTowardsDirection(Engine::Vec3 direction, float seconds);

  std::deque<Engine::Vec3> corners_;
  float speed_ = 0;
};

}  // namespace App
