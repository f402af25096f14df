#include "museum/world/furnishing/FurnitureReaction.h"

#include "engine/base/Smoothing.h"
#include "engine/scene/Template.h"
#include "engine/space/SpaceParticles.h"
#include "museum/world/Axes.h"
#include "museum/world/furnishing/ObjectVisuals.h"
#include "ui/PlayerActivityStack.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Vtui::PlayerActivity;
using Zelbrook::Vtui::PlayerActivityStack;

namespace {

// Furniture can slide and tilt when a character works on it, but only up to this size. Larger furniture stays
// in place, and is squashed less. The size is the diagonal of the bounding box, in units.
constexpr float kMaxMovableSize = 5;
constexpr float kLeftSide = -1, kRightSide = 1;

// When a character works on furniture, one side of the furniture is lifted slowly and then falls. Returns the
// height of this side at a fraction of the movement's duration. The height 0 is on the floor, and 1 is the
// highest point.
float LiftAt(float fraction) {
  constexpr float kDropBegins = 0.6f, kDropEnds = 0.85f;
  if (fraction < kDropBegins) return std::sin(fraction / kDropBegins * std::numbers::pi_v<float> / 2);
  const float fallen = std::min((fraction - kDropBegins) / (kDropEnds - kDropBegins), 1.f);
  return 1 - fallen * fallen;
}

// Returns whether the furniture is a heap of rubbish that disappears when its design changes next. Furniture
// counts as rubbish if the player can't choose any of its designs.
// Some rubbish has the designs {heap, empty}, so the heap disappears with the first change. Other rubbish has
// the designs {heap, empty, smaller heap}, and the smaller heap is shown before the empty design. In both
// cases, the heap that disappears next has at most one design after it in the list.
bool IsRubbishThatWillBeRemovedNext(const ObjectPlacement& furniture) {
  const auto* object = furniture.Self().GetInParents<ObjectVisuals>();
  if (!object) return false;
  const auto isSelectable = [](const auto& design) { return design->Definition().Selectable; };
  const bool isRubbish = std::ranges::none_of(object->Placements, isSelectable);
  const auto current = std::ranges::find(object->Placements, &furniture, &Ref<ObjectPlacement>::Get);
  const bool isNextDesignTheLast = std::distance(current, object->Placements.end()) <= 2;
  return isRubbish && isNextDesignTheLast;
}

// Returns a point at the front of the furniture, on the side of the camera.
Vec3 FrontPoint(const Box& furniture) {
  constexpr float kFarthest = 0.8f;
  return furniture.ClosestPoint(furniture.Centre() - kFarthest * DirectionOf(Horizontal(kViewAxis)));
}

// Returns the middle of the edge that stays on the floor when the character lifts the other side.
Vec3 BottomEdgeAwayFromCharacter(const Box& furniture, bool isCharacterOnLeft) {
  const Vec3 size = furniture.Size();
  const float halfWidth = (size.x + size.z) * std::abs(kViewRight.x) / 2;
  const Vec3 bottomCentre = furniture.Centre() - size.y / 2 * kUp;
  const float characterSide = isCharacterOnLeft ? kLeftSide : kRightSide;
  return bottomCentre - characterSide * halfWidth * kViewRight;
}

void SpawnEffect(ObjectPlacement& furniture, const std::string& templatePath, Vec3 position) {
  constexpr double kSecondsUntilDestroyed = 2;
  if (templatePath.empty()) return;
  Node& effect = Template::Load(templatePath)->Copy(furniture.Self());
  static_cast<SpaceNode&>(effect).SetWorldPosition(position);
  std::vector<SpaceParticles*> particles;
  effect.GetAllInChildren(particles);
  for (SpaceParticles* system : particles) {
    const bool isLight = system->additive;
    if (!isLight) system->darkness = furniture.Renderer().darkness;
  }
  furniture.After(kSecondsUntilDestroyed, [effect = Ref(effect)] {
    if (effect) effect->Destroy();
  });
}

// Lets a heap of rubbish react to a character who sweeps it, although the heap has just become smaller. The
// smaller heap is another design of the same object. `furniture` is the old design, which is hidden now.
// Does nothing if the object isn't rubbish.
void StrikeReplacementOf(const ObjectPlacement& furniture, const FurnitureReaction::Movement& movement,
                         const FurnitureReaction::TouchByCharacter& touch) {
  const auto* object = furniture.Self().GetInParents<ObjectVisuals>();
  if (!object) return;
  for (const auto& design : object->Placements) {
    if (design->VisualsEnabled() && IsRubbishThatWillBeRemovedNext(*design))
      return FurnitureReaction::Strike(*design, movement, touch);
  }
}

// Tilted furniture sinks into the floor with one side, which would be hidden there. A small shift towards the
// camera keeps this side visible.
Vec3 ShiftInFrontOfFloor(float tiltDegrees) {
  constexpr float kMaxShift = 0.06f;
  const Vec3 directionToCamera = -kViewAxis;
  return kMaxShift * std::min(std::abs(tiltDegrees), 1.f) * directionToCamera;
}

}  // namespace

