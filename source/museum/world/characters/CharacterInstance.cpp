#include "museum/world/characters/CharacterInstance.h"

#include "engine/navigation/Navigation.h"
#include "engine/space/Camera.h"
#include "engine/space/RayCast.h"
#include "museum/world/AtExit.h"
#include "museum/world/Axes.h"
#include "museum/world/characters/pose/Footwork.h"
#include "museum/world/characters/work/AtWork.h"
#include "museum/world/furnishing/ObjectPlacement.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::Tween;

namespace {

constexpr float kVeryClose = 0.2f, kShortestWalk = 0.25f, kNearEnough = 2;
constexpr float kSlowestWalk = 0.5f, kFastestWalk = 2;
constexpr float kTeleportFade = 0.5f;
// Largest angle in degrees between the direction in which a character faces and the camera, by what the
// character does.
constexpr float kWhileTheyTalk = 30, kWhileTheyLook = 40, kWhileTheyWork = 68, kWhileTheyRest = 75;
constexpr float kWhileTheyRepair = 110;
constexpr float kLongestEntrance = 2.5f;
constexpr float kSpareSeconds = 4;       // a walk may exceed its estimated duration by this time
constexpr float kLeastSecondsSaved = 1;  // a walk is shortened only if that saves more time

}  // namespace

void CharacterInstance::OnCreate() {
  CharacterLook::OnCreate();
  LastPlacedTime = GameClock().now;
  Animation = Self().Get<CharacterAnimationManager>();
  Locomotion = Self().Get<CharacterLocomotion>();
  PropManager = Self().Get<CharacterPropManager>();
  if (!PropManager) PropManager = Self().Add<CharacterPropManager>();
  FacialExpressions = Self().Get<CharacterFacialExpressions>();
  Glow = Self().Get<CharacterGlowV2>();
  if (Glow) Glow->SetEnabled(false);
  Locomotion->Teleport = [this](Vec3 place) { return Teleport(MoveOrder(*this), place, true); };
  if (Self().Get<Footwork>())
    Locomotion->TurnBeforeWalk = [this](const Quat& rotation) { return facing_.TurnBeforeWalk(rotation); };
  SpaceNode& trigger = Self().AddChild("Trigger");
  auto& sphere = trigger.Add<SphereCollider>();
  sphere.isTrigger = sphere.setsOffTriggers = true;
  trigger.SetLocalPosition(kUp * sphere.radius);
}

void CharacterInstance::MoveTo(Vec3 pos, bool fixToNavmesh) {
  constexpr float kFromAbove = 5, kReach = 10, kLeap = 0.5f;
  if (fixToNavmesh)
    pos = World::Current().Get<Navigation>().NearestPoint(pos + kUp * kFromAbove, kReach).value_or(pos);
  // Otherwise the character would return to where it stood before it made way for another one.
  if (Locomotion->IsSteppingAside()) Locomotion->CancelWalk(true);
  const bool leaps = glm::distance(pos, Self().WorldPosition()) > kLeap;
  Self().SetWorldPosition(pos);
  MarkActive();
  if (!leaps) return;
  LastPlacedTime = GameClock().now;
  CheckRoom();  // otherwise the character would be too bright for a moment in a dark room
}

void CharacterInstance::PlaceAt(Vec3 pos, bool fixToNavmesh) {
  Halt();
  Movement.Forget();
  MoveTo(pos, fixToNavmesh);
}

bool CharacterInstance::IsVeryCloseTo(Vec3 pos) const {
  return glm::length(Level(pos - Self().WorldPosition())) < kVeryClose;
}

// Fades the character out, and in again when the routine ends. AtExit does this even if the script is
// stopped, so the character doesn't stay invisible.
Routine CharacterInstance::Vanish(float seconds) {
  const Ref self(*this);
  const AtExit reappear([&] {
    if (self) self->FadeIn(seconds);
  });
  FadeOut(seconds);
  co_await Seconds{seconds};
}

bool CharacterInstance::IsInPicture(Vec3 place, Vec2 margin) {
  constexpr float kHalfHerHeight = 0.9f;
  if (!Camera::Main()) return false;
  const Vec2 seen(Camera::Main()->WorldToViewport(place + kUp * kHalfHerHeight));
  return seen == glm::clamp(seen, margin, 1.f - margin);
}

