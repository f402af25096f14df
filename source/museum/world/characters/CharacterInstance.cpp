/*
 * Moves a character through the museum by walking, jumping, sliding or fading, and turns its body.
 * The movement routines run under a MoveOrder and test after their waits whether it has been
 * cancelled, so a newer movement can replace an older one at any time. A walk goes from WalkTo
 * through Walk to WalkOrTeleport, which chooses between steps, a full walk, a walk with a skipped
 * middle, and a jump or teleport. MoveTo sets the position for all movements except those that
 * Locomotion makes itself. Play waits until a walk has ended before it starts an animation.
 */
#include "museum/world/characters/CharacterInstance.h"

#include "engine/navigation/Navigation.h"
#include "engine/space/Camera.h"
#include "engine/space/RayCast.h"
#include "museum/world/Axes.h"
#include "museum/world/ScopeExit.h"
#include "museum/world/characters/pose/Footwork.h"
#include "museum/world/characters/work/AtWork.h"
#include "museum/world/furnishing/ObjectPlacement.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::Tween;

namespace {

constexpr float kVeryCloseDistance = 0.2f, kMinWalkLength = 0.25f, kMaxDistanceFromGoal = 2;
constexpr float kMinWalkSpeed = 0.5f, kMaxWalkSpeed = 2;
constexpr float kTeleportFadeSeconds = 0.5f;
// Largest angle in degrees by which a character turns away from the camera during each activity.
constexpr float kDegreesWhileTalking = 30, kDegreesWhileLooking = 40, kDegreesWhileWorking = 68,
                kDegreesWhileResting = 75;
// This is more than 90, so a character who restores something may turn its back partly to the
// camera.
constexpr float kDegreesWhileRestoring = 110;
constexpr float kMaxSecondsToWalk = 2.5f;
// Values for the parameter fixToNavmesh.
constexpr bool kFixToNavmesh = true, kExactPosition = false;
constexpr float kExtraSeconds = 4;     // a walk may exceed its estimated duration by this time
constexpr float kMinSecondsSaved = 1;  // if skipping a part of the path saves less, the whole path is walked

void AddSphereThatSetsOffTriggers(SpaceNode& character) {
  SpaceNode& node = character.AddChild("Trigger");
  auto& sphere = node.Add<SphereCollider>();
  sphere.isTrigger = true;
  sphere.setsOffTriggers = true;
  // The centre is raised by the radius, so the sphere rests on the floor at the character's feet.
  node.SetLocalPosition(kUp * sphere.radius);
}

// Returns whether furniture or another obstacle hides the point from the camera.
bool IsHiddenFromCamera(Vec3 point) {
  constexpr float kMaxDistance = 12;
  const Ray towardsCamera{point, DirectionOf(-kViewAxis)};
  // A hit on the collider of furniture counts only if IsHitBy confirms it, so the first hit alone
  // wouldn't settle the question. A collider without ObjectPlacement counts at once.
  const auto hidesPoint = [&](const RayHit& hit) {
    const auto* furniture = hit.collider->Self().Get<ObjectPlacement>();
    const bool isSolidObstacle = !furniture;
    return isSolidObstacle || furniture->IsHitBy(towardsCamera);
  };
  return std::ranges::any_of(CastRayForAllHits(towardsCamera, kMaxDistance, MaskOf(ObjectPlacement::kLayer)),
                             hidesPoint);
}

Routine MoveAlongParabola(MoveOrder order, Vec3 start, Vec3 end, float height, double seconds) {
  const auto move = [=](float fraction) {
    // The factor 4 * fraction * (1 - fraction) is 0 at both ends and 1 in the middle. A height of
    // 0.4 gives 0.3 after a quarter of the way and 0.4 after half of it.
    const Vec3 offsetUpwards = kUp * 4.f * height * fraction * (1 - fraction);
    // The function holds a copy of the order and tests it on each call, so a cancelled order no
    // longer moves the character, even if the tween runs on. Fixing the place to the navigation
    // mesh would flatten the jump.
    if (!order.IsCancelled())
      order.Character().MoveTo(Mix(start, end, fraction) + offsetUpwards, kExactPosition);
  };
  return Tween::Start(seconds, move, {}, Ease::Linear);
}

}  // namespace