void FurnitureReaction::Strike(ObjectPlacement& furniture, Movement furnitureMovement,
                               const TouchByCharacter& touch) {
  const bool wasReplaced = !furniture.VisualsEnabled();
  if (wasReplaced) return StrikeReplacementOf(furniture, furnitureMovement, touch);
  const Vec3 contactPoint = touch.contactPoint;
  SpawnEffect(furniture, furnitureMovement.atHands, contactPoint);
  const float size = glm::length(touch.bounds.Size());
  const bool isTooLargeToMove = size > kMaxMovableSize;
  if (isTooLargeToMove) {
    furnitureMovement.slide = furnitureMovement.tilt = 0;
    furnitureMovement.squash *= kMaxMovableSize * kMaxMovableSize / (size * size);
  }
  // During a task, rubbish gets smaller with each hand movement until the task removes it. Other scripts
  // don't remove rubbish, so it keeps its size.
  const bool isTaskPlaying = PlayerActivityStack::Current().Contains(PlayerActivity::Story);
  const bool shrinksWithEachHandMovement = isTaskPlaying && IsRubbishThatWillBeRemovedNext(furniture);
  if (!shrinksWithEachHandMovement) furnitureMovement.dwindle = 0;
  FurnitureReaction* reaction = furniture.Body().Get<FurnitureReaction>();
  if (!reaction) reaction = &furniture.Body().Add<FurnitureReaction>();
  const bool isSliding = furnitureMovement.slide > 0;
  const Vec3 effectPosition = isSliding ? FrontPoint(touch.bounds) + reaction->slide_ : contactPoint;
  const Vec3 effectPositionOnFloor = Horizontal(effectPosition) + touch.characterPosition.y * kUp;
  SpawnEffect(furniture, furnitureMovement.atFoot, effectPositionOnFloor);
  reaction->ReactToTouch(touch, furnitureMovement);
}

void FurnitureReaction::ReactToTouch(const TouchByCharacter& touch, const Movement& furnitureMovement) {
  const Vec3 awayFromCharacter = DirectionOf(Horizontal(touch.contactPoint - touch.characterPosition));
  const bool isCharacterOnLeft = glm::dot(awayFromCharacter, kViewRight) > 0;
  const Vec3 furniturePosition = Self().ParentSpaceNode()->WorldPosition();
  tiltPivot_ = BottomEdgeAwayFromCharacter(touch.bounds, isCharacterOnLeft) - furniturePosition;
  slideTarget_ = NextSlideTarget(touch, awayFromCharacter, furnitureMovement.slide);
  const float fractionOfSizeLost = furnitureMovement.dwindle;
  targetFractionOfOriginalSize_ *= 1 - fractionOfSizeLost;
  AnimateSlideAndSize(furnitureMovement.seconds);
  AnimateTiltAndShake(furnitureMovement, isCharacterOnLeft);
}

