/*
 * Shows a challenge's card from two sources, the challenge's file and the saved progress.
 * EnableTask loads the file first, because the later steps read `timeChallenge_`, and then starts
 * a repeat that redraws the countdown and progress every second. On today's card, gameplay events
 * also advance the level or complete the challenge. Completion stops the repeat after a last
 * redraw.
 */
#include "museum/interface/hub/DailyChallengeTask.h"

#include "engine/files/Files.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/text/Localization.h"
#include "museum/interface/hub/ChallengeCountdown.h"
#include "museum/interface/hub/HubPage.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;
using namespace Zelbrook::Utils;
using Phase = ChallengeCountdown::Phase;

namespace {

constexpr float kOpacityWithoutProgress = 0.4f;

std::string FromNow(int seconds) {
  return LocalTimeText(LocalNow() + std::chrono::seconds(seconds));
}

}  // namespace

void DailyChallengeTask::OnCreate() {
  // The events concern the challenge being played, so the card for tomorrow must not follow them.
  // `isActive` has to be set before this runs.
  if (!IsTodaysChallenge()) return;
  GameplayApi& gameplay = RenovationGameApi::Gameplay();
  gameplay.ChallengeLeelInreaserequest.Subscribe(*this, &DailyChallengeTask::UpdateLevelNum);
  gameplay.ChallengeLevelCompleted.Subscribe(*this, &DailyChallengeTask::RenderAsComplete);
}

bool DailyChallengeTask::EnableTask() {
  LoadChallenge();
  Self().SetActive(timeChallenge_.has_value());
  if (!timeChallenge_) return false;
  ReadProgressFromSave();
  name_txt->SetText(Localized(timeChallenge_->name));
  ShowRewards(rewardIcons, timeChallenge_->reward);
  ShowPreview();
  // EnableTask may be called again, so a repeat that is still running is kept instead of adding a
  // second one. A completed challenge needs no countdown.
  if (!isCompleted_ && !timerUpdates_.IsActive()) timerUpdates_ = Every(1, [this] { updateTimers(); });
  updateTimers();
  return true;
}

void DailyChallengeTask::LoadChallenge() {
  timeChallenge_ = FilesOfChallenge().ReadChallenge();
  if (timeChallenge_) return;
  Report(Severity::Error, Exists(FilesOfChallenge().ChallengeFile())
                              ? "Could not read and de-serialise the time challenge json"
                              : "Challenge file does not exist!");
}

void DailyChallengeTask::ReadProgressFromSave() {
  // The saved fields describe today's challenge. Tomorrow's card starts from default data, or it
  // would show today's progress as its own.
  const UI_UserData savedProgress = IsTodaysChallenge() ? HubPage::UserData() : UI_UserData();
  currentLevelIdx_ = savedProgress.ch_Level;
  // Levels count from 0, so an index equal to the number of scenes means that all are done: with 5
  // scenes, 4 is the last level and 5 is complete.
  isCompleted_ = savedProgress.ch_Completed || currentLevelIdx_ >= timeChallenge_->numScenes;
}

void DailyChallengeTask::StartChallenge() {
  HubPage::CloseScreenOf(*this);
  RenovationGameApi::Gameplay().RequestChallengeLevelPlay();
}

void DailyChallengeTask::UpdateLevelNum(int level) {
  if (!timeChallenge_) return;
  currentLevelIdx_ = level;
  if (level >= timeChallenge_->numScenes) return RenderAsComplete();
  // All levels of a challenge share one preview path. The old picture is deleted before
  // ShowPreview passes that path on, so it can't be shown for the new level.
  Delete(FilesOfChallenge().PreviewFile());
  ShowPreview();
  updateTimers();
}

void DailyChallengeTask::RenderAsComplete() {
  isCompleted_ = true;
  updateTimers();
}

void DailyChallengeTask::ShowPreview() {
  // After the last level the index is one past the end, so it is clamped: with 5 scenes, 5 becomes
  // 4 and the last picture stays. This needs at least one scene.
  const int level = std::clamp(currentLevelIdx_, 0, timeChallenge_->numScenes - 1);
  preview->Show(timeChallenge_->levels[level], FilesOfChallenge().PreviewFile());
}

void DailyChallengeTask::updateTimers() {
  if (!timeChallenge_) return;
  if (isCompleted_ && timerUpdates_.IsActive()) {
    ReportInformation("Canceling INVOKE");
    timerUpdates_.Kill();
  }
  ShowCountdownAndProgress();
}

void DailyChallengeTask::ShowCountdownAndProgress() {
  const auto [phase, countdown] = ChallengeCountdown::At(LocalNow(), *timeChallenge_);
  // Completion outranks the clock: a challenge finished in time keeps its checkmark after its end
  // and isn't marked as expired.
  const bool expired = !isCompleted_ && phase == Phase::Expired;
  const bool playable = !isCompleted_ && phase == Phase::Running && IsTodaysChallenge();
  checkmark->SetActive(isCompleted_);
  expiredOverlay->SetActive(expired);
  play_btn->SetActive(playable);
  timeBar_go->SetActive(!isCompleted_ && !expired);
  time_txt->SetText(countdown);

  const bool showsProgress = isCompleted_ || playable;
  const int completedLevels = currentLevelIdx_, levelCount = timeChallenge_->numScenes;
  const float completedFraction = static_cast<float>(completedLevels) / static_cast<float>(levelCount);
  progressBar->SetValue(isCompleted_ ? 1 : completedFraction);
  // With 2 of 5 levels done the bar stands at 0.4. The fill is hidden at 0, and also while the
  // challenge can't be played, unless it is completed.
  progressBar->fill->SetActive(isCompleted_ || (playable && completedFraction > 0));
  progressBar->Self().SetOpacity(showsProgress ? 1 : kOpacityWithoutProgress);
  progress_txt->SetText(expired ? Localized("Expired") : ProgressText());
}

std::string DailyChallengeTask::ProgressText() const {
  if (isCompleted_) return Localized("Completed");
  if (currentLevelIdx_ == 0) return fmt::format("{} {}", timeChallenge_->numScenes, Localized("levels"));
  // The pattern is a translation known only at run time, so fmt can't check it while compiling.
  // Its placeholders must fit these two numbers.
  return fmt::format(fmt::runtime(Localized("Completed {} of {}")), currentLevelIdx_,
                     timeChallenge_->numScenes);
}

void DailyChallengeTask::SetStartTimeInSecondsFromNow(int seconds) {
  // Changes only the loaded copy; the next LoadChallenge replaces it with the date from the file.
  if (timeChallenge_) timeChallenge_->startDate = FromNow(seconds);
}

void DailyChallengeTask::SetEndTimeInSecondsFromNow(int seconds) {
  if (timeChallenge_) timeChallenge_->endDate = FromNow(seconds);
}

}  // namespace Vantorel::Museum
