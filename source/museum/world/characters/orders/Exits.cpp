#include "museum/world/characters/orders/Exits.h"

#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum::Exits {

using namespace Engine;
using Zelbrook::Utils::CoroutineDirector;

namespace {

constexpr float kFadeSeconds = CharacterLook::kFadeSeconds;

Routine WalkOut(MoveOrder order, std::vector<Vec3> exits) {
  constexpr double kSecondsAtExit = 2;  // the camera may move away from the character meanwhile
  constexpr float kSpeed = 1.3f, kExtraSeconds = 4;
  const auto isVisible = [&] { return CharacterInstance::IsInPicture(order->Self().WorldPosition()); };
  for (const Vec3 exit : exits) {
    const auto path = order && isVisible() ? order->GetWalkPath(exit) : std::nullopt;
    if (!path) continue;
    const float estimate = order->Locomotion->EstimatePathWalkTime(kSpeed, *path);
    order->BeginWalk(*path, kSpeed, estimate + kExtraSeconds);
    co_await Until([&] { return !order || !isVisible() || order->Locomotion->Idle(); });
    const double deadline = GameClock().now + kSecondsAtExit;
    co_await Until([&] { return !order || !isVisible() || !GameClock().IsBefore(deadline); });
  }
  if (!order) co_return;
  order->Locomotion->CancelWalk(true);
  order->ToggleHide(isVisible() && !exits.empty() ? kFadeSeconds : 0);
}

Routine WalkBack(MoveOrder order, Vec3 home, float wait) {
  constexpr float kMaxSeconds = 4;
  order->Movement.BeginWalk();
  co_await NextFrame{};  // until ReturnToPicture has reserved a place for every character
  co_await Seconds{wait};
  if (!order) co_return;
  CharacterInstance& character = *order;  // WalkTo begins a new order, which ends this one
  Routine walk = character.WalkTo(home, 1, kMaxSeconds, 1, 1);
  character.Movement.home = home;
  co_await std::move(walk);
}

}  // namespace

void LeavePicture(CharacterInstance& character, const std::vector<Vec3>& exits) {
  if (character.IsToggledHidden()) return;
  const Vec3 home = character.Home();  // the character may still be returning there after an earlier scene
  character.Halt();
  CoroutineDirector::StartCoroutine(WalkOut(character.Movement.Begin(), exits));
  character.Movement.home = home;
}

void ReturnToPicture(CharacterInstance& character, Vec3 entrance, float wait) {
  const Vec3 here = character.Self().WorldPosition();
  const auto& previousHome = character.Movement.home;
  const Vec3 home =
      previousHome ? character.Locomotion->FindFreePlace(*previousHome, CharacterLocomotion::kStandingSpacing)
                   : here;
  const bool isHidden = character.IsToggledHidden();
  const bool hasNotLeftYet = previousHome && !isHidden && character.IsVeryCloseTo(home);
  if (hasNotLeftYet) {
    character.Halt();
    character.Movement.home.reset();
  }
  const bool isHereVisible = CharacterInstance::IsInPicture(here);
  if (!previousHome) return character.ToggleShow(isHereVisible ? kFadeSeconds : 0);

  const Vec3 start = isHidden && isHereVisible ? entrance : here;
  const bool isHomeVisible = CharacterInstance::IsInPicture(home),
             canWalkHome = isHomeVisible && CharacterInstance::GetWalkPath(home, start);
  character.ToggleShow(canWalkHome || !isHomeVisible ? 0 : kFadeSeconds);
  character.PlaceAt(canWalkHome ? start : home, false);
  if (!canWalkHome) return;
  CharacterPropManager& props = *character.PropManager;
  if (!props.ComesFor.empty()) props.SpawnProp(props.ComesFor);
  CoroutineDirector::StartCoroutine(WalkBack(character.Movement.Begin(), home, wait));
  character.Movement.home = home;  // still needed if the next scene stops the character on its way
  character.Locomotion->ReservePlace(home);
}

}  // namespace Vantorel::Museum::Exits
