#include "museum/world/characters/CharacterInstance.h"

#include "engine/navigation/Navigation.h"
#include "engine/space/Colliders.h"
#include "museum/world/AtExit.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::Tween;

namespace {

constexpr Vec3 kLevel{1, 0, 1};
constexpr float kVeryClose = 0.2f, kShortestWalk = 0.25f, kNearEnough = 2;
constexpr float kSlowest = 0.5f, kFastest = 2;
constexpr float kTurnSeconds = 0.5f, kTeleportFade = 0.5f, kShortcutFade = 0.75f;
constexpr float kSpareSeconds = 2;       // that a walk may take beyond its estimate
constexpr float kLeastSecondsSaved = 1;  // by shortening a walk
constexpr float kNoHurry = 100;

template <class T>
T& GetOrAdd(Node& node) {
  T* found = node.Get<T>();
  return found ? *found : node.Add<T>();
}

}  // namespace

void CharacterInstance::OnCreate() {
  CharacterLook::OnCreate();
  Animation = GetOrAdd<CharacterAnimationManager>(Self());
  Locomotion = GetOrAdd<CharacterLocomotion>(Self());
  PropManager = GetOrAdd<CharacterPropManager>(Self());
  FacialExpressions = Self().Get<CharacterFacialExpressions>();
  Glow = Self().Get<CharacterGlowV2>();
  if (Glow) Glow->SetEnabled(false);
  Locomotion->Teleport = [this](Vec3 place) { return TeleportTo(place, true); };
  AddTrigger();
}

void CharacterInstance::AddTrigger() {
  SpaceNode& trigger = Self().AddChild("Trigger");
  auto& sphere = trigger.Add<SphereCollider>();
  sphere.isTrigger = sphere.setsOffTriggers = true;
  trigger.SetLocalPosition(kUp * sphere.radius);
}

void CharacterInstance::MoveTo(Vec3 pos, bool fixToNavmesh) {
  constexpr float kFromAbove = 5, kReach = 10;
  if (fixToNavmesh)
    pos = World::Current().Get<Navigation>().NearestPoint(pos + kUp * kFromAbove, kReach).value_or(pos);
  Self().SetWorldPosition(pos);
  MarkActive();
}

bool CharacterInstance::IsVeryCloseTo(Vec3 pos) const {
  return glm::length((pos - Self().WorldPosition()) * kLevel) < kVeryClose;
}

// She comes back however this ends, so that a script that is stopped never leaves her unseen.
Routine CharacterInstance::Vanish(CharacterRef self, float seconds) {
  const AtExit reappear([&] {
    if (self) self->FadeIn(seconds);
  });
  if (self) self->FadeOut(seconds);
  co_await Seconds{seconds};
}

Routine CharacterInstance::Teleport(CharacterRef self, Vec3 place, bool fixToNavmesh) {
  const bool fades = self && !self->IsVeryCloseTo(place);
  if (fades) co_await Vanish(self, kTeleportFade);
  if (self) self->MoveTo(place, fixToNavmesh);
  if (self && fades) co_await Seconds{kTeleportFade};
}

Routine CharacterInstance::Slide(CharacterRef self, Vec3 start, Vec3 end, float seconds, Curve curve) {
  const auto move = [&](Vec3 place) {
    if (self) self->MoveTo(place, false);
  };
  co_await Tween::Start(seconds, start, end, move, {}, curve);
}

void CharacterInstance::LookTowards(Vec3 target, bool instant) {
  const Vec3 heading = DirectionOf((target - Self().WorldPosition()) * kLevel);
  if (heading != Vec3(0)) BeginTurn(LookAlong(heading), instant);
}

void CharacterInstance::BeginTurn(const Quat& rotation, bool instant) {
  MarkActive();
  turn_.Stop();
  if (instant) return Self().SetWorldRotation(rotation);
  const auto turn = [this, from = Self().WorldRotation(), rotation](float share) {
    Self().SetWorldRotation(Slerp(from, rotation, share));
  };
  turn_ = World::Current().routines.Start(Tween::Start(kTurnSeconds, turn));
}

