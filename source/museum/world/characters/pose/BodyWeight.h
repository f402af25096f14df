#pragma once

#include "engine/space/HeadLook.h"
#include "museum/world/characters/pose/Footwork.h"
#include "museum/world/characters/steering/CharacterLocomotion.h"

namespace Vantorel::Museum {

// Lets a walker's body feel its weight, on top of what her clips do: it leans into a start and into bends,
// swings back when she stops, and comes round after her feet when she turns. Her head goes first.
class BodyWeight : public Engine::PoseLayer {
 public:
  Engine::Ref<Engine::SpaceNode> body;
  float most = 16;    // degrees
  float bearing = 0;  // by how many degrees she leans forward when she stands still
  FIELDS(body, most, bearing)

  Engine::PoseOrder Order() const override { return Engine::PoseOrder::Lean; }
  void Lay(float passed) override;

 private:
  void OnCreate() override;
  void TurnHead(float turn, float seconds);
  float TowardsViewer() const;
  Engine::Vec3 Pull(float seconds);

  Engine::Ref<CharacterLocomotion> locomotion_;
  Engine::Ref<Engine::HeadLook> head_;
  Engine::Ref<Footwork> feet_;
  Engine::Vec3 lean_{0}, swing_{0};  // degrees, and degrees a second
  float speed_ = 0;                  // this and the next are those of the last frame
  Engine::Vec3 heading_{0};
};

}  // namespace Vantorel::Museum