void CharacterInstance::OnCreate() {
  CharacterLook::OnCreate();
  LastPlacedTime = GameClock().now;
  // Must come before SetCallbacksOfLocomotion, which uses Locomotion.
  FindComponentsOfCharacter();
  if (Glow) Glow->SetEnabled(false);
  SetCallbacksOfLocomotion();
  AddSphereThatSetsOffTriggers(Self());
}

void CharacterInstance::FindComponentsOfCharacter() {
  Animation = Self().Get<CharacterAnimationManager>();
  Locomotion = Self().Get<CharacterLocomotion>();
  PropManager = Self().Get<CharacterPropManager>();
  // Only the prop manager is added if it is missing. Locomotion must already be on the node,
  // because its callbacks are set without a test.
  if (!PropManager) PropManager = Self().Add<CharacterPropManager>();
  FacialExpressions = Self().Get<CharacterFacialExpressions>();
  Glow = Self().Get<CharacterGlowV2>();
}

void CharacterInstance::SetCallbacksOfLocomotion() {
  // This teleport belongs to the order that is already running. A new order would cancel the walk
  // that asked for it.
  Locomotion->Teleport = [this](Vec3 place) {
    return MoveInstantlyOrWithFade(Movement.CurrentOrder(), place, kFixToNavmesh);
  };
  const bool canTurnOnSpot = Self().Get<Footwork>();
  if (canTurnOnSpot)
    Locomotion->TurnBeforeWalk = [this](const Quat& rotation) {
      return bodyTurner_.TurnBeforeWalk(rotation);
    };
}

void CharacterInstance::MoveTo(Vec3 pos, bool fixToNavmesh) {
  constexpr float kSearchHeight = 5, kSearchRadius = 10, kMaxStep = 0.5f;
  if (fixToNavmesh) {
    auto& navigation = World::Current().Get<Navigation>();
    // The search starts 5 units above pos and reaches 10, so straight down it finds floor as far
    // as 5 units below pos. If there is none, pos is used as it is.
    pos = navigation.NearestPoint(pos + kUp * kSearchHeight, kSearchRadius).value_or(pos);
  }
  const bool wouldWalkBackAfterSteppingAside = Locomotion->IsSteppingAside();
  if (wouldWalkBackAfterSteppingAside) Locomotion->StopWalking();
  // Must be compared before the position changes. Steps of up to 0.5, such as those of a slow
  // tween, don't count as being placed elsewhere, so they leave LastPlacedTime and the room alone.
  const bool isPlacedElsewhere = glm::distance(pos, Self().WorldPosition()) > kMaxStep;
  Self().SetWorldPosition(pos);
  UpdateTimeOfLastAction();
  if (!isPlacedElsewhere) return;
  LastPlacedTime = GameClock().now;
  UpdateRoom();  // otherwise the character would be too bright for a moment in a dark room
}

void CharacterInstance::PlaceAt(Vec3 pos, bool fixToNavmesh) {
  Halt();
  // Otherwise Destination would still report the old return position, and the next walk would end
  // with a turn to the old look target.
  Movement.ClearReturnPositionAndLookTarget();
  MoveTo(pos, fixToNavmesh);
}

bool CharacterInstance::IsVeryCloseTo(Vec3 pos) const {
  return glm::length(Horizontal(pos - Self().WorldPosition())) < kVeryCloseDistance;
}

