#pragma once

#include "engine/space/Pose.h"

namespace Vantorel::Museum {

// Steps round when a figure turns on the spot. Each foot stays where it is until she lifts it, with her
// weight on the other one. Whatever her legs do, soles that are on the floor lie flat on it.
class Footwork : public Engine::PoseLayer {
 public:
  Engine::Ref<Engine::SpaceNode> hips;  // above "LeftLeg/LeftShin/LeftFoot" and the right ones
  float apart = 0;                      // how much further out than usual her legs begin
  FIELDS(hips, apart)
  Engine::Vec3 aside{0};  // from her node to where her body is shown

  // Has her step round from now on, while the caller turns her node.
  void TurnTo(const Engine::Quat& rotation, float seconds);
  // Ends a turn, for whoever walks has her legs moved by her clips.
  void LeaveToClips();
  // Moves her hips in this frame while her feet stay where they are. Does nothing while she turns.
  void Stoop(Engine::Vec3 shift);
  // Tells how far a thing takes her along while she stoops. Her feet come after it one by one.
  void Follow(Engine::Vec3 moved);
  // How much further to the right she wants to turn; zero if she isn't turning.
  float DegreesLeft() const;

  Engine::PoseOrder Order() const override { return Engine::PoseOrder::Step; }
  void Lay(float passed) override;

 private:
  struct Stance {
    Engine::Vec3 ankle{0}, toes{0};  // the way from her place to the ankle, and where the foot points
  };
  struct Foot {
    Engine::Ref<Engine::SpaceNode> leg, shin, sole;
    Stance before, seen;
    Engine::Vec3 behind{0};  // how far it has yet to come after her
    float step = 0;          // the share that it has made of the step with which it does
  };

  void OnCreate() override;
  Stance StanceOf(const Foot& foot, Engine::Vec3 place) const;
  Engine::Vec3 Place() const { return Self().WorldPosition() + aside; }
  void MoveHips(Engine::Vec3 shift);
  void ComeAfterHer();
  void StepRound();
  void SetDown(const Foot& foot) const;

  std::array<Foot, 2> feet_;  // the right one is the second
  Engine::Quat start_{Engine::kNoRotation}, goal_{Engine::kNoRotation};
  float rounds_ = 1, round_ = 0;  // a turn takes one or two rounds of two steps; the round that she is in
  float side_ = 0;                // to which she turns; 1 is the right
  double begun_ = 0;
  float seconds_ = 0;  // that the turn takes; zero if she isn't turning
};

}  // namespace Vantorel::Museum
