#include "museum/world/characters/work/AtWork.h"

#include "engine/scene/World.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/furnishing/Handhold.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Time in which the animation must begin. It is enough to turn round first.
constexpr double kMaxSecondsToBegin = 3;

bool IsInside(const Node* ancestor, const Node* node) {
  while (node && node != ancestor) node = node->Parent();
  return node;
}

}  // namespace

void AtWork::OnCreate() {
  acts_ = Self().Get<Acts>();
  animator_ = Self().Get<Animator>();
  footwork_ = Self().Get<Footwork>();
}

std::optional<Approach> AtWork::PlanApproach(Vec3 place, const std::string& animation) const {
  const Work* work = acts_->FindWork(animation);
  return work ? Approach::To(place, *work, Self().WorldPosition()) : std::nullopt;
}

std::optional<Approach> AtWork::StepUpTo(Vec3 place, std::string& animation) {
  constexpr float kLowHeight = 0.5f;
  auto approach = PlanApproach(place, animation);
  workingCharacter_ = nullptr;
  work_ = acts_->FindWork(animation);
  const bool isLow = approach && approach->handhold && approach->handhold->y < kLowHeight;
  if (isLow && !work_->whereLow.empty()) {
    animation = work_->whereLow;
    work_ = acts_->FindWork(animation);
    approach = PlanApproach(place, animation);
  }
  furniture_ = approach ? approach->furniture->Get<ObjectPlacement>() : nullptr;
  step_ = approach ? approach->step : Vec3(0);
  isDone_ = !IsRestoring();
  handhold_.reset();
  if (furniture_ && !isDone_) {
    direction_ = approach->direction;
    handhold_ = approach->handhold;
    if (handhold_) handholdInFurniture_ = glm::inverse(furniture_->Body().ToWorld()) * Vec4(*handhold_, 1);
  }
  workEnds_ = GameClock().now + kMaxSecondsToBegin;
  const float seconds = approach ? approach->seconds : 0;
  speed_ = std::max(Approach::kSpeed, seconds > 0 ? glm::length(step_) / seconds : 0);
  return approach;
}

void AtWork::MakeRoomFor(const AtWork& other, Vec3 step) {
  workingCharacter_ = other;
  work_ = nullptr;
  handhold_.reset();
  step_ = step;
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
                            {BlockingBox(furniture), here, touchedPoint, OffsetToProperPlace(furniture)});
}

void AtWork::Finish() {
  constexpr float kMinDistance = 0.3f, kMaxDistance = 1.2f, kStep = 0.1f;
  constexpr float kMinCosine = 0.5f, kLowestVisiblePart = 0.5f;
  isDone_ = true;
  workEnds_ = 0;  // the character leaves as soon as its animation ends
  if (!furniture_) return;
  std::vector<ObjectPlacement*> looks;  // any of the furniture's looks can be the next one
  furniture_->Self().Parent()->GetAllInChildren(looks);
  const auto isClear = [&](Vec3 place) {
    return std::ranges::all_of(looks,
                               [&](const ObjectPlacement* look) { return IsClearOf(look->Self(), place); });
  };
  // The character steps back to its own node if that leads away from the furniture, or else straight back.
  const Vec3 toNode = step_ == Vec3(0) ? Vec3(0) : DirectionOf(-step_);
  const bool leadsAway = glm::dot(toNode, -direction_) > kMinCosine;
  const Vec3 backwards = leadsAway ? toNode : -direction_;
  const Vec3 workPlace = Self().WorldPosition() + step_;
  float distance = kMinDistance;
  while (distance < kMaxDistance && !isClear(workPlace + backwards * distance)) distance += kStep;
  step_ += backwards * distance;
  // If other furniture hides the character there, the character returns to the place from before the work.
  const Vec3 end = workPlace + backwards * distance;
  if (Self().Get<CharacterInstance>()->IsHiddenByFurnitureAt(end, kLowestVisiblePart)) step_ = Vec3(0);
}

void AtWork::OnFrame() {
  if (!handhold_ || isDone_ || !furniture_) return;
  const Vec3 newHandhold = furniture_->Body().ToWorld() * Vec4(handholdInFurniture_, 1);
  const Vec3 offset = Horizontal(newHandhold - *handhold_);
  step_ += offset;
  movedOffset_ += offset;
  handhold_ = newHandhold;
}

bool AtWork::ContinueWork() {
  constexpr double kSecondsBetweenWorks = 0.4, kSecondsAfterRestoring = 0.05;
  const auto stayFor = [this](double seconds) { workEnds_ = std::max(workEnds_, GameClock().now + seconds); };
  if (work_ && IsAtWork()) stayFor(IsRestoring() ? kSecondsAfterRestoring : kSecondsBetweenWorks);
  if (workingCharacter_ && workingCharacter_->IsAtWork()) stayFor(kSecondsBetweenWorks);
  if (GameClock().IsBefore(workEnds_)) return true;
  isDone_ = true;  // also if the character was called away before the end
  workingCharacter_ = nullptr;
  step_ = Vec3(0);
  speed_ = Approach::kSpeed;
  return false;
}

std::optional<Vec3> AtWork::OffsetForHands() const {
  if (!handhold_) return std::nullopt;
  return *handhold_ - Vec3(Self().ToWorld() * Vec4(*work_->meets, 1)) - footwork_->bodyOffset;
}

std::optional<Vec3> AtWork::RightHandTarget() const {
  const Act* act = acts_->Find(animator_->CurrentState());
  const Node* owner = nullptr;  // the node that contains the Handhold
  if (act && act->caresses) {
    owner = Self().Parent();
  } else if (furniture_ && IsAtWork()) {
    owner = furniture_->Self().Parent();
  }
  if (!owner) return std::nullopt;
  const auto& handholds = Handhold::Running();
  const auto found = std::ranges::find_if(
      handholds, [&](const Handhold* handhold) { return IsInside(owner, &handhold->Self()); });
  return found == handholds.end() ? std::nullopt : std::optional((*found)->Self().WorldPosition());
}

}  // namespace Vantorel::Museum
