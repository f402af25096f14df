/*
 * Keeps at most one prop in a character's hands and matches the animator's flags and her gaze to
 * it. OnCreate indexes the props below the node by name and by animation, SpawnProp looks one up,
 * and Show replaces the current prop with it. DespawnCurrentProp undoes what Show did.
 */
#include "museum/world/characters/animation/CharacterPropManager.h"

namespace Vantorel::Museum {

using namespace Engine;

void CharacterPropManager::OnCreate() {
  animation_ = Self().GetInParents<CharacterAnimationManager>();
  std::vector<PropDefinition*> props;
  Self().GetAllInChildren(props);
  for (PropDefinition* prop : props) {
    if (prop->OrientToLeftHand) prop->OrientPropTarget = LeftHand;
    props_[prop->PropName] = prop;
    for (const std::string& animationId : prop->BindToAnimations) propsForAnimation_[animationId] = prop;
  }
}

void CharacterPropManager::SpawnProp(const std::string& propName) {
  const auto show = [this](const auto& props, const std::string& key) {
    if (const auto found = props.find(key); found != props.end()) Show(*found->second);
  };
  if (!propName.empty()) return show(props_, propName);
  const auto* animation = animation_->CurrentAnimation();
  if (!animation) return;
  show(propsForAnimation_, animation->AnimationId);
  // A prop that sets no flags is tied to the animation that brought it, and OnFrame puts it away
  // when another one plays.
  if (current_ && current_->EnableCharacterProperties.empty()) work_ = animation->AnimationId;
}

// Whoever is interrupted at work puts her tool away all the same.
void CharacterPropManager::OnFrame() {
  if (work_.empty() || !animation_->CurrentAnimation()) return;
  if (animation_->CurrentAnimation()->AnimationId != work_) DespawnCurrentProp();
}

void CharacterPropManager::Show(PropDefinition& prop) {
  constexpr double kSecondsUntilSheLooks = 1;
  work_.clear();
  if (current_ == &prop) return;
  DespawnCurrentProp();
  current_ = prop;
  prop.TakeOut();
  SetPose(true);
  if (prop.LookTarget)
    pendingLook_ = After(kSecondsUntilSheLooks,
                         [this, target = prop.LookTarget] { animation_->BeginLookingAt(target.Get()); });
  OnPropSpawned.Raise(prop);
}

void CharacterPropManager::DespawnCurrentProp() {
  work_.clear();
  if (!current_) return;
  // Listeners and ClearPose need the current prop, so it is forgotten after them.
  OnPropDespawned.Raise(*current_);
  ClearPose();
  std::exchange(current_, nullptr)->PutAway();
}

void CharacterPropManager::ClearPose() {
  if (!current_) return;
  pendingLook_.Kill();
  // She may be looking at something else by now, which is left alone.
  if (current_->LookTarget && animation_->LookAt == current_->LookTarget) animation_->StopLooking();
  SetPose(false);
}

void CharacterPropManager::SetPose(bool isSet) {
  for (const std::string& flag : current_->EnableCharacterProperties)
    animation_->Animator->SetFlag(flag, isSet);
}

Routine CharacterPropManager::DespawnLater(Ref<CharacterPropManager> self, float seconds) {
  co_await Seconds{seconds};
  // The manager may be gone after the wait.
  if (self) self->DespawnCurrentProp();
}

}  // namespace Vantorel::Museum
