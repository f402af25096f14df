#pragma once

#include "engine/space/Pose.h"

namespace Vantorel::Museum {

class CharacterAnimationManager;

// Keeps her arms, chest and head from leaping when one clip gives way to another: a joint that would turn too
// fast takes its time to get there. Her work is left alone, for her hands must meet what they hold.
class Inertia : public Engine::PoseLayer {
 public:
  Engine::Ref<Engine::SpaceNode> chest;  // with her head and arms
  FIELDS(chest)

  Engine::PoseOrder Order() const override { return Engine::PoseOrder::CatchUp; }
  void Lay(float passed) override;

 private:
  struct Limb {
    Engine::Ref<Engine::SpaceNode> joint;
    float fastest = 0;  // in degrees a second; more is a leap
    Engine::Quat wanted{Engine::kNoRotation}, shown{Engine::kNoRotation};
    Engine::Quat behind{Engine::kNoRotation};  // how far it was left behind at a leap
    double until = 0;                          // when it has caught up
  };

  void OnCreate() override;
  void OnDisable() override { isSeen_ = false; }

  std::vector<Limb> limbs_;
  Engine::Ref<CharacterAnimationManager> animation_;
  Engine::Vec3 place_{0};
  bool isSeen_ = false;  // in the last frame, so that there is a pose to go on from
};

}  // namespace Vantorel::Museum