// Fades the character out, and in again when the routine ends. ScopeExit does this even if the script is
// stopped, so the character doesn't stay invisible.
Routine CharacterInstance::FadeOutAndIn(float seconds) {
  // The character may be destroyed during the wait, hence the Ref. It has to be declared before
  // `reappear`, because locals are destroyed in reverse order and that function still reads it.
  const Ref character(*this);
  const ScopeExit reappear([&] {
    if (character) character->FadeIn(seconds);
  });
  FadeOut(seconds);
  co_await Seconds{seconds};
}

bool CharacterInstance::IsInPicture(Vec3 place, Vec2 margin) {
  constexpr float kHalfHeight = 0.9f;  // of a character
  if (!Camera::Main()) return false;
  const Vec2 inViewport(Camera::Main()->WorldToViewport(place + kUp * kHalfHeight));
  // Clamping changes only a point outside the range. With a margin of 0.1, x = 0.95 becomes 0.9,
  // so the comparison fails and the place doesn't count as in the picture.
  return inViewport == glm::clamp(inViewport, margin, 1.f - margin);
}

bool CharacterInstance::IsHiddenByFurnitureAt(Vec3 place, float ignoredLowerFractionOfBody) const {
  struct PointOfBody {
    float offsetToRight, fractionOfEyeHeight;
  };
  // With an EyeHeight of 1.5, the legs are tested at 0.3, the hands at 0.9 and the face at 1.5. An
  // ignored fraction of 0.5 leaves out only the legs. One hidden point is enough for the result.
  constexpr std::array<PointOfBody, 4> kLegsHandsAndFace{{{0, 0.2f}, {-0.25f, 0.6f}, {0.25f, 0.6f}, {0, 1}}};
  const auto isPointHidden = [&](PointOfBody point) {
    const bool isTooLowToMatter = point.fractionOfEyeHeight < ignoredLowerFractionOfBody;
    if (isTooLowToMatter) return false;
    return IsHiddenFromCamera(place + point.offsetToRight * kViewRight +
                              point.fractionOfEyeHeight * CharacterData.EyeHeight * kUp);
  };
  const bool isPartlyHidden = std::ranges::any_of(kLegsHandsAndFace, isPointHidden);
  return isPartlyHidden;
}

Vec3 CharacterInstance::Destination() const {
  if (Movement.returnPosition) return *Movement.returnPosition;
  // Walk sets CurrentDestination before its preparations, so a walk order reports its goal even
  // before Locomotion has a path to it.
  return HasWalkOrder() ? Locomotion->CurrentDestination : Locomotion->EndPosition();
}

Routine CharacterInstance::TeleportTo(Vec3 pos, bool fixToNavmesh) {
  Halt();
  // fixToNavmesh would move the sleeping cat out of its bed, because characters can't walk there. So
  // fixToNavmesh is ignored if the character is already at the position.
  const bool isAlreadyThere = IsVeryCloseTo(pos);
  fixToNavmesh = fixToNavmesh && !isAlreadyThere;
  // If either place is in the picture, the character goes there visibly. Otherwise PlaceAt moves
  // it during this call, and the returned routine is empty.
  const bool wouldPlayerSeeTeleport = IsInPicture(Self().WorldPosition()) || IsInPicture(pos);
  if (wouldPlayerSeeTeleport) return WalkOrJumpTo(pos, fixToNavmesh);
  PlaceAt(pos, fixToNavmesh);
  return {};
}

Routine CharacterInstance::WalkOrJumpTo(Vec3 place, bool fixToNavmesh) {
  // Without fixToNavmesh, the place can be outside the navigation mesh, and a walking character would stop at
  // the edge of the mesh.
  const bool canWalkThere = fixToNavmesh && GetWalkPath(place);
  if (canWalkThere) return WalkTo(place, kMaxSecondsToWalk);
  return JumpIfNearElseTeleport(Movement.StartNewOrder(), place, fixToNavmesh);
}

