#include "museum/world/characters/orders/Exits.h"

#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum::Exits {

using namespace Engine;
using Zelbrook::Utils::CoroutineDirector;

namespace {

constexpr float kFadeSeconds = CharacterLook::kFadeSeconds, kAtOnce = 0;

Routine WalkOut(PointerUntilNewOrder character, std::vector<Vec3> exits) {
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
  const bool mustVanishAtOnce = exits.empty();  // see LeaveCameraView
  const bool fadesOut = isVisible() && !mustVanishAtOnce;
  character->ToggleHide(fadesOut ? kFadeSeconds : kAtOnce);
}

Routine WalkBack(PointerUntilNewOrder waitingCharacter, Vec3 home, float wait) {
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

bool IsHidden(const CharacterInstance& character) {
  return character.IsHiddenUntilToggleShow();
}

// Ends the effect of LeaveCameraView.
void ShowAgain(CharacterInstance& character, float fadeInSeconds) {
  character.ToggleShow(fadeInSeconds);
}

void PlaceExactlyAt(Vec3 place, CharacterInstance& character) {
  character.PlaceAt(place, /*fixToNavmesh=*/false);
}

// Lets the character walk home if the player can see it arrive. Otherwise, it is placed there.
void BringHome(CharacterInstance& character, Vec3 start, Vec3 home, float wait) {
  const bool isHomeInPicture = CharacterInstance::IsInPicture(home);
  const bool walksHome = isHomeInPicture && CharacterInstance::GetWalkPath(home, start);
  if (walksHome) {
    ShowAgain(character, kAtOnce);
    PlaceExactlyAt(start, character);
    StartWalkHome(character, home, wait);
  } else {
    ShowAgain(character, isHomeInPicture ? kFadeSeconds : kAtOnce);
    PlaceExactlyAt(home, character);
  }
}

}  // namespace

void LeaveCameraView(CharacterInstance& character, const std::vector<Vec3>& exits) {
  if (IsHidden(character)) return;
  const Vec3 home = character.Home();  // the character may still be returning there after an earlier scene
  character.Halt();
  CoroutineDirector::StartCoroutine(WalkOut(character.Movement.StartNewOrder(), exits));
  character.Movement.home = home;
}

void ReturnToCameraView(CharacterInstance& character, Vec3 entrance, float waitSeconds) {
  const Vec3 currentPosition = character.Self().WorldPosition();
  const bool isPositionInPicture = CharacterInstance::IsInPicture(currentPosition);
  const float fadeSeconds = isPositionInPicture ? kFadeSeconds : kAtOnce;
  if (!character.Movement.home) return ShowAgain(character, fadeSeconds);
  const Vec3 home =
      character.Locomotion->FindFreePlace(*character.Movement.home, CharacterLocomotion::kStandingSpacing);
  const bool isStillAtHome = !IsHidden(character) && character.IsVeryCloseTo(home);
  if (isStillAtHome) {
    character.Halt();
    character.Movement.home.reset();
    return ShowAgain(character, fadeSeconds);
  }
  const bool wouldPlayerSeeItAppear = IsHidden(character) && isPositionInPicture;
  const Vec3 startOfWayHome = wouldPlayerSeeItAppear ? entrance : currentPosition;
  BringHome(character, startOfWayHome, home, waitSeconds);
}

}  // namespace Vantorel::Museum::Exits
