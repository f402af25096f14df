#pragma once

#include "engine/scene/Component.h"

namespace Vantorel::Museum {

// Makes the executor, the chatter and the world what tasks are played with. It stands beside them.
class ScriptedStory : public Engine::Component {
 private:
  void OnCreate() override;
  void OnDestroy() override;
};

}  // namespace Vantorel::Museum
