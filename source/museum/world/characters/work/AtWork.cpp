#include "museum/world/characters/work/AtWork.h"

#include "engine/scene/World.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/furnishing/Handhold.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kSecondsToBegin = 3;  // time in which the animation must begin, enough to turn round first

bool IsBelow(const Node* top, const Node* node) {
  while (node && node != top) node = node->Parent();
  return node;
}

}  // namespace

void AtWork::OnCreate() {
  acts_ = Self().Get<Acts>();
  animator_ = Self().Get<Animator>();
  feet_ = Self().Get<Footwork>();
}

std::optional<Approach> AtWork::PlanApproach(Vec3 thing, const std::string& animation) const {
  const Work* work = acts_->FindWork(animation);
  return work ? Approach::To(thing, *work, Self().WorldPosition()) : std::nullopt;
}

std::optional<Approach> AtWork::StepUp(Vec3 thing, std::string& animation) {
  constexpr float kFarBelow = 0.5f;
  auto approach = PlanApproach(thing, animation);
  other_ = nullptr;
  work_ = acts_->FindWork(animation);
  if (!work_->whereLow.empty() && approach && approach->hold && approach->hold->y < kFarBelow) {
    animation = work_->whereLow;
    work_ = acts_->FindWork(animation);
    approach = PlanApproach(thing, animation);
  }
  thing_ = approach ? approach->thing->Get<ObjectPlacement>() : nullptr;
  step_ = approach ? approach->step : Vec3(0);
  isDone_ = !IsRestoring();
  hold_.reset();
  if (thing_ && !isDone_) {
    towards_ = approach->towards;
    hold_ = approach->hold;
    if (hold_) onThing_ = glm::inverse(thing_->Body().ToWorld()) * Vec4(*hold_, 1);
  }
  leavesAt_ = GameClock().now + kSecondsToBegin;
  const float seconds = approach ? approach->seconds : 0;
  speed_ = std::max(Approach::kSpeed, seconds > 0 ? glm::length(step_) / seconds : 0);
  return approach;
}

void AtWork::MakeRoomFor(const AtWork& other, Vec3 step) {
  other_ = other;
  work_ = nullptr;
  hold_.reset();
  step_ = step;
  leavesAt_ = GameClock().now + kSecondsToBegin;
}

void AtWork::Strike() {
  if (work_) Give(work_->thing);
}

void AtWork::Strain() {
  if (work_) Give(work_->inVain);
}

void AtWork::Give(const std::optional<Budging::Answer>& answer) {
  constexpr float kHandsHeight = 0.7f;
  if (!thing_ || !answer) return;
  const SpaceNode& thing = thing_->Self();
  const Vec3 here = Self().WorldPosition() + feet_->aside;
  const Vec3 touched = hold_ ? *hold_ : Level(NearestEdge(thing, here)) + kUp * (here.y + kHandsHeight);
  Budging::Strike(*thing_, *answer, {BlockingBox(thing), here, touched, OffsetToProperPlace(thing)});
}

void AtWork::Finish() {
  constexpr float kFarthest = 1.2f, kStep = 0.1f, kAside = 0.5f, kHands = 0.5f;
  isDone_ = true;
  leavesAt_ = 0;  // the character leaves as soon as its animation ends
  if (!thing_) return;
  std::vector<ObjectPlacement*> looks;  // any of the furniture's looks can be the next one
  thing_->Self().Parent()->GetAllInChildren(looks);
  const Vec3 place = Self().WorldPosition() + step_;
  const auto isClear = [&](Vec3 from) {
    return std::ranges::all_of(looks,
                               [&](const ObjectPlacement* look) { return IsClearOf(look->Self(), from); });
  };
  const Vec3 homewards = step_ == Vec3(0) ? Vec3(0) : DirectionOf(-step_),
             back = glm::dot(homewards, -towards_) > kAside ? homewards : -towards_;
  float way = 3 * kStep;
  while (way < kFarthest && !isClear(place + back * way)) way += kStep;
  step_ += back * way;
  // If other furniture hides the character there, the character returns to the place from before the work.
  if (Self().Get<CharacterInstance>()->IsHiddenByFurnitureAt(place + back * way, kHands)) step_ = Vec3(0);
}

void AtWork::OnFrame() {
  if (!hold_ || isDone_ || !thing_) return;
  const Vec3 now = thing_->Body().ToWorld() * Vec4(onThing_, 1);
  const Vec3 moved = Level(now - *hold_);
  step_ += moved;
  moved_ += moved;
  hold_ = now;
}

bool AtWork::GoOn() {
  constexpr double kSecondsBetweenTwo = 0.4, kAtOnce = 0.05;
  if (work_ && IsAtWork())
    leavesAt_ = std::max(leavesAt_, GameClock().now + (IsRestoring() ? kAtOnce : kSecondsBetweenTwo));
  if (other_ && other_->IsAtWork()) leavesAt_ = std::max(leavesAt_, GameClock().now + kSecondsBetweenTwo);
  if (GameClock().IsBefore(leavesAt_)) return true;
  isDone_ = true;  // also if the character was called away before the end
  other_ = nullptr;
  step_ = Vec3(0);
  speed_ = Approach::kSpeed;
  return false;
}

std::optional<Vec3> AtWork::OffsetToHandhold() const {
  if (!hold_) return std::nullopt;
  return *hold_ - Vec3(Self().ToWorld() * Vec4(*work_->meets, 1)) - feet_->aside;
}

std::optional<Vec3> AtWork::HandholdPosition() const {
  const Act* act = acts_->Find(animator_->CurrentState());
  const Node* around = act && act->caresses   ? Self().Parent()
                       : thing_ && IsAtWork() ? thing_->Self().Parent()
                                              : nullptr;
  if (!around) return std::nullopt;
  const auto& parts = Handhold::Running();
  const auto part =
      std::ranges::find_if(parts, [&](const Handhold* each) { return IsBelow(around, &each->Self()); });
  return part == parts.end() ? std::nullopt : std::optional((*part)->Self().WorldPosition());
}

}  // namespace Vantorel::Museum
