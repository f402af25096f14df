#pragma once

#include <deque>

#include "engine/motion/Animator.h"
#include "engine/space/HeadLook.h"

namespace App {

// A jointed figure that walks to where it is sent, and keeps an eye on something.
class Stroller : public Engine::SpaceComponent {
 public:
  Engine::Ref<Engine::Animator> animator;
  Engine::Ref<Engine::HeadLook> look;
  Engine::Ref<Engine::SpaceNode> sight;
  FIELDS(animator, look, sight)

  // Gives the place that it will reach, if there is a way at all.
  std::optional<Engine::Vec3> WalkTo(Engine::Vec3 goal);
  bool IsWalking() const { return !corners_.empty(); }

 private:
  void OnFrame() override;
  void Stride(float seconds);

  std::deque<Engine::Vec3> corners_;
  float speed_ = 0;
};

}  // namespace App
