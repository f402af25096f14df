#pragma once

#include "museum/world/Axes.h"
#include "museum/world/characters/CharacterLocomotion.h"
#include "museum/world/characters/animation/Footwork.h"
#include "museum/world/characters/decorations/BlobShadow.h"
#include "museum/world/furnishing/ObjectPlacement.h"

namespace Vantorel::Museum {

// Brings a figure up to the furniture that she works on. Her place stays where walkers may be, and she steps
// back there afterwards.
class ArmsLength : public Engine::SpaceComponent {
 public:
  Engine::Ref<Engine::SpaceNode> body;
  Engine::Ref<BlobShadow> shadow;
  std::map<std::string, float> reach;  // how far before her she works, by animation
  std::vector<std::string> repairs;    // those that change it, for which she comes up to it and faces it
  FIELDS(body, shadow, reach, repairs)

  struct Approach {
    Engine::Vec3 step{0};     // from her place
    Engine::Vec3 towards{0};  // from there to the thing
    float seconds = 0;

    // Her back would be to us.
    bool FromBehind() const {
      return glm::dot(towards, Engine::DirectionOf(Engine::Vec3(kViewAxis.x, 0, kViewAxis.z))) > 0.5f;
    }
  };

  bool IsWork(const std::string& animation) const { return reach.contains(animation); }
  bool IsRepair(const std::string& animation) const {
    return std::ranges::find(repairs, animation) != repairs.end();
  }
  bool IsAtWork() const { return IsWork(animator_->CurrentState()); }
  // To the furniture at that place; none if she doesn't stand at it.
  std::optional<Approach> ApproachTo(Engine::Vec3 thing, const std::string& animation) const;
  // To the furniture at that place, just before she begins. Gives the seconds until she is there.
  float StepUp(Engine::Vec3 thing, const std::string& animation);
  // For the events of clips: what she works on gives a little.
  void Strike();
  METHODS(Strike)

 private:
  void OnCreate() override;
  void OnFrame() override { StepBack(); }
  void OnLateFrame() override;
  void OnDisable() override { StepBack(); }

  // What comes in its place may be larger or smaller.
  void MakeRoom();
  // Clips must not find her elsewhere.
  void StepBack();

  Engine::Ref<CharacterLocomotion> locomotion_;
  Engine::Ref<Engine::Animator> animator_;
  Engine::Ref<Footwork> feet_;
  Engine::Ref<ObjectPlacement> thing_;
  Engine::Vec3 place_{0};  // of that thing
  std::string animation_;
  Engine::Vec3 goal_{0}, offset_{0};  // in the world
  Engine::Vec3 shift_{0};             // of the body at this moment
  float speed_ = 0;
  double leavesAt_ = 0;
};

}  // namespace Vantorel::Museum
