#include "museum/world/characters/pose/HandPositioner.h"

#include "engine/base/Smoothing.h"
#include "museum/world/Axes.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

Quat RotationBetween(Vec3 from, Vec3 to) {
  return Quat(DirectionOf(from), DirectionOf(to));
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

void HandPositioner::MoveHandsBy(Vec3 offset, Footwork& footwork) {
  constexpr float kHipsFactor = 0.4f, kBackwardsFactor = 0.15f;
  constexpr float kLeanFactor = 0.4f, kMaxLean = 0.12f;
  constexpr float kBendDegreesPerUnit = 70, kMaxBendDegrees = 35, kHeadFactor = 0.5f;
  constexpr float kUpright = 0.665f, kLowest = 0.36f;  // heights of the hips
  std::array<Vec3, 2> hands;
  for (size_t i = 0; i < arms_.size(); ++i) hands[i] = HandPosition(*arms_[i].lower) + offset;

  const float height = hips_->LocalPosition().y;
  const float newHeight = std::clamp(height + kHipsFactor * offset.y, kLowest, std::max(kUpright, height));
  const Vec3 lean = glm::inverse(hips_->ParentInSpace()->WorldRotation()) *
                    MoveTowards(Vec3(0), Horizontal(offset) * kLeanFactor, kMaxLean);
  footwork.ShiftHips({lean.x, newHeight - height, lean.z + kBackwardsFactor * offset.y});

  const float bendDegrees = std::clamp(-kBendDegreesPerUnit * offset.y, -kMaxBendDegrees, kMaxBendDegrees);
  chest_->SetLocalRotation(FromEuler({bendDegrees, 0, 0}) * chest_->LocalRotation());
  head_->SetLocalRotation(FromEuler({-bendDegrees * kHeadFactor, 0, 0}) * head_->LocalRotation());
  for (size_t i = 0; i < arms_.size(); ++i) BendArm(arms_[i], hands[i]);
}

void HandPositioner::MoveRightHandTo(Vec3 place, float fraction) {
  const Arm& right = arms_.back();
  BendArm(right, glm::mix(HandPosition(*right.lower), place, fraction));
}

// Bends an arm so that its hand reaches the given position. The elbow stays on the same side of the arm.
void HandPositioner::BendArm(const Arm& arm, Vec3 hand) {
  constexpr float kMaxStretch = 0.999f, kMinReach = 0.1f;
  const Vec3 shoulder = arm.upper->WorldPosition(), elbow = arm.lower->WorldPosition() - shoulder;
  const float upperLength = glm::length(elbow),
              lowerLength = glm::distance(HandPosition(*arm.lower), shoulder + elbow);
  const float reach =
      std::clamp(glm::distance(hand, shoulder), kMinReach, kMaxStretch * (upperLength + lowerLength));
  const Vec3 toHand = DirectionOf(hand - shoulder),
             sideways = DirectionOf(elbow - glm::dot(elbow, toHand) * toHand);
  // The new elbow, from the three sides of the triangle that it forms with shoulder and hand.
  const float forwards =
      (upperLength * upperLength + reach * reach - lowerLength * lowerLength) / (2 * reach);
  const float outwards = std::sqrt(std::max(upperLength * upperLength - forwards * forwards, 0.f));
  const Vec3 newElbow = toHand * forwards + sideways * outwards;
  arm.upper->SetWorldRotation(RotationBetween(elbow, newElbow) * arm.upper->WorldRotation());
  const Vec3 currentHand = HandPosition(*arm.lower) - shoulder;
  arm.lower->SetWorldRotation(RotationBetween(currentHand - newElbow, toHand * reach - newElbow) *
                              arm.lower->WorldRotation());
}

}  // namespace Vantorel::Museum
