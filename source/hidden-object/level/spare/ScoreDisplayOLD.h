#pragma once

#include "engine/canvas/Text.h"
#include "engine/canvas/effects/Shine.h"
#include "hidden-object/level/LevelPart.h"

namespace HiddenObject {

// A score with a coin beside it, which is stored in the preferences. The levels no longer show it.
class ScoreDisplayOLD : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<Engine::Text> scoreTxt;
  Engine::Ref<Engine::Shine> coinGFX;
  FIELDS(scoreTxt, coinGFX)

  int score() const;
  // Adds `scoreIncrement` to the stored score. The displayed score counts up a little later.
  void setScore(int scoreIncrement);
  void setNewScore(int newScore);

 private:
  void OnStart() override { setNewScore(score()); }
  void animateScoreIncrement(float shown);

  int coinSoundCounter_ = 0;
};

}  // namespace HiddenObject
