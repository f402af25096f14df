#include "museum/world/characters/pose/HandPositioner.h"

#include "engine/base/Smoothing.h"
#include "museum/world/Axes.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Rotates a bone so that a point at `oldOffset` from its joint moves into the direction of `newOffset`.
void RotateBone(SpaceNode& bone, Vec3 oldOffset, Vec3 newOffset) {
  bone.SetWorldRotation(Quat(DirectionOf(oldOffset), DirectionOf(newOffset)) * bone.WorldRotation());
}

// Returns the offset from the shoulder to the elbow after the hand has moved to `handDistance` from the
// shoulder, in the direction `handDirection`. The elbow stays on the same side of the line from
// the shoulder to the hand.
Vec3 ShoulderToNewElbow(Vec3 shoulderToOldElbow, float forearmLength, Vec3 handDirection,
                        float handDistance) {
  const float upperArmLength = glm::length(shoulderToOldElbow);
  const float elbowDistanceTowardsHand =
      (upperArmLength * upperArmLength + handDistance * handDistance - forearmLength * forearmLength) /
      (2 * handDistance);
  const float elbowDistanceSideways = std::sqrt(
      std::max(upperArmLength * upperArmLength - elbowDistanceTowardsHand * elbowDistanceTowardsHand, 0.f));
  const Vec3 sideways =
      DirectionOf(shoulderToOldElbow - glm::dot(shoulderToOldElbow, handDirection) * handDirection);
  return handDirection * elbowDistanceTowardsHand + sideways * elbowDistanceSideways;
}

}  // namespace

HandPositioner::HandPositioner(SpaceNode& hips)
    : hips_(hips),
      chest_(dynamic_cast<SpaceNode*>(hips.Find("Chest"))),
      head_(dynamic_cast<SpaceNode*>(hips.Find("Chest/Head"))) {
  for (size_t i = 0; i < arms_.size(); ++i) {
    const std::string side = i ? "Right" : "Left";
    arms_[i].upper = dynamic_cast<SpaceNode*>(chest_->Find(side + "Arm"));
    arms_[i].lower = dynamic_cast<SpaceNode*>(arms_[i].upper->Find(side + "Forearm"));
  }
}

Vec3 HandPositioner::HandPosition(const SpaceNode& forearm) {
  constexpr Vec3 kHand{0, -0.24f, 0};
  return TransformPoint(forearm.ToWorld(), kHand);
}

void HandPositioner::MoveHandsAndBendBodyAndLegs(Vec3 handOffset, Footwork& legs) {
  std::array<Vec3, 2> targets;
  for (size_t i = 0; i < arms_.size(); ++i) targets[i] = HandPosition(*arms_[i].lower) + handOffset;
  ShiftHipsForReach(handOffset, legs);
  BendChestAndHeadForReach(handOffset.y);
  for (size_t i = 0; i < arms_.size(); ++i) BendArm(arms_[i], targets[i]);
}

void HandPositioner::ShiftHipsForReach(Vec3 handOffset, Footwork& legs) {
  constexpr float kHeightFactor = 0.4f, kBackwardsFactor = 0.15f, kLeanFactor = 0.4f, kMaxLean = 0.12f;
  constexpr float kUprightHeight = 0.665f, kMinHeight = 0.36f;
  const float height = hips_->LocalPosition().y, maxHeight = std::max(kUprightHeight, height);
  const float newHeight = std::clamp(height + kHeightFactor * handOffset.y, kMinHeight, maxHeight);
  const Vec3 lean = glm::inverse(hips_->ParentSpaceNode()->WorldRotation()) *
                    MoveTowards(Vec3(0), Horizontal(handOffset) * kLeanFactor, kMaxLean);
  legs.ShiftHips({lean.x, newHeight - height, lean.z + kBackwardsFactor * handOffset.y});
}

void HandPositioner::BendChestAndHeadForReach(float handOffsetUpwards) {
  constexpr float kDegreesPerUnit = 70, kMaxDegrees = 35, kHeadFactor = 0.5f;
  const float degrees = std::clamp(-kDegreesPerUnit * handOffsetUpwards, -kMaxDegrees, kMaxDegrees);
  chest_->SetLocalRotation(FromEuler({degrees, 0, 0}) * chest_->LocalRotation());
  head_->SetLocalRotation(FromEuler({-degrees * kHeadFactor, 0, 0}) * head_->LocalRotation());
}

void HandPositioner::MoveRightHandTo(Vec3 place, float fraction) {
  const Arm& right = arms_.back();
  BendArm(right, glm::mix(HandPosition(*right.lower), place, fraction));
}

// Bends an arm so that its hand reaches the given position, or stretches it towards a position that is too
// far away.
void HandPositioner::BendArm(const Arm& arm, Vec3 targetPosition) {
  constexpr float kMaxStretch = 0.999f, kMinHandDistance = 0.1f;
  const Vec3 shoulder = arm.upper->WorldPosition();
  const Vec3 shoulderToElbow = arm.lower->WorldPosition() - shoulder;
  const float upperArmLength = glm::length(shoulderToElbow),
              forearmLength = glm::distance(HandPosition(*arm.lower), shoulder + shoulderToElbow);
  const float handDistance = std::clamp(glm::distance(targetPosition, shoulder), kMinHandDistance,
                                        kMaxStretch * (upperArmLength + forearmLength));
  const Vec3 handDirection = DirectionOf(targetPosition - shoulder);
  const Vec3 shoulderToNewElbow =
      ShoulderToNewElbow(shoulderToElbow, forearmLength, handDirection, handDistance);
  RotateBone(*arm.upper, shoulderToElbow, shoulderToNewElbow);

  // The upper arm has moved the forearm and the hand with it. Now turn the forearm towards the target.
  const Vec3 elbowToHand = HandPosition(*arm.lower) - shoulder - shoulderToNewElbow;
  const Vec3 elbowToTarget = handDirection * handDistance - shoulderToNewElbow;
  RotateBone(*arm.lower, elbowToHand, elbowToTarget);
}

}  // namespace Vantorel::Museum
