#include "museum/world/characters/CharacterInstance.h"

#include "engine/navigation/Navigation.h"
#include "engine/space/Camera.h"
#include "engine/space/RayCast.h"
#include "museum/world/AtExit.h"
#include "museum/world/Axes.h"
#include "museum/world/characters/pose/Footwork.h"
#include "museum/world/characters/work/AtWork.h"
#include "museum/world/furnishing/ObjectPlacement.h"
#include "utils/CoroutineDirector.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::CoroutineDirector;
using Zelbrook::Utils::Tween;

namespace {

constexpr float kVeryClose = 0.2f, kShortestWalk = 0.25f, kNearEnough = 2;
constexpr float kSlowestWalk = 0.5f, kFastestWalk = 2;
constexpr float kTurnSeconds = 0.5f, kTeleportFade = 0.5f;
// The most degrees between where people face and the camera.
constexpr float kWhileTheyTalk = 30, kWhileTheyLook = 40, kWhileTheyWork = 68, kWhileTheyRest = 75;
constexpr float kWhileTheyRepair = 110;
constexpr float kSecondsADegree = 0.0035f;
constexpr float kTurnOnTheSpot = 20;  // degrees that she turns without a step
constexpr float kExitSpeed = 1.3f;
constexpr float kLongestEntrance = 2.5f, kLongestReturn = 4;
constexpr float kSpareSeconds = 4;       // that a walk may take beyond its estimate
constexpr float kLeastSecondsSaved = 1;  // by shortening a walk

// How people turn on the spot: they wind up for it, and go a little too far.
float SwingRound(float share) {
  constexpr float kBack = 0.09f, kBeyond = 0.04f;
  const auto wave = [](float start, float end, float at) {
    return std::sin(glm::radians(180 * std::clamp((at - start) / (end - start), 0.f, 1.f)));
  };
  return glm::smoothstep(0.15f, 0.9f, share) - kBack * wave(0, 0.35f, share) +
         kBeyond * wave(0.75f, 1, share);
}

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
  Locomotion->Teleport = [this](Vec3 place) { return Teleport(Errand(*this), place, true); };
  if (Self().Get<Footwork>())
    Locomotion->TurnRound = [this](const Quat& rotation) { return SetOut(this, rotation); };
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
  if (Locomotion->IsMakingWay()) Locomotion->CancelWalk(true);  // or she would go back from there
  Self().SetWorldPosition(pos);
  MarkActive();
}

void CharacterInstance::Put(Vec3 pos, bool fixToNavmesh) {
  Halt();
  Told.Forget();
  MoveTo(pos, fixToNavmesh);
}

bool CharacterInstance::IsVeryCloseTo(Vec3 pos) const {
  return glm::length(Level(pos - Self().WorldPosition())) < kVeryClose;
}

// She comes back however this ends, so that a script that is stopped never leaves her unseen.
Routine CharacterInstance::Vanish(float seconds) {
  const Ref self(*this);
  const AtExit reappear([&] {
    if (self) self->FadeIn(seconds);
  });
  FadeOut(seconds);
  co_await Seconds{seconds};
}

// Without a camera nobody sees anything.
bool CharacterInstance::IsInPicture(Vec3 place, Vec2 margin) {
  constexpr float kHalfHerHeight = 0.9f;
  if (!Camera::Main()) return false;
  const Vec2 seen(Camera::Main()->WorldToViewport(place + kUp * kHalfHerHeight));
  return seen == glm::clamp(seen, margin, 1.f - margin);
}

bool CharacterInstance::IsHiddenAt(Vec3 place, float lowest) const {
  constexpr float kReach = 12;
  // To the right, and up as a share of her height.
  constexpr std::array<Vec2, 4> kLegsHandsAndFace{{{0, 0.2f}, {-0.25f, 0.6f}, {0.25f, 0.6f}, {0, 1}}};
  const Vec3 towardsUs = DirectionOf(-kViewAxis);
  const auto isHidden = [&](Vec2 point) {
    if (point.y < lowest) return false;
    const Ray sight{place + point.x * kViewRight + point.y * CharacterData.EyeHeight * kUp, towardsUs};
    return std::ranges::any_of(CastRayThrough(sight, kReach, MaskOf(ObjectPlacement::kLayer)),
                               [&](const RayHit& hit) {
                                 const auto* thing = hit.collider->Self().Get<ObjectPlacement>();
                                 return !thing || thing->IsInSight(sight);
                               });
  };
  return std::ranges::any_of(kLegsHandsAndFace, isHidden);
}

std::vector<Vec3> CharacterInstance::UnseenFirst(std::vector<Vec3> places) {
  std::ranges::stable_partition(places, [](Vec3 place) { return !IsInPicture(place); });
  return places;
}

