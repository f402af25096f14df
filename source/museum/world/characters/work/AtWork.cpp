#include "museum/world/characters/work/AtWork.h"

#include "engine/scene/World.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/furnishing/Handhold.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Time in which the animation must begin. It is enough to turn round first.
constexpr double kMaxSecondsToBegin = 3;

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

std::optional<FurnitureApproach> AtWork::PlanApproach(Vec3 place, const std::string& animation) const {
  const Work* work = acts_->FindFurnitureWork(animation);
  return work ? FurnitureApproach::To(place, *work, Self().WorldPosition()) : std::nullopt;
}

std::optional<FurnitureApproach> AtWork::StepUpToFurniture(Vec3 place, std::string& animation) {
  constexpr float kLowHeight = 0.5f;
  auto approach = PlanApproach(place, animation);
  work_ = acts_->FindFurnitureWork(animation);
  const bool isFurnitureLow = approach && approach->handhold && approach->handhold->y < kLowHeight;
  if (isFurnitureLow && !work_->whereLow.empty()) {
    animation = work_->whereLow;
    work_ = acts_->FindFurnitureWork(animation);
    approach = PlanApproach(place, animation);
  }
  BeginWork(approach);
  return approach;
}

void AtWork::BeginWork(const std::optional<FurnitureApproach>& approach) {
  workingCharacter_ = nullptr;
  furniture_ = approach ? approach->furniture->Get<ObjectPlacement>() : nullptr;
  offsetFromNodeToBody_ = approach ? approach->step : Vec3(0);
  isDone_ = !IsRestoringFurniture();
  handhold_.reset();
  if (furniture_ && IsRestoringFurniture()) {
    direction_ = approach->direction;
    handhold_ = approach->handhold;
    if (handhold_) handholdInFurniture_ = glm::inverse(furniture_->Body().ToWorld()) * Vec4(*handhold_, 1);
  }
  workEnds_ = GameClock().now + kMaxSecondsToBegin;
  const float seconds = approach ? approach->seconds : 0;
  speed_ = std::max(FurnitureApproach::kSpeed, seconds > 0 ? glm::length(offsetFromNodeToBody_) / seconds : 0);
}

void AtWork::MakeRoomFor(const AtWork& other, Vec3 step) {
  workingCharacter_ = other;
  work_ = nullptr;
  handhold_.reset();
  offsetFromNodeToBody_ = step;
  workEnds_ = GameClock().now + kMaxSecondsToBegin;
}

void AtWork::Strike() {
  if (work_) MoveFurniture(work_->thing);
}

void AtWork::Strain() {
  if (work_) MoveFurniture(work_->inVain);
}

void AtWork::MoveFurniture(const std::optional<FurnitureReaction::Movement>& movement) {
  constexpr float kHandHeight = 0.7f;
  if (!furniture_ || !movement) return;
  const SpaceNode& furniture = furniture_->Self();
  const Vec3 here = Self().WorldPosition() + footwork_->bodyOffset;
  const Vec3 touchedPoint =
      handhold_ ? *handhold_ : Horizontal(NearestEdge(furniture, here)) + kUp * (here.y + kHandHeight);
  FurnitureReaction::Strike(*furniture_, *movement,
                            {BlockingBox(furniture), here, touchedPoint, OffsetToWhereFurnitureBelongs(furniture)});
}

void AtWork::Finish() {
  constexpr float kLowestVisiblePart = 0.5f;
  isDone_ = true;
  workEnds_ = 0;  // the character leaves as soon as its animation ends
  if (!furniture_) return;
  const Vec3 workPlace = Self().WorldPosition() + offsetFromNodeToBody_;
  const Vec3 stepBack = FindStepBackFrom(workPlace);
  offsetFromNodeToBody_ += stepBack;
  // If other furniture hides the character there, the character returns to the place from before the work.
  const bool isHidden =
      Self().Get<CharacterInstance>()->IsHiddenByFurnitureAt(workPlace + stepBack, kLowestVisiblePart);
  if (isHidden) offsetFromNodeToBody_ = Vec3(0);
}