bool CharacterInstance::IsHiddenByFurnitureAt(Vec3 place, float lowest) const {
  constexpr float kReach = 12;
  // Offsets to the right, and upwards as a fraction of the eye height.
  constexpr std::array<Vec2, 4> kLegsHandsAndFace{{{0, 0.2f}, {-0.25f, 0.6f}, {0.25f, 0.6f}, {0, 1}}};
  const Vec3 towardsUs = DirectionOf(-kViewAxis);
  const auto isHidden = [&](Vec2 point) {
    if (point.y < lowest) return false;
    const Ray lookTarget{place + point.x * kViewRight + point.y * CharacterData.EyeHeight * kUp, towardsUs};
    return std::ranges::any_of(CastRayThrough(lookTarget, kReach, MaskOf(ObjectPlacement::kLayer)),
                               [&](const RayHit& hit) {
                                 const auto* thing = hit.collider->Self().Get<ObjectPlacement>();
                                 return !thing || thing->IsInSight(lookTarget);
                               });
  };
  return std::ranges::any_of(kLegsHandsAndFace, isHidden);
}

Vec3 CharacterInstance::Destination() const {
  if (Movement.home) return *Movement.home;
  return HasWalkOrder() ? Locomotion->CurrentDestination : Locomotion->End();
}

Routine CharacterInstance::TeleportTo(Vec3 pos, bool fixToNavmesh) {
  Halt();
  // A character who is already there isn't moved to the floor, such as the cat in its box.
  fixToNavmesh = fixToNavmesh && !IsVeryCloseTo(pos);
  if (!IsInPicture(Self().WorldPosition()) && !IsInPicture(pos)) {
    PlaceAt(pos, fixToNavmesh);
    return {};
  }
  // Without fixToNavmesh, the position can be outside the navigation mesh, and a walking character would stop
  // at the edge of the mesh.
  if (fixToNavmesh && GetWalkPath(pos)) return WalkTo(pos, 1, kLongestEntrance, 1, 1);
  return GetOver(Movement.Begin(), pos, fixToNavmesh);
}

Routine CharacterInstance::GetOver(MoveOrder self, Vec3 place, bool fixToNavmesh) {
  constexpr float kLongestLeap = 2, kHeight = 0.4f;
  constexpr double kSecondsToCrouch = 0.2, kSeconds = 0.45;
  constexpr char kLeap[] = "leap";
  if (!self) co_return;
  self->Locomotion->Reserve(place);
  const Vec3 start = self->Self().WorldPosition();
  if (!self->IsVeryCloseTo(place) && glm::distance(start, place) < kLongestLeap) {
    self->facing_.TurnTo(LookAlong(Level(place - start)), false);
    const Ref animator = self->Animation->Animator;
    animator->Trigger(kLeap);
    const AtExit land([&] {
      if (animator) animator->ForgetTrigger(kLeap);
    });
    co_await Seconds{kSecondsToCrouch};
    const auto leap = [=](float share) {
      if (self) self->MoveTo(Mix(start, place, share) + kUp * 4.f * kHeight * share * (1 - share), false);
    };
    co_await Tween::Start(kSeconds, leap, {}, Ease::Linear);
  }
  co_await Teleport(self, place, fixToNavmesh);
}

Routine CharacterInstance::Teleport(MoveOrder self, Vec3 place, bool fixToNavmesh) {
  const bool fades = self && !self->IsVeryCloseTo(place);
  if (fades) co_await self->Vanish(kTeleportFade);
  if (self) self->MoveTo(place, fixToNavmesh);
  if (self && fades) co_await Seconds{kTeleportFade};
}

Routine CharacterInstance::TweenPosition(Vec3 start, Vec3 end, float seconds, Curve curve) {
  Halt();
  return Slide(Movement.Begin(), start, end, seconds, std::move(curve));
}

Routine CharacterInstance::Slide(MoveOrder self, Vec3 start, Vec3 end, float seconds, Curve curve) {
  constexpr double kLongestWait = 1.5;
  constexpr float kShortestSlide = 0.1f;
  const double patientUntil = GameClock().now + kLongestWait;
  if (self) self->Locomotion->Reserve(end);
  co_await Until([&] {  // wait for a character who is walking past
    const auto* other = self && !self->IsVeryCloseTo(end) ? self->Locomotion->FindCharacterAt(end) : nullptr;
    return !other || other->Idle() || !GameClock().IsBefore(patientUntil);
  });
  const Ref<CharacterLocomotion> legs = self ? self->Locomotion : nullptr;
  // Otherwise the character would return to where it stood before it made way.
  if (legs && legs->IsSteppingAside()) {
    legs->CancelWalk(true);
    legs->Reserve(end);
    start = self->Self().WorldPosition();
  }
  const AtExit stand([&] {
    if (legs) legs->StepOnTheSpot(0);
  });
  const float pace = glm::length(Level(end - start)) / std::max(seconds, kShortestSlide);
  const auto move = [&](Vec3 place) {
    if (!self) return;
    self->MoveTo(place, false);
    legs->StepOnTheSpot(std::min(pace, legs->WalkSpeed));
  };
  co_await Tween::Start(seconds, start, end, move, {}, curve);
}

