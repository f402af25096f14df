#pragma once

#include "engine/space/Pose.h"

namespace Vantorel::Museum {

class CharacterAnimationManager;

// Hands that were folded are swinging a moment later when she sets out, and a clip may be cut short. What
// leaps then takes its time to get there. Her work is left alone, for her hands must meet what they hold.
class Inertia : public Engine::PoseLayer {
 public:
  Engine::Ref<Engine::SpaceNode> chest;  // with her head and arms
  // Degrees a second that are no leap yet.
  float fastestHand = 700, fastestBody = 480;
  double seconds = 0.35;  // to catch up
  FIELDS(chest, fastestHand, fastestBody, seconds)

  Engine::PoseOrder Order() const override { return Engine::PoseOrder::CatchUp; }
  void Lay(float passed) override;

 private:
  struct Limb {
    Engine::Ref<Engine::SpaceNode> joint;
    float fastest = 0;
    Engine::Quat wanted{Engine::kUnturned}, shown{Engine::kUnturned};
    Engine::Quat behind{Engine::kUnturned};  // when it was left behind
    double since = -1;                       // then, or none
  };

  void OnCreate() override;
  void OnDisable() override;

  std::vector<Limb> limbs_;
  Engine::Ref<CharacterAnimationManager> animation_;
  Engine::Vec3 place_{0};
  bool isSeen_ = false;  // so that there is something to go on from
};

}  // namespace Vantorel::Museum
