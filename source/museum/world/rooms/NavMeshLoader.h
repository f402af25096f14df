#pragma once

#include "engine/scene/Component.h"

namespace Vantorel::Museum {

// Stands beside the building's manager and makes the ground on which characters walk from the floors and
// walls of its rooms, once in a run.
class NavMeshLoader : public Engine::Component {
 private:
  void OnStart() override;
};

}  // namespace Vantorel::Museum
