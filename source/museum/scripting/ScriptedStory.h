#pragma once

#include "engine/scene/Component.h"

namespace Vantorel::Museum {

// Provides the Storyteller, the interface through which tasks (museum/data/tasks) play their scripts. It uses
// the SequenceExecutor, the ChatterChecker and the museum's world.
class ScriptedStory : public Engine::Component {
 private:
  void OnCreate() override;
  void OnDestroy() override;
};

}  // namespace Vantorel::Museum