void CharacterInstance::LookTowards(Vec3 target, bool instant) {
  constexpr float kSecondsOfALook = 5, kHeightOfThings = 0.5f;
  const Vec3 offset = target - Self().WorldPosition();
  if (DirectionOf(Level(offset)) == Vec3(0)) return;
  Movement.lookTarget = target;
  if (!Animation->LookAt) Animation->GlanceAt(Self(), offset + kUp * kHeightOfThings, kSecondsOfALook);
  facing_.TurnTo(TowardsCamera(offset, kWhileTheyLook), instant);
}

void CharacterInstance::TurnPartlyToCamera() {
  facing_.TurnTo(TowardsCamera(Self().Forward(), kWhileTheyLook), false);
}

void CharacterInstance::TurnBodyToCamera() {
  const Vec3 towards =
      Animation->LookAt ? Animation->LookAt->WorldPosition() + Animation->LookOffset - Self().WorldPosition()
                        : Self().Forward();
  facing_.TurnTo(TowardsCamera(towards, kWhileTheyTalk), false);
}

Routine CharacterInstance::TweenRotate(bool instant, Quat targetRotation) {
  facing_.TurnTo(targetRotation, instant);
  co_await facing_.Turning();
}

std::optional<Path> CharacterInstance::GetWalkPath(Vec3 dest, Vec3 start) {
  auto path = Path::GetNavmeshPath(start, dest, false);
  if (path && glm::distance(path->GetPointAtFraction(1), dest) > kNearEnough) path.reset();
  return path;
}

std::shared_ptr<Waitable> CharacterInstance::BeginWalk(const Path& path, float speed, float maxDuration) {
  MarkActive();
  facing_.Stop();
  return Locomotion->FollowWalkPath(path.ConformedToNavmesh(), speed, maxDuration);
}

Routine CharacterInstance::WalkPathAsync(std::optional<Path> path, float normalizedSpeed, float maxDuration) {
  return path ? WalkPath(Movement.Begin(), std::move(*path), normalizedSpeed, maxDuration) : Routine();
}

Routine CharacterInstance::WalkPath(MoveOrder self, Path path, float speed, float maxDuration) {
  if (!self) co_return;
  co_await self->BeginWalk(path, speed, maxDuration);
  if (self) self->Arrive();
}

void CharacterInstance::Arrive() {
  if (Movement.lookTarget) return LookTowards(*Movement.lookTarget, false);
  facing_.TurnTo(TowardsCamera(Self().Forward(), kWhileTheyRest), false);
}

Routine CharacterInstance::WalkTo(Vec3 destination, float normalizedSpeed, float maxDuration,
                                  float teleportStartWalkTime, float teleportEndWalkTime) {
  const float speed = std::clamp(normalizedSpeed, kSlowestWalk, kFastestWalk);
  return Walk(Movement.Begin(),
              {destination, speed, maxDuration, teleportStartWalkTime, teleportEndWalkTime});
}

