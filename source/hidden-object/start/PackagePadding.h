#pragma once

#include "engine/scene/World.h"
#include "hidden-object/core/state/Consts.h"

namespace HiddenObject {

// Opens the museum when the game starts. This component is the only content of the first engine scene,
// content/templates/scenes/loading.json.
class PackagePadding : public Engine::Component {
 public:
  bool loadGame = true;
  // For tools that package the game: assets that must be delivered with loading.json.
  std::vector<std::string> assetsToSeparate;
  FIELDS(loadGame, assetsToSeparate)

 private:
  void OnStart() override {
    if (loadGame) Engine::World::Current().LoadScene(Consts::META_GAME_SCENE);
  }
};

}  // namespace HiddenObject
