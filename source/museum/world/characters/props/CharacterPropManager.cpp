#include "museum/world/characters/props/CharacterPropManager.h"

#include "engine/base/MustHold.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/acting/Acts.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kSecondsUntilPutAway = 10;  // for a tool that the character doesn't use
// Seconds from the moment when a character begins to take out or put away a prop until it can walk.
constexpr double kSecondsToSwitch = 0.85;
constexpr char kStowing[] = "stowing";  // the animator's flag that is set while the arm puts a tool away

void AddAnimationsThatNeedTool(const Acts& animationTable, PropDefinition& tool) {
  for (const auto& [animationId, act] : animationTable.acts)
    if (act.tool == tool.PropName) tool.BindToAnimations.push_back(animationId);
}

}  // namespace

void CharacterPropManager::OnCreate() {
  animation_ = Self().GetInParents<CharacterAnimationManager>();
  locomotion_ = Self().GetInParents<CharacterLocomotion>();
  std::vector<PropDefinition*> props;
  Self().GetAllInChildren(props);
  RegisterPropsWithTheirAnimations(props);
  // Add the names of the props after the animation ids. If the name of a prop equals an animation id, it
  // replaces the id's entry.
  for (PropDefinition* prop : props) {
    propsByNameOrAnimation_[prop->PropName] = prop;
    const bool mustPointToLeftHand = prop->OrientToLeftHand;
    if (mustPointToLeftHand) prop->OrientPropTarget = LeftHand;
  }
}

void CharacterPropManager::RegisterPropsWithTheirAnimations(const std::vector<PropDefinition*>& props) {
  const auto* animationTable = Self().GetInParents<Acts>();
  for (PropDefinition* prop : props) {
    if (animationTable) AddAnimationsThatNeedTool(*animationTable, *prop);
    for (const std::string& animationId : prop->BindToAnimations) propsByNameOrAnimation_[animationId] = prop;
  }
}

bool CharacterPropManager::IsCharacterInCameraView() const {
  return CharacterInstance::IsInPicture(animation_->Self().WorldPosition());
}

PropDefinition* CharacterPropManager::FindProp(const std::string& nameOfPropOrItsAnimation) const {
  const auto found = propsByNameOrAnimation_.find(nameOfPropOrItsAnimation);
  return found == propsByNameOrAnimation_.end() ? nullptr : found->second.Get();
}

bool CharacterPropManager::CanTakePropIntoHand(const std::string& nameOfPropOrItsAnimation) const {
  const PropDefinition* prop = FindProp(nameOfPropOrItsAnimation);
  if (!prop || prop == currentProp_.Get() || !IsCharacterInCameraView()) return true;
  return !prop->IsLarge && !HoldsLargeTool();
}

void CharacterPropManager::SpawnProp(const std::string& propName) {
  if (propName.empty()) return TakePropForCurrentAnimation();
  PropDefinition* prop = FindProp(propName);
  const bool isNameOfProp = prop && prop->PropName == propName;
  if (isNameOfProp || (prop && prop->IsTool())) TakeProp(*prop);
}

void CharacterPropManager::TakePropForCurrentAnimation() {
  const auto* animation = animation_->CurrentAnimation();
  if (!animation) return;
  if (PropDefinition* prop = FindProp(animation->AnimationId)) TakeProp(*prop);
  const bool staysInHandAfterAnimation = currentProp_ && !currentProp_->EnableCharacterProperties.empty();
  if (currentProp_ && !staysInHandAfterAnimation) workAnimation_ = animation->AnimationId;
}

// Returns whether the character has only just been placed here. Its props are then in its hand at once,
// instead of being taken out.
bool CharacterPropManager::WasCharacterJustPlaced() const {
  constexpr double kSeconds = 0.35;
  return GameClock().now - Self().GetInParents<CharacterInstance>()->LastPlacedTime < kSeconds;
}

