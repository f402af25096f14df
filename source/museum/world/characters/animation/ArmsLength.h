#pragma once

#include "museum/world/Axes.h"
#include "museum/world/characters/CharacterLocomotion.h"
#include "museum/world/characters/animation/Acts.h"
#include "museum/world/characters/animation/Grasp.h"
#include "museum/world/characters/decorations/BlobShadow.h"
#include "museum/world/furnishing/ObjectPlacement.h"

namespace Vantorel::Museum {

// Brings a figure up to the furniture that she works on, and keeps her hands on what is seen of it until it
// changes. Her place stays where walkers may be, and she steps back there afterwards.
class ArmsLength : public Engine::PoseLayer {
 public:
  Engine::Ref<Engine::SpaceNode> body;
  Engine::Ref<BlobShadow> shadow;
  FIELDS(body, shadow)

  struct Approach {
    Engine::Ref<Engine::SpaceNode> thing;
    Engine::Vec3 step{0};              // from her place
    Engine::Vec3 towards{0};           // from there to the thing
    std::optional<Engine::Vec3> hold;  // where her hands meet it
    float seconds = 0;

    // Her back would be to us.
    bool FromBehind() const {
      return glm::dot(towards, Engine::DirectionOf(Engine::Vec3(kViewAxis.x, 0, kViewAxis.z))) > 0.5f;
    }
  };

  bool IsWork(const std::string& animation) const { return acts_->FindWork(animation); }
  bool IsRepair(const std::string& animation) const {
    const Work* work = acts_->FindWork(animation);
    return work && work->meets;
  }
  bool IsAtWork() const { return IsWork(animator_->CurrentState()); }
  // To the furniture at that place; none if she doesn't stand at it.
  std::optional<Approach> ApproachTo(Engine::Vec3 thing, const std::string& animation) const;
  // Begins that, just before she sets to work. The animation becomes what suits the thing's height.
  std::optional<Approach> StepUp(Engine::Vec3 thing, std::string& animation);
  // For the events of clips. What she works on gives a little.
  void Strike();
  // It still resists.
  void Strain();
  // Her hands leave it, and she makes room for what comes in its place.
  void Finish();
  METHODS(Strike, Strain, Finish)
  bool HasFinished() const { return isDone_; }

  Engine::PoseOrder Order() const override { return Engine::PoseOrder::Reach; }
  void Lay(float seconds) override;

 private:
  void OnCreate() override;
  void OnFrame() override { FollowThing(); }

  std::optional<Approach> ApproachToRepair(Engine::SpaceNode& thing, const Work& work) const;
  void Give(const std::optional<Budging::Answer>& answer);
  bool IsRepairing() const { return work_ && work_->meets; }
  void FollowThing();
  void KeepHandsOnIt(float seconds);
  bool Caresses() const {
    const Act* act = acts_->Find(animator_->CurrentState());
    return act && act->caresses;
  }
  void HoldPart(float seconds);

  Engine::Ref<Acts> acts_;
  Engine::Ref<CharacterLocomotion> locomotion_;
  Engine::Ref<Engine::Animator> animator_;
  Engine::Ref<Footwork> feet_;
  std::optional<Grasp> grasp_;
  Engine::Ref<ObjectPlacement> thing_;
  const Work* work_ = nullptr;
  std::optional<Engine::Vec3> hold_;  // where her hands meet it
  Engine::Vec3 onThing_{0};           // the same from its body
  Engine::Vec3 towards_{0};
  bool isDone_ = true;
  float reaches_ = 0;                 // from 0 to 1
  Engine::Vec3 part_{0};              // of it, in her hand
  float holdsPart_ = 0;               // from 0 to 1
  Engine::Vec3 goal_{0}, offset_{0};  // in the world
  Engine::Vec3 taken_{0};             // along with the thing since the last frame
  float speed_ = 0;
  double leavesAt_ = 0;
};

}  // namespace Vantorel::Museum
