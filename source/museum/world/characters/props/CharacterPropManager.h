#pragma once

#include "engine/motion/Motion.h"
#include "museum/world/characters/acting/CharacterAnimationManager.h"
#include "museum/world/characters/props/PropDefinition.h"
#include "museum/world/characters/steering/CharacterLocomotion.h"

namespace Vantorel::Museum {

// Lets a character take out and put away props, such as a broom or a book. The props are nodes below the
// character's node, and the character holds only one at a time. Some props change the character's pose, or
// the point at which the character looks.
class CharacterPropManager : public Engine::Component {
 public:
  Engine::Ref<Engine::SpaceNode> LeftHand;
  // Id of an animation. During some scenes of the story, the character has to leave the camera's view. When
  // it walks back after the scene, it carries the tool for this animation.
  std::string ComesFor;
  FIELDS(LeftHand, ComesFor)

  // Takes out a prop. `propName` is the name of the prop, or the id of an animation for which the character
  // needs a tool: "Sweep" takes out the broom. Other names are ignored. Events of animation clips pass no
  // name; this means the prop of the current animation.
  // Tools are props that a character can carry before and after its work. The character puts a tool away when
  // it has stood for ten seconds without using it. After the work, it does this earlier if it has walked
  // somewhere else or needs its hands. These rules don't apply to a large tool while the camera shows the
  // character, because the player would see the tool vanish.
  void SpawnProp(const std::string& propName = "");
  void DespawnCurrentProp();
  void DespawnProp() { DespawnCurrentProp(); }
  // Ends the pose that belongs to the prop, and the character stops looking at it. The prop stays in the
  // hand.
  void ClearPose();
  METHODS(SpawnProp, DespawnProp, ClearPose)

  // Returns whether the character can take out a prop now. It can't if the player would see a large prop
  // appear or disappear. The argument is the name of the prop, or the id of an animation that needs the prop.
  bool CanTakePropIntoHand(const std::string& nameOfPropOrItsAnimation) const;
  bool HoldsLargeTool() const { return currentProp_ && currentProp_->IsLarge; }

  // Waits until the tool for the animation is in the character's hand. Ends at once if the character isn't
  // taking it out.
  Engine::Routine WaitUntilToolIsInHand(std::string animationThatNeedsTool) {
    return WaitUntilToolIsInHand(this, std::move(animationThatNeedsTool));
  }

  // Returns whether the character is taking out a prop or putting one away. It doesn't start to walk
  // meanwhile.
  bool IsSwitchingProps() const { return Engine::GameClock().IsInFuture(armMovementEnds_); }

  PropDefinition* CurrentProp() const { return currentProp_.Get(); }
  Engine::Event<PropDefinition&> OnPropSpawned, OnPropDespawned;

  // Spare: not called at present, but kept for code outside this repository.
  Engine::Routine DespawnCurrentPropAfter(float seconds) { return DespawnCurrentPropAfter(this, seconds); }

 private:
  void OnCreate() override;
  void OnFrame() override;
  void RegisterPropsWithTheirAnimations(const std::vector<PropDefinition*>& props);
  bool IsCharacterInCameraView() const;
  PropDefinition* FindProp(const std::string& nameOfPropOrItsAnimation) const;
  void TakePropForCurrentAnimation();
  void TakeProp(PropDefinition& prop);
  // Begins the pose that belongs to the prop. If it is a book, for example, the character also looks at it.
  void TakePoseForCurrentProp();
  void ScheduleCharacterLookAt(Engine::SpaceNode& target);
  void BringCurrentPropIntoHand(bool mustFirstPutPreviousPropAway);
  // Lets the character reach for the prop. If mustFirstPutPreviousPropAway is true, the character puts away
  // the previous prop first.
  void ReachForProp(PropDefinition& prop, bool mustFirstPutPreviousPropAway);
  void StartArmMovementToPutPropAway();
  void SetHoldingPose(bool isHolding);
  bool WasCharacterJustPlaced() const;
  void TellAnimatorIfToolIsInHand(bool isInHand);
  void UpdateHeldTool(const std::string& currentAnimationId);
  bool HasBegunOtherAnimationAfterUsingTool() const;
  void SetToolInUse(bool isInUse);
  void DecideWhenToPutToolAway(bool mustKeepTool);
  static Engine::Routine WaitUntilToolIsInHand(Engine::Ref<CharacterPropManager> self,
                                               std::string animationThatNeedsTool);
  static Engine::Routine DespawnCurrentPropAfter(Engine::Ref<CharacterPropManager> self, float seconds);

  Engine::Ref<CharacterAnimationManager> animation_;
  Engine::Ref<CharacterLocomotion> locomotion_;
  // Each prop is stored under its name, and also under the id of each animation for which the character needs
  // the prop.
  std::map<std::string, Engine::Ref<PropDefinition>> propsByNameOrAnimation_;
  Engine::Ref<PropDefinition> currentProp_;
  // Id of the animation for which the character uses the prop. It is empty until this animation has begun.
  std::string workAnimation_;
  double putAwayTime_ = 0;      // game time at which an unused tool is put away
  double armMovementEnds_ = 0;  // game time at which the character finishes taking out or putting away a prop
  Engine::Motion pendingLook_;
};

}  // namespace Vantorel::Museum
