#pragma once

#include "museum/world/characters/decorations/BlobShadow.h"
#include "museum/world/characters/pose/Grasp.h"
#include "museum/world/characters/steering/CharacterLocomotion.h"
#include "museum/world/characters/work/AtWork.h"

namespace Vantorel::Museum {

// Shows a figure at what she works on, with her hands on what is seen of it, and steps back afterwards.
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
  Engine::Vec3 offset_{0};  // of her body from her place
  float reaches_ = 0;       // the share of their way that her hands have gone
  Engine::Vec3 part_{0};    // of the thing, in her right hand
  float holdsPart_ = 0;     // the share of its way there
};

}  // namespace Vantorel::Museum