Routine CharacterInstance::Rotate(CharacterRef self, Quat rotation, bool instant) {
  if (!self) co_return;
  self->BeginTurn(rotation, instant);
  co_await self->turn_;
}

std::optional<Path> CharacterInstance::GetWalkPath(Vec3 dest, Vec3 start) {
  auto path = Path::GetNavmeshPath(start, dest, false);
  if (path && glm::distance(path->GetPointAtFraction(1), dest) > kNearEnough) path.reset();
  return path;
}

std::shared_ptr<Waitable> CharacterInstance::BeginWalk(const Path& path, float speed, float maxDuration) {
  MarkActive();
  turn_.Stop();
  return Locomotion->FollowWalkPath(path.ConformedToNavmesh(), speed, maxDuration);
}

Routine CharacterInstance::WalkPath(CharacterRef self, std::optional<Path> path, float speed,
                                    float maxDuration) {
  if (!self || !path) co_return;
  co_await self->BeginWalk(*path, speed, maxDuration);
  if (self) self->MarkActive();
}

Routine CharacterInstance::Walk(CharacterRef self, Errand errand) {
  if (!self) co_return;
  ++self->errands_;
  self->Locomotion->CurrentDestination = errand.destination;
  co_await self->Animation->WaitForWalkable();
  if (!self) co_return;

  errand.speed = std::clamp(errand.speed, kSlowest, kFastest);
  const auto path = self->GetWalkPath(errand.destination);
  if (!path || path->Length() < kShortestWalk) {
    self->Locomotion->CancelWalk(true);
    if (!path) co_await Teleport(self, errand.destination, true);
    co_return;
  }
  const float estimate = self->Locomotion->EstimatePathWalkTime(errand.speed, *path);
  const bool isTooLong = errand.maxDuration >= 0 && estimate > errand.maxDuration &&
                         estimate > errand.startSeconds + errand.endSeconds + kLeastSecondsSaved;
  co_await (isTooLong ? WalkShortened(self, errand, *path, estimate)
                      : WalkPath(self, path, errand.speed, estimate + kSpareSeconds));
}

Routine CharacterInstance::WalkShortened(CharacterRef self, Errand errand, Path path, float estimate) {
  const auto isStillHers = [&, number = self->errands_] { return self && self->errands_ == number; };
  const auto placeAfter = [&](float seconds) { return path.GetPointAtFraction(seconds / estimate); };
  if (const auto firstLeg = self->GetWalkPath(placeAfter(errand.startSeconds + kShortcutFade))) {
    self->BeginWalk(*firstLeg, errand.speed, kNoHurry);
    co_await Seconds{errand.startSeconds - kShortcutFade};
    if (isStillHers()) co_await Vanish(self, kShortcutFade);
    if (!isStillHers()) co_return;
  }

  self->MoveTo(placeAfter(estimate - errand.endSeconds), true);
  self->LookTowards(errand.destination, true);
  if (const auto lastLeg = self->GetWalkPath(errand.destination)) {
    co_await WalkPath(self, lastLeg, errand.speed, estimate + kSpareSeconds);
  } else {
    self->Locomotion->CancelWalk(true);
    co_await Teleport(self, errand.destination, true);
    co_await Seconds{kTeleportFade};
  }
}

Routine CharacterInstance::Play(CharacterRef self, std::string animationName, bool skipIfNotIdle) {
  constexpr double kSecondsBetweenLooks = 0.1;
  const auto isWalking = [&] { return self && !self->Locomotion->Idle(); };
  if (skipIfNotIdle && isWalking()) co_return;
  while (isWalking()) co_await Seconds{kSecondsBetweenLooks};
  if (!self) co_return;
  self->MarkActive();
  co_await self->Animation->PlayAnimation(animationName, skipIfNotIdle);
}

}  // namespace Vantorel::Museum
