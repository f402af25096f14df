#pragma once

#include "engine/base/Event.h"
#include "engine/scene/Component.h"

namespace Vantorel::Museum {

// Tells when the first character comes into the trigger collider beside it, and when the last has left.
class CharacterAnimationTrigger : public Engine::Component {
 public:
  Engine::Event<> TriggerEnter, TriggerExit;
  FIELDS(TriggerEnter, TriggerExit)

 private:
  void OnCreate() override;
  void OnDisable() override;

  int inside_ = 0;
};

}  // namespace Vantorel::Museum
