#pragma once

#include "engine/scene/World.h"
#include "hidden-object/core/state/Consts.h"

namespace HiddenObject {

// In spite of its name, this component opens the museum when the game starts. It is the only content of the
// first engine scene, content/templates/scenes/loading.json.
class PackagePadding : public Engine::Component {
 public:
  bool loadGame = true;
  // Not used by the game. This list is for tools that package the game: they deliver these assets together
  // with the engine scene that is loaded first, and separately from all other assets.
  std::vector<std::string> assetsToSeparate;
  FIELDS(loadGame, assetsToSeparate)

 private:
  void OnStart() override {
    if (loadGame) Engine::World::Current().LoadScene(Consts::META_GAME_SCENE);
  }
};

}  // namespace HiddenObject
