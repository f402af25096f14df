#include "museum/world/characters/steering/BodyTurner.h"

#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/pose/Footwork.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::Tween;

namespace {

// Easing curve for a turn on the spot: the body moves back a little before the turn, and at the end a little
// too far.
float EaseTurnWithSteps(float fraction) {
  constexpr float kSwingBack = 0.09f, kOvershoot = 0.04f;
  // Returns a value that rises from 0 to 1 and falls to 0 again while the progress of the turn goes from
  // `start` to `end`.
  const auto wave = [fraction](float start, float end) {
    return std::sin(glm::radians(180 * std::clamp((fraction - start) / (end - start), 0.f, 1.f)));
  };
  return glm::smoothstep(0.15f, 0.9f, fraction) - kSwingBack * wave(0, 0.35f) + kOvershoot * wave(0.75f, 1);
}

}  // namespace

void BodyTurner::TurnTo(const Quat& rotation, bool instant) {
  constexpr float kMinSeconds = 0.5f, kSecondsPerDegree = 0.0035f;
  constexpr float kMaxDegreesWithoutStep = 20;
  character_.UpdateTimeOfLastAction();
  if (!instant && !character_.Locomotion->Idle()) return;  // a walking character turns only its head
  turn_.Stop();
  if (instant) return character_.Self().SetWorldRotation(rotation);
  character_.Locomotion->SetCurrentSpeed(0);
  const float degrees = DegreesBetween(character_.Self().WorldRotation(), rotation);
  StartTurn(rotation, kMinSeconds + degrees * kSecondsPerDegree, degrees > kMaxDegreesWithoutStep);
}

const RoutineHandle& BodyTurner::TurnBeforeWalk(const Quat& rotation) {
  constexpr float kMinSeconds = 0.3f, kSecondsPerDegree = 0.0045f;
  turn_.Stop();
  const float degrees = DegreesBetween(character_.Self().WorldRotation(), rotation);
  StartTurn(rotation, kMinSeconds + kSecondsPerDegree * degrees, /*withSteps=*/true);
  return turn_;
}

void BodyTurner::StartTurn(const Quat& rotation, float seconds, bool withSteps) {
  auto* footwork = withSteps ? character_.Self().Get<Footwork>() : nullptr;
  // Characters without Footwork, such as the cat, play their walking animation instead of steps.
  if (!footwork)
    return RotateCharacter(rotation, seconds, Ease::QuadEaseInOut, /*playsWalkAnimation=*/withSteps);
  footwork->StartStepsOfTurn(rotation, seconds);
  if (character_.FacialExpressions) character_.FacialExpressions->BlinkNow();
  RotateCharacter(rotation, seconds, Curve(EaseTurnWithSteps), /*playsWalkAnimation=*/false);
}

void BodyTurner::RotateCharacter(const Quat& rotation, float seconds, Curve curve, bool playsWalkAnimation) {
  const auto rotate = [=, this, start = character_.Self().WorldRotation()](float fraction) {
    character_.Self().SetWorldRotation(Slerp(start, rotation, fraction));
    if (playsWalkAnimation) PlayWalkAnimationOnSpot(fraction);
  };
  turn_ = World::Current().routines.Start(Tween::Start(seconds, rotate, {}, std::move(curve)));
}

// The steps are fastest in the middle of the turn.
void BodyTurner::PlayWalkAnimationOnSpot(float fractionOfTurn) {
  const float fractionToNearerEnd = std::min(fractionOfTurn, 1 - fractionOfTurn);
  const float walkSpeed = std::min(4 * fractionToNearerEnd, 1.f);
  if (character_.Locomotion) character_.Locomotion->AnimateSteps(walkSpeed);
}

}  // namespace Vantorel::Museum
