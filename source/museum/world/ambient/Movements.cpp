#include "museum/world/ambient/Movements.h"

#include "engine/canvas/RectNode.h"
#include "engine/scene/World.h"
#include "museum/world/characters/CharacterInstance.h"
#include "ui/Turns.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Vtui::Asker;
using Zelbrook::Vtui::Turns;

namespace {

// Afterwards it never meant to catch anything.
Routine Stalk(Ref<CharacterInstance> cat, Ref<SpaceNode> prey) {
  constexpr float kStealthily = 0.5f;
  constexpr double kSecondsToLurk = 1.2, kSecondsOfDisbelief = 1.5;
  cat->LookTowards(prey->WorldPosition(), false);
  co_await Seconds{kSecondsToLurk};
  const auto mayGoOn = [&] {
    return cat && prey && prey->IsActive() && cat->Locomotion->Idle() && cat->Animation->Idle();
  };
  if (!mayGoOn()) co_return;
  co_await cat->WalkTo(prey->WorldPosition(), kStealthily, -1, 1, 1);
  co_await Seconds{kSecondsOfDisbelief};
  if (mayGoOn()) co_await cat->PlayAnimation("Groom", /*skipIfNotIdle=*/true);
}

}  // namespace

void AnimateRotationOnEnable::OnFrame() {
  if (progress_ >= 1) return;
  progress_ = Duration > 0 ? std::min(progress_ + static_cast<float>(GameClock().delta) / Duration, 1.f) : 1;
  Self().SetLocalRotation(FromEuler(
      {RotationX.Evaluate(progress_), RotationY.Evaluate(progress_), RotationZ.Evaluate(progress_)}));
}

void Rotate::OnFrame() {
  const Quat turn = FromEuler(Rotation * static_cast<float>(GameClock().delta));
  Self().SetLocalRotation(glm::normalize(Self().LocalRotation() * turn));
}

void ScalePulse::OnFrame() {
  const auto swell = static_cast<float>(std::sin(GameClock().now * Speed + Offset) + 1) / 2;
  const Vec3 target = Mix(MinScale, MaxScale, swell);
  const float share = std::clamp(Easing, 0.f, 1.f);
  if (auto* node = dynamic_cast<SpaceNode*>(&Self()))
    node->SetLocalScale(Mix(node->LocalScale(), target, share));
  if (auto* node = dynamic_cast<RectNode*>(&Self())) node->SetScale(Mix(node->Scale(), Vec2(target), share));
}

void Shy::OnFrame() {
  Animal->SetActive(!Turns::Current().Has(Asker::Story));
}

// Who sits only watches it.
void Shy::TemptCat() {
  constexpr float kNear = 6, kSecondsOfALook = 5;
  for (const CharacterLocomotion* legs : CharacterLocomotion::Running()) {
    auto* cat = legs->Self().Get<CharacterInstance>();
    if (!cat || cat->CharacterData.EngineId != "cat" || !legs->Idle() ||
        glm::distance(cat->Self().WorldPosition(), Animal->WorldPosition()) > kNear)
      continue;
    cat->Animation->GlanceAt(*Animal, Vec3(0), kSecondsOfALook);
    if (cat->Animation->Idle()) Zelbrook::Utils::CoroutineDirector::StartCoroutine(Stalk(*cat, Animal));
  }
}

}  // namespace Vantorel::Museum
