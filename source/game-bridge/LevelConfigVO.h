#pragma once

#include <string>

#include "game-bridge/PlayMode.h"

namespace Vantorel::RenovationGame {

// The description of a level in the level list and in quests.
struct LevelConfigVO {
  std::string id;
  int levelIDX = 0;
  // `artset` and `sceneIDX` select the package with the picture and the hidden objects of the level.
  std::string artset;
  int sceneIDX = 0;
  int numItems = 0;
  std::string scenePreviewURL, scenePreviewThumbURL, sceneBundleURL;
  // Used only by quests and challenges. The levels of the level list ignore it.
  PlayMode playMode = PlayMode::NORMAL;
  int playModeArgs = 0;
  std::string sfx, sfxOption;  // a visual effect, such as snow
  std::string music;
  bool markForDeletion = false;
  std::string deletionNotes;
  int huntAlpha = 0;  // the opacity of the coins in a coin hunt, in percent. 0: the game chooses it
  std::string intro;
  FIELDS(id, levelIDX, artset, sceneIDX, numItems, scenePreviewURL, scenePreviewThumbURL, sceneBundleURL,
         playMode, playModeArgs, sfx, sfxOption, music, markForDeletion, deletionNotes, huntAlpha, intro)

  // The path of the preview picture, relative to the address of the level server.
  std::string PreviewPath() const { return artset + "/" + std::to_string(sceneIDX) + "/preview.jpg"; }
};

using UI_LevelConfigVO = LevelConfigVO;

}  // namespace Vantorel::RenovationGame
