#pragma once

#include "engine/navigation/Ground.h"
#include "engine/scene/Component.h"

namespace Vantorel::Museum {

class MuseumBuildingManager;

// Uses the floors and walls of all rooms to compute the ground on which characters can walk. This is done
// once. The component belongs on the same node as the MuseumBuildingManager.
class NavMeshLoader : public Engine::Component {
 public:
  static Engine::Ground ComputeWalkableGround(const MuseumBuildingManager& building);

 private:
  void OnStart() override;
};

}  // namespace Vantorel::Museum
