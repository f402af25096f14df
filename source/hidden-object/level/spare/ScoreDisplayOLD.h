#pragma once

#include "engine/canvas/Text.h"
#include "engine/canvas/effects/Shine.h"
#include "hidden-object/level/LevelPart.h"

namespace HiddenObject {

// A running score beside a coin, kept in the preferences. The level no longer shows it.
class ScoreDisplayOLD : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<Engine::Text> scoreTxt;
  Engine::Ref<Engine::Shine> coinGFX;
  FIELDS(scoreTxt, coinGFX)

  int score() const;
  // Adds to it at once, and counts up to that after a while.
  void setScore(int scoreIncrement);
  void setNewScore(int newScore);

 private:
  void OnStart() override { setNewScore(score()); }
  void animateScoreIncrement(float shown);

  int coinSoundCounter_ = 0;
};

}  // namespace HiddenObject