Routine CharacterInstance::Walk(MoveOrder self, WalkOrder order) {
  if (!self) co_return;
  self->Movement.BeginWalk();
  const AtExit arrive([&] {
    if (self) self->Movement.EndWalk();
  });
  self->Locomotion->CurrentDestination = order.destination;
  co_await MoveOrders::GetReady(self, order.destination.y);
  if (!self) co_return;

  const auto path = self->GetWalkPath(order.destination);
  if (!path || path->Length() < kShortestWalk) {
    self->Locomotion->CancelWalk(true);
    // If no path leads to the destination but the character is already there, for example in a basket, it
    // stays.
    if (!path && !self->IsVeryCloseTo(order.destination)) co_await GetOver(self, order.destination, true);
    co_return;
  }
  // For one or two steps, the character moves sideways or backwards instead of turning round.
  constexpr float kStepOrTwo = 1, kDetour = 1.05f, kPace = 1.5f;
  const Vec3 here = self->Self().WorldPosition(), end = path->GetPointAtFraction(1);
  if (path->Length() < std::min(kStepOrTwo, kDetour * glm::distance(here, end))) {
    self->Locomotion->CancelWalk(true);  // otherwise an earlier walk would continue afterwards
    co_await Slide(self, here, end, path->Length() / kPace, {});
    co_return;
  }
  const float estimate = self->Locomotion->EstimatePathWalkTime(order.speed, *path);
  const bool isTooLong = order.maxDuration >= 0 && estimate > order.maxDuration &&
                         estimate > order.startSeconds + order.endSeconds + kLeastSecondsSaved;
  co_await (isTooLong ? WalkShortened(self, order, *path, estimate)
                      : WalkPath(self, *path, order.speed, estimate + kSpareSeconds));
}

// Walks the visible parts of the path, faster if necessary, and skips the part between them.
Routine CharacterInstance::WalkShortened(MoveOrder self, WalkOrder order, Path path, float estimate) {
  constexpr float kStride = 0.2f;
  const auto placeAfter = [&](float seconds) { return path.GetPointAtFraction(seconds / estimate); };
  const auto speedFor = [&](float seconds) {
    return std::clamp(order.speed * seconds / std::max(order.maxDuration, kStride), order.speed,
                      kFastestWalk);
  };
  float gone = IsInPicture(placeAfter(0)) ? order.startSeconds : 0;
  while (gone < estimate && IsInPicture(placeAfter(gone))) gone += kStride;
  if (const auto firstLeg = self->GetWalkPath(placeAfter(gone)); firstLeg && gone > 0) {
    self->BeginWalk(*firstLeg, speedFor(gone), gone + kSpareSeconds);
    const auto isLeftBehind = [&] {  // the camera has moved on and no longer shows the character
      return gone < estimate && !IsInPicture(self->Self().WorldPosition());
    };
    co_await Until([&] { return !self || self->Locomotion->Idle() || isLeftBehind(); });
    if (self) self->MarkActive();
  }
  if (!self || gone >= estimate) co_return;

  float back = estimate - order.endSeconds;
  while (back > gone &&
         (IsInPicture(placeAfter(back)) || self->Locomotion->FindCharacterAt(placeAfter(back))))
    back -= kStride;
  if (back > gone) self->MoveTo(placeAfter(back), true);
  self->SetRotation(LookAlong(Level(order.destination - self->Self().WorldPosition())));
  if (const auto lastLeg = self->GetWalkPath(order.destination)) {
    co_await WalkPath(self, *lastLeg, speedFor(estimate - back), estimate + kSpareSeconds);
  } else {
    self->Locomotion->CancelWalk(true);
    co_await GetOver(self, order.destination, true);
  }
}

Routine CharacterInstance::Play(Ref<CharacterInstance> self, std::string animationName, bool skipIfNotIdle) {
  constexpr double kSecondsBetweenLooks = 0.1;
  const auto isWalking = [&] { return self && !self->Locomotion->Idle(); };
  if (skipIfNotIdle && isWalking()) co_return;
  while (isWalking()) co_await Seconds{kSecondsBetweenLooks};
  if (self) co_await self->PropManager->WaitForTool(animationName);
  if (!self) co_return;
  self->MarkActive();
  self->Animation->StopReaction();  // a reaction to a spoken line would hide most of the animation
  auto* work = self->Self().Get<AtWork>();
  // The player must see work on furniture, and the character looks at it.
  if (work && work->IsWork(animationName)) {
    self->Animation->StopLooking();
    const Vec3 here = self->Self().WorldPosition(),
               thing = self->Movement.lookTarget.value_or(here + self->Self().Forward());
    const auto approach = work->StepUp(thing, animationName);
    const bool facesIt = approach && work->IsRestoring();
    self->facing_.TurnTo(facesIt ? TowardsCamera(approach->towards, kWhileTheyRepair)
                                 : TowardsCamera(thing - here, kWhileTheyWork),
                         false);
    co_await Seconds{approach ? approach->seconds : 0};
    if (self && facesIt) co_await self->facing_.Turning();
    if (!self) co_return;
  }
  co_await self->Animation->PlayAnimation(animationName, skipIfNotIdle);
}

}  // namespace Vantorel::Museum
