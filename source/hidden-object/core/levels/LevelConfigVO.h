#pragma once

#include <string>

#include "game-bridge/LevelConfigVO.h"
#include "hidden-object/core/state/PlayMode.h"

namespace HiddenObject {

using Vantorel::RenovationGame::LevelConfigVO;

// A place, such as an attic, and the number of level pictures that show it.
struct ArtAssetVO {
  std::string name;
  int numScenes = 0;
  FIELDS(name, numScenes)
};

}  // namespace HiddenObject
