#include "museum/world/characters/steering/Facing.h"

#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/pose/Footwork.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::Tween;

namespace {

// Easing curve for a turn on the spot: the body moves back a little before the turn, and at the end a little
// too far.
float SwingRound(float share) {
  constexpr float kBack = 0.09f, kBeyond = 0.04f;
  const auto wave = [](float start, float end, float at) {
    return std::sin(glm::radians(180 * std::clamp((at - start) / (end - start), 0.f, 1.f)));
  };
  return glm::smoothstep(0.15f, 0.9f, share) - kBack * wave(0, 0.35f, share) +
         kBeyond * wave(0.75f, 1, share);
}

}  // namespace

void Facing::TurnTo(const Quat& rotation, bool instant) {
  constexpr float kSeconds = 0.5f, kSecondsADegree = 0.0035f;
  constexpr float kWithoutAStep = 20;  // degrees: characters turn by smaller angles without a step
  her_.MarkActive();
  if (!instant && !her_.Locomotion->Idle()) return;  // a walking character turns only its head
  turn_.Stop();
  if (instant) return her_.Self().SetWorldRotation(rotation);
  her_.Locomotion->SetCurrentSpeed(0);
  const float degrees = DegreesBetween(her_.Self().WorldRotation(), rotation);
  Begin(rotation, kSeconds + degrees * kSecondsADegree, degrees > kWithoutAStep);
}

const RoutineHandle& Facing::TurnBeforeWalk(const Quat& rotation) {
  constexpr float kSeconds = 0.3f, kSecondsADegree = 0.0045f;
  turn_.Stop();
  Begin(rotation, kSeconds + kSecondsADegree * DegreesBetween(her_.Self().WorldRotation(), rotation), true);
  return turn_;
}

void Facing::Begin(const Quat& rotation, float seconds, bool steps) {
  auto* feet = steps ? her_.Self().Get<Footwork>() : nullptr;
  if (feet) feet->TurnTo(rotation, seconds);
  if (feet && her_.FacialExpressions) her_.FacialExpressions->BlinkNow();
  const bool shuffles = steps && !feet;
  const auto turn = [=, this, from = her_.Self().WorldRotation()](float share) {
    her_.Self().SetWorldRotation(Slerp(from, rotation, share));
    if (shuffles && her_.Locomotion)
      her_.Locomotion->StepOnTheSpot(std::min(4 * std::min(share, 1 - share), 1.f));
  };
  const Curve curve = feet ? Curve(SwingRound) : Curve(Ease::QuadEaseInOut);
  turn_ = World::Current().routines.Start(Tween::Start(seconds, turn, {}, curve));
}

}  // namespace Vantorel::Museum
