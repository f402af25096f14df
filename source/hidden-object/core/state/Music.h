#pragma once

#include <string>

#include "engine/scene/Shared.h"

namespace HiddenObject {

// The music that has been selected for the levels and menus. Get this object with Shared<Music>().
struct Music {
  enum class MENU { LEVEL_START, LEVEL_COMPLETE, TIME_OUT };

  std::string gameTrack, menuTrack;
  MENU menuType = MENU::LEVEL_START;
  bool gameTrackLoaded = false;  // reset to false when a level is completed or another one is loaded
};

}  // namespace HiddenObject
