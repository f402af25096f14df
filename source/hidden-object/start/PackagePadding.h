#pragma once

#include "engine/scene/World.h"
#include "hidden-object/core/state/Consts.h"

namespace HiddenObject {

// Loads the museum's engine scene. This component is the only one in the engine scene "Loading", which runs
// before the museum's scene.
class PackagePadding : public Engine::Component {
 public:
  bool loadGame = true;
  // For tools that package the game: assets that must be delivered with this scene.
  std::vector<std::string> assetsToSeparate;
  FIELDS(loadGame, assetsToSeparate)

 private:
  void OnStart() override {
    if (loadGame) Engine::World::Current().LoadScene(Consts::META_GAME_SCENE);
  }
};

}  // namespace HiddenObject
