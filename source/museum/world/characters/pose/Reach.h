#pragma once

#include "museum/world/characters/decorations/BlobShadow.h"
#include "museum/world/characters/pose/Grasp.h"
#include "museum/world/characters/steering/CharacterLocomotion.h"
#include "museum/world/characters/work/AtWork.h"

namespace Vantorel::Museum {

// Shows a figure at the furniture that she works on, with her hands on it, although her node stays where
// walkers may be. When she has done, she is shown to step back to her node.
class Reach : public Engine::PoseLayer {
 public:
  Engine::Ref<Engine::SpaceNode> body;
  Engine::Ref<BlobShadow> shadow;
  FIELDS(body, shadow)

  Engine::PoseOrder Order() const override { return Engine::PoseOrder::Reach; }
  void Lay(float seconds) override;

 private:
  void OnCreate() override;
  void StepUp(float seconds);
  void KeepHandsOnThing(float seconds);

  Engine::Ref<AtWork> work_;
  Engine::Ref<CharacterLocomotion> locomotion_;
  Engine::Ref<Footwork> feet_;
  std::optional<Grasp> grasp_;
  float reaches_ = 0;     // the share of the way to the thing that both hands have gone
  Engine::Vec3 part_{0};  // where the Handhold is that her right hand is on
  float holdsPart_ = 0;   // the share of the way to it that this hand has gone
};

}  // namespace Vantorel::Museum
