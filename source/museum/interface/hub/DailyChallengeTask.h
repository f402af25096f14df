#pragma once

#include "engine/canvas/ProgressBar.h"
#include "engine/motion/Motion.h"
#include "game-bridge/TimeChallenge.h"
#include "museum/interface/hub/RewardIcon.h"
#include "museum/interface/hub/ScenePreview.h"

namespace Vantorel::Museum {

// The card of a daily challenge: today's, or a preview of tomorrow's.
class DailyChallengeTask : public Engine::Widget {
 public:
  bool isActive = false;  // true for today's challenge
  Engine::Ref<Engine::Text> name_txt, progress_txt, time_txt;
  Engine::Ref<ScenePreview> preview;
  std::vector<Engine::Ref<RewardIcon>> rewardIcons;
  Engine::Ref<Engine::ProgressBar> progressBar;
  Engine::Ref<Engine::RectNode> timeBar_go, play_btn, checkmark, expiredOverlay;
  FIELDS(isActive, name_txt, progress_txt, time_txt, preview, rewardIcons, progressBar, timeBar_go, play_btn,
         checkmark, expiredOverlay)

  // Reads the challenge's file and the player's progress again, and shows them. If there is no challenge, the
  // card is hidden and the function returns false.
  bool EnableTask();
  void StartChallenge();
  METHODS(StartChallenge)

  // Spare: not called by the game, but code outside this repository may use these functions.
  void SetStartTimeInSecondsFromNow(int seconds);
  void SetEndTimeInSecondsFromNow(int seconds);

 private:
  void OnCreate() override;
  void LoadChallenge();
  void ReadProgressFromSave();
  void UpdateLevelNum(int level);
  void RenderAsComplete();
  void ShowPreview();
  void updateTimers();
  void ShowCountdownAndProgress();
  std::string ProgressText() const;
  bool IsTodaysChallenge() const { return isActive; }
  RenovationGame::ChallengeFiles FilesOfChallenge() const { return {.isNext = !IsTodaysChallenge()}; }

  std::optional<RenovationGame::UI_TimeChallengeVO> timeChallenge_;
  int currentLevelIdx_ = 0;
  bool isCompleted_ = false;
  Engine::Motion timerUpdates_;
};

}  // namespace Vantorel::Museum
