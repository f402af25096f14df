#include "museum/world/characters/pose/Footwork.h"

#include "engine/base/Smoothing.h"
#include "engine/scene/World.h"
#include "museum/world/Axes.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Shares of a round, of which a long turn has two, or she would cross her legs. The foot on the side to which
// she turns goes first.
constexpr Vec2 kFirstStep{0.25f, 0.57f}, kSecondStep{0.62f, 0.95f};

float ShareOf(Vec2 span, float time) {
  return std::clamp((time - span.x) / (span.y - span.x), 0.f, 1.f);
}

float Arc(float share) {
  return std::sin(glm::radians(180 * share));
}

// Bends a leg so that its ankle gets there, with the knee above the toes. Shins are as long as thighs.
void Reach(SpaceNode& leg, SpaceNode& shin, Vec3 ankle, Vec3 toes) {
  constexpr float kStraight = 0.999f;
  const SpaceNode& hips = *leg.ParentInSpace();
  const Vec3 way = Vec3(glm::inverse(hips.ToWorld()) * Vec4(ankle, 1)) - leg.LocalPosition();
  const Vec3 up = -DirectionOf(way), knee = glm::inverse(hips.WorldRotation()) * toes;
  const float reach = glm::length(way) / (2 * glm::length(shin.LocalPosition()));
  const float bend = glm::degrees(std::acos(std::min(reach, kStraight)));
  leg.SetLocalRotation(LookAlong(knee - glm::dot(knee, up) * up, up) * FromEuler({-bend, 0, 0}));
  shin.SetLocalRotation(FromEuler({2 * bend, 0, 0}));
}

}  // namespace

void Footwork::OnCreate() {
  for (size_t i = 0; i < feet_.size(); ++i) {
    const std::string side = i ? "Right" : "Left";
    feet_[i].leg = dynamic_cast<SpaceNode*>(hips->Find(side + "Leg"));
    feet_[i].shin = dynamic_cast<SpaceNode*>(feet_[i].leg->Find(side + "Shin"));
    feet_[i].sole = dynamic_cast<SpaceNode*>(feet_[i].shin->Find(side + "Foot"));
    feet_[i].leg->SetLocalPosition(feet_[i].leg->LocalPosition() + (i ? apart : -apart) * kRight);
  }
}

Footwork::Stance Footwork::StanceOf(const Foot& foot, Vec3 place) const {
  const Vec3 ankle(foot.shin->ToWorld() * Vec4(foot.shin->LocalPosition(), 1));
  return {ankle - place, Level(foot.shin->Forward())};
}

void Footwork::TurnTo(const Quat& rotation, float seconds) {
  constexpr float kMostInOneRound = 75;  // degrees
  Self().Get<Pose>()->RestoreJoints();
  const bool isTurning = seconds_ > 0;
  for (Foot& foot : feet_)
    foot.seen = foot.before = isTurning ? foot.seen : StanceOf(foot, Self().WorldPosition());
  start_ = Self().WorldRotation();
  goal_ = rotation;
  round_ = 0;
  begun_ = GameClock().now;
  seconds_ = seconds;
  side_ = DegreesLeft() < 0 ? -1.f : 1.f;
  rounds_ = std::abs(DegreesLeft()) > kMostInOneRound ? 2 : 1;
}

float Footwork::DegreesLeft() const {
  if (seconds_ <= 0) return 0;
  const Vec3 wanted = goal_ * kForward;
  return DegreesBetween(Self().Forward(), wanted) * (glm::dot(wanted, Self().Right()) < 0 ? -1.f : 1.f);
}

void Footwork::Lay(float) {
  StepRound();
  for (const Foot& foot : feet_) SetDown(foot);
}

