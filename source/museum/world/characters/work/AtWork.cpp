#include "museum/world/characters/work/AtWork.h"

#include "engine/scene/World.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/furnishing/Handhold.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// If the work's animation hasn't begun after this time, the character returns to its place. The time is long
// enough for a character who turns round before the animation.
constexpr double kSecondsToWaitForAnimation = 3;

bool HasAncestor(const Node* node, const Node* ancestor) {
  while (node && node != ancestor) node = node->Parent();
  return node;
}

}  // namespace

void AtWork::OnCreate() {
  acts_ = Self().Get<Acts>();
  animator_ = Self().Get<Animator>();
  footwork_ = Self().Get<Footwork>();
}

std::optional<FurnitureApproach> AtWork::PlanApproach(Vec3 furniturePlace,
                                                      const std::string& workAnimation) const {
  const Work* work = acts_->FindFurnitureWork(workAnimation);
  return work ? FurnitureApproach::Plan(furniturePlace, *work, Self().WorldPosition()) : std::nullopt;
}

std::optional<FurnitureApproach> AtWork::StepUpToFurniture(Vec3 furniturePlace,
                                                           std::string& animationToAdapt) {
  constexpr float kLowHeight = 0.5f;
  auto approach = PlanApproach(furniturePlace, animationToAdapt);
  work_ = acts_->FindFurnitureWork(animationToAdapt);
  const bool isFurnitureLow = approach && approach->handhold && approach->handhold->y < kLowHeight;
  if (isFurnitureLow && !work_->whereLow.empty()) {
    animationToAdapt = work_->whereLow;
    work_ = acts_->FindFurnitureWork(animationToAdapt);
    approach = PlanApproach(furniturePlace, animationToAdapt);
  }
  BeginWorkOnFurniture(approach);
  return approach;
}

void AtWork::BeginWorkOnFurniture(const std::optional<FurnitureApproach>& wayToFurniture) {
  characterToMakeRoomFor_ = nullptr;
  furniture_ = wayToFurniture ? wayToFurniture->furniture->Get<ObjectPlacement>() : nullptr;
  offsetFromNodeToBody_ = wayToFurniture ? wayToFurniture->step : Vec3(0);
  const bool mustWorkUntilFinishEvent = IsRestoringFurniture();
  hasFinishedWork_ = !mustWorkUntilFinishEvent;
  handhold_.reset();
  if (furniture_ && IsRestoringFurniture()) {
    direction_ = wayToFurniture->direction;
    handhold_ = wayToFurniture->handhold;
    if (handhold_) handholdInFurniture_ = glm::inverse(furniture_->Body().ToWorld()) * Vec4(*handhold_, 1);
  }
  returnTime_ = GameClock().now + kSecondsToWaitForAnimation;
  const float stepSeconds = wayToFurniture ? wayToFurniture->seconds : 0;
  const float speedOfStep = stepSeconds > 0 ? glm::length(offsetFromNodeToBody_) / stepSeconds : 0;
  speedOfBody_ = std::max(FurnitureApproach::kSpeed, speedOfStep);
}

void AtWork::MakeRoomFor(const AtWork& workingCharacter, Vec3 stepAside) {
  characterToMakeRoomFor_ = workingCharacter;
  work_ = nullptr;
  handhold_.reset();
  offsetFromNodeToBody_ = stepAside;
  returnTime_ = GameClock().now + kSecondsToWaitForAnimation;
}

void AtWork::Strike() {
  if (work_) ShowFurnitureReaction(work_->thing);
}

void AtWork::Strain() {
  if (work_) ShowFurnitureReaction(work_->inVain);
}

void AtWork::ShowFurnitureReaction(const std::optional<FurnitureReaction::Movement>& furnitureMovement) {
  constexpr float kHandHeight = 0.7f;
  if (!furniture_ || !furnitureMovement) return;
  const SpaceNode& furniture = furniture_->Self();
  const Vec3 bodyPosition = Self().WorldPosition() + footwork_->bodyOffset;
  const Vec3 touchedPoint =
      handhold_ ? *handhold_
                : Horizontal(NearestEdge(furniture, bodyPosition)) + kUp * (bodyPosition.y + kHandHeight);
  FurnitureReaction::Strike(
      *furniture_, *furnitureMovement,
      {BlockingBox(furniture), bodyPosition, touchedPoint, OffsetToWhereFurnitureBelongs(furniture)});
}

