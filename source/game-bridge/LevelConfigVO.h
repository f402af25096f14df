#pragma once

#include <string>

#include "game-bridge/PlayMode.h"

namespace Vantorel::RenovationGame {

// A level, as the level list and the quests describe it.
struct LevelConfigVO {
  std::string id;
  int levelIDX = 0;
  // These two name its scene package.
  std::string artset;
  int sceneIDX = 0;
  int numItems = 0;
  std::string scenePreviewURL, scenePreviewThumbURL, sceneBundleURL;
  PlayMode playMode = PlayMode::NORMAL;  // the main track takes no notice of it
  int playModeArgs = 0;
  std::string sfx, sfxOption;  // the ambience, such as snow
  std::string music;
  bool markForDeletion = false;
  std::string deletionNotes;
  int huntAlpha = 0;  // in percent; 0 leaves it to the game
  std::string intro;
  FIELDS(id, levelIDX, artset, sceneIDX, numItems, scenePreviewURL, scenePreviewThumbURL, sceneBundleURL,
         playMode, playModeArgs, sfx, sfxOption, music, markForDeletion, deletionNotes, huntAlpha, intro)

  // Below the address of the levels.
  std::string PreviewPath() const { return artset + "/" + std::to_string(sceneIDX) + "/preview.jpg"; }
};

using UI_LevelConfigVO = LevelConfigVO;

}  // namespace Vantorel::RenovationGame
