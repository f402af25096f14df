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
  std::string ComesFor;  // the work for which she has her tool with her when she comes back into the picture
  FIELDS(LeftHand, ComesFor)

  // Nothing happens for a name that she has no prop of; that of an animation brings out what she needs for
  // it. Without a name, as a clip's event, it is the prop that is bound to her animation. A tool that she can
  // carry she keeps after her work until she has gone somewhere else or needs her hands, and a large one for
  // as long as we see her.
  void SpawnProp(const std::string& propName = "");
  void DespawnCurrentProp();
  void DespawnProp() { DespawnCurrentProp(); }
  // She keeps it in her hand.
  void ClearPose();
  METHODS(SpawnProp, DespawnProp, ClearPose)

  // Whether she can hold the prop or play the animation without a large tool that comes or goes in the
  // picture.
  bool IsReadyFor(const std::string& deed) const;
  bool HoldsLargeTool() const { return current_ && current_->IsLarge; }

  // Ends once she has it out, if she is about to take it.
  Engine::Routine WaitForTool(std::string animationId) { return WaitForTool(this, std::move(animationId)); }

  // She takes something out or puts it away, and doesn't set out on a walk meanwhile.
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
  bool HasJustCome();
  void HaveAtHand(bool isAtHand);
  void CarryTool(const std::string& animationId);
  static Engine::Routine WaitForTool(Engine::Ref<CharacterPropManager> self, std::string animationId);
  static Engine::Routine DespawnLater(Engine::Ref<CharacterPropManager> self, float seconds);

  Engine::Ref<CharacterAnimationManager> animation_;
  Engine::Ref<CharacterLocomotion> locomotion_;
  std::map<std::string, Engine::Ref<PropDefinition>> props_, propsForAnimation_;
  Engine::Ref<PropDefinition> current_;
  std::string work_;      // the animation that needs it, unless she can go on holding it
  double keptUntil_ = 0;  // the tool that she has worked with
  double reachesUntil_ = 0;
  std::string stows_;                  // the animator's flag for it
  std::optional<Engine::Vec3> place_;  // where she is, and since when if she didn't walk there
  double cameAt_ = 0;
  Engine::Motion pendingLook_;
};

}  // namespace Vantorel::Museum
