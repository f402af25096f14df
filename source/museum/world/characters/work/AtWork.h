#pragma once

#include "museum/world/characters/pose/Footwork.h"
#include "museum/world/characters/work/Approach.h"
#include "museum/world/furnishing/ObjectPlacement.h"

namespace Vantorel::Museum {

// What a figure does to the furniture that she has come up to. The thing gives way to her strokes, and she
// follows it until it changes its look. Her node stays where walkers may be, while her Reach shows her at the
// thing.
class AtWork : public Engine::SpaceComponent {
 public:
  bool IsWork(const std::string& animation) const { return acts_->FindWork(animation); }
  bool IsAtWork() const { return IsWork(animator_->CurrentState()); }
  // How she would come up to the furniture at that place; none if it is out of her reach.
  std::optional<Approach> ApproachTo(Engine::Vec3 thing, const std::string& animation) const;
  // Has her come up to it, just before she plays the animation, which this changes to one that suits the
  // thing's height.
  std::optional<Approach> StepUp(Engine::Vec3 thing, std::string& animation);
  // Has her stand aside until the other has done.
  void MakeRoomFor(const AtWork& other, Engine::Vec3 step);
  // Whether her work restores the thing. Then she faces it, even if we see her back.
  bool IsRestoring() const { return work_ && work_->meets; }

  // These are for the events of clips. At a stroke the thing gives a little.
  void Strike();
  // She tries, and the thing still resists.
  void Strain();
  // Her hands leave the thing, and she makes room for the look that comes in its place.
  void Finish();
  METHODS(Strike, Strain, Finish)
  bool HasFinished() const { return isDone_; }

  // The rest is for her Reach, which asks in each frame whether she is still at the thing or about to be. If
  // not, the step leads back to her place.
  bool GoOn();
  Engine::Vec3 Step() const { return step_; }  // from her place to where she is to be shown
  float Speed() const { return speed_; }
  // How far the thing has taken her along since this was last asked.
  Engine::Vec3 TakeMoved() { return std::exchange(moved_, Engine::Vec3(0)); }
  // The way from where her clip has her hands to where they meet the thing; none unless she restores it.
  std::optional<Engine::Vec3> AwayFromHands() const;
  bool HoldsThing() const { return hold_ && !isDone_ && thing_ && IsAtWork(); }
  // The Handhold that her right hand is on, if any.
  std::optional<Engine::Vec3> HeldPart() const;

 private:
  void OnCreate() override;
  // Follows the thing, which may have been lifted or pushed away.
  void OnFrame() override;
  void Give(const std::optional<FurnitureReaction::Movement>& answer);

  Engine::Ref<Acts> acts_;
  Engine::Ref<Engine::Animator> animator_;
  Engine::Ref<Footwork> feet_;
  Engine::Ref<ObjectPlacement> thing_;
  const Work* work_ = nullptr;
  Engine::Ref<const AtWork> other_;   // for whom she has made room
  std::optional<Engine::Vec3> hold_;  // where her hands meet the thing
  Engine::Vec3 onThing_{0};           // the same place, as the thing's body sees it
  Engine::Vec3 towards_{0}, step_{0}, moved_{0};
  float speed_ = 0;
  double leavesAt_ = 0;
  bool isDone_ = true;
};

}  // namespace Vantorel::Museum
