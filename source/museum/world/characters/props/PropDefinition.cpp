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
  rotationInHand_ = Self().LocalRotation();
  positionInHand_ = Self().LocalPosition();
  fullScale_ = Self().LocalScale();
}

void PropDefinition::MovePropIntoHand(double delaySeconds) {
  Self().SetActive(true);
  AnimatePropToOrFromHand(/*isMovingIntoHand=*/true);
  if (delaySeconds > 0) move_.Delay(delaySeconds);
  UpdateMoveToOrFromHand();  // sets the prop's position and size now, and not only in the next frame
}

void PropDefinition::PlacePropInHandAtOnce() {
  move_.Kill();
  progressToHand_ = 1;
  isMoving_ = true;
  Self().SetActive(true);
  UpdateMoveToOrFromHand();  // restores the full size: a prop shrinks while it is put away
}

void PropDefinition::PutPropAway() {
  constexpr double kSecondsToRaise = 0.42;
  SetToolEffectsActive(false);
  if (IsLarge) return Self().SetActive(false);
  AnimatePropToOrFromHand(/*isMovingIntoHand=*/false);
  if (IsFetched) move_.Delay(kSecondsToRaise);
  move_.OnEnd([this] { Self().SetActive(false); });
}

void PropDefinition::SetToolEffectsActive(bool isActive) {
  if (std::exchange(areToolEffectsActive_, isActive) == isActive) return;
  for (Node* part : Self().Children()) {
    auto* particles = part->Get<SpaceParticles>();
    if (particles && isActive) particles->Play();
    if (particles && !isActive) particles->Stop();
  }
}

void PropDefinition::AnimatePropToOrFromHand(bool isMovingIntoHand) {
  // These times must match the animation clips.
  constexpr double kSeconds = 0.35, kSecondsFromBehind = 0.5, kSecondsBack = 0.42;
  move_.Kill();
  isMoving_ = true;
  const double fetchSeconds = isMovingIntoHand ? kSecondsFromBehind : kSecondsBack;
  const float targetProgress = isMovingIntoHand ? 1 : 0;
  const auto update = [this](float current) { progressToHand_ = current; };
  move_ = Animate(*this, progressToHand_, targetProgress, IsFetched ? fetchSeconds : kSeconds, update)
              .Eased(Ease::QuadEaseInOut);
}

void PropDefinition::OnLateFrame() {
  if (OrientToLeftHand && OrientPropTarget)
    Self().SetWorldRotation(LookAlong(OrientPropTarget->WorldPosition() - Self().WorldPosition()));
  if (KeepsUpright) Self().SetWorldRotation(holder_->Self().WorldRotation() * rotationInHand_);
  UpdateMoveToOrFromHand();
}

// Updates the prop's position and size while the character takes it out or puts it away. A prop with
// IsFetched moves between the hand and a place behind the character, where the body hides it from the camera.
// Any other prop grows or shrinks in the hand.
void PropDefinition::UpdateMoveToOrFromHand() {
  if (!isMoving_) return;
  isMoving_ = move_.IsActive();
  Self().SetLocalPosition(positionInHand_);
  const bool comesFromBehindBack = IsFetched;
  if (comesFromBehindBack) return MovePropBetweenBackAndHand();
  Self().SetLocalScale(fullScale_ * progressToHand_);
}

void PropDefinition::MovePropBetweenBackAndHand() {
  constexpr float kMinScale = 0.35f, kProgressAtFullSize = 0.9f, kProgressAtHand = 0.6f;
  const float sizeFraction = std::min(progressToHand_ / kProgressAtFullSize, 1.f);
  Self().SetLocalScale(fullScale_ * (progressToHand_ > 0 ? Mix(kMinScale, 1.f, sizeFraction) : 0));
  const float fractionToHand = std::min(progressToHand_ / kProgressAtHand, 1.f);
  const Vec3 hand = Self().WorldPosition();
  Self().SetWorldPosition(Mix(PositionBehindCharacter(), hand, fractionToHand));
}