void CharacterInstance::StepOut(const std::vector<Vec3>& exits) {
  if (IsHiddenForNow()) return;
  const Vec3 home = Home();  // she may still be on her way back there
  Halt();
  CoroutineDirector::StartCoroutine(Leave(Told.Begin(), exits));
  Told.home = home;
}

Routine CharacterInstance::Leave(Errand self, std::vector<Vec3> exits) {
  constexpr double kSecondsToPan = 2;  // the camera may yet turn away
  const auto isSeen = [&] { return IsInPicture(self->Self().WorldPosition()); };
  for (const Vec3 exit : exits) {
    const auto way = self && isSeen() ? self->GetWalkPath(exit) : std::nullopt;
    if (!way) continue;
    self->BeginWalk(*way, kExitSpeed,
                    self->Locomotion->EstimatePathWalkTime(kExitSpeed, *way) + kSpareSeconds);
    co_await Until([&] { return !self || !isSeen() || self->Locomotion->Idle(); });
    const double panned = GameClock().now + kSecondsToPan;
    co_await Until([&] { return !self || !isSeen() || !GameClock().IsBefore(panned); });
  }
  if (!self) co_return;
  self->Locomotion->CancelWalk(true);
  self->ToggleHide(isSeen() && !exits.empty() ? kFadeSeconds : 0);
}

void CharacterInstance::StepIn(Vec3 entrance, float wait) {
  const Vec3 here = Self().WorldPosition(),
             home = Told.home ? Locomotion->FreePlace(*Told.home, CharacterLocomotion::kElbowRoom) : here;
  if (Told.home && !IsHiddenForNow() && IsVeryCloseTo(home)) {  // she was about to set out
    Halt();
    Told.home.reset();
  }
  if (!Told.home) return ToggleShow(IsInPicture(here) ? kFadeSeconds : 0);
  const Vec3 start = IsHiddenForNow() && IsInPicture(here) ? entrance : here;
  const bool hasWay = IsInPicture(home) && GetWalkPath(home, start);
  ToggleShow(hasWay || !IsInPicture(home) ? 0 : kFadeSeconds);
  Put(hasWay ? start : home, false);
  if (!hasWay) return;
  if (!PropManager->ComesFor.empty()) PropManager->SpawnProp(PropManager->ComesFor);
  CoroutineDirector::StartCoroutine(Return(Told.Begin(), home, wait));
  Told.home = home;  // the next scene may stop her before she is there
  Locomotion->Reserve(home);
}

Routine CharacterInstance::Return(Errand self, Vec3 home, float wait) {
  self->Told.BeginWalk();
  co_await NextFrame{};  // until all have found a place beside hers
  co_await Seconds{wait};
  if (!self) co_return;
  Routine walk = self->WalkTo(home, 1, kLongestReturn, 1, 1);
  self->Told.home = home;
  co_await std::move(walk);
}

Vec3 CharacterInstance::Destination() const {
  if (Told.home) return *Told.home;
  return IsOnHerWay() ? Locomotion->CurrentDestination : Locomotion->End();
}

Routine CharacterInstance::TeleportTo(Vec3 pos, bool fixToNavmesh) {
  Halt();
  fixToNavmesh = fixToNavmesh && !IsVeryCloseTo(pos);  // the cat stays in its box
  if (!IsInPicture(Self().WorldPosition()) && !IsInPicture(pos)) {
    Put(pos, fixToNavmesh);
    return {};
  }
  // Whom the floor doesn't hold would stop at its edge.
  if (fixToNavmesh && GetWalkPath(pos)) return WalkTo(pos, 1, kLongestEntrance, 1, 1);
  return GetOver(Told.Begin(), pos, fixToNavmesh);
}

