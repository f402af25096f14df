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

// Distances from the shoulder to the elbow, along the line to the hand and to the side of this line.
struct ElbowOffset {
  float towardsHand, sideways;
};

// Returns the position of the elbow in the triangle that it forms with shoulder and hand.
ElbowOffset FindElbowPosition(float upperLength, float lowerLength, float distanceToHand) {
  const float towardsHand =
      (upperLength * upperLength + distanceToHand * distanceToHand - lowerLength * lowerLength) /
      (2 * distanceToHand);
  const float sideways = std::sqrt(std::max(upperLength * upperLength - towardsHand * towardsHand, 0.f));
  return {towardsHand, sideways};
}

// Returns the new position of the elbow relative to the shoulder. The elbow stays on the same side of the
// line from the shoulder to the hand.
Vec3 ShoulderToNewElbow(Vec3 shoulderToOldElbow, Vec3 handDirection, ElbowOffset newElbow) {
  const Vec3 elbowSide =
      DirectionOf(shoulderToOldElbow - glm::dot(shoulderToOldElbow, handDirection) * handDirection);
  return handDirection * newElbow.towardsHand + elbowSide * newElbow.sideways;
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
  constexpr float kMaxStretch = 0.999f, kMinReach = 0.1f;
  const Vec3 shoulder = arm.upper->WorldPosition();
  const Vec3 shoulderToElbow = arm.lower->WorldPosition() - shoulder;
  const float upperLength = glm::length(shoulderToElbow),
              lowerLength = glm::distance(HandPosition(*arm.lower), shoulder + shoulderToElbow);
  const float reach = std::clamp(glm::distance(targetPosition, shoulder), kMinReach,
                                 kMaxStretch * (upperLength + lowerLength));
  const Vec3 targetDirection = DirectionOf(targetPosition - shoulder);
  const Vec3 shoulderToNewHand = targetDirection * reach;
  const ElbowOffset newElbow = FindElbowPosition(upperLength, lowerLength, reach);
  const Vec3 shoulderToNewElbow = ShoulderToNewElbow(shoulderToElbow, targetDirection, newElbow);
  RotateBone(*arm.upper, shoulderToElbow, shoulderToNewElbow);
  const Vec3 shoulderToHand = HandPosition(*arm.lower) - shoulder;
  RotateBone(*arm.lower, shoulderToHand - shoulderToNewElbow, shoulderToNewHand - shoulderToNewElbow);
}

}  // namespace Vantorel::Museum
