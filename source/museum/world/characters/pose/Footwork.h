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
  Engine::Vec3 aside{0};  // from her place to where her body is shown

  // She steps round from now on, while somebody else turns her node.
  void TurnTo(const Engine::Quat& rotation, float seconds);
  // She walks while she turns or stoops, so her clips move her legs.
  void LeaveToClips();
  // Her feet stay where they are while her hips move, in this frame. Not while she turns.
  void Stoop(Engine::Vec3 shift);
  // Something takes her along by so much while she stoops, and her feet come after it one by one.
  void Follow(Engine::Vec3 moved);
  // How much further to the right she wants to turn. None if she isn't turning.
  float DegreesLeft() const;

  Engine::PoseOrder Order() const override { return Engine::PoseOrder::Step; }
  void Lay(float passed) override;

 private:
  struct Stance {
    Engine::Vec3 ankle{0}, toes{0};  // from there to it, and where it points
  };
  struct Foot {
    Engine::Ref<Engine::SpaceNode> leg, shin, sole;
    Stance before, seen;
    Engine::Vec3 behind{0};  // as long as it hasn't come after her
    float step = 0;          // the share of that step which it has made
  };

  void OnCreate() override;
  Stance StanceOf(const Foot& foot, Engine::Vec3 place) const;
  Engine::Vec3 Place() const { return Self().WorldPosition() + aside; }
  void MoveHips(Engine::Vec3 shift);
  void ComeAfterHer();
  void StepRound();
  void SetDown(const Foot& foot) const;

  std::array<Foot, 2> feet_;  // the right one is the second
  Engine::Quat start_{Engine::kUnturned}, goal_{Engine::kUnturned};
  float rounds_ = 1, round_ = 0;  // of two steps each; the one that she is in
  float side_ = 0;                // 1 is to the right
  double begun_ = 0;
  float seconds_ = 0;  // that the turn takes, or none
};

}  // namespace Vantorel::Museum