Vec3 FurnitureReaction::NextSlideTarget(const TouchByCharacter& touch, Vec3 awayFromCharacter,
                                        float slideDistance) const {
  const Vec3 toFinalPosition = touch.furnitureOffsetToFinalPosition;
  const bool isAtFinalPosition = toFinalPosition == Vec3(0);
  if (isAtFinalPosition || slideDistance == 0) return slideTarget_ + awayFromCharacter * slideDistance;
  const float halfOfDistance = glm::length(toFinalPosition) / 2;
  return MoveTowards(slideTarget_, toFinalPosition, halfOfDistance);
}

void FurnitureReaction::AnimateSlideAndSize(double durationInSeconds) {
  slideMotion_.Kill();
  slideMotion_ = Animate(*this, 0.f, 1.f, durationInSeconds,
                         [this, oldSlide = slide_, oldSize = fractionOfOriginalSize_](float fraction) {
                           slide_ = Mix(oldSlide, slideTarget_, fraction);
                           fractionOfOriginalSize_ = Mix(oldSize, targetFractionOfOriginalSize_, fraction);
                         })
                     .Eased(Ease::SineEaseInOut);
}

void FurnitureReaction::AnimateTiltAndShake(const Movement& furnitureMovement, bool isCharacterOnLeft) {
  const float characterSide = isCharacterOnLeft ? kLeftSide : kRightSide;
  tiltMotion_.Kill();
  tiltMotion_ = Animate(*this, 0.f, 1.f, furnitureMovement.seconds,
                        [this, furnitureMovement, characterSide](float fraction) {
                          tilt_ = characterSide * furnitureMovement.tilt * LiftAt(fraction);
                          squash_ = furnitureMovement.squash * PunchOffset(fraction, 2, 0.5f);
                          shake_ = kViewRight * furnitureMovement.shiver * PunchOffset(fraction, 5, 1);
                        });
}

void FurnitureReaction::OnLateFrame() {
  SpaceNode& body = Self();
  const Pose poseFromClip{body.LocalPosition(), body.LocalScale(), body.LocalRotation()};
  poseToRestoreInNextFrame_ = poseFromClip;
  const Quat rotation = RotationAbout(kViewAxis, tilt_);
  const Vec3 tiltedPosition = tiltPivot_ + rotation * (poseFromClip.position - tiltPivot_);
  const Vec3 squashScale(1 + squash_ / 2, 1 - squash_, 1 + squash_ / 2);
  body.SetLocalPosition(tiltedPosition + slide_ + shake_ + ShiftInFrontOfFloor(tilt_));
  body.SetLocalRotation(rotation * poseFromClip.rotation);
  body.SetLocalScale(poseFromClip.scale * squashScale * fractionOfOriginalSize_);
}

void FurnitureReaction::UndoMovementOfFurniture() {
  if (!poseToRestoreInNextFrame_) return;
  Self().SetLocalPosition(poseToRestoreInNextFrame_->position);
  Self().SetLocalRotation(poseToRestoreInNextFrame_->rotation);
  Self().SetLocalScale(poseToRestoreInNextFrame_->scale);
  poseToRestoreInNextFrame_.reset();
}

void FurnitureReaction::StopMovingFurniture() {
  poseToRestoreInNextFrame_.reset();
  slideMotion_.Kill();
  tiltMotion_.Kill();
  slide_ = slideTarget_ = shake_ = Vec3(0);
  fractionOfOriginalSize_ = targetFractionOfOriginalSize_ = 1;
  tilt_ = squash_ = 0;
}

void FurnitureReaction::OnDisable() {
  UndoMovementOfFurniture();
  StopMovingFurniture();
}

}  // namespace Vantorel::Museum
