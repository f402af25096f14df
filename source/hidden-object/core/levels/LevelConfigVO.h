#pragma once

#include <string>

#include "game-bridge/LevelConfigVO.h"
#include "hidden-object/core/state/PlayMode.h"

namespace HiddenObject {

using Vantorel::RenovationGame::LevelConfigVO;

// A place of which there are several scenes.
struct ArtAssetVO {
  std::string name;
  int numScenes = 0;
  FIELDS(name, numScenes)
};

}  // namespace HiddenObject
