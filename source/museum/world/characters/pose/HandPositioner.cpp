#include "museum/world/characters/pose/HandPositioner.h"

#include "engine/base/Smoothing.h"
#include "museum/world/Axes.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

Quat Between(Vec3 from, Vec3 to) {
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

void HandPositioner::Reach(Vec3 away, Footwork& feet) {
  constexpr float kKnees = 0.4f, kBackwards = 0.15f, kLean = 0.4f, kFarthest = 0.12f, kDegrees = 70,
                  kMostDegrees = 35, kHeadStaysUp = 0.5f;
  constexpr float kUpright = 0.665f, kLowest = 0.36f;  // heights of the hips
  std::array<Vec3, 2> hands;
  for (size_t i = 0; i < arms_.size(); ++i) hands[i] = HandPosition(*arms_[i].lower) + away;
  const float height = hips_->LocalPosition().y,
              sinks = std::clamp(height + kKnees * away.y, kLowest, std::max(kUpright, height)) - height;
  const Vec3 leans = glm::inverse(hips_->ParentInSpace()->WorldRotation()) *
                     MoveTowards(Vec3(0), Level(away) * kLean, kFarthest);
  feet.ShiftHips({leans.x, sinks, leans.z + kBackwards * away.y});
  const float bends = std::clamp(-kDegrees * away.y, -kMostDegrees, kMostDegrees);
  chest_->SetLocalRotation(FromEuler({bends, 0, 0}) * chest_->LocalRotation());
  head_->SetLocalRotation(FromEuler({-bends * kHeadStaysUp, 0, 0}) * head_->LocalRotation());
  for (size_t i = 0; i < arms_.size(); ++i) Bend(arms_[i], hands[i]);
}

void HandPositioner::Take(Vec3 place, float amount) {
  const Arm& right = arms_.back();
  Bend(right, glm::mix(HandPosition(*right.lower), place, amount));
}

// Bends an arm so that its hand reaches the given position. The elbow stays on the same side of the arm.
void HandPositioner::Bend(const Arm& arm, Vec3 hand) {
  constexpr float kStraight = 0.999f, kFolded = 0.1f;
  const Vec3 shoulder = arm.upper->WorldPosition(), elbow = arm.lower->WorldPosition() - shoulder;
  const float upper = glm::length(elbow), lower = glm::distance(HandPosition(*arm.lower), shoulder + elbow),
              reach = std::clamp(glm::distance(hand, shoulder), kFolded, kStraight * (upper + lower));
  const Vec3 way = DirectionOf(hand - shoulder), aside = DirectionOf(elbow - glm::dot(elbow, way) * way);
  const float along = (upper * upper + reach * reach - lower * lower) / (2 * reach);
  const Vec3 bent = way * along + aside * std::sqrt(std::max(upper * upper - along * along, 0.f));
  arm.upper->SetWorldRotation(Between(elbow, bent) * arm.upper->WorldRotation());
  arm.lower->SetWorldRotation(Between(HandPosition(*arm.lower) - shoulder - bent, way * reach - bent) *
                              arm.lower->WorldRotation());
}

}  // namespace Vantorel::Museum
