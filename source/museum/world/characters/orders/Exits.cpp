#include "museum/world/characters/orders/Exits.h"

#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum::Exits {

using namespace Engine;
using Zelbrook::Utils::CoroutineDirector;

namespace {

constexpr float kFadeSeconds = CharacterLook::kFadeSeconds;

Routine WalkOut(CharacterUntilNewOrder character, std::vector<Vec3> exits) {
  // Time for which a visible character waits at the exit. If the camera moves away meanwhile, the character
  // can disappear unseen.
  constexpr double kSecondsAtExit = 2;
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

Routine WalkBack(CharacterUntilNewOrder waitingCharacter, Vec3 home, float wait) {
  constexpr float kMaxSeconds = 4;
  waitingCharacter->Movement.BeginWalk();
  co_await NextFrame{};  // until ReturnToCameraView has reserved a place for every character
  co_await Seconds{wait};
  if (!waitingCharacter) co_return;
  CharacterInstance& character = *waitingCharacter;  // needed because WalkTo makes `waitingCharacter` null
  Routine walk = character.WalkTo(home, kMaxSeconds);
  character.Movement.home = home;
  co_await std::move(walk);
}

void StartWalkHome(CharacterInstance& character, Vec3 home, float wait) {
  CharacterPropManager& props = *character.PropManager;
  if (!props.ComesFor.empty()) props.SpawnProp(props.ComesFor);
  CoroutineDirector::StartCoroutine(WalkBack(character.Movement.StartNewOrder(), home, wait));
  character.Movement.home = home;  // still needed if the next scene stops the character on its way
  character.Locomotion->ReservePlace(home);
}

}  // namespace

void LeaveCameraView(CharacterInstance& character, const std::vector<Vec3>& exits) {
  if (character.IsHiddenUntilToggleShow()) return;
  const Vec3 home = character.Home();  // the character may still be returning there after an earlier scene
  character.Halt();
  CoroutineDirector::StartCoroutine(WalkOut(character.Movement.StartNewOrder(), exits));
  character.Movement.home = home;
}

void ReturnToCameraView(CharacterInstance& character, Vec3 entrance, float wait) {
  constexpr bool kExactPosition = false;
  const Vec3 currentPosition = character.Self().WorldPosition();
  const bool doesCameraShowPosition = CharacterInstance::IsInPicture(currentPosition);
  const auto showAtCurrentPosition = [&] { character.ToggleShow(doesCameraShowPosition ? kFadeSeconds : 0); };
  if (!character.Movement.home) return showAtCurrentPosition();
  const Vec3 home =
      character.Locomotion->FindFreePlace(*character.Movement.home, CharacterLocomotion::kStandingSpacing);
  const bool isHidden = character.IsHiddenUntilToggleShow();
  const bool isStillAtHome = !isHidden && character.IsVeryCloseTo(home);
  if (isStillAtHome) {
    character.Halt();
    character.Movement.home.reset();
    return showAtCurrentPosition();
  }
  const bool wouldPlayerSeeItAppear = isHidden && doesCameraShowPosition;
  const Vec3 start = wouldPlayerSeeItAppear ? entrance : currentPosition;
  const bool doesCameraShowHome = CharacterInstance::IsInPicture(home);
  const bool canWalkHome = doesCameraShowHome && CharacterInstance::GetWalkPath(home, start);
  if (canWalkHome) {
    character.ToggleShow(0);
    character.PlaceAt(start, kExactPosition);
    StartWalkHome(character, home, wait);
  } else {
    character.ToggleShow(doesCameraShowHome ? kFadeSeconds : 0);
    character.PlaceAt(home, kExactPosition);
  }
}

}  // namespace Vantorel::Museum::Exits
