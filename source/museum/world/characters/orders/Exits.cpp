#include "museum/world/characters/orders/Exits.h"

#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum::Exits {

using namespace Engine;
using Zelbrook::Utils::CoroutineDirector;

namespace {

constexpr float kFadeSeconds = CharacterLook::kFadeSeconds, kAtOnce = 0;

bool HasLeftCameraView(const CharacterInstance& character) {
  return !CharacterInstance::IsInPicture(character.Self().WorldPosition());
}

// Ends early when the character leaves the camera's view or its order is cancelled.
Routine WalkToExitAndWait(MoveOrder order, Path path) {
  // Time for which a visible character waits at the exit. If the camera moves away meanwhile, the character
  // can disappear unseen.
  constexpr double kSecondsAtExit = 2;
  constexpr float kWalkSpeed = 1.3f, kExtraSeconds = 4;
  const float estimatedSeconds = order.Character().Locomotion->EstimatePathWalkTime(kWalkSpeed, path);
  const float maxSecondsToWalk = estimatedSeconds + kExtraSeconds;
  order.Character().BeginWalk(path, kWalkSpeed, maxSecondsToWalk);
  const auto mustStopEarly = [&] { return order.IsCancelled() || HasLeftCameraView(order.Character()); };
  co_await Until([&] { return mustStopEarly() || order.Character().Locomotion->Idle(); });
  const double deadline = GameClock().now + kSecondsAtExit;
  co_await Until([&] { return mustStopEarly() || !GameClock().IsInFuture(deadline); });
}

void HideCharacter(CharacterInstance& character, bool mustVanishAtOnce) {
  const bool isUnseen = HasLeftCameraView(character);
  character.ToggleHide(mustVanishAtOnce || isUnseen ? kAtOnce : kFadeSeconds);
}

Routine WalkOutAndHide(MoveOrder order, std::vector<Vec3> exits) {
  for (const Vec3 exit : exits) {
    if (order.IsCancelled() || HasLeftCameraView(order.Character())) break;
    if (const auto path = order.Character().GetWalkPath(exit)) co_await WalkToExitAndWait(order, *path);
  }
  if (order.IsCancelled()) co_return;
  order.Character().Locomotion->StopWalking();
  HideCharacter(order.Character(), /*mustVanishAtOnce=*/exits.empty());  // see LeaveCameraView
}

// Returns the walk home. WalkTo clears the position to which the character returns, so this sets it again.
Routine WalkHome(CharacterInstance& character, Vec3 home) {
  constexpr float kMaxSeconds = 4;
  Routine walk = character.WalkTo(home, kMaxSeconds);
  character.Movement.returnPosition = home;
  return walk;
}

Routine WaitAndWalkHome(MoveOrder order, Vec3 home, float secondsBeforeWalk) {
  co_await NextFrame{};  // until BringBackIntoCameraView has reserved a place for every character
  co_await Seconds{secondsBeforeWalk};
  if (!order.IsCancelled()) co_await WalkHome(order.Character(), home);
}

void StartWalkHome(CharacterInstance& character, Vec3 home, float secondsBeforeWalk) {
  CharacterPropManager& props = *character.PropManager;
  if (!props.ComesFor.empty()) props.SpawnProp(props.ComesFor);
  const MoveOrder order = character.Movement.StartNewOrder();
  character.Movement.MarkCurrentOrderAsWalk();  // the character counts as walking even before it starts
  CoroutineDirector::StartCoroutine(WaitAndWalkHome(order, home, secondsBeforeWalk));
  // Set the return position again, because StartNewOrder has cleared it. LeaveCameraView needs it if the next
  // scene of the story begins before the character is back.
  character.Movement.returnPosition = home;
  character.Locomotion->ReservePlace(home);
}

// Shows a character whom LeaveCameraView has hidden. It fades in if the player can see it.
void ShowAtCurrentPosition(CharacterInstance& character) {
  character.ToggleShow(HasLeftCameraView(character) ? kAtOnce : kFadeSeconds);
}

void CancelLeaving(CharacterInstance& character) {
  character.Halt();
  character.Movement.returnPosition.reset();
  ShowAtCurrentPosition(character);
}

void PlaceExactlyAt(Vec3 place, CharacterInstance& character) {
  character.PlaceAt(place, /*fixToNavmesh=*/false);
}

// Returns the position from which the character walks back into the camera's view. This is its current
// position or, if the player would see the character appear there, the entrance.
Vec3 StartOfWalkBack(const CharacterInstance& character, Vec3 entrance) {
  const bool wouldPlayerSeeItAppear = character.IsHiddenForStoryScene() && !HasLeftCameraView(character);
  return wouldPlayerSeeItAppear ? entrance : character.Self().WorldPosition();
}

// Lets the character walk from `start` to `home` if the player can see it arrive and a path leads there.
// Otherwise, it is placed at `home`.
void WalkOrTeleportHome(CharacterInstance& character, Vec3 start, Vec3 home, float secondsBeforeWalk) {
  const bool canPlayerSeeHome = CharacterInstance::IsInPicture(home);
  const bool walksHome = canPlayerSeeHome && CharacterInstance::GetWalkPath(home, start);
  const bool wouldPlayerSeeItAppear = canPlayerSeeHome && !walksHome;
  const float fadeInSeconds = wouldPlayerSeeItAppear ? kFadeSeconds : kAtOnce;
  character.ToggleShow(fadeInSeconds);
  PlaceExactlyAt(walksHome ? start : home, character);
  if (walksHome) StartWalkHome(character, home, secondsBeforeWalk);
}

}  // namespace

void LeaveCameraView(CharacterInstance& character, const std::vector<Vec3>& exits) {
  if (character.IsHiddenForStoryScene()) return;
  // Home() isn't always the current position: the character may still be on its way back after an earlier
  // scene.
  const Vec3 home = character.Home();
  character.Halt();
  CoroutineDirector::StartCoroutine(WalkOutAndHide(character.Movement.StartNewOrder(), exits));
  character.Movement.returnPosition = home;
}

void BringBackIntoCameraView(CharacterInstance& character, Vec3 entrance, float secondsBeforeWalk) {
  const std::optional<Vec3> positionBeforeLeaving = character.Movement.returnPosition;
  if (!positionBeforeLeaving) return ShowAtCurrentPosition(character);
  const Vec3 home =
      character.Locomotion->FindFreePlace(*positionBeforeLeaving, CharacterLocomotion::kStandingSpacing);
  const bool hasNotLeftYet = !character.IsHiddenForStoryScene() && character.IsVeryCloseTo(home);
  if (hasNotLeftYet) return CancelLeaving(character);
  WalkOrTeleportHome(character, StartOfWalkBack(character, entrance), home, secondsBeforeWalk);
}

}  // namespace Vantorel::Museum::Exits
