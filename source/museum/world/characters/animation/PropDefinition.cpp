#include "museum/world/characters/animation/PropDefinition.h"

#include "engine/base/Smoothing.h"
#include "engine/scene/World.h"
#include "museum/world/Axes.h"
#include "museum/world/characters/CharacterLocomotion.h"

namespace Vantorel::Museum {

using namespace Engine;

void PropDefinition::OnCreate() {
  holder_ = Self().GetInParents<HeadLook>();
  atRest_ = Self().LocalRotation();
  place_ = Self().LocalPosition();
  size_ = Self().LocalScale();
}

void PropDefinition::TakeOut() {
  constexpr double kUntilHerHandIsThere = 0.25;  // as the clip "fetch" has it
  Self().SetActive(true);
  Move(1);
  if (IsFetched && !EnableCharacterProperties.empty()) move_.Delay(kUntilHerHandIsThere);
  Fetch();  // or it would be in her hand until the next frame
}

void PropDefinition::PutAway() {
  Move(0);
  move_.OnEnd([this] { Self().SetActive(false); });
}

void PropDefinition::Move(float share) {
  constexpr double kSeconds = 0.35, kSecondsOfATool = 0.5;  // as the clips of works have it
  const bool isTool = IsFetched && EnableCharacterProperties.empty();
  move_.Kill();
  isOnItsWay_ = true;
  move_ = Animate(*this, inHand_, share, isTool ? kSecondsOfATool : kSeconds, [this](float now) {
            inHand_ = now;
          }).Eased(Ease::QuadEaseInOut);
}

void PropDefinition::OnLateFrame() {
  if (OrientToLeftHand && OrientPropTarget)
    Self().SetWorldRotation(LookAlong(OrientPropTarget->WorldPosition() - Self().WorldPosition()));
  if (KeepsUpright && holder_) Self().SetWorldRotation(holder_->Self().WorldRotation() * atRest_);
  Fetch();
}

// She is between it and the camera until it comes out at her side, upright.
void PropDefinition::Fetch() {
  constexpr float kBehind = 0.3f, kHeight = 0.75f, kSmallest = 0.5f, kGrown = 0.4f;
  if (!isOnItsWay_) return;
  isOnItsWay_ = move_.IsActive();
  Self().SetLocalPosition(place_);
  Self().SetLocalScale(size_ * (IsFetched ? Mix(kSmallest, 1.f, std::min(inHand_ / kGrown, 1.f)) : inHand_));
  if (!IsFetched || !holder_) return;
  const Vec3 behind =
      holder_->Self().WorldPosition() + DirectionOf(Level(kViewAxis)) * kBehind + kUp * kHeight;
  const Quat inHand = OrientToLeftHand || KeepsUpright ? Self().WorldRotation()
                                                       : Self().ParentInSpace()->WorldRotation() * atRest_;
  Self().SetWorldPosition(Mix(behind, Self().WorldPosition(), inHand_));
  Self().SetWorldRotation(Slerp(holder_->Self().WorldRotation(), inHand, inHand_));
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

// It lies still on the floor before her, whatever her arm does, and crosses over to what she looks at from
// afar: nobody shines into the face of whom she talks to.
void TorchAim::OnLateFrame() {
  constexpr float kFarthest = 4, kBeyond = 1.5f, kStep = 1.9f;
  constexpr float kBehind = -0.3f, kAhead = 0.2f;  // between which she lets go of it, as her head does
  constexpr float kNear = 2.4f, kFar = 2.9f;
  constexpr Vec3 kToChest{0, 0.45f, 0};
  static const Quat kDownToForward = TurnAbout(Vec3(1, 0, 0), -90);
  for (Node* light : Self().Children()) light->SetActive(!prop_ || prop_->IsInHand());
  if (!gaze_) return Shine(kFarthest);
  const SpaceNode& holder = gaze_->Self();
  const Vec3 seen = Level(gaze_->position - holder.WorldPosition());
  const float weight = std::clamp(gaze_->weight, 0.f, 1.f) * glm::smoothstep(kNear, kFar, glm::length(seen)) *
                       glm::smoothstep(kBehind, kAhead, glm::dot(DirectionOf(seen), holder.Forward()));
  const Vec3 towards =
      Mix(holder.WorldPosition() + holder.Forward() * kStep, gaze_->position - kToChest, weight) -
      Self().WorldPosition();
  Self().SetWorldRotation(LookAlong(towards) * kDownToForward);
  Shine(Mix(kFarthest, std::min(glm::length(towards) * kBeyond, kFarthest), weight));
  CastShadow();
}

// Of whoever is the first in its light.
void TorchAim::CastShadow() {
  constexpr float kSlimmer = 0.8f;
  if (!Light) return;
  const SpaceNode& lens = Light->Self();
  float nearest = Light->reach;
  Light->girth = 0;
  for (const CharacterLocomotion* person : CharacterLocomotion::Running()) {
    if (&person->Self() == &gaze_->Self() || !person->IsInTheWay()) continue;
    const Vec3 way = Level(person->Self().WorldPosition() - lens.WorldPosition());
    const float far = glm::dot(way, lens.Forward());
    if (far <= 0 || far >= nearest || glm::length(way) > far * (1 + Light->spread)) continue;
    nearest = far;
    Light->foot = person->Self().WorldPosition();
    Light->girth = person->BodyRadius * kSlimmer;
  }
}

void TorchAim::Shine(float reach) {
  constexpr float kLens = 0.25f, kWidth = 0.5f;  // the width is a share of its length
  if (!Beam) return;
  const Vec3 way = -Self().Up();
  // It fades out where it meets the floor.
  const float height = gaze_ ? Self().WorldPosition().y - gaze_->Self().WorldPosition().y : reach;
  const float length = std::max(std::min(reach, height / std::max(-way.y, 0.01f)) - kLens, 0.f);
  Beam->SetLocalPosition({0, -kLens - length / 2, 0});
  Beam->SetLocalScale({length * kWidth, length, 1});
  Beam->SetWorldRotation(LookAlong(kViewAxis - way * glm::dot(kViewAxis, way), -way));
}

}  // namespace Vantorel::Museum
