/*
 * Opens the panels of a level from templates and hands each the callbacks through which it reports
 * back. A completed level follows a fixed order: the attempt is stopped, scored and credited
 * first, and only then does the result panel receive the finished outcome. If that outcome carries
 * the end reward of a challenge or quest, a claim screen comes in between, and its closing opens
 * the result panel.
 */
#include "hidden-object/level/panels/UIManager.h"

#include "engine/scene/Template.h"
#include "hidden-object/economy/rewards/DailyRewardsEndReward.h"
#include "hidden-object/level/boosters/Boosters.h"
#include "hidden-object/level/hud/BonusBar.h"
#include "hidden-object/level/hud/TimeDisplay.h"
#include "hidden-object/level/panels/LevelFailedPanel.h"
#include "hidden-object/level/panels/PlayModeIntro.h"
#include "hidden-object/level/panels/TimeOutPanel.h"
#include "hidden-object/level/panels/complete/LevelCompletePanel.h"
#include "hidden-object/level/panels/start/PlayModePanel.h"

namespace HiddenObject {
namespace {

using namespace Engine;

// The panel is copied into the parent first and the caller sets its callbacks afterwards, so a
// panel can't use them while it is being created.
template <class Panel>
Panel& Open(Node& parent, const std::string& name) {
  return Template::Load("hidden-object/level/panels/" + name)->Copy<Panel>(parent);
}

void LogBonuses(const AttemptStatistics& statistics, const LevelResult& result) {
  ReportInformation("timeBonusInStars {} timeCompletionRatio {}", result.timeBonusInStars,
                    statistics.timeCompletionRatio);
  ReportInformation("multiplierBonus {} comboBonus {}", statistics.multiplierBonus, result.comboBonusInStars);
}

}  // namespace

LevelOutcome UIManager::StopLevelAndCreditRewards(int wrongClicks, float usedFractionOfExpectedTime) {
  // Read the multiplier before ResetMultiplier() below, so that the score counts what the player
  // had reached.
  const AttemptStatistics statistics{.multiplierBonus = bonusBar->multiplierBonus(),
                                     .wrongClicks = wrongClicks,
                                     .timeCompletionRatio = usedFractionOfExpectedTime};
  clock->pause();
  bonusBar->ResetMultiplier();
  boosters->StopPowerUp();
  const LevelOutcome outcome = ScoreAndRewardLevel(statistics, gameState);
  LogBonuses(statistics, outcome.result);
  return outcome;
}

void UIManager::ShowStartPanel(StartPanelCallbacks callbacks) {
  Open<PlayModePanel>(Self(), "start").callbacks = std::move(callbacks);
}

void UIManager::ShowPlayModeIntro(PlayMode mode, std::function<void()> onContinue) {
  auto& intro = Open<PlayModeIntro>(Self(), "mode-intro");
  intro.playMode = mode;
  intro.onContinue = Guarded(*this, [onContinue] { CallIfSet(onContinue); });
}

void UIManager::ShowTimeOutGameOver(std::function<void(TimeOutAction)> onTimeOutAction) {
  auto& panel = Open<TimeOutPanel>(Self(), "time-out");
  panel.onClose = std::move(onTimeOutAction);
  panel.onAdWatched = [this] { onAdWatched.Raise(); };
  boosters->StopPowerUp();
}

void UIManager::ShowLevelFailed(std::function<void()> onGoHome, std::function<void()> onRestart) {
  auto& panel = Open<LevelFailedPanel>(Self(), "failed");
  panel.onGoHome = std::move(onGoHome);
  panel.onRestart = std::move(onRestart);
  panel.onAdWatched = [this] { onAdWatched.Raise(); };
}

void UIManager::showLevelCompletePanel(int wrongClicks, float usedFractionOfExpectedTime,
                                       std::function<void(LevelCompleteAction)> afterLevelIsComplete) {
  const LevelOutcome outcome = StopLevelAndCreditRewards(wrongClicks, usedFractionOfExpectedTime);
  // Holds the outcome and the callback by value, because the claim screen may call it long after
  // this function has returned.
  const auto showResult = Guarded(*this, [this, outcome, afterLevelIsComplete] {
    Open<LevelCompletePanel>(Self(), "complete").StartLevelComplete(outcome, afterLevelIsComplete);
    gameState.showingPanel.ClearFor(*this);
  });
  if (!outcome.endReward) return showResult();
  // Marks a panel as showing while the claim screen is open. showResult clears the mark only after
  // it has opened the result panel, which leaves no gap between the two.
  gameState.showingPanel.SetFor(*this);
  music->StopLevelMusic();
  auto& claimScreen = Template::Load("hidden-object/rewards/claim")->Copy<DailyRewardsEndReward>(Self());
  claimScreen.challengeOrQuest = *outcome.endReward;
  claimScreen.onClosed = showResult;
}

}  // namespace HiddenObject
