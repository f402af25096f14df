#include "hidden-object/level/panels/UIManager.h"

#include "engine/scene/Template.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/level/HOGGame.h"
#include "hidden-object/level/boosters/Boosters.h"
#include "hidden-object/level/hud/BonusBar.h"
#include "hidden-object/level/hud/TimeDisplay.h"
#include "hidden-object/level/panels/LevelFailedPanel.h"
#include "hidden-object/level/panels/PlayModeIntro.h"
#include "hidden-object/level/panels/TimeOutPanel.h"
#include "hidden-object/level/panels/complete/EndRewardScreen.h"
#include "hidden-object/level/panels/complete/LevelCompletePanel.h"
#include "hidden-object/level/panels/start/PlayModePanel.h"
#include "hidden-object/presentation/sound/MusicPlayer.h"

namespace HiddenObject {
namespace {

using namespace Engine;

template <class Panel>
Panel& Open(Node& parent, const std::string& name) {
  return Template::Load("hidden-object/level/panels/" + name)->Copy<Panel>(parent);
}

Settlement StopAndSettle() {
  TimeDisplay::Instance()->pause();
  BonusBar::Instance()->ResetMultiplier();
  Boosters::Instance()->StopPowerUp();

  const HOGGame& level = *HOGGame::Instance();
  const int multiplierBonus = BonusBar::Instance()->multiplierBonus();
  const Settlement settled =
      SettleLevel({multiplierBonus, level.wrongClicksCount(), level.timeCompletionRatio});
  ReportInformation("timeBonusInStars {} timeCompletionRatio {}", settled.result.timeBonusInStars,
                    level.timeCompletionRatio);
  ReportInformation("multiplierBonus {} comboBonus {}", multiplierBonus, settled.result.comboBonusInStars);
  return settled;
}

}  // namespace

void UIManager::ShowPlayModePanel(StartPanelCalls calls) {
  Open<PlayModePanel>(Self(), "start").calls = std::move(calls);
}

void UIManager::ShowPlayModeIntro(PlayMode mode, std::function<void()> onContinue) {
  auto& intro = Open<PlayModeIntro>(Self(), "mode-intro");
  intro.playMode = mode;
  intro.onContinue = Guarded(*this, [onContinue] { CallIfSet(onContinue); });
}

void UIManager::ShowTimeOutGameOver(OnAction onTimeOutAction) {
  Open<TimeOutPanel>(Self(), "time-out").onClose = std::move(onTimeOutAction);
  Boosters::Instance()->StopPowerUp();
}

void UIManager::ShowLevelFailed() {
  auto& panel = Open<LevelFailedPanel>(Self(), "failed");
  panel.onGoHome = [] { HOGGame::Instance()->GO_HOME(); };
  panel.onRestart = [] { HOGGame::Instance()->reloadGameScene(); };
}

void UIManager::showLevelCompletePanel(OnAction afterLevelIsComplete) {
  const Settlement settled = StopAndSettle();
  const auto showResult = Guarded(*this, [this, settled, afterLevelIsComplete] {
    Open<LevelCompletePanel>(Self(), "complete").StartLevelComplete(settled, afterLevelIsComplete);
    Shared<GameSO>().showingPanel.Release(*this);
  });
  if (!settled.endReward) return showResult();
  Shared<GameSO>().showingPanel.Take(*this);
  MusicPlayer::Instance()->StopLevelMusic();
  Shared<EndRewardScreen>().Show(Self(), settled, showResult);
}

}  // namespace HiddenObject