Routine CharacterInstance::JumpIfNearElseTeleport(MoveOrder order, Vec3 place, bool fixToNavmesh) {
  constexpr float kMaxJumpDistance = 2;
  if (order.IsCancelled()) co_return;
  order.Character().Locomotion->ReservePlace(place);
  const Vec3 start = order.Character().Self().WorldPosition();
  const bool canJump =
      !order.Character().IsVeryCloseTo(place) && glm::distance(start, place) < kMaxJumpDistance;
  if (canJump) co_await AnimateJumpTo(order, place);
  // After a completed jump the character is already there, so this doesn't fade and only sets the
  // final position, on the navigation mesh if requested. If the order was cancelled during the
  // jump, it does nothing.
  co_await MoveInstantlyOrWithFade(order, place, fixToNavmesh);
}

Routine CharacterInstance::AnimateJumpTo(MoveOrder order, Vec3 place) {
  constexpr float kJumpHeight = 0.4f;
  constexpr double kSecondsToCrouch = 0.2, kJumpSeconds = 0.45;
  constexpr char kJumpTrigger[] = "leap";
  CharacterInstance& character = order.Character();
  const Vec3 start = character.Self().WorldPosition();
  character.bodyTurner_.TurnTo(LookAlong(Horizontal(place - start)));
  const Ref animator = character.Animation->Animator;
  animator->Trigger(kJumpTrigger);
  // This also runs if the routine is stopped early, so a trigger that the animator hasn't used yet
  // can't cause a jump later.
  const ScopeExit clearTrigger([&] {
    if (animator) animator->ForgetTrigger(kJumpTrigger);
  });
  co_await Seconds{kSecondsToCrouch};
  co_await MoveAlongParabola(order, start, place, kJumpHeight, kJumpSeconds);
}

Routine CharacterInstance::MoveInstantlyOrWithFade(MoveOrder order, Vec3 place, bool fixToNavmesh) {
  const bool isFar = !order.IsCancelled() && !order.Character().IsVeryCloseTo(place);
  // The fade-in starts when FadeOutAndIn ends. The second wait below keeps the routine running
  // until the character is fully visible again.
  if (isFar) co_await order.Character().FadeOutAndIn(kTeleportFadeSeconds);
  if (!order.IsCancelled()) order.Character().MoveTo(place, fixToNavmesh);
  if (!order.IsCancelled() && isFar) co_await Seconds{kTeleportFadeSeconds};
}

Routine CharacterInstance::TweenPosition(Vec3 start, Vec3 end, float seconds, Curve curve) {
  Halt();
  return SlideTo(Movement.StartNewOrder(), start, end, seconds, std::move(curve));
}

Routine CharacterInstance::SlideTo(MoveOrder order, Vec3 start, Vec3 destination, float seconds,
                                   Curve curve) {
  if (!order.IsCancelled()) order.Character().Locomotion->ReservePlace(destination);
  co_await WaitWhileOtherCharacterPasses(destination, order);
  const bool hasSteppedAsideMeanwhile =
      !order.IsCancelled() && order.Character().Locomotion->IsSteppingAside();
  // The value of `start` is older than the wait. A character who has stepped aside now stands
  // elsewhere and would jump back to the old place first.
  if (hasSteppedAsideMeanwhile) {
    order.Character().Locomotion->StopWalking();
    order.Character().Locomotion->ReservePlace(destination);
    start = order.Character().Self().WorldPosition();
  }
  co_await MoveWithSteps(order, start, destination, seconds, std::move(curve));
}

Routine CharacterInstance::WaitWhileOtherCharacterPasses(Vec3 destination, MoveOrder order) {
  constexpr double kMaxSeconds = 1.5;
  const double deadline = GameClock().now + kMaxSeconds;
  // Only somebody who walks is waited for. A character who stands at the destination wouldn't
  // clear it soon, so the slide begins anyway, and after 1.5 seconds it begins in any case.
  const auto isOtherWalkingThrough = [&] {
    if (order.IsCancelled() || order.Character().IsVeryCloseTo(destination)) return false;
    const auto* other = order.Character().Locomotion->FindCharacterAt(destination);
    return other && !other->Idle();
  };
  co_await Until([&] { return !isOtherWalkingThrough() || !GameClock().IsInFuture(deadline); });
}

