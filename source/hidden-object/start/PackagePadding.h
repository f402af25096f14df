#pragma once

#include "engine/scene/World.h"
#include "hidden-object/core/state/Consts.h"

namespace HiddenObject {

// A first scene that leads to the museum at once.
class PackagePadding : public Engine::Component {
 public:
  bool loadGame = true;
  std::vector<std::string> assetsToSeparate;  // for whoever packs the game: what must come with this scene
  FIELDS(loadGame, assetsToSeparate)

 private:
  void OnStart() override {
    if (loadGame) Engine::World::Current().LoadScene(Consts::META_GAME_SCENE);
  }
};

}  // namespace HiddenObject
