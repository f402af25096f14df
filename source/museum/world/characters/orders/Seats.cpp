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

constexpr float kLongestWalkToSeat = 6, kLongestWalk = 5;

// Movement of a character who sits down, as a curve from the place in front of the seat (0) to the seat (1):
// first a step back, and then, once the character has bent, onto the seat.
constexpr float kStepBack = 0.3f, kSecondsToSitDown = 1.54f;
KeyCurve BackOntoSeat() {
  constexpr float kBegins = 0.05f, kHasStepped = 0.62f, kHasBent = 0.84f;
  constexpr float kShare = kStepBack / (kStepBack + kFeetToSeatDistance);
  return KeyCurve({{kBegins / kSecondsToSitDown, 0},
                   {kHasStepped / kSecondsToSitDown, kShare},
                   {kHasBent / kSecondsToSitDown, kShare},
                   {1, 1}});
}

// Returns where the character turns round in front of the seat. If there is room, this place is one step
// further away, for the step back.
Vec3 PlaceBefore(Vec3 seat, Vec3 forward) {
  constexpr float kBesideIt = 0.15f;
  const Vec3 near = seat + forward * kFeetToSeatDistance, far = near + forward * kStepBack;
  return World::Current().Get<Navigation>().NearestPoint(Level(far), kBesideIt) ? far : near;
}

}  // namespace

Routine SitDown(Ref<CharacterInstance> character, Vec3 seat, std::optional<float> heading, float height) {
  constexpr float kBeside = 1.8f, kThere = 0.1f, kHalfTurned = 60, kInReach = 0.6f;
  constexpr int kTries = 4;
  constexpr double kSecondsUntilItIsFree = 1;
  const float distance = glm::length(Level(seat - character->Self().WorldPosition()));
  const bool isBeside =
      heading && character->Self().Get<Footwork>() && distance > kThere && distance < kBeside;
  const Vec3 before = PlaceBefore(seat, FromYaw(heading.value_or(0)) * kForward);
  const auto stepBeforeIt = [&] {
    const Vec3 start = character->Self().WorldPosition();
    return character->WalkPathAsync(Path({start, {before.x, start.y, before.z}}), 1, kLongestWalkToSeat);
  };
  if (isBeside) {  // the character may still be in an animation, and get another order meanwhile
    const MoveOrder waiting(*character);
    co_await MoveOrders::PrepareForWalk(waiting, seat.y);
    if (!waiting) co_return;
  }
  Routine way = isBeside ? stepBeforeIt() : character->WalkTo(seat, 1, kLongestWalkToSeat, 1, 1);
  MoveOrder errand(*character);
  co_await std::move(way);
  const auto isInReach = [&] {
    return !isBeside || glm::length(Level(before - character->Self().WorldPosition())) < kInReach;
  };
  for (int tries = 1; tries < kTries && errand && !isInReach(); ++tries) {  // another character is in the way
    co_await Seconds{kSecondsUntilItIsFree};
    if (!errand) co_return;
    way = stepBeforeIt();
    errand = MoveOrder(*character);
    co_await std::move(way);
  }
  if (!errand) co_return;  // the character has got another order

  const auto turning =
      CoroutineDirector::StartCoroutine(heading ? character->TweenRotation(*heading, false) : Routine());
  while (isBeside && character && turning.Running() &&
         DegreesBetween(character->Self().WorldRotation(), FromYaw(*heading)) > kHalfTurned)
    co_await NextFrame{};
  if (!errand) co_return;
  const Vec3 feet = character->Self().WorldPosition();
  const Vec3 goal = (isBeside ? seat : feet) + Vec3(0, height, 0);
  const auto sinking = CoroutineDirector::StartCoroutine(
      character->TweenPosition(feet, goal, kSecondsToSitDown, BackOntoSeat()));
  errand = MoveOrder(*character);
  co_await character->Animation->PlayAnimation("SitDown", false);
  co_await sinking.AwaitFinish();
  MustHold(!errand || errand->IsVeryCloseTo(goal));  // a sitting character must be on its seat
  co_await turning.AwaitFinish();
}

Routine GetUp(Ref<CharacterInstance> character, std::optional<Vec3> goal, float height) {
  constexpr float kSecondsToStep = 0.5f, kSecondsToLeap = 0.26f;
  const bool walks = goal && character->Self().Get<Footwork>();
  if (walks && !character->Animation->IsSitting()) {  // the character hasn't sat down yet
    co_await character->WalkTo(*goal, 1, kLongestWalk, 1, 1);
    co_return;
  }
  character->Halt();  // ends an order to sit down that has just been given
  if (walks) Leave(*character, goal->y);
  const MoveOrder gettingUp(*character);
  if (goal) character->Locomotion->ReservePlace(*goal);
  co_await character->Animation->PlayAnimation("StandUp", false);
  if (!gettingUp) co_return;
  const Vec3 here = gettingUp->Self().WorldPosition();
  if (walks)
    co_await gettingUp->WalkPathAsync(Path({here, *goal}), 1, kLongestWalk);
  else if (goal)
    co_await gettingUp->TweenPosition(here, *goal, kSecondsToStep);
  else if (height != 0)
    co_await gettingUp->TweenPosition(here, here - kUp * height, kSecondsToLeap);
}

void Leave(CharacterInstance& character, float floor) {
  constexpr double kSeconds = 0.9;
  MustHold(character.Animation->IsSitting());
  const Vec3 seat = character.Self().WorldPosition(),
             step = seat + character.Self().Forward() * kFeetToSeatDistance;
  const auto move = [=, self = MoveOrder(character), before = Vec3(step.x, floor, step.z)](float share) {
    if (self) self->MoveTo(Mix(seat, before, share), false);
  };
  World::Current().routines.Start(Tween::Start(kSeconds, move, {}, Ease::Linear));
}

}  // namespace Vantorel::Museum::Seats
