#pragma once

#include "engine/motion/Motion.h"
#include "museum/world/characters/acting/CharacterAnimationManager.h"
#include "museum/world/characters/props/PropDefinition.h"
#include "museum/world/characters/steering/CharacterLocomotion.h"

namespace Vantorel::Museum {

// Shows one of the props below its node at a time, with the pose and the look that go with it.
class CharacterPropManager : public Engine::Component {
 public:
  Engine::Ref<Engine::SpaceNode> LeftHand;
  std::string ComesFor;  // the act for which she brings the tool when she comes back into the picture
  FIELDS(LeftHand, ComesFor)

  // The name is that of a prop, or of an animation for which she needs one; any other does nothing. Without a
  // name, as in the events of clips, it is the prop that is bound to her animation. She keeps a tool after
  // her work until she has gone somewhere else or needs her hands, and a large one for as long as we see her.
  void SpawnProp(const std::string& propName = "");
  void DespawnCurrentProp();
  void DespawnProp() { DespawnCurrentProp(); }
  // Ends the pose and the look that go with the prop, which stays in her hand.
  void ClearPose();
  METHODS(SpawnProp, DespawnProp, ClearPose)

  // Whether she can hold the prop or play the animation without a large tool that comes or goes in the
  // picture.
  bool IsReadyFor(const std::string& deed) const;
  bool HoldsLargeTool() const { return current_ && current_->IsLarge; }

  // Ends when she has the tool for that animation in her hand, if she is taking it out.
  Engine::Routine WaitForTool(std::string animationId) { return WaitForTool(this, std::move(animationId)); }

  // Whether she is taking something out or putting it away. Meanwhile she doesn't set out on a walk.
  bool IsReaching() const { return Engine::GameClock().IsBefore(reachesUntil_); }

  PropDefinition* CurrentProp() const { return current_.Get(); }
  Engine::Event<PropDefinition&> OnPropSpawned, OnPropDespawned;

  // Spare: nothing calls these at present.
  Engine::Routine DespawnCurrentPropAfter(float time) { return DespawnLater(this, time); }

 private:
  void OnCreate() override;
  void OnFrame() override;
  bool IsSeen() const;
  PropDefinition* PropFor(const std::string& name) const;
  void Show(PropDefinition& prop);
  void SetPose(bool isSet);
  bool HasJustCome() const;
  void HaveAtHand(bool isAtHand);
  void CarryTool(const std::string& animationId);
  static Engine::Routine WaitForTool(Engine::Ref<CharacterPropManager> self, std::string animationId);
  static Engine::Routine DespawnLater(Engine::Ref<CharacterPropManager> self, float seconds);

  Engine::Ref<CharacterAnimationManager> animation_;
  Engine::Ref<CharacterLocomotion> locomotion_;
  std::map<std::string, Engine::Ref<PropDefinition>> props_;  // by name, and by the animations that need them
  Engine::Ref<PropDefinition> current_;
  std::string work_;      // the animation that needs the prop, if she has begun it
  double keptUntil_ = 0;  // when she puts a tool away that she doesn't use
  double reachesUntil_ = 0;
  Engine::Motion pendingLook_;
};

}  // namespace Vantorel::Museum
