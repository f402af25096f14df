#pragma once

#include "engine/motion/Motion.h"
#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

class ObjectPlacement;

// How furniture answers the strokes of whoever works on it. It sits on the body, and adds to what clips do
// with that.
class Budging : public Engine::SpaceComponent {
 public:
  // To a single stroke.
  struct Answer {
    float slide = 0;    // how far it moves away from her, where it stays, or half the way to its place
    float tilt = 0;     // degrees that her side of it goes up, and drops again
    float squash = 0;   // the share of its height that it gives, and springs back
    float shiver = 0;   // how far it shakes from side to side
    float dwindle = 0;  // the share that is gone for good, if the story has all of it go
    double seconds = 0.4;
    std::string atHands, atFoot;  // templates: where she touches it, and on the floor below
    FIELDS(slide, tilt, squash, shiver, dwindle, seconds, atHands, atFoot)
  };

  // All places are in the world.
  struct Stroke {
    Engine::Box thing;           // without the floor around it, on which its shadow lies
    Engine::Vec3 hers, touched;  // where she stands, and where her hands or her tool meet the thing
    Engine::Vec3 toItsPlace{0};  // if it stands elsewhere
  };
  static void Strike(ObjectPlacement& thing, Answer answer, const Stroke& stroke);

  // Forgets all strokes. Whoever calls puts the body in its place.
  void Rest();

 private:
  void OnFrame() override { StepBack(); }
  void OnLateFrame() override;
  void OnDisable() override;

  void Give(const Answer& answer, const Stroke& stroke);
  // Clips must not find it elsewhere.
  void StepBack();

  struct Pose {
    Engine::Vec3 position{0}, scale{1};
    Engine::Quat rotation{Engine::kNoRotation};
  };
  std::optional<Pose> before_;  // while it is moved
  Engine::Motion moving_, swinging_;
  Engine::Vec3 slid_{0}, slideGoal_{0};
  float left_ = 1, leftGoal_ = 1;  // of its size
  Engine::Vec3 pivot_{0}, aside_{0};
  float tilt_ = 0, squash_ = 0;
};

}  // namespace Vantorel::Museum