void AtWork::Finish() {
  constexpr float kLowestVisiblePart = 0.5f;
  hasFinishedWork_ = true;
  returnTime_ = 0;  // the character leaves as soon as its animation ends
  if (!furniture_) return;
  const Vec3 workPosition = Self().WorldPosition() + offsetFromNodeToBody_;
  const Vec3 stepBack = FindStepToMakeRoomForNewLook(workPosition);
  offsetFromNodeToBody_ += stepBack;
  const bool wouldFurnitureHideCharacter =
      Self().Get<CharacterInstance>()->IsHiddenByFurnitureAt(workPosition + stepBack, kLowestVisiblePart);
  constexpr Vec3 kPositionBeforeWork{0};
  if (wouldFurnitureHideCharacter) offsetFromNodeToBody_ = kPositionBeforeWork;
}

Vec3 AtWork::FindStepToMakeRoomForNewLook(Vec3 characterPosition) const {
  constexpr float kMinDistance = 0.3f, kMaxDistance = 1.2f, kDistanceStep = 0.1f, kMinCosine = 0.5f;
  std::vector<ObjectPlacement*> possibleLooksOfFurniture;
  furniture_->Self().Parent()->GetAllInChildren(possibleLooksOfFurniture);
  const auto hasRoomForEachLook = [&](Vec3 place) {
    return std::ranges::all_of(possibleLooksOfFurniture, [&](const ObjectPlacement* look) {
      return IsPlaceClearOfFurniture(look->Self(), place);
    });
  };
  // The character steps back towards its position before the work if this leads away from the furniture.
  // Otherwise, it steps straight back.
  const Vec3 awayFromFurniture = -direction_;
  const Vec3 toPositionBeforeWork =
      offsetFromNodeToBody_ == Vec3(0) ? Vec3(0) : DirectionOf(-offsetFromNodeToBody_);
  const bool leadsAwayFromFurniture = glm::dot(toPositionBeforeWork, awayFromFurniture) > kMinCosine;
  const Vec3 backwards = leadsAwayFromFurniture ? toPositionBeforeWork : awayFromFurniture;
  float distance = kMinDistance;
  while (distance < kMaxDistance && !hasRoomForEachLook(characterPosition + backwards * distance))
    distance += kDistanceStep;
  return backwards * distance;
}

void AtWork::OnFrame() {
  if (!handhold_ || hasFinishedWork_ || !furniture_) return;
  const Vec3 newHandhold = furniture_->Body().ToWorld() * Vec4(handholdInFurniture_, 1);
  const Vec3 offset = Horizontal(newHandhold - *handhold_);
  offsetFromNodeToBody_ += offset;
  furnitureMovement_ += offset;
  handhold_ = newHandhold;
}

bool AtWork::ContinueWork() {
  constexpr double kSecondsUntilNextWork = 0.4, kSecondsAfterRestoring = 0.05;
  const auto stayAtLeast = [this](double seconds) {
    returnTime_ = std::max(returnTime_, GameClock().now + seconds);
  };
  if (work_ && IsAtWork())
    stayAtLeast(IsRestoringFurniture() ? kSecondsAfterRestoring : kSecondsUntilNextWork);
  const bool mustStandAside = characterToMakeRoomFor_ && characterToMakeRoomFor_->IsAtWork();
  if (mustStandAside) stayAtLeast(kSecondsUntilNextWork);
  if (GameClock().IsBefore(returnTime_)) return true;
  hasFinishedWork_ = true;  // also if the character was called away before the end
  characterToMakeRoomFor_ = nullptr;
  offsetFromNodeToBody_ = Vec3(0);
  speedOfBody_ = FurnitureApproach::kSpeed;
  return false;
}

std::optional<Vec3> AtWork::OffsetFromHandsToFurniture() const {
  if (!handhold_) return std::nullopt;
  return *handhold_ - Vec3(Self().ToWorld() * Vec4(*work_->meets, 1)) - footwork_->bodyOffset;
}

std::optional<Vec3> AtWork::RightHandTarget() const {
  const Act* act = acts_->Find(animator_->CurrentState());
  const bool strokesOtherCharacter = act && act->caresses;
  const Node* nodeOfAllCharacters = Self().Parent();
  const Node* nodeWithHandhold = nullptr;
  if (strokesOtherCharacter) {
    nodeWithHandhold = nodeOfAllCharacters;
  } else if (furniture_ && IsAtWork()) {
    nodeWithHandhold = furniture_->Self().Parent();
  }
  if (!nodeWithHandhold) return std::nullopt;
  const auto& handholds = Handhold::Running();
  const auto found = std::ranges::find_if(
      handholds, [&](const Handhold* handhold) { return HasAncestor(&handhold->Self(), nodeWithHandhold); });
  return found == handholds.end() ? std::nullopt : std::optional((*found)->Self().WorldPosition());
}

}  // namespace Vantorel::Museum
