#pragma once

#include "engine/navigation/Ground.h"
#include "engine/scene/Component.h"

namespace Vantorel::Museum {

class MuseumBuildingManager;

// Stands beside the building's manager and makes the ground on which characters walk from the floors and
// walls of its rooms, once in a run.
class NavMeshLoader : public Engine::Component {
 public:
  static Engine::Ground GroundOf(const MuseumBuildingManager& building);

 private:
  void OnStart() override;
};

}  // namespace Vantorel::Museum