void CharacterPropManager::OnFrame() {
  if (!IsSwitchingProps()) animation_->Animator->SetFlag(kStowing, false);
  if (!currentProp_ || !animation_->CurrentAnimation()) return;
  const std::string& animationId = animation_->CurrentAnimation()->AnimationId;
  // A character with a book holds it with only one hand while this flag is set, because another animation is
  // playing.
  animation_->Animator->SetFlag("acting", !animation_->Idle());
  if (currentProp_->IsTool()) return UpdateHeldTool(animationId);
  // Any other prop is put away when the animation that needs it has ended or was interrupted.
  if (!workAnimation_.empty() && animationId != workAnimation_) DespawnCurrentProp();
}

void CharacterPropManager::UpdateHeldTool(const std::string& currentAnimationId) {
  const bool isAtWork = currentProp_->IsUsedBy(currentAnimationId);
  if (isAtWork) workAnimation_ = currentAnimationId;
  const bool wouldPlayerSeeLargeToolVanish = currentProp_->IsLarge && IsCharacterInCameraView();
  const bool mustKeepTool = isAtWork || wouldPlayerSeeLargeToolVanish;
  DecideWhenToPutToolAway(mustKeepTool);
  const bool isTimeToPutAway = !GameClock().IsInFuture(putAwayTime_);
  const bool mustFreeHands = !mustKeepTool && HasBegunOtherAnimationAfterUsingTool();
  if (isTimeToPutAway || mustFreeHands) return DespawnCurrentProp();
  SetToolInUse(isAtWork);
}

bool CharacterPropManager::HasBegunOtherAnimationAfterUsingTool() const {
  const bool hasWorked = !workAnimation_.empty();
  return hasWorked && !animation_->Idle();
}

void CharacterPropManager::SetToolInUse(bool isInUse) {
  animation_->Animator->SetFlag(currentProp_->CarriedAs, !isInUse);
  currentProp_->SetToolEffectsActive(isInUse);
  const bool doesAnimatorKnowTool = animation_->Animator->Number("equipped") != 0;
  if (currentProp_->IsPropInHand() && !doesAnimatorKnowTool) TellAnimatorIfToolIsInHand(true);
}

void CharacterPropManager::DecideWhenToPutToolAway(bool mustKeepTool) {
  constexpr double kSecondsAfterWalk = 0.9;
  const bool isWalking = locomotion_ && !locomotion_->Idle(), hasWorked = !workAnimation_.empty();
  const bool isOnWayToWork = isWalking && !hasWorked, isLeavingWork = isWalking && hasWorked;
  if (mustKeepTool || isOnWayToWork) {
    putAwayTime_ = GameClock().now + kSecondsUntilPutAway;
  } else if (isLeavingWork) {
    putAwayTime_ = GameClock().now + kSecondsAfterWalk;
  }
}

Routine CharacterPropManager::WaitUntilToolIsInHand(Ref<CharacterPropManager> self,
                                                    std::string animationThatNeedsTool) {
  while (self && self->currentProp_ && self->currentProp_->IsUsedBy(animationThatNeedsTool) &&
         !self->currentProp_->IsPropInHand())
    co_await NextFrame{};
}

// Tells the animator whether the tool is already in the hand. If it is, the animation of the work starts
// after the part in which the character reaches for the tool.
// The animator's number "equipped" is 1 while a tool is in the hand. It isn't reset when a large tool
// disappears, because the animator would then play the arm movement that puts a tool away.
void CharacterPropManager::TellAnimatorIfToolIsInHand(bool isInHand) {
  constexpr float kFractionToReach = 0.18f;  // fraction of a clip after which the character has the tool
  if (isInHand || !currentProp_->IsLarge) animation_->Animator->SetNumber("equipped", isInHand ? 1 : 0);
  for (const std::string& animationId : currentProp_->BindToAnimations)
    animation_->Animator->SetNumber("reached-" + animationId, isInHand ? kFractionToReach : 0);
}

