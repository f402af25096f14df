#include "museum/world/characters/pose/Footwork.h"

#include "engine/base/Smoothing.h"
#include "engine/scene/World.h"
#include "museum/world/Axes.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// To turn on the spot, a character makes a pair of steps, one with each foot. In a large turn, it makes two
// pairs, because the legs would cross otherwise. The foot on the side to which the character turns makes the
// first step. These are the start and the end of both steps, as fractions of the pair's duration.
constexpr Vec2 kFirstStep{0.25f, 0.57f}, kSecondStep{0.62f, 0.95f};

constexpr float kMaxAnkleHeightOnFloor = 0.075f;

float FractionWithin(Vec2 span, float fraction) {
  return std::clamp((fraction - span.x) / (span.y - span.x), 0.f, 1.f);
}

// Returns a value that rises from 0 to 1 and falls to 0 again while `fraction` goes from 0 to 1.
float HalfWave(float fraction) {
  return std::sin(glm::radians(180 * fraction));
}

// Bends a leg so that its ankle reaches the given position, with the knee above the toes. It assumes that
// shin and thigh are equally long.
void BendLeg(SpaceNode& leg, SpaceNode& shin, Vec3 ankle, Vec3 toes) {
  constexpr float kMaxReach = 0.999f;
  const SpaceNode& hips = *leg.ParentSpaceNode();
  const Vec3 legToAnkle = Vec3(glm::inverse(hips.ToWorld()) * Vec4(ankle, 1)) - leg.LocalPosition();
  const Vec3 up = -DirectionOf(legToAnkle), knee = glm::inverse(hips.WorldRotation()) * toes;
  const float reach = glm::length(legToAnkle) / (2 * glm::length(shin.LocalPosition()));
  const float bendDegrees = glm::degrees(std::acos(std::min(reach, kMaxReach)));
  leg.SetLocalRotation(LookAlong(knee - glm::dot(knee, up) * up, up) * FromEuler({-bendDegrees, 0, 0}));
  shin.SetLocalRotation(FromEuler({2 * bendDegrees, 0, 0}));
}

// Returns how flat a foot lies on the floor, from 0 to 1. At 1, the sole is flat on the floor. At 0, the foot
// keeps its usual angle to the shin. This is the case if the foot is in the air, if the character kneels, or
// if only the heel touches the floor at the end of a step.
float FlatnessOfSole(float ankleHeight, float shinSlopeDegrees) {
  constexpr float kAnkleHeightInAir = 0.15f;
  constexpr float kSlopeBeforeKneeling = 40, kSlopeWhenKneeling = 70;
  constexpr float kSlopeWithSoleDown = -10, kSlopeWithOnlyHeelDown = -20;
  const float inAir = glm::smoothstep(kMaxAnkleHeightOnFloor, kAnkleHeightInAir, ankleHeight);
  const float kneeling = glm::smoothstep(kSlopeBeforeKneeling, kSlopeWhenKneeling, shinSlopeDegrees);
  const float soleDown = glm::smoothstep(kSlopeWithOnlyHeelDown, kSlopeWithSoleDown, shinSlopeDegrees);
  return (1 - inAir) * (1 - kneeling) * soleDown;
}

// Returns by how many degrees the shin leans forwards.
float SlopeDegrees(const SpaceNode& shin) {
  const Vec3 toesDirection = shin.WorldRotation() * kForward;
  return glm::degrees(std::asin(std::clamp(-toesDirection.y, -1.f, 1.f)));
}

