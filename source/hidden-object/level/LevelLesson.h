#pragma once

#include "engine/canvas/Widget.h"

namespace HiddenObject {

class SceneImgItem;

// The level's side of the tutorial: shows it where things are, and starts the lesson that belongs to this
// level.
class LevelLesson : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> bottomPanel, sceneBackground, zoom, hintButton, clock, bonusBar;
  std::vector<Engine::Ref<Engine::RectNode>> boosterButtons;
  FIELDS(bottomPanel, sceneBackground, zoom, hintButton, clock, bonusBar, boosterButtons)

  struct Calls {
    std::function<void()> allowPlay, startClock;
  };

  // With the items in the order in which they will enter the tray.
  void Prepare(const std::vector<Engine::Ref<SceneImgItem>>& items, int level);
  void UpdateLinkages();
  // False when this level of the main track has no lesson. Otherwise the lesson says when play and clock
  // begin.
  bool Teach(int level, const Calls& calls);
  void OnItemFound(const std::string& name);

 private:
  void ShowHelp(const std::function<void()>& startClock);
};

}  // namespace HiddenObject
