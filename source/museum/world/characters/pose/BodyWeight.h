#pragma once

#include "engine/space/HeadLook.h"
#include "museum/world/characters/pose/Footwork.h"
#include "museum/world/characters/steering/CharacterLocomotion.h"

namespace Vantorel::Museum {

// Makes movements look as if the body had weight, in addition to what the animation clips do. The body leans
// into the start of a walk and into curves, and swings back when the character stops. In a turn, the head
// moves first.
class BodyWeight : public Engine::PoseLayer {
 public:
  Engine::Ref<Engine::SpaceNode> body;
  float most = 16;    // largest angle in degrees
  float bearing = 0;  // degrees by which a standing character leans forwards
  FIELDS(body, most, bearing)

  Engine::PoseOrder Order() const override { return Engine::PoseOrder::Lean; }
  void Lay(float frameSeconds) override;

 private:
  void OnCreate() override;
  void TurnHeadBeforeBody(float degreesPerSecond, float seconds);
  float DegreesToTurnHeadToCamera() const;
  Engine::Vec3 CalculateTargetLean(float seconds);

  Engine::Ref<CharacterLocomotion> locomotion_;
  Engine::Ref<Engine::HeadLook> head_;
  Engine::Ref<Footwork> footwork_;
  Engine::Vec3 lean_{0}, leanSpeed_{0};  // in degrees, and in degrees per second
  float speed_ = 0;                      // this and heading_ are the values of the previous frame
  Engine::Vec3 heading_{0};
};

}  // namespace Vantorel::Museum
