#pragma once

#include "engine/canvas/ProgressBar.h"
#include "engine/motion/Motion.h"
#include "game-bridge/TimeChallenge.h"
#include "museum/interface/hub/RewardIcon.h"
#include "museum/interface/hub/ScenePreview.h"

namespace Vantorel::Museum {

// The card of today's challenge, or of tomorrow's, which can only be looked at.
class DailyChallengeTask : public Engine::Widget {
 public:
  bool isActive = false;  // today's
  Engine::Ref<Engine::Text> name_txt, progress_txt, time_txt;
  Engine::Ref<ScenePreview> preview;
  std::vector<Engine::Ref<RewardIcon>> rewardIcons;
  Engine::Ref<Engine::ProgressBar> progressBar;
  Engine::Ref<Engine::RectNode> timeBar_go, play_btn, checkmark, expiredOverlay;
  FIELDS(isActive, name_txt, progress_txt, time_txt, preview, rewardIcons, progressBar, timeBar_go, play_btn,
         checkmark, expiredOverlay)

  // Shows it as the challenge's file and the player's record have it now. Without a challenge it hides, and
  // gives false.
  bool EnableTask();
  void StartChallenge();
  METHODS(StartChallenge)

  // Spare: nothing calls these at present.
  void SetStartTimeInSecondsFromNow(int seconds);
  void SetEndTimeInSecondsFromNow(int seconds);

 private:
  void OnCreate() override;
  void Load();
  void UpdateLevelNum(int level);
  void RenderAsComplete();
  void ShowPreview();
  void updateTimers();
  std::string ProgressText() const;
  RenovationGame::ChallengeFiles Files() const { return {.isNext = !isActive}; }

  std::optional<RenovationGame::UI_TimeChallengeVO> timeChallenge_;
  int currentLevelIdx_ = 0;
  bool isCompleted_ = false;
  Engine::Motion ticking_;
};

}  // namespace Vantorel::Museum
