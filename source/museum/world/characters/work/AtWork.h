#pragma once

#include "museum/world/characters/pose/Footwork.h"
#include "museum/world/characters/work/FurnitureApproach.h"
#include "museum/world/furnishing/ObjectPlacement.h"

namespace Vantorel::Museum {

// Lets a character work on a piece of furniture. The furniture can move a little at each hand movement, and
// the character's body moves along with it. Only the visible body goes to the furniture: the component Reach
// draws it there, while the character's node stays where it was.
class AtWork : public Engine::SpaceComponent {
 public:
  bool IsFurnitureWorkAnimation(const std::string& characterAnimation) const {
    return acts_->FindWorkOnFurniture(characterAnimation);
  }
  bool IsAtWork() const { return IsFurnitureWorkAnimation(animator_->CurrentState()); }
  // Returns how the character would step up to the furniture at `furniturePlace`. Returns nullopt if there is
  // no furniture, if the furniture is too far away, or if `workAnimation` doesn't show work on furniture.
  std::optional<FurnitureApproach> PlanApproach(Engine::Vec3 furniturePlace,
                                                const std::string& workAnimation) const;
  // Lets the character step up to the furniture, before the caller plays the animation. If the furniture is
  // low, `animationToAdapt` is changed to one that suits its height.
  std::optional<FurnitureApproach> StepUpToFurniture(Engine::Vec3 furniturePlace,
                                                     std::string& animationToAdapt);
  // Lets the character stand aside until the other one has finished its work.
  void MakeRoomFor(const AtWork& workOfOtherCharacter, Engine::Vec3 offsetToStepAside);
  // Returns whether the work restores the furniture. The character then faces the furniture, even if this
  // turns its face away from the camera.
  bool IsRestoringFurniture() const { return work_ && work_->meets; }

  // Events of animation clips call Strike, Strain and Finish. At a Strike, the character hits, lifts or
  // pushes the furniture, which moves a little.
  void Strike();
  // The character tries to move the furniture, but doesn't succeed yet.
  void Strain();
  // The hands let go of the furniture, and the character steps back to make room for the new furniture.
  void Finish();
  METHODS(Strike, Strain, Finish)
  bool HasFinishedWork() const { return hasFinishedWork_; }

  // The public functions from here on are for the component Reach, which draws the character's body at the
  // furniture during the work. The character's node stays where it was. Reach calls
  // UpdateAndCheckIfStillWorking in each frame. When the work is over, this function returns false, and Reach
  // moves the body back to the node.
  bool UpdateAndCheckIfStillWorking();
  Engine::Vec3 OffsetFromCharacterNodeToBody() const { return offsetFromNodeToBody_; }
  // Returns the speed in units per second at which the visible body moves from the character's node to the
  // furniture, or back.
  float SpeedOfCharactersBody() const { return speedOfBody_; }
  // Returns how far the moving furniture has taken the character along since the last call.
  Engine::Vec3 MovementOfPushedFurnitureSinceLastCall() {
    return std::exchange(furnitureMovement_, Engine::Vec3(0));
  }
  // Returns the offset from the hands in the animation clip to the point of the furniture that they should
  // touch. Returns nullopt if there is no such point.
  std::optional<Engine::Vec3> OffsetFromHandsToFurniture() const;
  bool AreCharactersHandsOnFurniture() const {
    return handhold_ && !hasFinishedWork_ && furniture_ && IsAtWork();
  }
  // Returns the position of the Handhold that the right hand touches, or nullopt.
  std::optional<Engine::Vec3> TargetOfCharactersRightHand() const;

 private:
  void OnCreate() override;
  // Moves the character's body and hands along with the furniture if the furniture has been lifted or pushed.
  void OnFrame() override;
  void BeginWorkOnFurniture(const std::optional<FurnitureApproach>& wayToFurniture);
  void FaceFurnitureAndFindHandhold(const FurnitureApproach& wayToFurniture);
  // Steps back from the furniture. If the furniture would hide the character there, the character returns to
  // the position that it had before the work.
  void StepBackFromFurniture();
  void KeepCharacterInPlaceDuringWork();
  Engine::Vec3 DirectionInWhichCharacterStepsBack() const;
  Engine::Vec3 FindStepAwayFromChangedFurniture(Engine::Vec3 characterPosition) const;
  // Moves the furniture a little, because the character touches it.
  void MoveFurnitureTouchedByCharacter(const std::optional<FurnitureReaction::Movement>& movement);
  // Returns the point of the furniture that is nearest to the character, at the height of the hands. Used if
  // `handhold_`, the exact point that the hands touch, isn't set.
  Engine::Vec3 NearestPointOnFurniture(Engine::Vec3 characterPosition) const;

  Engine::Ref<Acts> acts_;
  Engine::Ref<Engine::Animator> animator_;
  Engine::Ref<Footwork> footwork_;
  Engine::Ref<ObjectPlacement> furniture_;
  const Work* work_ = nullptr;
  Engine::Ref<const AtWork> characterToMakeRoomFor_;
  std::optional<Engine::Vec3> handhold_;  // where the hands touch the furniture
  Engine::Vec3 handholdInFurniture_{0};   // the same point relative to the furniture's body
  Engine::Vec3 direction_{0}, offsetFromNodeToBody_{0}, furnitureMovement_{0};
  float speedOfBody_ = 0;
  double returnTime_ = 0;  // game time at which the character returns to where it stood before the work
  bool hasFinishedWork_ = true;
};

}  // namespace Vantorel::Museum
