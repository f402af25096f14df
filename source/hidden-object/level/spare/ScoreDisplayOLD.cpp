/*
 * Keeps a score in the preferences and animates the displayed number. The stored score changes
 * immediately, while the text follows later and is accompanied by coin sounds.
 */
#include "hidden-object/level/spare/ScoreDisplayOLD.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/files/Preferences.h"
#include "hidden-object/core/state/Consts.h"

namespace HiddenObject {

using namespace Engine;

int ScoreDisplayOLD::score() const {
  return Preferences::GetInt(Consts::GAME_SCORE);
}

void ScoreDisplayOLD::setScore(int scoreIncrement) {
  // The old score is captured here because score() returns the new one as soon as it is stored,
  // and the count has to start from the old value.
  const int from = score(), to = from + scoreIncrement;
  Preferences::SetInt(Consts::GAME_SCORE, to);
  AnimateTo(
      *this, [from] { return static_cast<float>(from); }, static_cast<float>(to), 1.3,
      [this](float shown) { animateScoreIncrement(shown); })
      .Delay(1.8)
      .Eased(Ease::QuintEaseInOut)
      .OnEnd([this] { coinGFX->Play(); });
  ScaleTo(coinGFX->Self(), 1.15f, 0.13).Delay(1.96).Loops(7).OnEnd([this] { coinGFX->Self().SetScale(1); });
}

void ScoreDisplayOLD::setNewScore(int newScore) {
  Preferences::SetInt(Consts::GAME_SCORE, newScore);
  scoreTxt->SetText(std::to_string(newScore));
}

void ScoreDisplayOLD::animateScoreIncrement(float shown) {
  scoreTxt->SetText(std::to_string(static_cast<int>(std::ceil(shown))));
  // Plays on the first update and then on every fifth one, since an update can occur on each
  // frame.
  if (coinSoundCounter_++ % 5 == 0) audio->playReward(AudioManager::REWARD::COIN);
}

}  // namespace HiddenObject
