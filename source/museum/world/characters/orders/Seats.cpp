#include "museum/world/characters/orders/Seats.h"

#include "engine/base/MustHold.h"
#include "engine/navigation/Navigation.h"
#include "museum/world/Axes.h"
#include "museum/world/characters/pose/Footwork.h"
#include "utils/CoroutineDirector.h"
#include "utils/Tween.h"

namespace Vantorel::Museum::Seats {

using namespace Engine;
using namespace Zelbrook::Utils;

namespace {

constexpr float kNormalSpeed = 1;
constexpr float kMaxSecondsToWalkToSeat = 6, kMaxSecondsToWalkAway = 5;

// Movement of a character who sits down, as a curve from the place in front of the seat (0) to the seat (1):
// first a step back, and then, once the character has bent, onto the seat.
constexpr float kStepBack = 0.3f, kSecondsToSitDown = 1.54f;
KeyCurve StepBackAndSit() {
  constexpr float kStepStart = 0.05f, kStepEnd = 0.62f, kHasBent = 0.84f;  // seconds
  constexpr float kFractionOfStep = kStepBack / (kStepBack + kFeetToSeatDistance);
  return KeyCurve({{kStepStart / kSecondsToSitDown, 0},
                   {kStepEnd / kSecondsToSitDown, kFractionOfStep},
                   {kHasBent / kSecondsToSitDown, kFractionOfStep},
                   {1, 1}});
}

// Returns the place in front of a seat where a character turns round before sitting down. If there is room,
// the place is far enough from the seat for a step backwards after the turn.
Vec3 PlaceInFrontOf(Vec3 seat, Vec3 forward) {
  constexpr float kSearchRadius = 0.15f;
  const Vec3 near = seat + forward * kFeetToSeatDistance, far = near + forward * kStepBack;
  const bool hasRoom =
      World::Current().Get<Navigation>().NearestPoint(Horizontal(far), kSearchRadius).has_value();
  return hasRoom ? far : near;
}

// The second half of SitDown: turns the character's back to the seat and lets it sit down. If
// `isInFrontOfSeat` is false, the character sits down where it stands.
Routine TurnAndSit(Ref<CharacterInstance> character, MoveOrder order, Vec3 seat,
                   std::optional<float> yawOnSeat, float heightAboveSeat, bool isInFrontOfSeat) {
  constexpr float kDegreesToStartSitting = 60;
  const auto turnOfBody = CoroutineDirector::StartCoroutine(
      yawOnSeat ? character->TweenRotation(*yawOnSeat, /*skipTween=*/false) : Routine());
  const auto mustTurnFurther = [&] {
    return isInFrontOfSeat && character && turnOfBody.Running() &&
           DegreesBetween(character->Self().WorldRotation(), FromYaw(*yawOnSeat)) > kDegreesToStartSitting;
  };
  while (mustTurnFurther()) co_await NextFrame{};
  if (order.IsCancelled()) co_return;

  const Vec3 feet = character->Self().WorldPosition();
  const Vec3 placeToSit = isInFrontOfSeat ? seat : feet;
  const Vec3 end = placeToSit + Vec3(0, heightAboveSeat, 0);
  const auto movementOntoSeat = CoroutineDirector::StartCoroutine(
      character->TweenPosition(feet, end, kSecondsToSitDown, StepBackAndSit()));
  order = character->Movement.CurrentOrder();
  co_await character->Animation->PlayAnimation("SitDown", /*skipIfNotIdle=*/false);
  co_await movementOntoSeat.AwaitFinish();
  const bool isOnSeatOrWasCancelled = order.IsCancelled() || order.Character().IsVeryCloseTo(end);
  MustHold(isOnSeatOrWasCancelled);
  co_await turnOfBody.AwaitFinish();
}

// Only animals have no Footwork.
bool IsAnimal(const CharacterInstance& character) {
  return !character.Self().Get<Footwork>();
}

// Moves an animal from its seat straight to the destination.
Routine MoveAnimalTo(Vec3 destination, CharacterInstance& animal) {
  constexpr float kSeconds = 0.5f;
  return animal.TweenPosition(animal.Self().WorldPosition(), destination, kSeconds);
}

// Lets the character walk straight to the destination. The character must already stand on the floor in front
// of its seat.
Routine WalkAwayTo(Vec3 destination, CharacterInstance& character) {
  const Vec3 here = character.Self().WorldPosition();
  return character.WalkPathAsync(Path({here, destination}), kNormalSpeed, kMaxSecondsToWalkAway);
}

// Lowers a character who has stood up but is still at the height of the seat.
Routine LowerToFloor(CharacterInstance& character, float seatHeight) {
  constexpr float kSeconds = 0.26f;
  if (seatHeight == 0) return {};
  const Vec3 here = character.Self().WorldPosition();
  return character.TweenPosition(here, here - kUp * seatHeight, kSeconds);
}

}  // namespace

Routine SitDown(Ref<CharacterInstance> character, Vec3 seat, std::optional<float> yawOnSeat,
                float heightAboveSeat) {
  constexpr float kMinDistance = 0.1f, kMaxDistance = 1.8f, kMaxDistanceFromPlace = 0.6f;
  constexpr int kMaxAttempts = 4;
  constexpr double kSecondsBetweenAttempts = 1;
  const float distance = glm::length(Horizontal(seat - character->Self().WorldPosition()));
  const bool isNearSeat = distance > kMinDistance && distance < kMaxDistance;
  const bool stepsInFrontOfSeat = yawOnSeat && !IsAnimal(*character) && isNearSeat;
  const Vec3 placeInFront = PlaceInFrontOf(seat, FromYaw(yawOnSeat.value_or(0)) * kForward);
  const auto stepInFront = [&] {
    const Vec3 start = character->Self().WorldPosition();
    const Path path({start, {placeInFront.x, start.y, placeInFront.z}});
    return character->WalkPathAsync(path, kNormalSpeed, kMaxSecondsToWalkToSeat);
  };
  if (stepsInFrontOfSeat) {
    // The character may first have to end an animation. It can get another order during this time.
    const MoveOrder orderBeforeWalk = character->Movement.CurrentOrder();
    co_await MoveOrders::PrepareForWalk(orderBeforeWalk, seat.y);
    if (orderBeforeWalk.IsCancelled()) co_return;
  }
  Routine walk = stepsInFrontOfSeat ? stepInFront() : character->WalkTo(seat, kMaxSecondsToWalkToSeat);
  MoveOrder order = character->Movement.CurrentOrder();
  co_await std::move(walk);

  const auto hasArrived = [&] {
    const float remaining = glm::length(Horizontal(placeInFront - character->Self().WorldPosition()));
    return !stepsInFrontOfSeat || remaining < kMaxDistanceFromPlace;
  };
  for (int attempt = 1; attempt < kMaxAttempts && !order.IsCancelled() && !hasArrived(); ++attempt) {
    // Probably, another character is in the way. Give that character time to move.
    co_await Seconds{kSecondsBetweenAttempts};
    if (order.IsCancelled()) co_return;
    walk = stepInFront();
    order = character->Movement.CurrentOrder();
    co_await std::move(walk);
  }
  if (!order.IsCancelled())
    co_await TurnAndSit(character, order, seat, yawOnSeat, heightAboveSeat, stepsInFrontOfSeat);
}

Routine GetUp(Ref<CharacterInstance> character, std::optional<Vec3> destination, float seatHeight) {
  const bool isAnimal = IsAnimal(*character);
  const bool walksToDestination = destination && !isAnimal;
  const bool isStillOnWayToSeat = !character->Animation->IsSitting();
  if (walksToDestination && isStillOnWayToSeat) {
    co_await character->WalkTo(*destination, kMaxSecondsToWalkAway);
    co_return;
  }
  character->Halt();  // ends an order to sit down that has just been given
  if (walksToDestination) StartMovingToFloorInFrontOfSeat(*character, destination->y);
  if (destination) character->Locomotion->ReservePlace(*destination);
  const MoveOrder haltOrder = character->Movement.CurrentOrder();
  co_await character->Animation->PlayAnimation("StandUp", /*skipIfNotIdle=*/false);
  const bool hasReceivedNewOrder = haltOrder.IsCancelled();
  if (hasReceivedNewOrder) co_return;
  if (!destination)
    co_await LowerToFloor(*character, seatHeight);
  else if (isAnimal)
    co_await MoveAnimalTo(*destination, *character);
  else
    co_await WalkAwayTo(*destination, *character);
}

void StartMovingToFloorInFrontOfSeat(CharacterInstance& character, float floorHeight) {
  constexpr double kSeconds = 0.9;
  MustHold(character.Animation->IsSitting());
  const Vec3 seat = character.Self().WorldPosition();
  Vec3 end = seat + character.Self().Forward() * kFeetToSeatDistance;
  end.y = floorHeight;
  const auto move = [=, order = character.Movement.CurrentOrder()](float fraction) {
    if (!order.IsCancelled()) order.Character().MoveTo(Mix(seat, end, fraction), /*fixToNavmesh=*/false);
  };
  World::Current().routines.Start(Tween::Start(kSeconds, move, {}, Ease::Linear));
}

}  // namespace Vantorel::Museum::Seats
