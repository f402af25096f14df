#pragma once

#include <string>

#include "engine/scene/Shared.h"

namespace HiddenObject {

// Shared<Music>(): which tracks have been chosen.
struct Music {
  enum class MENU { LEVEL_START, LEVEL_COMPLETE, TIME_OUT };

  std::string gameTrack, menuTrack;
  MENU menuType = MENU::LEVEL_START;
  bool gameTrackLoaded = false;  // no longer so once another scene is fetched
};

}  // namespace HiddenObject