// Returns a place where the character's body hides the prop from the camera.
Vec3 PropDefinition::PositionBehindCharacter() const {
  constexpr float kDistanceBehindBody = 0.3f;
  // The position of the body, which isn't that of the character's node while the character works on
  // furniture.
  const auto& hips = holder_->Self().Find("Hips")->As<SpaceNode>();
  const Vec3 awayFromCamera = DirectionOf(Horizontal(kViewAxis));
  return hips.WorldPosition() + awayFromCamera * kDistanceBehindBody;
}

void BookReadLookTarget::OnEnable() {
  if (LookTarget) offset_ = LookTarget->WorldPosition() - Self().WorldPosition();
}

void BookReadLookTarget::OnFrame() {
  if (!LookTarget || LineCount < 1 || LineReadSpeed <= 0) return;
  const auto linesRead = static_cast<float>(std::fmod(GameClock().now / LineReadSpeed, LineCount));
  const Vec3 onPage = ColumnDirection * std::floor(linesRead) + LineDirection * glm::fract(linesRead);
  offset_ = MoveTowards(offset_, Self().WorldRotation() * onPage, static_cast<float>(GameClock().delta));
  LookTarget->SetWorldPosition(Self().WorldPosition() + offset_);
}

namespace {

float BeamLength(float distanceToLitPoint, float floorToLookTargetBlend) {
  constexpr float kLengthToFloor = 4, kMaxLength = 6, kLengthPerDistance = 1.5f;
  const float lengthToLookTarget = std::min(distanceToLitPoint * kLengthPerDistance, kMaxLength);
  return Mix(kLengthToFloor, lengthToLookTarget, floorToLookTargetBlend);
}

// Returns a weight for aiming a torch at a point instead of the floor, from 0 for a near point to 1 for a
// distant one.
float AimFactorForDistance(Vec3 toPoint) {
  constexpr float kNearDistance = 2.4f, kFarDistance = 2.9f;
  return glm::smoothstep(kNearDistance, kFarDistance, glm::length(toPoint));
}

// Returns a weight for aiming a torch at a point instead of the floor, from 0 for a point behind the
// character to 1 for a point ahead.
float AimFactorForDirection(Vec3 toPoint, Vec3 forward) {
  constexpr float kCosineBehind = -0.3f, kCosineAhead = 0.2f;
  return glm::smoothstep(kCosineBehind, kCosineAhead, glm::dot(DirectionOf(toPoint), forward));
}

// Returns whether a character is in the beam of a torch. The test is simple, and also accepts some characters
// beside the beam. `distanceAlongBeam` is the character's distance from the lens, measured along the middle
// of the beam. `spread` is half of the beam's width there, as a fraction of this distance.
bool IsInBeam(Vec3 offsetFromLens, float distanceAlongBeam, float spread) {
  const float maxDistanceFromLens = distanceAlongBeam * (1 + spread);
  return distanceAlongBeam > 0 && glm::length(offsetFromLens) <= maxDistanceFromLens;
}

}  // namespace

void TorchAim::OnCreate() {
  prop_ = Self().Get<PropDefinition>();
  headLook_ = Self().GetInParents<HeadLook>();
}

// The light stays on the floor in front of the character, however the arm moves. It moves to the character's
// look target only if that is far away, so that nobody shines into the face of a conversation partner.
void TorchAim::OnLateFrame() {
  // The light leaves the torch along its downward axis. This rotation turns the axis forwards.
  static const Quat kLightForwards = RotationAbout(Vec3(1, 0, 0), -90);
  for (Node* light : Self().Children()) light->SetActive(prop_->IsPropInHand());
  FollowCharactersGazeSmoothly(static_cast<float>(GameClock().delta));
  const float floorToLookTargetBlend = FloorToLookTargetBlend();
  const Vec3 lightDirection = PointToIlluminate(floorToLookTargetBlend) - Self().WorldPosition();
  Self().SetWorldRotation(LookAlong(lightDirection) * kLightForwards);
  UpdateBeam(BeamLength(glm::length(lightDirection), floorToLookTargetBlend));
  CastShadowOfNearestCharacter();
}

