#include "museum/world/characters/orders/Exits.h"

#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum::Exits {

using namespace Engine;
using Zelbrook::Utils::CoroutineDirector;

namespace {

constexpr float kFadeSeconds = CharacterLook::kFadeSeconds, kAtOnce = 0;

bool HasLeftPicture(const CharacterInstance& character) {
  return !CharacterInstance::IsInPicture(character.Self().WorldPosition());
}

// Ends early when the character has left the picture or gets a new order.
Routine WalkToExitAndWait(CancellableCharacterPtr character, Path path) {
  // Time for which a visible character waits at the exit. If the camera moves away meanwhile, the character
  // can disappear unseen.
  constexpr double kSecondsAtExit = 2;
  constexpr float kWalkSpeed = 1.3f, kExtraSeconds = 4;
  const float estimatedSeconds = character->Locomotion->EstimatePathWalkTime(kWalkSpeed, path);
  const float maxSecondsToWalk = estimatedSeconds + kExtraSeconds;
  character->BeginWalk(path, kWalkSpeed, maxSecondsToWalk);
  const auto hasNewOrderOrLeftPicture = [&] { return !character || HasLeftPicture(*character); };
  co_await Until([&] { return hasNewOrderOrLeftPicture() || character->Locomotion->Idle(); });
  const double deadline = GameClock().now + kSecondsAtExit;
  co_await Until([&] { return hasNewOrderOrLeftPicture() || !GameClock().IsBefore(deadline); });
}

Routine WalkOut(CancellableCharacterPtr character, std::vector<Vec3> exits) {
  for (const Vec3 exit : exits) {
    const bool mustTryExit = character && !HasLeftPicture(*character);
    const auto path = mustTryExit ? character->GetWalkPath(exit) : std::nullopt;
    if (path) co_await WalkToExitAndWait(character, *path);
  }
  if (!character) co_return;
  character->Locomotion->StopWalking();
  const bool mustVanishAtOnce = exits.empty();  // see LeaveCameraView
  character->ToggleHide(mustVanishAtOnce || HasLeftPicture(*character) ? kAtOnce : kFadeSeconds);
}

Routine WalkBack(CancellableCharacterPtr waitingCharacter, Vec3 home, float wait) {
  constexpr float kMaxSeconds = 4;
  waitingCharacter->Movement.BeginWalk();
  co_await NextFrame{};  // until BringBackIntoCameraView has reserved a place for every character
  co_await Seconds{wait};
  if (!waitingCharacter) co_return;
  CharacterInstance& character = *waitingCharacter;  // needed because WalkTo makes `waitingCharacter` null
  Routine walk = character.WalkTo(home, kMaxSeconds);
  character.Movement.returnPosition = home;
  co_await std::move(walk);
}

void StartWalkHome(CharacterInstance& character, Vec3 home, float wait) {
  CharacterPropManager& props = *character.PropManager;
  if (!props.ComesFor.empty()) props.SpawnProp(props.ComesFor);
  CoroutineDirector::StartCoroutine(WalkBack(character.Movement.StartNewOrder(), home, wait));
  character.Movement.returnPosition = home;  // still needed if the next scene stops the character on its way
  character.Locomotion->ReservePlace(home);
}

// Ends the effect of LeaveCameraView.
void ShowAgain(CharacterInstance& character, float fadeInSeconds) {
  character.ToggleShow(fadeInSeconds);
}

void StayAndShowAgain(CharacterInstance& character, float fadeInSeconds) {
  character.Halt();
  character.Movement.returnPosition.reset();
  ShowAgain(character, fadeInSeconds);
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
  if (character.IsHiddenForStoryScene()) return;
  const Vec3 home = character.Home();  // the character may still be returning there after an earlier scene
  character.Halt();
  CoroutineDirector::StartCoroutine(WalkOut(character.Movement.StartNewOrder(), exits));
  character.Movement.returnPosition = home;
}

void BringBackIntoCameraView(CharacterInstance& character, Vec3 entrance, float waitSeconds) {
  const Vec3 currentPosition = character.Self().WorldPosition();
  const bool isInPicture = CharacterInstance::IsInPicture(currentPosition);
  const float fadeSeconds = isInPicture ? kFadeSeconds : kAtOnce;
  const std::optional<Vec3> placeBeforeLeaving = character.Movement.returnPosition;
  if (!placeBeforeLeaving) return ShowAgain(character, fadeSeconds);
  const Vec3 destination =
      character.Locomotion->FindFreePlace(*placeBeforeLeaving, CharacterLocomotion::kStandingSpacing);
  const bool isHidden = character.IsHiddenForStoryScene();
  const bool hasNotLeftYet = !isHidden && character.IsVeryCloseTo(destination);
  if (hasNotLeftYet) return StayAndShowAgain(character, fadeSeconds);
  const bool wouldPlayerSeeItAppear = isHidden && isInPicture;
  const Vec3 startOfWalk = wouldPlayerSeeItAppear ? entrance : currentPosition;
  BringHome(character, startOfWalk, destination, waitSeconds);
}

}  // namespace Vantorel::Museum::Exits
