#pragma once

#include "engine/space/Pose.h"

namespace Vantorel::Museum {

// Moves the feet when a character turns on the spot. Each foot stays on the floor until its step begins. In
// all animations, this component also lays the soles flat on the floor.
class Footwork : public Engine::PoseLayer {
 public:
  Engine::Ref<Engine::SpaceNode> hips;  // parent of "LeftLeg/LeftShin/LeftFoot" and the right leg
  float apart = 0;                      // distance by which each leg is moved outwards at the hips
  FIELDS(hips, apart)
  Engine::Vec3 bodyOffset{0};  // from the character's node to where its body is drawn

  // Starts the footsteps with which a character turns on the spot to `rotation`. The caller must rotate the
  // character's node during the same number of seconds.
  void StartStepsOfTurn(const Engine::Quat& rotation, float seconds);
  // Must be called in each frame in which the character walks to the furniture on which it works, or back.
  // The animation clips then move the legs. If the character was turning on the spot, the steps of that turn
  // stop.
  void LetAnimationClipsMoveLegs();
  // Moves the hips in this frame while the feet stay where they are. Does nothing during a turn.
  void ShiftHips(Engine::Vec3 offset);
  // Must be called when the character's body moves along with furniture, for example when the character
  // pushes it. The feet stay behind at first, and then follow the body step by step.
  void LeaveFeetBehind(Engine::Vec3 bodyMovement);
  // Returns the remaining angle of the turn in degrees, which is positive to the right. It is zero if the
  // character isn't turning.
  float RemainingTurnDegrees() const;

  Engine::PoseOrder PoseUpdateOrder() const override { return Engine::PoseOrder::Step; }
  void ChangePose(float frameSeconds) override;

 private:
  struct FootPose;
  struct Foot;

  void OnCreate() override;
  FootPose CurrentFootPose(const Foot& foot, Engine::Vec3 bodyPosition) const;
  Engine::Vec3 BodyPosition() const { return Self().WorldPosition() + bodyOffset; }
  void MoveHipsAndBendLegs(Engine::Vec3 offset);
  void StartStepIfFootIsFarBehind();
  void MakeFeetCatchUpWithBody();
  void StartStepsFromCurrentPose();
  void AnimateTurn();
  void MoveFeetThroughStepPair(float progressOfLeftAndRightStep);
  Engine::Vec3 HipOffsetDuringSteps(float progressOfLeftAndRightStep) const;
  // `progress` is that of the foot's step, from 0 to 1.
  FootPose PoseDuringStep(const Foot& foot, const Engine::Quat& remainingTurn, float progress) const;
  // Returns the height of the ankle above the floor, divided by the character's scale.
  float AnkleHeight(const Foot& foot) const;
  // Lays the sole on the floor, as far as the position of the leg allows it.
  void LaySoleFlat(const Foot& foot) const;

  struct FootPose {
    Engine::Vec3 ankle{0}, toes{0};  // offset from the character to the ankle, and direction of the toes
  };
  struct Foot {
    Engine::Ref<Engine::SpaceNode> leg, shin, sole;
    FootPose poseBeforeStep, shownPose;
    Engine::Vec3 offsetBehindBody{0};  // how far the foot still has to follow the body
    float stepProgress = 0;            // progress of the step with which the foot follows, from 0 to 1
  };

  std::array<Foot, 2> feet_;  // the left and the right foot
  Engine::Quat startRotation_{Engine::kNoRotation}, endRotation_{Engine::kNoRotation};
  // A turn consists of one or two pairs of steps. These are the number of pairs and the index of the current
  // one.
  float stepPairCount_ = 1, stepPairIndex_ = 0;
  float turnSide_ = 0;  // direction of the turn: 1 to the right, -1 to the left
  double startTime_ = 0;
  float turnSeconds_ = 0;  // duration of the turn; zero if the character isn't turning
};

}  // namespace Vantorel::Museum
