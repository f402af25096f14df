#pragma once

#include "engine/scene/Component.h"

namespace Engine {

class Animator;

// Base of the components beside an Animator, from its start on, that act while it is in one state, of any
// layer. They are told in each frame, right after its clips were stepped.
//
//   { "type": "Yawner", "state": "Idle" }
class StateBehaviour : public Component {
 public:
  std::string state;
  FIELDS(state)

  virtual void OnStateEnter(Animator&) {}
  virtual void OnStateUpdate(Animator&) {}
};

}  // namespace Engine