// Returns the rotation of a sole relative to the shin. `flatness` is 0 if the foot keeps its usual angle to
// the shin, and 1 if the sole lies flat on the floor.
Quat RotationOfSole(const SpaceNode& shin, float flatness) {
  constexpr float kDegreesOfFlatSole = 5;
  if (flatness <= 0) return kNoRotation;
  const Quat shinRotation = shin.WorldRotation();
  const Quat flatRotation = glm::inverse(shinRotation) * LookAlong(Horizontal(shinRotation * kForward)) *
                            FromEuler({kDegreesOfFlatSole, 0, 0});
  return Slerp(kNoRotation, flatRotation, flatness);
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

Footwork::FootPose Footwork::CurrentFootPose(const Foot& foot, Vec3 bodyPosition) const {
  const Vec3 ankle(foot.shin->ToWorld() * Vec4(foot.shin->LocalPosition(), 1));
  return {ankle - bodyPosition, Horizontal(foot.shin->Forward())};
}

void Footwork::StartStepsOfTurn(const Quat& rotation, float seconds) {
  constexpr float kMaxDegreesPerStepPair = 75;
  StartStepsFromCurrentPose();
  startRotation_ = Self().WorldRotation();
  endRotation_ = rotation;
  stepPairIndex_ = 0;
  startTime_ = GameClock().now;
  turnSeconds_ = seconds;
  const float degreesToTurn = RemainingTurnDegrees();
  turnSide_ = degreesToTurn < 0 ? -1.f : 1.f;
  stepPairCount_ = std::abs(degreesToTurn) > kMaxDegreesPerStepPair ? 2 : 1;
}

void Footwork::StartStepsFromCurrentPose() {
  Self().Get<Pose>()->RestoreJoints();
  const bool isAlreadyTurning = turnSeconds_ > 0;  // then `shownPose` is up to date
  for (Foot& foot : feet_) {
    if (!isAlreadyTurning) foot.shownPose = CurrentFootPose(foot, Self().WorldPosition());
    foot.poseBeforeStep = foot.shownPose;
  }
}

float Footwork::RemainingTurnDegrees() const {
  if (turnSeconds_ <= 0) return 0;
  const Vec3 endDirection = endRotation_ * kForward;
  const float side = glm::dot(endDirection, Self().Right()) < 0 ? -1.f : 1.f;
  return DegreesBetween(Self().Forward(), endDirection) * side;
}

void Footwork::ChangePose(float) {
  AnimateTurn();
  for (const Foot& foot : feet_) LaySoleFlat(foot);
}

float Footwork::AnkleHeight(const Foot& foot) const {
  constexpr float kMinScale = 0.01f;
  const Vec4 ankle(foot.shin->LocalPosition(), 1);
  const float heightInWorld = (foot.shin->ToWorld() * ankle).y - BodyPosition().y;
  return heightInWorld / std::max(Self().LocalScale().y, kMinScale);
}

void Footwork::LaySoleFlat(const Foot& foot) const {
  constexpr float kAnkleHeightOfFlatFoot = 0.04f;
  constexpr float kMaxGapToFloor = kMaxAnkleHeightOnFloor - kAnkleHeightOfFlatFoot;
  const float ankleHeight = AnkleHeight(foot);
  const float flatness = FlatnessOfSole(ankleHeight, SlopeDegrees(*foot.shin));
  foot.sole->SetLocalRotation(RotationOfSole(*foot.shin, flatness));
  const float gapToFloor = std::clamp(ankleHeight - kAnkleHeightOfFlatFoot, 0.f, kMaxGapToFloor);
  foot.sole->SetLocalPosition(foot.shin->LocalPosition() - kUp * gapToFloor * flatness);
}

void Footwork::AnimateTurn() {
  if (turnSeconds_ <= 0) return;
  const float stepPairsSinceStart =
      stepPairCount_ * static_cast<float>(GameClock().now - startTime_) / turnSeconds_;
  const bool isTurnOver = stepPairsSinceStart >= stepPairCount_;
  if (isTurnOver) {
    turnSeconds_ = 0;
    return;
  }
  const float newPairIndex = std::floor(stepPairsSinceStart);
  const float progressOfLeftAndRightStep = stepPairsSinceStart - newPairIndex;
  const bool beginsNextPair = newPairIndex != stepPairIndex_;
  stepPairIndex_ = newPairIndex;
  if (beginsNextPair) {
    for (Foot& foot : feet_) foot.poseBeforeStep = foot.shownPose;
  }
  MoveFeetThroughStepPair(progressOfLeftAndRightStep);
  MoveHipsAndBendLegs(HipOffsetDuringSteps(progressOfLeftAndRightStep));
}

// Moves each foot towards its place at the end of the current pair of steps. This place is computed for the
// rotation that the body will have then.
void Footwork::MoveFeetThroughStepPair(float progressOfLeftAndRightStep) {
  const float turnedFractionAfterPair = (stepPairIndex_ + 1) / stepPairCount_;
  const Quat bodyRotationAfterPair = Slerp(startRotation_, endRotation_, turnedFractionAfterPair);
  const Quat remainingTurn = bodyRotationAfterPair * glm::inverse(Self().WorldRotation());
  for (size_t i = 0; i < feet_.size(); ++i) {
    const bool isRightFoot = i == 1, turnsRight = turnSide_ > 0;
    const Vec2 timeOfStep = isRightFoot == turnsRight ? kFirstStep : kSecondStep;
    feet_[i].shownPose =
        PoseDuringStep(feet_[i], remainingTurn, FractionWithin(timeOfStep, progressOfLeftAndRightStep));
  }
}

// Shifts the hips over the foot that stands on the floor while the other one makes its step, and lowers them
// a little.
Vec3 Footwork::HipOffsetDuringSteps(float progressOfLeftAndRightStep) const {
  constexpr float kMaxOffsetDown = 0.03f, kMaxOffsetSideways = 0.05f;
  const float overSecondFoot = HalfWave(FractionWithin({0, kFirstStep.y}, progressOfLeftAndRightStep));
  const float overFirstFoot = HalfWave(FractionWithin({kSecondStep.x, 1}, progressOfLeftAndRightStep));
  const float towardsSecondFoot = overSecondFoot - overFirstFoot;
  return {-turnSide_ * kMaxOffsetSideways * towardsSecondFoot,
          -kMaxOffsetDown * HalfWave(progressOfLeftAndRightStep), 0};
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
    foot.offsetBehindBody =
        MoveTowards(foot.offsetBehindBody, Vec3(0), kSpeed * static_cast<float>(GameClock().delta));
}

void Footwork::LeaveFeetBehind(Vec3 bodyMovement) {
  for (Foot& foot : feet_) foot.offsetBehindBody -= bodyMovement;
}

void Footwork::StartStepIfFootIsFarBehind() {
  constexpr float kMaxDistanceBehind = 0.16f;
  constexpr float kJustStarted = std::numeric_limits<float>::min();
  const auto isOnFloor = [](const Foot& foot) { return foot.stepProgress == 0; };
  if (!std::ranges::all_of(feet_, isOnFloor)) return;
  const auto distanceBehind = [](const Foot& foot) { return glm::length(foot.offsetBehindBody); };
  Foot& farthestFoot = *std::ranges::max_element(feet_, {}, distanceBehind);
  if (distanceBehind(farthestFoot) > kMaxDistanceBehind) farthestFoot.stepProgress = kJustStarted;
}

void Footwork::MakeFeetCatchUpWithBody() {
  constexpr float kStepSeconds = 0.16f, kStepHeight = 0.09f;
  StartStepIfFootIsFarBehind();
  for (Foot& foot : feet_) {
    if (foot.stepProgress > 0) foot.stepProgress += static_cast<float>(GameClock().delta) / kStepSeconds;
    const bool hasCompletedStep = foot.stepProgress >= 1;
    if (hasCompletedStep) {
      foot.stepProgress = 0;
      foot.offsetBehindBody = Vec3(0);
    }
    const float fractionStillBehind = 1 - glm::smoothstep(0.f, 1.f, foot.stepProgress);
    foot.shownPose.ankle +=
        foot.offsetBehindBody * fractionStillBehind + kUp * kStepHeight * HalfWave(foot.stepProgress);
  }
}

void Footwork::MoveHipsAndBendLegs(Vec3 offset) {
  hips->SetLocalPosition(hips->LocalPosition() + offset);
  for (const Foot& foot : feet_)
    BendLeg(*foot.leg, *foot.shin, BodyPosition() + foot.shownPose.ankle, foot.shownPose.toes);
}

}  // namespace Vantorel::Museum