Routine CharacterInstance::MoveWithSteps(MoveOrder order, Vec3 start, Vec3 end, float seconds, Curve curve) {
  constexpr float kMinSeconds = 0.1f;
  // This is null only if the order is already cancelled, and then the function below returns
  // before using it. The Ref lets the steps stop at the end even if the order has been cancelled
  // meanwhile.
  const Ref<CharacterLocomotion> locomotion = order.IsCancelled() ? nullptr : order.Character().Locomotion;
  const ScopeExit stopSteps([&] {
    if (locomotion) locomotion->AnimateSteps(0);
  });
  // The minimum avoids a division by zero. One unit in 0 seconds counts as a speed of 10, which is
  // then limited to WalkSpeed for the steps.
  const float speed = glm::length(Horizontal(end - start)) / std::max(seconds, kMinSeconds);
  const auto moveAndAnimateSteps = [&](Vec3 place) {
    if (order.IsCancelled()) return;
    order.Character().MoveTo(place, kExactPosition);
    locomotion->AnimateSteps(std::min(speed, locomotion->WalkSpeed));
  };
  co_await Tween::Start(seconds, start, end, moveAndAnimateSteps, {}, curve);
}

void CharacterInstance::LookTowards(Vec3 target, bool instant) {
  constexpr float kGlanceSeconds = 5, kFurnitureHeight = 0.5f;
  const Vec3 offset = target - Self().WorldPosition();
  // A target straight above or below the character gives no direction to turn to. The former look
  // target then stays.
  if (DirectionOf(Horizontal(offset)) == Vec3(0)) return;
  Movement.lookTarget = target;
  if (!Animation->LookAt) Animation->GlanceAt(Self(), offset + kUp * kFurnitureHeight, kGlanceSeconds);
  bodyTurner_.TurnTo(LimitTurnAwayFromCamera(offset, kDegreesWhileLooking), instant);
}

void CharacterInstance::TurnPartlyToCamera() {
  bodyTurner_.TurnTo(LimitTurnAwayFromCamera(Self().Forward(), kDegreesWhileLooking));
}

void CharacterInstance::TurnBodyToCamera() {
  const Ref<SpaceNode>& target = Animation->LookAt;
  const Vec3 direction =
      target ? target->WorldPosition() + Animation->LookOffset - Self().WorldPosition() : Self().Forward();
  bodyTurner_.TurnTo(LimitTurnAwayFromCamera(direction, kDegreesWhileTalking));
}

Routine CharacterInstance::TweenRotate(bool skipTween, Quat targetRotation) {
  bodyTurner_.TurnTo(targetRotation, skipTween);
  co_await bodyTurner_.CurrentTurn();
}

std::optional<Path> CharacterInstance::GetWalkPath(Vec3 dest, Vec3 start) {
  auto path = Path::GetNavmeshPath(start, dest, /*followFloorHeights=*/false);
  // A path may end before dest if the navigation mesh doesn't reach it. An end up to 2 units away
  // is accepted; beyond that, the result is the same as for no path.
  if (path && glm::distance(path->GetPointAtFraction(1), dest) > kMaxDistanceFromGoal) path.reset();
  return path;
}

std::shared_ptr<Waitable> CharacterInstance::BeginWalk(const Path& path, float speed, float maxDuration) {
  UpdateTimeOfLastAction();
  // A body turn that is still running would compete with the direction of the walk.
  bodyTurner_.Stop();
  return Locomotion->FollowWalkPath(path.ConformedToNavmesh(), speed, maxDuration);
}

Routine CharacterInstance::WalkPathAsync(std::optional<Path> path, float normalizedSpeed, float maxDuration) {
  // Without a path no order is started, so the character's current movement continues.
  return path ? WalkPath(Movement.StartNewOrder(), std::move(*path), normalizedSpeed, maxDuration)
              : Routine();
}

