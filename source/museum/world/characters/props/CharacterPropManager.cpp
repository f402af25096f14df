#include "museum/world/characters/props/CharacterPropManager.h"

#include "engine/base/MustHold.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/acting/Acts.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kSecondsOfRest = 10;  // after which an unused tool is put away
// Seconds from the moment when a character begins to take out or put away a prop until it can walk.
constexpr double kSecondsOfReach = 0.85;
constexpr char kStowing[] = "stowing";  // flag of the animator while the arm puts a tool away

void AddActsWith(PropDefinition& tool, const Acts& acts) {
  for (const auto& [id, act] : acts.acts)
    if (act.tool == tool.PropName) tool.BindToAnimations.push_back(id);
}

}  // namespace

void CharacterPropManager::OnCreate() {
  animation_ = Self().GetInParents<CharacterAnimationManager>();
  locomotion_ = Self().GetInParents<CharacterLocomotion>();
  const auto* acts = Self().GetInParents<Acts>();
  std::vector<PropDefinition*> props;
  Self().GetAllInChildren(props);
  for (PropDefinition* prop : props) {
    if (prop->OrientToLeftHand) prop->OrientPropTarget = LeftHand;
    if (acts) AddActsWith(*prop, *acts);
    for (const std::string& animationId : prop->BindToAnimations) props_[animationId] = prop;
  }
  for (PropDefinition* prop : props) props_[prop->PropName] = prop;
}

bool CharacterPropManager::IsSeen() const {
  return CharacterInstance::IsInPicture(animation_->Self().WorldPosition());
}

PropDefinition* CharacterPropManager::PropFor(const std::string& name) const {
  const auto found = props_.find(name);
  return found == props_.end() ? nullptr : found->second.Get();
}

bool CharacterPropManager::CanSwitchPropFor(const std::string& deed) const {
  const PropDefinition* prop = PropFor(deed);
  if (!prop || prop == current_.Get() || !IsSeen()) return true;
  return !prop->IsLarge && !HoldsLargeTool();
}

void CharacterPropManager::SpawnProp(const std::string& propName) {
  if (!propName.empty()) {
    PropDefinition* prop = PropFor(propName);
    if (prop && (prop->PropName == propName || !prop->CarriedAs.empty())) Show(*prop);
    return;
  }
  const auto* animation = animation_->CurrentAnimation();
  if (!animation) return;
  if (PropDefinition* prop = PropFor(animation->AnimationId)) Show(*prop);
  if (current_ && current_->EnableCharacterProperties.empty()) work_ = animation->AnimationId;
}

// Returns whether the character has only just been placed here. Its props are then in its hand at once,
// instead of being taken out.
bool CharacterPropManager::HasJustCome() const {
  constexpr double kSeconds = 0.35;
  return GameClock().now - Self().GetInParents<CharacterInstance>()->LastPlacedTime < kSeconds;
}

void CharacterPropManager::OnFrame() {
  if (!IsSwitchingProps()) animation_->Animator->SetFlag(kStowing, false);
  if (!current_ || !animation_->CurrentAnimation()) return;
  const std::string& animationId = animation_->CurrentAnimation()->AnimationId;
  // During other animations, the character holds a book with one hand.
  animation_->Animator->SetFlag("acting", !animation_->Idle());
  if (!current_->CarriedAs.empty()) return CarryTool(animationId);
  // The tool is also put away if the work was interrupted.
  if (!work_.empty() && animationId != work_) DespawnCurrentProp();
}

void CharacterPropManager::CarryTool(const std::string& animationId) {
  constexpr double kSecondsSomewhereElse = 0.9;
  const bool isAtWork = current_->IsFor(animationId), isOnHerWay = locomotion_ && !locomotion_->Idle();
  if (isAtWork) work_ = animationId;
  const bool isKept = current_->IsLarge && IsSeen();
  if (isAtWork || isKept || (isOnHerWay && work_.empty())) {
    keptUntil_ = GameClock().now + kSecondsOfRest;
  } else if (isOnHerWay) {
    keptUntil_ = GameClock().now + kSecondsSomewhereElse;
  }
  const bool needsHerHands = !isAtWork && !isKept && !animation_->Idle() && !work_.empty();
  if (needsHerHands || !GameClock().IsBefore(keptUntil_)) return DespawnCurrentProp();
  animation_->Animator->SetFlag(current_->CarriedAs, !isAtWork);
  current_->Use(isAtWork);
  if (current_->IsInHand() && animation_->Animator->Number("equipped") == 0) HaveAtHand(true);
}

