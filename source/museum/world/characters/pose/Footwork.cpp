#include "museum/world/characters/pose/Footwork.h"

#include "engine/base/Smoothing.h"
#include "engine/scene/World.h"
#include "museum/world/Axes.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Start and end of the two steps in a round, as fractions of its duration. A large turn has two rounds,
// because the legs would cross otherwise. The foot on the side to which the character turns makes the first
// step.
constexpr Vec2 kFirstStep{0.25f, 0.57f}, kSecondStep{0.62f, 0.95f};

float FractionWithin(Vec2 span, float fraction) {
  return std::clamp((fraction - span.x) / (span.y - span.x), 0.f, 1.f);
}

// Rises from 0 to 1 and falls to 0 again.
float HalfWave(float fraction) {
  return std::sin(glm::radians(180 * fraction));
}

// Bends a leg so that its ankle reaches the given position, with the knee above the toes. It assumes that
// shin and thigh are equally long.
void BendLeg(SpaceNode& leg, SpaceNode& shin, Vec3 ankle, Vec3 toes) {
  constexpr float kMaxReach = 0.999f;
  const SpaceNode& hips = *leg.ParentInSpace();
  const Vec3 legToAnkle = Vec3(glm::inverse(hips.ToWorld()) * Vec4(ankle, 1)) - leg.LocalPosition();
  const Vec3 up = -DirectionOf(legToAnkle), knee = glm::inverse(hips.WorldRotation()) * toes;
  const float reach = glm::length(legToAnkle) / (2 * glm::length(shin.LocalPosition()));
  const float bendDegrees = glm::degrees(std::acos(std::min(reach, kMaxReach)));
  leg.SetLocalRotation(LookAlong(knee - glm::dot(knee, up) * up, up) * FromEuler({-bendDegrees, 0, 0}));
  shin.SetLocalRotation(FromEuler({2 * bendDegrees, 0, 0}));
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

Footwork::FootPose Footwork::CurrentFootPose(const Foot& foot, Vec3 place) const {
  const Vec3 ankle(foot.shin->ToWorld() * Vec4(foot.shin->LocalPosition(), 1));
  return {ankle - place, Horizontal(foot.shin->Forward())};
}

void Footwork::TurnTo(const Quat& rotation, float seconds) {
  constexpr float kMaxDegreesPerRound = 75;
  Self().Get<Pose>()->RestoreJoints();
  const bool isAlreadyTurning = turnSeconds_ > 0;
  for (Foot& foot : feet_) {
    if (!isAlreadyTurning) foot.shownPose = CurrentFootPose(foot, Self().WorldPosition());
    foot.poseBeforeStep = foot.shownPose;
  }
  startRotation_ = Self().WorldRotation();
  endRotation_ = rotation;
  currentRound_ = 0;
  startTime_ = GameClock().now;
  turnSeconds_ = seconds;
  turnSide_ = RemainingTurnDegrees() < 0 ? -1.f : 1.f;
  const bool needsTwoRounds = std::abs(RemainingTurnDegrees()) > kMaxDegreesPerRound;
  roundCount_ = needsTwoRounds ? 2 : 1;
}

float Footwork::RemainingTurnDegrees() const {
  if (turnSeconds_ <= 0) return 0;
  const Vec3 endDirection = endRotation_ * kForward;
  const float side = glm::dot(endDirection, Self().Right()) < 0 ? -1.f : 1.f;
  return DegreesBetween(Self().Forward(), endDirection) * side;
}

void Footwork::Lay(float) {
  AnimateTurn();
  for (const Foot& foot : feet_) LaySoleFlat(foot);
}

// Lays the sole of a foot flat on the floor. The foot keeps the direction of the shin instead if it is in the
// air, if the character kneels, or if only the heel touches the floor at the end of a step.
void Footwork::LaySoleFlat(const Foot& foot) const {
  constexpr float kAnkle = 0.04f, kOnFloor = 0.075f, kInAir = 0.15f;  // heights of the ankle
  constexpr float kSoleDegrees = 5;  // in degrees, like the slopes of the shin in the next line
  constexpr Vec2 kKneeling{40, 70}, kOnlyHeelDown{-10, -20};
  const Vec3 ankle = foot.shin->LocalPosition();
  const float ankleHeight = (foot.shin->ToWorld() * Vec4(ankle, 1)).y - BodyPosition().y;
  const float heightOfAnkle = ankleHeight / std::max(Self().LocalScale().y, 0.01f);
  const Quat shin = foot.shin->WorldRotation();
  const Vec3 toes = shin * kForward;
  const float shinSlope = glm::degrees(std::asin(std::clamp(-toes.y, -1.f, 1.f)));
  const float inAir = glm::smoothstep(kOnFloor, kInAir, heightOfAnkle);
  const float kneeling = glm::smoothstep(kKneeling.x, kKneeling.y, shinSlope);
  const float soleDown = glm::smoothstep(kOnlyHeelDown.y, kOnlyHeelDown.x, shinSlope);
  const float flatness = (1 - inAir) * (1 - kneeling) * soleDown;
  Quat rotation = kNoRotation;
  if (flatness > 0) {
    const Quat flat = glm::inverse(shin) * LookAlong(Horizontal(toes)) * FromEuler({kSoleDegrees, 0, 0});
    rotation = Slerp(kNoRotation, flat, flatness);
  }
  foot.sole->SetLocalRotation(rotation);
  const float gapToFloor = std::clamp(heightOfAnkle - kAnkle, 0.f, kOnFloor - kAnkle);
  foot.sole->SetLocalPosition(ankle - kUp * gapToFloor * flatness);
}

void Footwork::AnimateTurn() {
  constexpr float kCrouch = 0.03f, kLean = 0.05f;
  if (turnSeconds_ <= 0) return;
  const float passedRounds = roundCount_ * static_cast<float>(GameClock().now - startTime_) / turnSeconds_;
  if (passedRounds >= roundCount_) {
    turnSeconds_ = 0;
    return;
  }
  const float round = std::floor(passedRounds), fraction = passedRounds - round;
  const bool isNewRound = std::exchange(currentRound_, round) != round;
  if (isNewRound) {
    for (Foot& foot : feet_) foot.poseBeforeStep = foot.shownPose;
  }
  const Quat endOfRound = Slerp(startRotation_, endRotation_, (round + 1) / roundCount_),
             remainingTurn = endOfRound * glm::inverse(Self().WorldRotation());
  for (size_t i = 0; i < feet_.size(); ++i) {
    const bool isRight = i == 1, stepsFirst = (turnSide_ > 0) == isRight;
    const float progress = FractionWithin(stepsFirst ? kFirstStep : kSecondStep, fraction);
    feet_[i].shownPose = PoseDuringStep(feet_[i], remainingTurn, progress);
  }
  const float overSecondFoot = HalfWave(FractionWithin({0, kFirstStep.y}, fraction)),
              overFirstFoot = HalfWave(FractionWithin({kSecondStep.x, 1}, fraction));
  const float lean = overSecondFoot - overFirstFoot;
  MoveHipsAndBendLegs({-turnSide_ * kLean * lean, -kCrouch * HalfWave(fraction), 0});
}

Footwork::FootPose Footwork::PoseDuringStep(const Foot& foot, const Quat& remainingTurn,
                                            float progress) const {
  constexpr float kStepHeight = 0.08f;
  const float easedProgress = glm::smoothstep(0.f, 1.f, progress);
  const FootPose start = foot.poseBeforeStep, current = CurrentFootPose(foot, BodyPosition());
  const Vec3 ankle = Mix(start.ankle, remainingTurn * current.ankle, easedProgress);
  const Quat toes = Slerp(LookAlong(start.toes), LookAlong(remainingTurn * current.toes), easedProgress);
  return {ankle + kUp * kStepHeight * HalfWave(progress), toes * kForward};
}

void Footwork::ShiftHips(Vec3 offset) {
  if (turnSeconds_ > 0) return;
  for (Foot& foot : feet_) foot.shownPose = CurrentFootPose(foot, BodyPosition());
  MakeFeetCatchUpWithBody();
  MoveHipsAndBendLegs(offset);
}

void Footwork::LetAnimationClipsMoveLegs() {
  constexpr float kSpeed = 1.5f;
  turnSeconds_ = 0;
  for (Foot& foot : feet_)
    foot.lag = MoveTowards(foot.lag, Vec3(0), kSpeed * static_cast<float>(GameClock().delta));
}

void Footwork::LeaveFeetBehind(Vec3 bodyMovement) {
  for (Foot& foot : feet_) foot.lag -= bodyMovement;
}

void Footwork::MakeFeetCatchUpWithBody() {
  constexpr float kMaxLag = 0.16f, kStepSeconds = 0.16f, kStepHeight = 0.09f;
  const auto hasSmallerLag = [](const Foot& foot, const Foot& other) {
    return glm::length(foot.lag) < glm::length(other.lag);
  };
  Foot& footFarthestBehind = *std::ranges::max_element(feet_, hasSmallerLag);
  const bool areBothDown =
      std::ranges::all_of(feet_, [](const Foot& foot) { return foot.stepProgress == 0; });
  const bool startsStep = areBothDown && glm::length(footFarthestBehind.lag) > kMaxLag;
  constexpr float kJustStarted = std::numeric_limits<float>::min();
  if (startsStep) footFarthestBehind.stepProgress = kJustStarted;
  for (Foot& foot : feet_) {
    if (foot.stepProgress > 0) foot.stepProgress += static_cast<float>(GameClock().delta) / kStepSeconds;
    const bool hasCompletedStep = foot.stepProgress >= 1;
    if (hasCompletedStep) {
      foot.stepProgress = 0;
      foot.lag = Vec3(0);
    }
    const float remainingLag = 1 - glm::smoothstep(0.f, 1.f, foot.stepProgress);
    foot.shownPose.ankle += foot.lag * remainingLag + kUp * kStepHeight * HalfWave(foot.stepProgress);
  }
}

void Footwork::MoveHipsAndBendLegs(Vec3 offset) {
  hips->SetLocalPosition(hips->LocalPosition() + offset);
  for (const Foot& foot : feet_)
    BendLeg(*foot.leg, *foot.shin, BodyPosition() + foot.shownPose.ankle, foot.shownPose.toes);
}

}  // namespace Vantorel::Museum