Routine CharacterInstance::WalkPath(MoveOrder order, Path path, float speed, float maxDuration) {
  if (order.IsCancelled()) co_return;
  co_await order.Character().BeginWalk(path, speed, maxDuration);
  if (!order.IsCancelled()) order.Character().TurnToLookTargetOrCamera();
}

void CharacterInstance::TurnToLookTargetOrCamera() {
  if (Movement.lookTarget) return LookTowards(*Movement.lookTarget, /*instant=*/false);
  bodyTurner_.TurnTo(LimitTurnAwayFromCamera(Self().Forward(), kDegreesWhileResting));
}

Routine CharacterInstance::WalkTo(Vec3 destination, float normalizedSpeed, float maxDuration,
                                  float teleportStartWalkTime, float teleportEndWalkTime) {
  const float speed = std::clamp(normalizedSpeed, kMinWalkSpeed, kMaxWalkSpeed);
  // The new order starts during this call and not when the routine first runs, so it replaces an
  // earlier movement at once. The clamp above also keeps the speed at or below kMaxWalkSpeed,
  // which speedFor needs for its own clamp.
  return Walk(Movement.StartNewOrder(),
              {destination, speed, maxDuration, teleportStartWalkTime, teleportEndWalkTime});
}

Routine CharacterInstance::Walk(MoveOrder order, WalkParameters parameters) {
  if (order.IsCancelled()) co_return;
  order.Character().Movement.MarkCurrentOrderAsWalk();
  // Only an order that is still valid may do this. Otherwise the end of an old walk would mark a
  // newer one as ended.
  const ScopeExit markWalkAsEnded([&] {
    if (!order.IsCancelled()) order.Character().Movement.MarkWalkAsEnded();
  });
  order.Character().Locomotion->CurrentDestination = parameters.destination;
  co_await MoveOrders::PrepareForWalk(order, parameters.destination.y);
  if (!order.IsCancelled()) co_await WalkOrTeleport(order, parameters);
}

Routine CharacterInstance::WalkOrTeleport(MoveOrder order, WalkParameters parameters) {
  const auto path = order.Character().GetWalkPath(parameters.destination);
  // A path shorter than 0.25 counts as having arrived, so the character neither walks nor jumps.
  const bool isPathTooShortToWalk = path && path->Length() < kMinWalkLength;
  if (path && !isPathTooShortToWalk) {
    co_await WalkOrSidestepAlong(order, parameters, *path);
    co_return;
  }
  order.Character().Locomotion->StopWalking();
  // A character who is already at the destination stays there, even if no path leads to that place. An
  // example is the cat in its bed.
  const bool isThere = isPathTooShortToWalk || order.Character().IsVeryCloseTo(parameters.destination);
  if (!isThere) co_await JumpIfNearElseTeleport(order, parameters.destination, kFixToNavmesh);
}