Routine CharacterInstance::GetOver(Errand self, Vec3 place, bool fixToNavmesh) {
  constexpr float kLongestLeap = 2, kHeight = 0.4f;
  constexpr double kSecondsToCrouch = 0.2, kSeconds = 0.45;
  constexpr char kLeap[] = "leap";
  if (!self) co_return;
  self->Locomotion->Reserve(place);
  const Vec3 start = self->Self().WorldPosition();
  if (!self->IsVeryCloseTo(place) && glm::distance(start, place) < kLongestLeap) {
    self->BeginTurn(LookAlong(Level(place - start)), false);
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

Routine CharacterInstance::Teleport(Errand self, Vec3 place, bool fixToNavmesh) {
  const bool fades = self && !self->IsVeryCloseTo(place);
  if (fades) co_await self->Vanish(kTeleportFade);
  if (self) self->MoveTo(place, fixToNavmesh);
  if (self && fades) co_await Seconds{kTeleportFade};
}

Routine CharacterInstance::TweenPosition(Vec3 start, Vec3 end, float seconds, Curve curve) {
  Halt();
  return Slide(Told.Begin(), start, end, seconds, std::move(curve));
}

Routine CharacterInstance::Slide(Errand self, Vec3 start, Vec3 end, float seconds, Curve curve) {
  constexpr double kLongestWait = 1.5;
  constexpr float kShortestSlide = 0.1f;
  const double patientUntil = GameClock().now + kLongestWait;
  if (self) self->Locomotion->Reserve(end);
  co_await Until([&] {  // whoever is just passing
    const auto* other = self && !self->IsVeryCloseTo(end) ? self->Locomotion->WhoIsAt(end) : nullptr;
    return !other || other->Idle() || !GameClock().IsBefore(patientUntil);
  });
  const Ref<CharacterLocomotion> legs = self ? self->Locomotion : nullptr;
  if (legs && legs->IsMakingWay()) {  // or she would go back to where she waited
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
  Told.sight = target;
  if (!Animation->LookAt) Animation->GlanceAt(Self(), offset + kUp * kHeightOfThings, kSecondsOfALook);
  BeginTurn(TowardsCamera(offset, kWhileTheyLook), instant);
}

void CharacterInstance::TurnHalfToUs() {
  BeginTurn(TowardsCamera(Self().Forward(), kWhileTheyLook), false);
}

void CharacterInstance::FaceAudience() {
  const Vec3 towards =
      Animation->LookAt ? Animation->LookAt->WorldPosition() + Animation->LookOffset - Self().WorldPosition()
                        : Self().Forward();
  BeginTurn(TowardsCamera(towards, kWhileTheyTalk), false);
}

void CharacterInstance::Face(Vec3 place) {
  BeginTurn(LookAlong(Level(place - Self().WorldPosition())), true);
}

void CharacterInstance::BeginTurn(const Quat& rotation, bool instant) {
  MarkActive();
  if (!instant && !Locomotion->Idle()) return;  // until then only her head turns
  turn_.Stop();
  if (instant) return Self().SetWorldRotation(rotation);
  Locomotion->SetCurrentSpeed(0);
  const Quat from = Self().WorldRotation();
  const float degrees = DegreesBetween(from, rotation), seconds = kTurnSeconds + degrees * kSecondsADegree;
  const bool steps = degrees > kTurnOnTheSpot;
  auto* feet = steps ? Self().Get<Footwork>() : nullptr;
  if (feet) return StepRound(*feet, rotation, seconds);
  const auto turn = [=, this](float share) {
    Self().SetWorldRotation(Slerp(from, rotation, share));
    if (steps && Locomotion) Locomotion->StepOnTheSpot(std::min(4 * std::min(share, 1 - share), 1.f));
  };
  turn_ = World::Current().routines.Start(Tween::Start(seconds, turn, {}, Ease::QuadEaseInOut));
}

void CharacterInstance::StepRound(Footwork& feet, const Quat& rotation, float seconds) {
  feet.TurnTo(rotation, seconds);
  if (FacialExpressions) FacialExpressions->BlinkNow();
  const auto turn = [this, from = Self().WorldRotation(), rotation](float share) {
    Self().SetWorldRotation(Slerp(from, rotation, share));
  };
  turn_ = World::Current().routines.Start(Tween::Start(seconds, turn, {}, Curve(SwingRound)));
}

Routine CharacterInstance::SetOut(CharacterRef self, Quat rotation) {
  constexpr float kSeconds = 0.3f, kMoreADegree = 0.0045f;
  if (!self) co_return;
  self->turn_.Stop();
  const float degrees = DegreesBetween(self->Self().WorldRotation(), rotation);
  self->StepRound(*self->Self().Get<Footwork>(), rotation, kSeconds + kMoreADegree * degrees);
  co_await self->turn_;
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

Routine CharacterInstance::WalkPathAsync(std::optional<Path> path, float normalizedSpeed, float maxDuration) {
  return path ? WalkPath(Told.Begin(), std::move(*path), normalizedSpeed, maxDuration) : Routine();
}

Routine CharacterInstance::WalkPath(Errand self, Path path, float speed, float maxDuration) {
  if (!self) co_return;
  co_await self->BeginWalk(path, speed, maxDuration);
  if (self) self->Arrive();
}

// She turns to what she was told to look at on her way; else nobody stands with her back to us.
void CharacterInstance::Arrive() {
  if (Told.sight) return LookTowards(*Told.sight, false);
  BeginTurn(TowardsCamera(Self().Forward(), kWhileTheyRest), false);
}

Routine CharacterInstance::WalkTo(Vec3 destination, float normalizedSpeed, float maxDuration,
                                  float teleportStartWalkTime, float teleportEndWalkTime) {
  const float speed = std::clamp(normalizedSpeed, kSlowestWalk, kFastestWalk);
  return Walk(Told.Begin(), {destination, speed, maxDuration, teleportStartWalkTime, teleportEndWalkTime});
}

Routine CharacterInstance::Walk(Errand self, WalkOrder order) {
  if (!self) co_return;
  self->Told.BeginWalk();
  const AtExit arrive([&] {
    if (self) self->Told.EndWalk();
  });
  self->Locomotion->CurrentDestination = order.destination;
  co_await Orders::GetReady(self, order.destination.y);
  if (!self) co_return;

  const auto path = self->GetWalkPath(order.destination);
  if (!path || path->Length() < kShortestWalk) {
    self->Locomotion->CancelWalk(true);
    // Who is there already stays, though it be in a basket.
    if (!path && !self->IsVeryCloseTo(order.destination)) co_await GetOver(self, order.destination, true);
    co_return;
  }
  // Nobody turns all the way round for a step or two.
  constexpr float kStepOrTwo = 1, kDetour = 1.05f, kPace = 1.5f;
  const Vec3 here = self->Self().WorldPosition(), end = path->GetPointAtFraction(1);
  if (path->Length() < std::min(kStepOrTwo, kDetour * glm::distance(here, end))) {
    self->Locomotion->CancelWalk(true);  // or she would then go on to where she was sent before
    co_await Slide(self, here, end, path->Length() / kPace, {});
    co_return;
  }
  const float estimate = self->Locomotion->EstimatePathWalkTime(order.speed, *path);
  const bool isTooLong = order.maxDuration >= 0 && estimate > order.maxDuration &&
                         estimate > order.startSeconds + order.endSeconds + kLeastSecondsSaved;
  co_await (isTooLong ? WalkShortened(self, order, *path, estimate)
                      : WalkPath(self, *path, order.speed, estimate + kSpareSeconds));
}

// What the camera sees of the way is walked, in a hurry if need be. The rest is left out.
Routine CharacterInstance::WalkShortened(Errand self, WalkOrder order, Path path, float estimate) {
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
    const auto isLeftBehind = [&] {  // by a camera that hurries ahead
      return gone < estimate && !IsInPicture(self->Self().WorldPosition());
    };
    co_await Until([&] { return !self || self->Locomotion->Idle() || isLeftBehind(); });
    if (self) self->MarkActive();
  }
  if (!self || gone >= estimate) co_return;

  float back = estimate - order.endSeconds;
  while (back > gone && (IsInPicture(placeAfter(back)) || self->Locomotion->WhoIsAt(placeAfter(back))))
    back -= kStride;
  if (back > gone) self->MoveTo(placeAfter(back), true);
  self->Face(order.destination);
  if (const auto lastLeg = self->GetWalkPath(order.destination)) {
    co_await WalkPath(self, *lastLeg, speedFor(estimate - back), estimate + kSpareSeconds);
  } else {
    self->Locomotion->CancelWalk(true);
    co_await GetOver(self, order.destination, true);
  }
}

Routine CharacterInstance::Play(CharacterRef self, std::string animationName, bool skipIfNotIdle) {
  constexpr double kSecondsBetweenLooks = 0.1;
  const auto isWalking = [&] { return self && !self->Locomotion->Idle(); };
  if (skipIfNotIdle && isWalking()) co_return;
  while (isWalking()) co_await Seconds{kSecondsBetweenLooks};
  if (self) co_await self->PropManager->WaitForTool(animationName);
  if (!self) co_return;
  self->MarkActive();
  self->Animation->StopAnswering();  // which would cover most of what she does
  auto* work = self->Self().Get<AtWork>();
  if (work && work->IsWork(animationName)) {  // which we are to see, and her eyes are on it
    self->Animation->StopLooking();
    const Vec3 here = self->Self().WorldPosition(),
               thing = self->Told.sight.value_or(here + self->Self().Forward());
    const auto approach = work->StepUp(thing, animationName);
    const bool facesIt = approach && work->IsRestoring();
    self->BeginTurn(facesIt ? TowardsCamera(approach->towards, kWhileTheyRepair)
                            : TowardsCamera(thing - here, kWhileTheyWork),
                    false);
    co_await Seconds{approach ? approach->seconds : 0};
    if (self && facesIt) co_await self->turn_;
    if (!self) co_return;
  }
  co_await self->Animation->PlayAnimation(animationName, skipIfNotIdle);
}

}  // namespace Vantorel::Museum
