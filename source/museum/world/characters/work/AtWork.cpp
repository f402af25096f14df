#include "museum/world/characters/work/AtWork.h"

#include "engine/scene/World.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/furnishing/Handhold.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Time limit for the start of a work animation, such as sweeping, after the character was told to step up to
// a piece of furniture. If the animation hasn't begun by then, the character steps back. The limit is long
// enough for a character who first has to turn round.
constexpr double kSecondsToWaitForAnimation = 3;

bool HasAncestor(const Node* node, const Node* ancestor) {
  while (node && node != ancestor) node = node->Parent();
  return node;
}

float SpeedOfStep(const FurnitureApproach& wayToFurniture) {
  const float seconds = wayToFurniture.seconds;
  const float speed = seconds > 0 ? glm::length(wayToFurniture.step) / seconds : 0;
  return std::max(FurnitureApproach::kSpeed, speed);
}

std::optional<Vec3> FindHandholdIn(const Node* node) {
  const auto& activeHandholds = Handhold::Running();
  const auto found = std::ranges::find_if(
      activeHandholds, [&](const Handhold* handhold) { return HasAncestor(&handhold->Self(), node); });
  return found == activeHandholds.end() ? std::nullopt : std::optional((*found)->Self().WorldPosition());
}

// Returns whether the character can stand at the place, whichever of the designs the furniture gets.
bool IsPlaceClearOfAll(const std::vector<ObjectPlacement*>& designs, Vec3 place) {
  return std::ranges::all_of(
      designs, [&](const ObjectPlacement* design) { return IsPlaceClearOfFurniture(design->Self(), place); });
}

}  // namespace

void AtWork::OnCreate() {
  acts_ = Self().Get<Acts>();
  animator_ = Self().Get<Animator>();
  footwork_ = Self().Get<Footwork>();
}

std::optional<FurnitureApproach> AtWork::PlanApproach(Vec3 furniturePlace,
                                                      const std::string& workAnimation) const {
  const Work* work = acts_->FindWorkOnFurniture(workAnimation);
  return work ? FurnitureApproach::Plan(furniturePlace, *work, Self().WorldPosition()) : std::nullopt;
}

std::optional<FurnitureApproach> AtWork::StepUpToFurniture(Vec3 furniturePlace,
                                                           std::string& animationToAdapt) {
  constexpr float kLowHeight = 0.5f;
  auto approach = PlanApproach(furniturePlace, animationToAdapt);
  work_ = acts_->FindWorkOnFurniture(animationToAdapt);
  const bool isFurnitureLow = approach && approach->handhold && approach->handhold->y < kLowHeight;
  const std::string animationForLowFurniture = isFurnitureLow ? work_->whereLow : "";
  if (!animationForLowFurniture.empty()) {
    animationToAdapt = animationForLowFurniture;
    work_ = acts_->FindWorkOnFurniture(animationToAdapt);
    approach = PlanApproach(furniturePlace, animationToAdapt);
  }
  BeginWorkOnFurniture(approach);
  return approach;
}

void AtWork::BeginWorkOnFurniture(const std::optional<FurnitureApproach>& wayToFurniture) {
  characterToMakeRoomFor_ = nullptr;
  furniture_ = wayToFurniture ? wayToFurniture->furniture->Get<ObjectPlacement>() : nullptr;
  hasFinishedWork_ = !IsRestoringFurniture();
  handhold_.reset();
  if (furniture_ && IsRestoringFurniture()) FaceFurnitureAndFindHandhold(*wayToFurniture);
  returnTime_ = GameClock().now + kSecondsToWaitForAnimation;
  offsetFromNodeToBody_ = wayToFurniture ? wayToFurniture->step : Vec3(0);
  speedOfBody_ = wayToFurniture ? SpeedOfStep(*wayToFurniture) : FurnitureApproach::kSpeed;
}

void AtWork::FaceFurnitureAndFindHandhold(const FurnitureApproach& wayToFurniture) {
  direction_ = wayToFurniture.direction;
  handhold_ = wayToFurniture.handhold;
  if (handhold_) handholdInFurniture_ = glm::inverse(furniture_->Body().ToWorld()) * Vec4(*handhold_, 1);
}

void AtWork::MakeRoomFor(const AtWork& workOfOtherCharacter, Vec3 offsetToStepAside) {
  characterToMakeRoomFor_ = workOfOtherCharacter;
  work_ = nullptr;
  handhold_.reset();
  offsetFromNodeToBody_ = offsetToStepAside;
  returnTime_ = GameClock().now + kSecondsToWaitForAnimation;
}

void AtWork::Strike() {
  if (work_) MoveFurnitureTouchedByCharacter(work_->thing);
}

void AtWork::Strain() {
  if (work_) MoveFurnitureTouchedByCharacter(work_->inVain);
}

void AtWork::MoveFurnitureTouchedByCharacter(const std::optional<FurnitureReaction::Movement>& movement) {
  if (!furniture_ || !movement) return;
  const SpaceNode& furniture = furniture_->Self();
  const Vec3 characterPosition = Self().WorldPosition() + footwork_->bodyOffset;
  const Vec3 contactPoint = handhold_ ? *handhold_ : NearestPointOnFurniture(characterPosition);
  const FurnitureReaction::TouchByCharacter touch{BlockingBox(furniture), characterPosition, contactPoint,
                                                  OffsetFromCurrentToFinalPosition(furniture)};
  FurnitureReaction::Strike(*furniture_, *movement, touch);
}

