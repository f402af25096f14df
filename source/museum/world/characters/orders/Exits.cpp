#include "museum/world/characters/orders/Exits.h"

#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum::Exits {

using namespace Engine;
using Zelbrook::Utils::CoroutineDirector;

namespace {

constexpr float kFadeSeconds = CharacterLook::kFadeSeconds;

Routine WalkOut(CharacterUntilNewOrder character, std::vector<Vec3> exits) {
  constexpr double kSecondsAtExit = 2;  // the camera may move away from the character meanwhile
  constexpr float kWalkSpeed = 1.3f, kExtraSeconds = 4;
  const auto isVisible = [&] { return CharacterInstance::IsInPicture(character->Self().WorldPosition()); };
  for (const Vec3 exit : exits) {
    const auto path = character && isVisible() ? character->GetWalkPath(exit) : std::nullopt;
    if (!path) continue;
    const float estimatedSeconds = character->Locomotion->EstimatePathWalkTime(kWalkSpeed, *path);
    character->BeginWalk(*path, kWalkSpeed, estimatedSeconds + kExtraSeconds);
    const auto hasLeft = [&] { return !character || !isVisible(); };
    co_await Until([&] { return hasLeft() || character->Locomotion->Idle(); });
    const double deadline = GameClock().now + kSecondsAtExit;
    co_await Until([&] { return hasLeft() || !GameClock().IsBefore(deadline); });
  }
  if (!character) co_return;
  character->Locomotion->StopWalking();
  const bool fadesOut = isVisible() && !exits.empty();
  character->ToggleHide(fadesOut ? kFadeSeconds : 0);
}

Routine WalkBack(CharacterUntilNewOrder order, Vec3 home, float wait) {
  constexpr float kMaxSeconds = 4;
  order->Movement.BeginWalk();
  co_await NextFrame{};  // until ReturnToPicture has reserved a place for every character
  co_await Seconds{wait};
  if (!order) co_return;
  CharacterInstance& character = *order;  // WalkTo begins a new order, which ends this one
  Routine walk = character.WalkTo(home, kMaxSeconds);
  character.Movement.home = home;
  co_await std::move(walk);
}

void StartWalkHome(CharacterInstance& character, Vec3 home, float wait) {
  CharacterPropManager& props = *character.PropManager;
  if (!props.ComesFor.empty()) props.SpawnProp(props.ComesFor);
  CoroutineDirector::StartCoroutine(WalkBack(character.Movement.Begin(), home, wait));
  character.Movement.home = home;  // still needed if the next scene stops the character on its way
  character.Locomotion->ReservePlace(home);
}

}  // namespace

void LeaveCameraView(CharacterInstance& character, const std::vector<Vec3>& exits) {
  if (character.IsHiddenUntilToggleShow()) return;
  const Vec3 home = character.Home();  // the character may still be returning there after an earlier scene
  character.Halt();
  CoroutineDirector::StartCoroutine(WalkOut(character.Movement.Begin(), exits));
  character.Movement.home = home;
}

void ReturnToCameraView(CharacterInstance& character, Vec3 entrance, float wait) {
  const Vec3 here = character.Self().WorldPosition();
  const bool isHereVisible = CharacterInstance::IsInPicture(here);
  const auto showHere = [&] { character.ToggleShow(isHereVisible ? kFadeSeconds : 0); };
  if (!character.Movement.home) return showHere();
  const Vec3 home =
      character.Locomotion->FindFreePlace(*character.Movement.home, CharacterLocomotion::kStandingSpacing);
  const bool isHidden = character.IsHiddenUntilToggleShow();
  const bool hasNotLeftYet = !isHidden && character.IsVeryCloseTo(home);
  if (hasNotLeftYet) {
    character.Halt();
    character.Movement.home.reset();
    return showHere();
  }
  const Vec3 start = isHidden && isHereVisible ? entrance : here;
  const bool isHomeVisible = CharacterInstance::IsInPicture(home),
             canWalkHome = isHomeVisible && CharacterInstance::GetWalkPath(home, start);
  const bool fadesInAtHome = isHomeVisible && !canWalkHome;
  character.ToggleShow(fadesInAtHome ? kFadeSeconds : 0);
  character.PlaceAt(canWalkHome ? start : home, /*fixToNavmesh=*/false);
  if (canWalkHome) StartWalkHome(character, home, wait);
}

}  // namespace Vantorel::Museum::Exits