// A foot in the air, on its toes below a knee on the floor, or on its heel at the end of a stride goes on in
// line with the shin.
void Footwork::SetDown(const Foot& foot) const {
  constexpr float kAnkle = 0.04f, kOnFloor = 0.075f, kInAir = 0.15f;  // heights
  constexpr float kHeel = 5;                                          // degrees, as those of the shin
  constexpr Vec2 kKneeling{40, 70}, kOnHeel{-10, -20};
  const Vec3 ankle = foot.shin->LocalPosition();
  const float height =
      ((foot.shin->ToWorld() * Vec4(ankle, 1)).y - Place().y) / std::max(Self().LocalScale().y, 0.01f);
  const Quat shin = foot.shin->WorldRotation();
  const Vec3 toes = shin * kForward;
  const float slope = glm::degrees(std::asin(std::clamp(-toes.y, -1.f, 1.f)));
  const float down = (1 - glm::smoothstep(kOnFloor, kInAir, height)) *
                     (1 - glm::smoothstep(kKneeling.x, kKneeling.y, slope)) *
                     glm::smoothstep(kOnHeel.y, kOnHeel.x, slope);
  foot.sole->SetLocalRotation(
      down > 0
          ? Slerp(kUnturned, glm::inverse(shin) * LookAlong(Level(toes)) * FromEuler({kHeel, 0, 0}), down)
          : kUnturned);
  foot.sole->SetLocalPosition(ankle - kUp * std::clamp(height - kAnkle, 0.f, kOnFloor - kAnkle) * down);
}

void Footwork::StepRound() {
  constexpr float kLift = 0.08f, kCrouch = 0.03f, kLean = 0.05f;
  if (seconds_ <= 0) return;
  const float gone = rounds_ * static_cast<float>(GameClock().now - begun_) / seconds_;
  if (gone >= rounds_) {
    seconds_ = 0;
    return;
  }
  const float round = std::floor(gone), share = gone - round;
  if (std::exchange(round_, round) != round) {
    for (Foot& foot : feet_) foot.before = foot.seen;
  }
  const Quat end = Slerp(start_, goal_, (round + 1) / rounds_),
             further = end * glm::inverse(Self().WorldRotation());
  for (size_t i = 0; i < feet_.size(); ++i) {
    Foot& foot = feet_[i];
    const bool isFirst = (side_ > 0) == (i == 1);
    const float step = ShareOf(isFirst ? kFirstStep : kSecondStep, share),
                eased = glm::smoothstep(0.f, 1.f, step);
    const Stance now = StanceOf(foot, Place());
    const Quat toes = Slerp(LookAlong(foot.before.toes), LookAlong(further * now.toes), eased);
    foot.seen = {Mix(foot.before.ankle, further * now.ankle, eased) + kUp * kLift * Arc(step),
                 toes * kForward};
  }
  const float lean = Arc(ShareOf({0, kFirstStep.y}, share)) - Arc(ShareOf({kSecondStep.x, 1}, share));
  MoveHips({-side_ * kLean * lean, -kCrouch * Arc(share), 0});
}

void Footwork::Stoop(Vec3 shift) {
  if (seconds_ > 0) return;
  for (Foot& foot : feet_) foot.seen = StanceOf(foot, Place());
  ComeAfterHer();
  MoveHips(shift);
}

void Footwork::LeaveToClips() {
  constexpr float kSpeed = 1.5f;
  seconds_ = 0;
  for (Foot& foot : feet_)
    foot.behind = MoveTowards(foot.behind, Vec3(0), kSpeed * static_cast<float>(GameClock().delta));
}

void Footwork::Follow(Vec3 moved) {
  for (Foot& foot : feet_) foot.behind -= moved;
}

void Footwork::ComeAfterHer() {
  constexpr float kStride = 0.16f, kSeconds = 0.16f, kLift = 0.09f;
  const auto isFurther = [](const Foot& one, const Foot& other) {
    return glm::length(one.behind) < glm::length(other.behind);
  };
  Foot& last = *std::ranges::max_element(feet_, isFurther);
  const bool stands = std::ranges::all_of(feet_, [](const Foot& foot) { return foot.step == 0; });
  if (stands && glm::length(last.behind) > kStride) last.step = std::numeric_limits<float>::min();
  for (Foot& foot : feet_) {
    if (foot.step > 0) foot.step += static_cast<float>(GameClock().delta) / kSeconds;
    if (foot.step >= 1) foot.behind = Vec3(foot.step = 0);
    foot.seen.ankle +=
        foot.behind * (1 - glm::smoothstep(0.f, 1.f, foot.step)) + kUp * kLift * Arc(foot.step);
  }
}

void Footwork::MoveHips(Vec3 shift) {
  hips->SetLocalPosition(hips->LocalPosition() + shift);
  for (const Foot& foot : feet_) Reach(*foot.leg, *foot.shin, Place() + foot.seen.ankle, foot.seen.toes);
}

}  // namespace Vantorel::Museum
