#pragma once

#include "museum/world/characters/pose/Footwork.h"
#include "museum/world/characters/work/FurnitureApproach.h"
#include "museum/world/furnishing/ObjectPlacement.h"

namespace Vantorel::Museum {

// Lets a character work on a piece of furniture. The furniture moves a little at each stroke, and the
// character follows it until the furniture gets its new look. The character's node stays where characters can
// walk, while the component Reach draws the character at the furniture.
class AtWork : public Engine::SpaceComponent {
 public:
  bool IsWorkOnFurniture(const std::string& animation) const { return acts_->FindFurnitureWork(animation); }
  bool IsAtWork() const { return IsWorkOnFurniture(animator_->CurrentState()); }
  // Returns how the character would step up to the furniture at `place`, or nullopt if it is out
  // of reach.
  std::optional<FurnitureApproach> PlanApproach(Engine::Vec3 place, const std::string& animation) const;
  // Lets the character step up to the furniture, before the caller plays the animation. If the furniture is
  // low, `animation` is changed to one that suits its height.
  std::optional<FurnitureApproach> StepUpToFurniture(Engine::Vec3 place, std::string& animation);
  // Lets the character stand aside by `step` until the other one has finished its work.
  void MakeRoomFor(const AtWork& other, Engine::Vec3 step);
  // Returns whether the work restores the furniture. The character then faces the furniture, even with its
  // back to the camera.
  bool IsRestoringFurniture() const { return work_ && work_->meets; }

  // Strike, Strain and Finish are called by events of animation clips. At a Strike, the furniture gives way a
  // little.
  void Strike();
  // The character tries, but the furniture still resists.
  void Strain();
  // The hands let go of the furniture, and the character steps back to make room for the furniture's new
  // look.
  void Finish();
  METHODS(Strike, Strain, Finish)
  bool HasFinishedWork() const { return isDone_; }

  // The other functions are for the component Reach, which draws the character at the furniture. ContinueWork
  // is called in each frame. It returns false when the character isn't at work any more, and then
  // OffsetFromNode() leads back to the character's node.
  bool ContinueWork();
  Engine::Vec3 OffsetFromNodeToBody() const {
    return offsetFromNodeToBody_;
  }  // from the character's node to where it is drawn
  float Speed() const { return speed_; }
  // Returns how far the moving furniture has taken the character along since the last call.
  Engine::Vec3 FurnitureMovementSinceLastCall() { return std::exchange(furnitureMovement_, Engine::Vec3(0)); }
  // Returns the offset from the hands in the animation clip to where they should touch the furniture, or
  // nullopt if the work doesn't restore it.
  std::optional<Engine::Vec3> OffsetFromHandsToFurniture() const;
  bool HasHandsOnFurniture() const { return handhold_ && !isDone_ && furniture_ && IsAtWork(); }
  // Returns the position of the Handhold that the right hand touches, or nullopt.
  std::optional<Engine::Vec3> RightHandTarget() const;

 private:
  void OnCreate() override;
  // Follows the furniture, which may have been lifted or pushed away.
  void OnFrame() override;
  void BeginWork(const std::optional<FurnitureApproach>& approach);
  Engine::Vec3 FindStepBackFrom(Engine::Vec3 workPlace) const;
  void MoveFurniture(const std::optional<FurnitureReaction::Movement>& movement);

  Engine::Ref<Acts> acts_;
  Engine::Ref<Engine::Animator> animator_;
  Engine::Ref<Footwork> footwork_;
  Engine::Ref<ObjectPlacement> furniture_;
  const Work* work_ = nullptr;
  Engine::Ref<const AtWork> workingCharacter_;  // the character for whom this one stands aside
  std::optional<Engine::Vec3> handhold_;        // where the hands touch the furniture
  Engine::Vec3 handholdInFurniture_{0};         // the same point relative to the furniture's body
  Engine::Vec3 direction_{0}, offsetFromNodeToBody_{0}, furnitureMovement_{0};
  float speed_ = 0;
  double workEnds_ = 0;
  bool isDone_ = true;
};

}  // namespace Vantorel::Museum