Vec3 AtWork::NearestPointOnFurniture(Vec3 characterPosition) const {
  constexpr float kHandHeight = 0.7f;
  return Horizontal(NearestEdge(furniture_->Self(), characterPosition)) +
         kUp * (characterPosition.y + kHandHeight);
}

void AtWork::Finish() {
  hasFinishedWork_ = true;
  returnTime_ = 0;  // the character leaves as soon as its animation ends
  if (furniture_) StepBackFromFurniture();
}

void AtWork::StepBackFromFurniture() {
  constexpr float kLowestVisiblePart = 0.5f;
  const Vec3 workPosition = Self().WorldPosition() + offsetFromNodeToBody_;
  const Vec3 stepBack = FindStepAwayFromChangedFurniture(workPosition);
  offsetFromNodeToBody_ += stepBack;
  const bool wouldFurnitureHideCharacter =
      Self().Get<CharacterInstance>()->IsHiddenByFurnitureAt(workPosition + stepBack, kLowestVisiblePart);
  if (wouldFurnitureHideCharacter) offsetFromNodeToBody_ = Vec3(0);
}

Vec3 AtWork::FindStepAwayFromChangedFurniture(Vec3 characterPosition) const {
  constexpr float kMinDistance = 0.3f, kMaxDistance = 1.2f, kDistanceStep = 0.1f;
  std::vector<ObjectPlacement*> designsOfFurniture;
  const Node& parentOfAllDesigns = *furniture_->Self().Parent();
  parentOfAllDesigns.GetAllInChildren(designsOfFurniture);
  const Vec3 backwards = DirectionInWhichCharacterStepsBack();
  float distance = kMinDistance;
  while (distance < kMaxDistance &&
         !IsPlaceClearOfAll(designsOfFurniture, characterPosition + backwards * distance))
    distance += kDistanceStep;
  return backwards * distance;
}

// The character steps back towards the place where it stood before the work, if this leads away from the
// furniture. Otherwise, it steps straight back.
Vec3 AtWork::DirectionInWhichCharacterStepsBack() const {
  constexpr float kMinCosine = 0.5f;
  const Vec3 awayFromFurniture = -direction_;
  if (offsetFromNodeToBody_ == Vec3(0)) return awayFromFurniture;
  const Vec3 toPositionBeforeWork = DirectionOf(-offsetFromNodeToBody_);
  const bool leadsAwayFromFurniture = glm::dot(toPositionBeforeWork, awayFromFurniture) > kMinCosine;
  return leadsAwayFromFurniture ? toPositionBeforeWork : awayFromFurniture;
}

void AtWork::OnFrame() {
  if (!handhold_ || hasFinishedWork_ || !furniture_) return;
  const Vec3 newHandhold = furniture_->Body().ToWorld() * Vec4(handholdInFurniture_, 1);
  const Vec3 offset = Horizontal(newHandhold - *handhold_);
  offsetFromNodeToBody_ += offset;
  furnitureMovement_ += offset;
  handhold_ = newHandhold;
}

bool AtWork::UpdateAndCheckIfStillWorking() {
  KeepCharacterInPlaceDuringWork();
  if (GameClock().IsInFuture(returnTime_)) return true;
  hasFinishedWork_ = true;  // also if the character was called away before the end
  characterToMakeRoomFor_ = nullptr;
  offsetFromNodeToBody_ = Vec3(0);
  speedOfBody_ = FurnitureApproach::kSpeed;
  return false;
}

// Postpones the character's return to the place where it stood before the work. This is done while the
// character works, or while it makes room for another one who works.
void AtWork::KeepCharacterInPlaceDuringWork() {
  constexpr double kSecondsUntilNextWork = 0.4, kSecondsAfterRestoring = 0.05;
  const auto stayAtLeast = [this](double seconds) {
    returnTime_ = std::max(returnTime_, GameClock().now + seconds);
  };
  if (work_ && IsAtWork())
    stayAtLeast(IsRestoringFurniture() ? kSecondsAfterRestoring : kSecondsUntilNextWork);
  const bool mustStandAside = characterToMakeRoomFor_ && characterToMakeRoomFor_->IsAtWork();
  if (mustStandAside) stayAtLeast(kSecondsUntilNextWork);
}

std::optional<Vec3> AtWork::OffsetFromHandsToFurniture() const {
  if (!handhold_) return std::nullopt;
  return *handhold_ - Vec3(Self().ToWorld() * Vec4(*work_->meets, 1)) - footwork_->bodyOffset;
}

std::optional<Vec3> AtWork::TargetOfCharactersRightHand() const {
  const Act* act = acts_->Find(animator_->CurrentState());
  const bool strokesCat = act && act->caresses;
  const Node* nodeOfAllCharacters = Self().Parent();
  // The cat is the only character with a Handhold, the point that another character's hand touches. So a
  // search through all characters finds the cat's.
  if (strokesCat) return FindHandholdIn(nodeOfAllCharacters);
  if (furniture_ && IsAtWork()) return FindHandholdIn(furniture_->Self().Parent());
  return std::nullopt;
}

}  // namespace Vantorel::Museum