// If the path is straight and only one or two steps long, the character follows it without turning round, for
// example sideways.
Routine CharacterInstance::WalkOrSidestepAlong(const MoveOrder& order, const WalkParameters& parameters,
                                               const Path& path) {
  // This isn't a coroutine, so it can take its parameters by reference. The routines that it
  // returns receive copies.
  constexpr float kMaxLengthOfSteps = 1, kMaxDetour = 1.05f, kStepSpeed = 1.5f;
  const Vec3 start = order.Character().Self().WorldPosition(), end = path.GetPointAtFraction(1);
  // If start and end are 0.8 apart, the limit is min(1, 0.84). A path of 0.82 is then covered in
  // steps within 0.82 / 1.5 = 0.55 seconds, while one of 0.9 has too much of a detour and is
  // walked.
  const bool needsOnlySteps =
      path.Length() < std::min(kMaxLengthOfSteps, kMaxDetour * glm::distance(start, end));
  if (needsOnlySteps) {
    order.Character().Locomotion->StopWalking();  // otherwise an earlier walk would continue afterwards
    return SlideTo(order, start, end, path.Length() / kStepSpeed, {});
  }
  const float estimatedSeconds = order.Character().Locomotion->EstimatePathWalkTime(parameters.speed, path);
  // A negative maxDuration means no limit. With an estimate of 12 seconds, a limit of 5 and 2
  // seconds at each end, 12 exceeds both 5 and 2 + 2 + 1, so the middle of the path is skipped.
  const bool hasTimeLimit = parameters.maxDuration >= 0;
  const bool takesTooLong = hasTimeLimit && estimatedSeconds > parameters.maxDuration;
  const bool wouldSkippingSaveTime =
      estimatedSeconds > parameters.minSecondsAtStart + parameters.minSecondsAtEnd + kMinSecondsSaved;
  if (takesTooLong && wouldSkippingSaveTime)
    return WalkAndSkipPartOutsidePicture(order, parameters, path, estimatedSeconds);
  return WalkPath(order, path, parameters.speed, estimatedSeconds + kExtraSeconds);
}

// Walks the visible parts at the start and at the end of the path, faster if necessary, and skips the part
// between them.
Routine CharacterInstance::WalkAndSkipPartOutsidePicture(MoveOrder order, WalkParameters parameters,
                                                         Path path, float estimatedSeconds) {
  constexpr float kStepSeconds = 0.2f;
  const auto placeAfter = [&](float seconds) { return path.GetPointAtFraction(seconds / estimatedSeconds); };
  const auto isVisibleAfter = [&](float seconds) { return IsInPicture(placeAfter(seconds)); };
  const auto speedFor = [&](float seconds) {
    // Raises the speed so that the part fits into maxDuration. At speed 1 and with a limit of 2.5
    // seconds, a part of 4 seconds gets 1.6. A part of 2 seconds would get 0.8 but stays at 1,
    // because the character never goes slower than requested.
    const float speed = parameters.speed * seconds / std::max(parameters.maxDuration, kStepSeconds);
    return std::clamp(speed, parameters.speed, kMaxWalkSpeed);
  };

  // Points on the path are given as the time that the character needs to reach them at `parameters.speed`, in
  // seconds.
  float firstPartEnd = isVisibleAfter(0) ? parameters.minSecondsAtStart : 0;
  while (firstPartEnd < estimatedSeconds && isVisibleAfter(firstPartEnd)) firstPartEnd += kStepSeconds;
  const auto firstPart = order.Character().GetWalkPath(placeAfter(firstPartEnd));
  if (firstPart && firstPartEnd > 0) {
    // The returned Waitable isn't awaited, because the wait below must also end when the order is
    // cancelled or the camera leaves the character behind.
    order.Character().BeginWalk(*firstPart, speedFor(firstPartEnd), firstPartEnd + kExtraSeconds);
    const auto isLeftBehind = [&] {  // the camera has moved on and no longer shows the character
      return firstPartEnd < estimatedSeconds && !IsInPicture(order.Character().Self().WorldPosition());
    };
    co_await Until(
        [&] { return order.IsCancelled() || order.Character().Locomotion->Idle() || isLeftBehind(); });
    if (!order.IsCancelled()) order.Character().UpdateTimeOfLastAction();
  }
  // If the path is in the picture up to its end, the first part was already the whole walk.
  if (order.IsCancelled() || firstPartEnd >= estimatedSeconds) co_return;

  // Searches backwards for the place where the character reappears. With an estimate of 12 seconds
  // and 2 at the end, it tries 10, 9.8 and so on, until a place is outside the picture and nobody
  // is there. If the search gets back to firstPartEnd, nothing is skipped, and the character walks
  // on from where it stands.
  float lastPartStart = estimatedSeconds - parameters.minSecondsAtEnd;
  const auto canAppearAfter = [&](float seconds) {
    return !isVisibleAfter(seconds) && !order.Character().Locomotion->FindCharacterAt(placeAfter(seconds));
  };
  while (lastPartStart > firstPartEnd && !canAppearAfter(lastPartStart)) lastPartStart -= kStepSeconds;
  if (lastPartStart > firstPartEnd) order.Character().MoveTo(placeAfter(lastPartStart), kFixToNavmesh);
  order.Character().SetRotation(
      LookAlong(Horizontal(parameters.destination - order.Character().Self().WorldPosition())));
  if (const auto lastPart = order.Character().GetWalkPath(parameters.destination)) {
    co_await WalkPath(order, *lastPart, speedFor(estimatedSeconds - lastPartStart),
                      estimatedSeconds + kExtraSeconds);
  } else {
    // The walk along the first part may still be running if the camera has left the character
    // behind.
    order.Character().Locomotion->StopWalking();
    co_await JumpIfNearElseTeleport(order, parameters.destination, kFixToNavmesh);
  }
}

