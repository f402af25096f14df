#pragma once

#include "engine/scene/Component.h"

namespace Engine {

class Animator;

// Base class for components that act while the Animator on the same node is in a certain state, in any layer.
// After the clips were updated, OnStateEnter is called if the state was entered, and OnStateUpdate in every
// frame of the state. Components that are added after the Animator has started are ignored.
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