// Returns the step that makes room for the furniture's new look.
Vec3 AtWork::FindStepBackFrom(Vec3 workPlace) const {
  constexpr float kMinDistance = 0.3f, kMaxDistance = 1.2f, kDistanceStep = 0.1f, kMinCosine = 0.5f;
  std::vector<ObjectPlacement*> possibleLooks;
  furniture_->Self().Parent()->GetAllInChildren(possibleLooks);
  const auto isClearOfFurniture = [&](Vec3 place) {
    return std::ranges::all_of(
        possibleLooks, [&](const ObjectPlacement* look) { return IsPlaceClearOfFurniture(look->Self(), place); });
  };
  // The character steps back to its own node if that leads away from the furniture, or else straight back.
  const Vec3 toNode = offsetFromNodeToBody_ == Vec3(0) ? Vec3(0) : DirectionOf(-offsetFromNodeToBody_);
  const bool doesNodeLeadAway = glm::dot(toNode, -direction_) > kMinCosine;
  const Vec3 backwards = doesNodeLeadAway ? toNode : -direction_;
  float distance = kMinDistance;
  while (distance < kMaxDistance && !isClearOfFurniture(workPlace + backwards * distance))
    distance += kDistanceStep;
  return backwards * distance;
}

void AtWork::OnFrame() {
  if (!handhold_ || isDone_ || !furniture_) return;
  const Vec3 newHandhold = furniture_->Body().ToWorld() * Vec4(handholdInFurniture_, 1);
  const Vec3 offset = Horizontal(newHandhold - *handhold_);
  offsetFromNodeToBody_ += offset;
  furnitureMovement_ += offset;
  handhold_ = newHandhold;
}

bool AtWork::ContinueWork() {
  constexpr double kSecondsUntilNextWork = 0.4, kSecondsAfterRestoring = 0.05;
  const auto stayAtLeast = [this](double seconds) {
    workEnds_ = std::max(workEnds_, GameClock().now + seconds);
  };
  if (work_ && IsAtWork()) stayAtLeast(IsRestoringFurniture() ? kSecondsAfterRestoring : kSecondsUntilNextWork);
  const bool isMakingRoom = workingCharacter_ && workingCharacter_->IsAtWork();
  if (isMakingRoom) stayAtLeast(kSecondsUntilNextWork);
  if (GameClock().IsBefore(workEnds_)) return true;
  isDone_ = true;  // also if the character was called away before the end
  workingCharacter_ = nullptr;
  offsetFromNodeToBody_ = Vec3(0);
  speed_ = FurnitureApproach::kSpeed;
  return false;
}

std::optional<Vec3> AtWork::OffsetFromHandsToFurniture() const {
  if (!handhold_) return std::nullopt;
  return *handhold_ - Vec3(Self().ToWorld() * Vec4(*work_->meets, 1)) - footwork_->bodyOffset;
}

std::optional<Vec3> AtWork::RightHandTarget() const {
  const Act* act = acts_->Find(animator_->CurrentState());
  const Node* ancestor = nullptr;  // the node that contains the Handhold
  const bool touchesOtherCharacter = act && act->caresses;
  if (touchesOtherCharacter) {
    ancestor = Self().Parent();
  } else if (furniture_ && IsAtWork()) {
    ancestor = furniture_->Self().Parent();
  }
  if (!ancestor) return std::nullopt;
  const auto& handholds = Handhold::Running();
  const auto found = std::ranges::find_if(
      handholds, [&](const Handhold* handhold) { return HasAncestor(&handhold->Self(), ancestor); });
  return found == handholds.end() ? std::nullopt : std::optional((*found)->Self().WorldPosition());
}

}  // namespace Vantorel::Museum
