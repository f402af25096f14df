#pragma once

#include "app/GameTest.h"
#include "hidden-object/level/HOGGame.h"

// Starts the game in a level and plays it by taps.
class LevelTest : public GameTest {
 protected:
  using PlayMode = HiddenObject::PlayMode;
  using Phase = HiddenObject::HOGGame::Phase;

  // A level with a time limit, without tutorials and without the slot machine that can select a more
  // difficult mode.
  static constexpr int kPlainLevel = 8;

  // Starts the game and waits until the start panel of the level is visible.
  void OpenStartPanel(PlayMode mode = PlayMode::NORMAL, int level = kPlainLevel);
  void Play(PlayMode mode = PlayMode::NORMAL, int level = kPlainLevel) {
    OpenStartPanel(mode, level);
    player->StartLevel();
  }

  // Returns a point of the screen where the picture shows nothing to find. Each index gives another point.
  Engine::Vec2 NthPointWithoutItem(int pointIndex = 0) const;

  static HiddenObject::HOGGame& Level() { return App::SimulatedPlayer::Level(); }
  static int CountFoundObjects() { return App::SimulatedPlayer::CountFoundObjects(); }
};
