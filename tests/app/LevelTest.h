#pragma once

#include "app/GameTest.h"
#include "hidden-object/level/HOGGame.h"

// The game in a level, played by taps.
class LevelTest : public GameTest {
 protected:
  using PlayMode = HiddenObject::PlayMode;
  using Phase = HiddenObject::HOGGame::Phase;

  static constexpr int kPlainLevel = 8;  // with a clock, without lesson or reel

  // Starts the game, and waits until the start panel stands before the open curtain.
  void Open(PlayMode mode = PlayMode::NORMAL, int level = kPlainLevel);
  void Play(PlayMode mode = PlayMode::NORMAL, int level = kPlainLevel) {
    Open(mode, level);
    driver->StartLevel();
  }

  // A place of the scene at which there is nothing to find; another one for each number.
  Engine::Vec2 EmptyPlace(int number = 0) const;

  static HiddenObject::HOGGame& Level() { return App::SimulatedPlayer::Level(); }
  static int CountFoundObjects() { return App::SimulatedPlayer::CountFoundObjects(); }
};