Vec3 TorchAim::PointToIlluminate(float floorToLookTargetBlend) const {
  constexpr float kDistanceOnFloor = 1.9f;
  // The torch is lower than the eyes. Its light is aimed below the look target by the same distance, so that
  // the light is parallel to the character's gaze.
  constexpr Vec3 kFromTorchToEyes{0, 0.45f, 0};
  const SpaceNode& character = headLook_->Self();
  const Vec3 pointOnFloor = character.WorldPosition() + character.Forward() * kDistanceOnFloor;
  return Mix(pointOnFloor, smoothLookTarget_ - kFromTorchToEyes, floorToLookTargetBlend);
}

void TorchAim::FollowCharactersGazeSmoothly(float frameSeconds) {
  constexpr float kHandRate = 3;  // the hand is slower than the head
  smoothLookTarget_ = Mix(smoothLookTarget_, headLook_->position, std::min(kHandRate * frameSeconds, 1.f));
  gazeWeight_ = Mix(gazeWeight_, headLook_->weight, std::min(frameSeconds, 1.f));
}

float TorchAim::FloorToLookTargetBlend() const {
  const SpaceNode& character = headLook_->Self();
  const Vec3 toTarget = Horizontal(smoothLookTarget_ - character.WorldPosition());
  return gazeWeight_ * AimFactorForDistance(toTarget) * AimFactorForDirection(toTarget, character.Forward());
}

// Lets the nearest character in the light cast a shadow.
void TorchAim::CastShadowOfNearestCharacter() {
  constexpr float kWidthFactor = 0.8f, kWithoutShadow = 0;
  const CharacterLocomotion* character = FindNearestCharacterInBeam();
  Light->girth = character ? character->BodyRadius * kWidthFactor : kWithoutShadow;
  if (character) Light->foot = character->Self().WorldPosition();
}

const CharacterLocomotion* TorchAim::FindNearestCharacterInBeam() const {
  const SpaceNode &lens = Light->Self(), &torchHolder = headLook_->Self();
  const CharacterLocomotion* nearest = nullptr;
  float smallestDistance = Light->reach;
  const auto& activeCharacters = CharacterLocomotion::Running();
  for (const CharacterLocomotion* character : activeCharacters) {
    const bool isTorchHolder = &character->Self() == &torchHolder;
    if (isTorchHolder || !character->IsVisible()) continue;
    const Vec3 offset = Horizontal(character->Self().WorldPosition() - lens.WorldPosition());
    const float distance = glm::dot(offset, lens.Forward());
    if (!IsInBeam(offset, distance, Light->spread) || distance >= smallestDistance) continue;
    smallestDistance = distance;
    nearest = character;
  }
  return nearest;
}

void TorchAim::UpdateBeam(float maxLength) {
  constexpr float kLensDistance = 0.25f, kWidthFactor = 0.5f;  // the width is a fraction of the beam's length
  const Vec3 direction = -Self().Up();
  // The picture of the beam ends where the light reaches the floor.
  const float height = Self().WorldPosition().y - headLook_->Self().WorldPosition().y;
  const float distanceToFloor = height / std::max(-direction.y, 0.01f);
  const float length = std::max(std::min(maxLength, distanceToFloor) - kLensDistance, 0.f);
  Beam->SetLocalPosition({0, -kLensDistance - length / 2, 0});
  Beam->SetLocalScale({length * kWidthFactor, length, 1});
  Beam->SetWorldRotation(LookAlong(kViewAxis - direction * glm::dot(kViewAxis, direction), -direction));
}

}  // namespace Vantorel::Museum