Routine CharacterPropManager::WaitForTool(Ref<CharacterPropManager> self, std::string animationId) {
  while (self && self->current_ && self->current_->IsFor(animationId) && !self->current_->IsInHand())
    co_await NextFrame{};
}

// Tells the animator whether the tool is already in the hand. If it is, the animation of the work starts
// after the part in which the character reaches for the tool. Large tools disappear without an arm movement,
// so "equipped" isn't reset for them.
void CharacterPropManager::HaveAtHand(bool isAtHand) {
  constexpr float kReaching = 0.18f;  // fraction of a clip after which the character has the tool
  if (isAtHand || !current_->IsLarge) animation_->Animator->SetNumber("equipped", isAtHand ? 1 : 0);
  for (const std::string& animationId : current_->BindToAnimations)
    animation_->Animator->SetNumber("reached-" + animationId, isAtHand ? kReaching : 0);
}

void CharacterPropManager::Show(PropDefinition& prop) {
  constexpr double kSecondsUntilSheLooks = 1;
  // These times must match the animation clips.
  constexpr double kUntilHerHandIsThere = 0.27, kSecondsToPutAway = 1;
  if (current_ == &prop) return;
  const double isFree = current_ && current_->IsFetched && !current_->IsLarge ? kSecondsToPutAway : 0;
  DespawnCurrentProp();
  MustHold(!current_);  // otherwise, the previous prop would stay visible
  current_ = prop;
  keptUntil_ = GameClock().now + kSecondsOfRest;
  const auto* animation = animation_->CurrentAnimation();
  // The work's own clip shows how the character takes the tool.
  const bool isForWork = animation && prop.IsFor(animation->AnimationId);
  if (prop.IsLarge || HasJustCome()) {
    prop.PutInHand();
    HaveAtHand(true);
  } else {
    HaveAtHand(false);
    const bool reaches = prop.IsFetched && !isForWork;
    prop.TakeOut(reaches ? isFree + kUntilHerHandIsThere : 0);
    if (reaches) reachesUntil_ = GameClock().now + isFree + kSecondsOfReach;
  }
  SetPose(true);
  if (prop.LookTarget)
    pendingLook_ = After(kSecondsUntilSheLooks,
                         [this, target = prop.LookTarget] { animation_->BeginLookingAt(target.Get()); });
  OnPropSpawned.Raise(prop);
}

void CharacterPropManager::DespawnCurrentProp() {
  work_.clear();
  if (!current_) return;
  OnPropDespawned.Raise(*current_);
  HaveAtHand(false);
  if (current_->IsFetched && !current_->IsLarge && current_->IsInHand()) {
    reachesUntil_ = GameClock().now + kSecondsOfReach;
    if (!current_->CarriedAs.empty()) animation_->Animator->SetFlag(kStowing, true);
  }
  ClearPose();
  std::exchange(current_, nullptr)->PutAway();
}

void CharacterPropManager::ClearPose() {
  if (!current_) return;
  pendingLook_.Kill();
  if (current_->LookTarget && animation_->LookAt == current_->LookTarget) animation_->StopLooking();
  SetPose(false);
}

void CharacterPropManager::SetPose(bool isSet) {
  for (const std::string& flag : current_->EnableCharacterProperties)
    animation_->Animator->SetFlag(flag, isSet);
  if (!isSet && !current_->CarriedAs.empty()) animation_->Animator->SetFlag(current_->CarriedAs, false);
}

Routine CharacterPropManager::DespawnLater(Ref<CharacterPropManager> self, float seconds) {
  co_await Seconds{seconds};
  if (self) self->DespawnCurrentProp();
}

}  // namespace Vantorel::Museum
