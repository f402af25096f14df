/*
 * Drives the level clock and draws its result. Each frame first updates the time limit, then
 * advances the clock, then shows the seconds, and raises the time-out last, so handlers find the
 * display up to date. Penalties and extra time go through the same clock, with a colour flash on
 * the text.
 */
#include "hidden-object/level/hud/TimeDisplay.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/World.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/level/rules/PlayContext.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr Color kPenaltyColor{1, 0, 0, 1}, kExtraTimeColor{0.4f, 1, 0.3f, 1};
constexpr float kExpectedSeconds = 180;

}  // namespace

void TimeDisplay::OnCreate() {
  // Remembers the normal colour before any flash can change it, because FlashTime() starts from
  // this value.
  textColor_ = time_txt->color;
}

void TimeDisplay::OnStart() {
  level_ = metagame::Api::GetLevel();
  // Level 0 runs without a timer and shows the infinity picture in place of the clock.
  clock_.timerIsDisabled = level_ == 0;
  time_txt->Self().SetActive(!clock_.timerIsDisabled);
  clockIcon->SetActive(!clock_.timerIsDisabled);
  infinityGFX->SetActive(clock_.timerIsDisabled);
  levelCounter->SetActive(!clock_.timerIsDisabled);
  levelTxt->SetText(std::to_string(PlayContext::Current().Level() + 1));
}

void TimeDisplay::OnFrame() {
  UpdateTimeLimitAndIcons();
  const bool isHeldStill = gameState.IsLevelPaused();
  const bool timedOut = clock_.AdvanceAndCheckTimeout(GameClock().delta, isHeldStill);
  // The sound plays on frames 0, 6, 12 and so on of a penalty. The counter stands still while the
  // level is paused or no penalty is being added.
  if (!isHeldStill && clock_.IsAddingPenalty() && coinSoundCounter_++ % 6 == 0) {
    audio->playReward(AudioManager::REWARD::TIME);
  }
  ShowSeconds();
  if (timedOut) TimeOutEvent.Raise();
}

void TimeDisplay::showTimePenalty() {
  if (!HasTimeLimit()) return;
  clock_.StartAddingPenaltySeconds();
  coinSoundCounter_ = 0;
  FlashTime(kPenaltyColor, LevelClock::kPenaltyDelay);
  audio->playSFX(AudioManager::SFX::WRONG);
}

void TimeDisplay::SubtractFromElapsedTime(int seconds) {
  clock_.SubtractFromElapsedTime(seconds);
  FlashTime(kExtraTimeColor, 0);
  PunchScale(time_txt->Self(), 0.4f, 0.6, 2, 0.3f);
}

TimeDisplay::UsedFractionOfExpectedTime TimeDisplay::geTimeCompletionRatio() const {
  // The result can exceed 1, because the 180 seconds don't depend on the time limit: 270 seconds
  // give 1.5.
  return static_cast<float>(gameState.seconds()) / kExpectedSeconds;
}

void TimeDisplay::SetTimeLimit(int minutes) {
  clock_.maxTime = minutes * 60;
  gameState.SetElapsedSeconds(0);
}

// Checks whether the player has a reward that removes the time limit. This happens in each frame, because the
// player can buy the reward during the level.
void TimeDisplay::UpdateTimeLimitAndIcons() {
  // The reward reaches up to and including the stored level. With a value of 5, level 5 has no
  // limit but level 6 does.
  clock_.unlimited = PlayerRecord::Instance().Get().RemoveTimerEndLevel >= level_;
  for (const auto& icon : {crossIcon, zenModeIcon})
    icon->SetActive(clock_.unlimited && !clock_.timerIsDisabled);
}

void TimeDisplay::ShowSeconds() {
  const int seconds = gameState.seconds();
  // The text is only rebuilt when the second changes. The initial -1 makes sure that 0 is drawn
  // too.
  if (std::exchange(shownSeconds_, seconds) == seconds) return;
  time_txt->SetText(fmt::format("{:02}:{:02}", seconds / 60, seconds % 60));
  // At 125 seconds the text is "02:05" and the hand is turned by 5 * -6 = -30 degrees.
  hand->SetTurn(static_cast<float>(seconds % 60) * -6);
}

void TimeDisplay::FlashTime(const Color& color, double delay) {
  // An interrupted flash leaves a mixed colour behind, so the next one starts from textColor_ and
  // not from the current colour.
  flash_.Kill();
  flash_ = ColorTo(*time_txt, color, 0.3).From(textColor_).Delay(delay).Loops(2).BackAndForth();
}

}  // namespace HiddenObject
