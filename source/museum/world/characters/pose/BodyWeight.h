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
  float most = 16;    // largest angle in degrees by which the body leans or twists
  float bearing = 0;  // degrees by which a standing character leans forwards
  FIELDS(body, most, bearing)

  Engine::PoseOrder PoseUpdateOrder() const override { return Engine::PoseOrder::Lean; }
  void ChangePose(float frameSeconds) override;

 private:
  void OnCreate() override;
  // Returns how fast the character has turned since the previous frame, in degrees per second.
  float MeasureTurnSpeedOfCharacter(float frameSeconds);
  // Turns the head in advance, to where the character will be facing in a moment.
  void TurnHeadBeforeBody(float bodyDegreesPerSecond, float frameSeconds);

  Engine::Vec3 CalculateTargetLeanAngles(float frameSeconds);
  Engine::Vec3 LeanFor(float speed, float acceleration, float turnSpeed) const;
  void SwingBodyTowardsLeanAngles(float frameSeconds);

  Engine::Ref<CharacterLocomotion> locomotion_;
  Engine::Ref<Engine::HeadLook> head_;
  Engine::Ref<Footwork> footwork_;
  Engine::Vec3 lean_{0}, leanSpeed_{0};  // in degrees, and in degrees per second
  // The character's speed and direction in the previous frame.
  float previousSpeed_ = 0;
  Engine::Vec3 previousHeading_{0};
};

}  // namespace Vantorel::Museum
