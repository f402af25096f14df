#pragma once

#include "museum/world/characters/pose/Footwork.h"
#include "museum/world/characters/work/Approach.h"
#include "museum/world/furnishing/ObjectPlacement.h"

namespace Vantorel::Museum {

// What a figure does to the furniture that she has come up to. It answers her strokes, and she follows it
// until it changes. Her place stays where walkers may be; her Reach shows her at the thing.
class AtWork : public Engine::SpaceComponent {
 public:
  bool IsWork(const std::string& animation) const { return acts_->FindWork(animation); }
  bool IsAtWork() const { return IsWork(animator_->CurrentState()); }
  // To the furniture at that place; none if she doesn't stand at it.
  std::optional<Approach> ApproachTo(Engine::Vec3 thing, const std::string& animation) const;
  // Begins that, just before she sets to work. The animation becomes what suits the thing's height.
  std::optional<Approach> StepUp(Engine::Vec3 thing, std::string& animation);
  // She faces what she restores, even if her back is to us.
  bool IsRestoring() const { return work_ && work_->meets; }

  // For the events of clips. What she works on gives a little.
  void Strike();
  // It still resists.
  void Strain();
  // Her hands leave it, and she makes room for what comes in its place.
  void Finish();
  METHODS(Strike, Strain, Finish)
  bool HasFinished() const { return isDone_; }

  // For her Reach. True while she is at the thing or about to be; once she has been called away she steps
  // back.
  bool GoOn();
  Engine::Vec3 Step() const { return step_; }  // from her place to where she works
  float Speed() const { return speed_; }
  // By which the thing has taken her along since this was last asked.
  Engine::Vec3 TakeMoved() { return std::exchange(moved_, Engine::Vec3(0)); }
  // From where her clip has her hands to where they meet the thing; none unless she restores it.
  std::optional<Engine::Vec3> AwayFromHands() const;
  bool HoldsThing() const { return hold_ && !isDone_ && thing_ && IsAtWork(); }
  // The Handhold that her right hand is on, if any.
  std::optional<Engine::Vec3> HeldPart() const;

 private:
  void OnCreate() override;
  // It may have been lifted, or pushed away.
  void OnFrame() override;
  void Give(const std::optional<Budging::Answer>& answer);

  Engine::Ref<Acts> acts_;
  Engine::Ref<Engine::Animator> animator_;
  Engine::Ref<Footwork> feet_;
  Engine::Ref<ObjectPlacement> thing_;
  const Work* work_ = nullptr;
  std::optional<Engine::Vec3> hold_;  // where her hands meet it
  Engine::Vec3 onThing_{0};           // the same from its body
  Engine::Vec3 towards_{0}, step_{0}, moved_{0};
  float speed_ = 0;
  double leavesAt_ = 0;
  bool isDone_ = true;
};

}  // namespace Vantorel::Museum