Routine CharacterInstance::Play(Ref<CharacterInstance> character, std::string animationName,
                                bool skipIfNotIdle) {
  constexpr double kSecondsBetweenChecks = 0.1;
  const auto isWalking = [&] { return character && !character->Locomotion->Idle(); };
  // A walking character either skips the animation or finishes its walk first. It may be destroyed
  // during any of the waits in this routine, so the Ref is tested again after them.
  if (skipIfNotIdle && isWalking()) co_return;
  while (isWalking()) co_await Seconds{kSecondsBetweenChecks};
  if (character) co_await character->PropManager->WaitUntilToolIsInHand(animationName);
  if (!character) co_return;
  character->UpdateTimeOfLastAction();
  character->Animation->StopReaction();  // a reaction to a spoken line would hide most of the animation
  auto* atWork = character->Self().Get<AtWork>();
  const bool isWorkOnFurniture = atWork && atWork->IsFurnitureWorkAnimation(animationName);
  if (isWorkOnFurniture) {
    const auto approach = character->TurnAndStepUpToFurniture(*atWork, animationName);
    // Must be read before the wait, because atWork is a plain pointer and the character may be
    // gone afterwards.
    const bool mustFaceFurnitureFirst = approach && atWork->IsRestoringFurniture();
    const float secondsToStepUp = approach ? approach->seconds : 0;
    co_await Seconds{secondsToStepUp};
    if (character && mustFaceFurnitureFirst) co_await character->bodyTurner_.CurrentTurn();
    if (!character) co_return;
  }
  co_await character->Animation->PlayAnimation(animationName, skipIfNotIdle);
}

std::optional<FurnitureApproach> CharacterInstance::TurnAndStepUpToFurniture(AtWork& workOfCharacter,
                                                                             std::string& workAnimation) {
  Animation->StopLooking();
  // Without a look target, the furniture is assumed to be straight ahead.
  const Vec3 characterPosition = Self().WorldPosition(),
             furniture = Movement.lookTarget.value_or(characterPosition + Self().Forward());
  // The name is passed on by reference, so a change that StepUpToFurniture makes to it reaches the
  // animation that Play starts.
  const auto approach = workOfCharacter.StepUpToFurniture(furniture, workAnimation);
  const bool isRestoring = approach && workOfCharacter.IsRestoringFurniture();
  // For restoring, the body turns along the direction of the approach, up to 110 degrees away from
  // the camera. Other work turns it to the furniture itself, but only up to 68 degrees.
  const Vec3 towardsFurniture = isRestoring ? approach->direction : furniture - characterPosition;
  const float maxDegreesFromCamera = isRestoring ? kDegreesWhileRestoring : kDegreesWhileWorking;
  bodyTurner_.TurnTo(LimitTurnAwayFromCamera(towardsFurniture, maxDegreesFromCamera));
  return approach;
}

}  // namespace Vantorel::Museum
