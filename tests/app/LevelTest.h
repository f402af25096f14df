#pragma once

#include "app/GameTest.h"
#include "hidden-object/level/HOGGame.h"

// Starts the game in a level and plays it by taps.
class LevelTest : public GameTest {
 protected:
  using PlayMode = HiddenObject::PlayMode;
  using Phase = HiddenObject::HOGGame::Phase;

  // A level with a time limit, and without tutorials or a hard-mode reel.
  static constexpr int kPlainLevel = 8;

  // Starts the game and waits until the loading screen is open and shows the start panel.
  void Open(PlayMode mode = PlayMode::NORMAL, int level = kPlainLevel);
  void Play(PlayMode mode = PlayMode::NORMAL, int level = kPlainLevel) {
    Open(mode, level);
    driver->StartLevel();
  }

  // Returns a place in the picture without anything to find. Each number gives a different place.
  Engine::Vec2 EmptyPlace(int number = 0) const;

  static HiddenObject::HOGGame& Level() { return App::SimulatedPlayer::Level(); }
  static int CountFoundObjects() { return App::SimulatedPlayer::CountFoundObjects(); }
};
