/*
 * These components move things in the museum's surroundings: a one-time rotation, an endless
 * rotation, a pulsing scale and a small animal that characters hunt. The first three work out
 * their node's new transform in each frame from the game clock. Shy sets its animal's visibility
 * in each frame, but hunts start only through Tempt. That call passes each suitable character to
 * WatchAndStalkAnimal, which checks the distance and may start StalkAnimalInVain as a coroutine
 * that outlives the call.
 */
#include "museum/world/ambient/Movements.h"

#include "engine/canvas/RectNode.h"
#include "engine/scene/World.h"
#include "museum/world/characters/CharacterInstance.h"
#include "ui/PlayerActivityStack.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::CoroutineDirector;
using Zelbrook::Vtui::PlayerActivity;
using Zelbrook::Vtui::PlayerActivityStack;

namespace {

// The parameters are held by value because the coroutine goes on after its caller has returned.
// The two Refs can become empty while it waits.
Routine StalkAnimalInVain(Ref<CharacterInstance> hunter, Ref<SpaceNode> animal,
                          std::string animationAfterMiss) {
  constexpr float kSneakingSpeed = 0.5f, kNoTimeLimit = -1, kUnusedTeleportSeconds = 1;
  constexpr double kSecondsOfWatching = 1.2, kSecondsAfterMiss = 1.5;
  hunter->LookTowards(animal->WorldPosition(), /*instant=*/false);
  co_await Seconds{kSecondsOfWatching};
  // During each wait, either object can vanish or the hunter can get something else to do, so this
  // is checked again before each new step.
  const auto canContinue = [&] {
    return hunter && animal && animal->IsActive() && hunter->Locomotion->Idle() && hunter->Animation->Idle();
  };
  if (!canContinue()) co_return;
  // The destination is the animal's position at this moment. The hunter doesn't follow an animal
  // that runs off during the walk.
  co_await hunter->WalkTo(animal->WorldPosition(), kSneakingSpeed, kNoTimeLimit, kUnusedTeleportSeconds,
                          kUnusedTeleportSeconds);
  co_await Seconds{kSecondsAfterMiss};
  if (canContinue()) co_await hunter->PlayAnimation(animationAfterMiss, /*skipIfNotIdle=*/true);
}

// The hunter ignores an animal that is too far away.
void WatchAndStalkAnimal(CharacterInstance& hunter, SpaceNode& animal,
                         const std::string& animationAfterMiss) {
  constexpr float kMaxDistance = 6, kGlanceSeconds = 5;
  const float distance = glm::distance(hunter.Self().WorldPosition(), animal.WorldPosition());
  if (distance > kMaxDistance) return;
  hunter.Animation->GlanceAt(animal, Vec3(0), kGlanceSeconds);
  if (hunter.Animation->Idle())
    CoroutineDirector::StartCoroutine(StalkAnimalInVain(hunter, animal, animationAfterMiss));
}

}  // namespace

void AnimateRotationOnEnable::OnFrame() {
  if (progress_ >= 1) return;
  // With a Duration of 2 seconds, a frame of 0.1 seconds adds 0.05. A Duration of 0 jumps straight
  // to the end pose and avoids a division by zero.
  progress_ = Duration > 0 ? std::min(progress_ + static_cast<float>(GameClock().delta) / Duration, 1.f) : 1;
  Self().SetLocalRotation(FromEuler(
      {RotationX.Evaluate(progress_), RotationY.Evaluate(progress_), RotationZ.Evaluate(progress_)}));
}

void Rotate::OnFrame() {
  const Quat turn = FromEuler(Rotation * static_cast<float>(GameClock().delta));
  // Multiplying on the right applies the turn around the node's own axes. Normalizing keeps
  // rounding errors from building up over many frames.
  Self().SetLocalRotation(glm::normalize(Self().LocalRotation() * turn));
}

void ScalePulse::OnFrame() {
  const auto sizeFraction = static_cast<float>(std::sin(GameClock().now * Speed + Offset) + 1) / 2;
  const Vec3 targetScale = Mix(MinScale, MaxScale, sizeFraction);
  // A fraction above 1 would overshoot the wanted scale.
  const float changePerFrame = std::clamp(Easing, 0.f, 1.f);
  if (auto* spaceNode = dynamic_cast<SpaceNode*>(&Self()))
    spaceNode->SetLocalScale(Mix(spaceNode->LocalScale(), targetScale, changePerFrame));
  if (auto* canvasNode = dynamic_cast<RectNode*>(&Self()))
    canvasNode->SetScale(Mix(canvasNode->Scale(), Vec2(targetScale), changePerFrame));
}

void Shy::OnFrame() {
  Animal->SetActive(!PlayerActivityStack::Current().Contains(PlayerActivity::Story));
}

void Shy::Tempt() {
  for (const CharacterLocomotion* locomotion : CharacterLocomotion::Running()) {
    auto* character = locomotion->Self().Get<CharacterInstance>();
    const bool isHunter = character && character->CharacterData.EngineId == Hunter;
    if (isHunter && locomotion->Idle()) WatchAndStalkAnimal(*character, *Animal, Excuse);
  }
}

}  // namespace Vantorel::Museum
