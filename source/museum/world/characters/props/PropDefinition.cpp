#include "museum/world/characters/props/PropDefinition.h"

#include "engine/base/Smoothing.h"
#include "engine/scene/World.h"
#include "engine/space/SpaceParticles.h"
#include "museum/world/Axes.h"
#include "museum/world/characters/steering/CharacterLocomotion.h"

namespace Vantorel::Museum {

using namespace Engine;

void PropDefinition::OnCreate() {
  holder_ = Self().GetInParents<HeadLook>();
  atRest_ = Self().LocalRotation();
  place_ = Self().LocalPosition();
  size_ = Self().LocalScale();
}

void PropDefinition::TakeOut(double seconds) {
  Self().SetActive(true);
  Move(1);
  if (seconds > 0) move_.Delay(seconds);
  Fetch();  // places the prop behind the character already in this frame
}

void PropDefinition::PutInHand() {
  move_.Kill();
  inHand_ = 1;
  isOnItsWay_ = true;
  Self().SetActive(true);
  Fetch();  // the prop may be smaller because it was being put away
}

void PropDefinition::PutAway() {
  constexpr double kUntilItIsRaised = 0.42;
  Use(false);
  if (IsLarge) return Self().SetActive(false);
  Move(0);
  if (IsFetched) move_.Delay(kUntilItIsRaised);
  move_.OnEnd([this] { Self().SetActive(false); });
}

void PropDefinition::Use(bool isInUse) {
  if (std::exchange(isInUse_, isInUse) == isInUse) return;
  for (Node* part : Self().Children()) {
    auto* particles = part->Get<SpaceParticles>();
    if (particles && isInUse) particles->Play();
    if (particles && !isInUse) particles->Stop();
  }
}

void PropDefinition::Move(float share) {
  // These times must match the animation clips.
  constexpr double kSeconds = 0.35, kSecondsFromBehind = 0.5, kSecondsBack = 0.42;
  move_.Kill();
  isOnItsWay_ = true;
  const double seconds = !IsFetched ? kSeconds : share > 0 ? kSecondsFromBehind : kSecondsBack;
  move_ = Animate(*this, inHand_, share, seconds, [this](float now) {
            inHand_ = now;
          }).Eased(Ease::QuadEaseInOut);
}

void PropDefinition::OnLateFrame() {
  if (OrientToLeftHand && OrientPropTarget)
    Self().SetWorldRotation(LookAlong(OrientPropTarget->WorldPosition() - Self().WorldPosition()));
  if (KeepsUpright) Self().SetWorldRotation(holder_->Self().WorldRotation() * atRest_);
  Fetch();
}

// Moves the prop between the hand and a position behind the character, where the body hides it from the
// camera.
void PropDefinition::Fetch() {
  constexpr float kBehind = 0.3f, kSmallest = 0.35f, kGrown = 0.9f, kGrasped = 0.6f;
  if (!isOnItsWay_) return;
  isOnItsWay_ = move_.IsActive();
  Self().SetLocalPosition(place_);
  const float fetched = inHand_ > 0 ? Mix(kSmallest, 1.f, std::min(inHand_ / kGrown, 1.f)) : 0;
  Self().SetLocalScale(size_ * (IsFetched ? fetched : inHand_));
  if (!IsFetched) return;
  // The position of the body, which isn't that of the character's node while the character works on
  // furniture.
  const auto& hips = holder_->Self().Find("Hips")->As<SpaceNode>();
  const Vec3 behind = hips.WorldPosition() + DirectionOf(Level(kViewAxis)) * kBehind;
  Self().SetWorldPosition(Mix(behind, Self().WorldPosition(), std::min(inHand_ / kGrasped, 1.f)));
}

void BookReadLookTarget::OnEnable() {
  if (LookTarget) offset_ = LookTarget->WorldPosition() - Self().WorldPosition();
}

void BookReadLookTarget::OnFrame() {
  if (!LookTarget || LineCount < 1 || LineReadSpeed <= 0) return;
  const auto lines = static_cast<float>(std::fmod(GameClock().now / LineReadSpeed, LineCount));
  const Vec3 onPage = ColumnDirection * std::floor(lines) + LineDirection * glm::fract(lines);
  offset_ = MoveTowards(offset_, Self().WorldRotation() * onPage, static_cast<float>(GameClock().delta));
  LookTarget->SetWorldPosition(Self().WorldPosition() + offset_);
}

void TorchAim::OnCreate() {
  prop_ = Self().Get<PropDefinition>();
  gaze_ = Self().GetInParents<HeadLook>();
}

// The light stays on the floor in front of the character, however the arm moves. It moves to the character's
// look target only if that is far away, so that nobody shines into the face of a conversation partner.
void TorchAim::OnLateFrame() {
  constexpr float kFarthest = 4, kAcross = 6, kBeyond = 1.5f, kStep = 1.9f;
  // Cosines of the angle to the look target: beyond kAhead, the torch follows it less, and beyond kBehind not
  // at all.
  constexpr float kBehind = -0.3f, kAhead = 0.2f;
  // Distances of the look target, and the speed of the hand, which is slower than the head.
  constexpr float kNear = 2.4f, kFar = 2.9f, kRate = 3;
  constexpr Vec3 kToChest{0, 0.45f, 0};
  static const Quat kDownToForward = TurnAbout(Vec3(1, 0, 0), -90);
  for (Node* light : Self().Children()) light->SetActive(prop_->IsInHand());
  const SpaceNode& holder = gaze_->Self();
  const auto seconds = static_cast<float>(GameClock().delta);
  goal_ = Mix(goal_, gaze_->position, std::min(kRate * seconds, 1.f));
  follows_ = Mix(follows_, gaze_->weight, std::min(seconds, 1.f));
  const Vec3 seen = Level(goal_ - holder.WorldPosition());
  const float weight = follows_ * glm::smoothstep(kNear, kFar, glm::length(seen)) *
                       glm::smoothstep(kBehind, kAhead, glm::dot(DirectionOf(seen), holder.Forward()));
  const Vec3 towards = Mix(holder.WorldPosition() + holder.Forward() * kStep, goal_ - kToChest, weight) -
                       Self().WorldPosition();
  Self().SetWorldRotation(LookAlong(towards) * kDownToForward);
  Shine(Mix(kFarthest, std::min(glm::length(towards) * kBeyond, kAcross), weight));
  CastShadow();
}

// Lets the nearest character in the light cast a shadow.
void TorchAim::CastShadow() {
  constexpr float kSlimmer = 0.8f;
  const SpaceNode& lens = Light->Self();
  float nearest = Light->reach;
  Light->girth = 0;
  for (const CharacterLocomotion* person : CharacterLocomotion::Running()) {
    if (&person->Self() == &gaze_->Self() || !person->IsObstacle()) continue;
    const Vec3 way = Level(person->Self().WorldPosition() - lens.WorldPosition());
    const float far = glm::dot(way, lens.Forward());
    if (far <= 0 || far >= nearest || glm::length(way) > far * (1 + Light->spread)) continue;
    nearest = far;
    Light->foot = person->Self().WorldPosition();
    Light->girth = person->BodyRadius * kSlimmer;
  }
}

void TorchAim::Shine(float reach) {
  constexpr float kLens = 0.25f, kWidth = 0.5f;  // kWidth is a fraction of the beam's length
  const Vec3 way = -Self().Up();
  // The picture of the beam ends where the light reaches the floor.
  const float height = Self().WorldPosition().y - gaze_->Self().WorldPosition().y;
  const float length = std::max(std::min(reach, height / std::max(-way.y, 0.01f)) - kLens, 0.f);
  Beam->SetLocalPosition({0, -kLens - length / 2, 0});
  Beam->SetLocalScale({length * kWidth, length, 1});
  Beam->SetWorldRotation(LookAlong(kViewAxis - way * glm::dot(kViewAxis, way), -way));
}

}  // namespace Vantorel::Museum
