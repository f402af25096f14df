#pragma once

#include "engine/base/Event.h"
#include "engine/scene/Component.h"

namespace Vantorel::Museum {

// Raises TriggerEnter when the first character enters the trigger collider on the same node, and TriggerExit
// when the last one has left it. Also raises TriggerExit when it is disabled.
class CharacterAnimationTrigger : public Engine::Component {
 public:
  Engine::Event<> TriggerEnter, TriggerExit;
  FIELDS(TriggerEnter, TriggerExit)

 private:
  void OnCreate() override;
  void OnDisable() override;

  int charactersInside_ = 0;
};

}  // namespace Vantorel::Museum