void CharacterPropManager::TakeProp(PropDefinition& prop) {
  if (currentProp_ == &prop) return;
  const bool mustFirstPutPreviousPropAway = currentProp_ && currentProp_->IsKeptBehindBack();
  DespawnCurrentProp();
  MustHold(currentProp_ == nullptr);
  currentProp_ = prop;
  putAwayTime_ = GameClock().now + kSecondsUntilPutAway;
  BringCurrentPropIntoHand(mustFirstPutPreviousPropAway);
  TakePoseForCurrentProp();
  OnPropSpawned.Raise(prop);
}

void CharacterPropManager::TakePoseForCurrentProp() {
  SetHoldingPose(true);
  if (currentProp_->LookTarget) ScheduleCharacterLookAt(*currentProp_->LookTarget);
}

void CharacterPropManager::ScheduleCharacterLookAt(SpaceNode& target) {
  constexpr double kSecondsUntilLook = 1;
  pendingLook_ =
      After(kSecondsUntilLook, [this, target = Ref(target)] { animation_->BeginLookingAt(target.Get()); });
}

void CharacterPropManager::BringCurrentPropIntoHand(bool mustFirstPutPreviousPropAway) {
  const bool appearsInHand = currentProp_->IsLarge || WasCharacterJustPlaced();
  if (appearsInHand) currentProp_->PlacePropInHandAtOnce();
  TellAnimatorIfToolIsInHand(appearsInHand);
  if (!appearsInHand) ReachForProp(*currentProp_, mustFirstPutPreviousPropAway);
}

void CharacterPropManager::ReachForProp(PropDefinition& prop, bool mustFirstPutPreviousPropAway) {
  // These times must match the animation clips.
  constexpr double kSecondsToReach = 0.27, kSecondsToPutAway = 1;
  const auto* animation = animation_->CurrentAnimation();
  const bool clipShowsReaching = animation && prop.IsUsedBy(animation->AnimationId);
  if (!prop.IsFetched || clipShowsReaching) return prop.MovePropIntoHand(0);
  const double delay = mustFirstPutPreviousPropAway ? kSecondsToPutAway : 0;
  prop.MovePropIntoHand(delay + kSecondsToReach);
  armMovementEnds_ = GameClock().now + delay + kSecondsToSwitch;
}

void CharacterPropManager::DespawnCurrentProp() {
  workAnimation_.clear();
  if (!currentProp_) return;
  OnPropDespawned.Raise(*currentProp_);
  TellAnimatorIfToolIsInHand(false);
  if (currentProp_->IsKeptBehindBack() && currentProp_->IsPropInHand()) StartArmMovementToPutPropAway();
  ClearPose();
  PropDefinition& previousProp = *currentProp_;
  currentProp_ = nullptr;
  previousProp.PutPropAway();
}

void CharacterPropManager::StartArmMovementToPutPropAway() {
  armMovementEnds_ = GameClock().now + kSecondsToSwitch;
  if (currentProp_->IsTool()) animation_->Animator->SetFlag(kStowing, true);
}

void CharacterPropManager::ClearPose() {
  if (!currentProp_) return;
  pendingLook_.Kill();
  if (currentProp_->LookTarget && animation_->LookAt == currentProp_->LookTarget) animation_->StopLooking();
  SetHoldingPose(false);
}

void CharacterPropManager::SetHoldingPose(bool isHolding) {
  for (const std::string& flag : currentProp_->EnableCharacterProperties)
    animation_->Animator->SetFlag(flag, isHolding);
  if (!isHolding && currentProp_->IsTool()) animation_->Animator->SetFlag(currentProp_->CarriedAs, false);
}

Routine CharacterPropManager::DespawnCurrentPropAfter(Ref<CharacterPropManager> self, float seconds) {
  co_await Seconds{seconds};
  if (self) self->DespawnCurrentProp();
}

}  // namespace Vantorel::Museum
