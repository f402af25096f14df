/*
 * Chooses the overlay for the end of a day or chapter of the story, grants its random prizes and
 * presents them with the host character. PrepareContents grants and saves the prizes while the
 * overlay is still transparent, so the animations in PresentContents only display what the player
 * already owns. GrantPrizes also stores the number of the finished story task, and
 * ShowEndOfDayReward compares it before it opens another overlay.
 */
#include "hidden-object/economy/rewards/StoryRewardOverlays.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/presentation/popups/PopUpManager.h"

namespace HiddenObject {

using namespace Engine;
using Vantorel::RenovationGame::RenovationGameApi;
using HostVoiceLine = AudioManager::HostVoiceLine;

namespace {

constexpr char kRewardedDayEndKey[] = "paidDayEndTask";

// Returns what Voru, the character who explains the game, says at the end of a chapter. The sounds in
// `HostVoiceLine` have the same order as the chapters.
HostVoiceLine HostLineForChapter(int chapterIdx) {
  // Chapter 0 gets COMPLETED_CHAPTER_MAIN_LOBBY, chapter 1 the sound after it, and so on.
  const auto line =
      static_cast<HostVoiceLine>(static_cast<int>(HostVoiceLine::COMPLETED_CHAPTER_MAIN_LOBBY) + chapterIdx);
  // A negative index, or one past the last chapter sound, falls back to the general WELL_DONE.
  return chapterIdx >= 0 && line <= HostVoiceLine::COMPLETED_CHAPTER_ANCIENT_AMERICAS
             ? line
             : HostVoiceLine::WELL_DONE;
}

}  // namespace

void ShowEndOfDayReward() {
  PopUpManager* popUps = PopUpManager::Instance();
  const int task = RenovationGameApi::Metagame().DayEndTaskId.number;
  // For task 0 the overlay opens even if the saved number is also 0.
  if (!popUps || (task != 0 && Preferences::GetInt(kRewardedDayEndKey) == task)) return;
  RenovationGameApi::Metagame().IsEndOfChapter ? popUps->showEndOfChapterReward()
                                               : popUps->showEndOfDayReward();
}

void StoryRewardOverlay::OnEnable() {
  RenovationGameApi::Metagame().PauseCurrentMetagameTask();
}

void StoryRewardOverlay::OnDisable() {
  RenovationGameApi::Metagame().ResumeCurrentMetagameTask();
}

// Takes its own copy of the prizes, so the reordering doesn't change the order in which
// EndOfChapterRewardOverlay shows them.
void StoryRewardOverlay::GrantPrizes(std::vector<EndOfDayReward> prizes) {
  // Grant unlimited energy last, because energy points have no effect while energy is unlimited.
  std::ranges::partition(prizes,
                         [](auto& prize) { return prize.reward.type != RewardType::kUnlimitedEnergy; });
  for (const EndOfDayReward& prize : prizes) Grant(prize.reward);
  // Save which story task ended the museum's day. If the game is killed and this task is played again, the
  // player gets no second prize.
  Preferences::SetInt(kRewardedDayEndKey, RenovationGameApi::Metagame().DayEndTaskId.number);
  metagame::Api::CommitSave();
}

void StoryRewardOverlay::ShowHostCharacterAndBackdrop() {
  for (const auto& part : popsIns) part->SetActive(false);
  backdrop->Show();
  audio->playClick(AudioManager::CLICKS::ACHIEVEMENT);
  ShowHostCharacter();
}

void StoryRewardOverlay::ShowPrize(const EndOfDayReward& prize) {
  item->init(prize.reward);
  label->SetText(item->name);
}

void EndOfDayRewardOverlay::PrepareContents() {
  // Kept in a field because PresentContents later needs the host line of this same random pick.
  prize_ = EndOfDayReward::PickRandomRewardForDay(Shared<Random>());
  GrantPrizes({prize_});
  ShowHostCharacterAndBackdrop();
  confetti->StartConfettiSFX();
  ShowPrize(prize_);
}

Routine EndOfDayRewardOverlay::PresentContents() {
  SequenceAnimator(popsIns, 0, [this] { audio->PlayVoruEOD(prize_.hostLine.value()); });
  co_await Seconds{4.5};
  confetti->StopConfettiSFX();
  co_await Seconds{0.5};
  HideHostCharacter();
}

void EndOfChapterRewardOverlay::PrepareContents() {
  const auto& chapter = RenovationGameApi::Metagame().CurrentChapter;
  chapterIdx_ = chapter.ChapterIdx;
  title->SetText(chapter.Name);
  prizes_ = EndOfDayReward::PickRandomRewardsForChapter(Shared<Random>());
  GrantPrizes(prizes_);
  ShowHostCharacterAndBackdrop();
  // The shine, the prize and its label stay invisible until PresentContents reaches them.
  starShine->SetOpacity(0);
  item->Self().SetOpacity(0);
  label->SetText("");
}

Routine EndOfChapterRewardOverlay::PresentContents() {
  audio->VoruSays(HostVoiceLine::CONGRATULATIONS);
  confetti->StartConfettiSFX();
  const SequenceAnimator::Items& partsThatPopIn = popsIns;
  popping_ = SequenceAnimator(partsThatPopIn);
  co_await Until([this] { return !popping_.animating(); });
  audio->VoruSays(HostLineForChapter(chapterIdx_));
  FadeTo(*starShine, 1, 0.4);
  co_await ShowPrizesOneByOne();
  confetti->StopConfettiSFX();
}

Routine EndOfChapterRewardOverlay::ShowPrizesOneByOne() {
  for (const EndOfDayReward& prize : prizes_) {
    // Compares addresses, not contents, so a prize that equals the first one still counts as a
    // later one.
    const bool isPreviousPrizeVisible = &prize != &prizes_.front();
    if (isPreviousPrizeVisible) {
      co_await Seconds{1.8};
      // Waits for the fade to end, because the next prize reuses the same widget and would
      // otherwise replace the picture while it is visible.
      co_await FadeTo(item->Self(), 0, 0.2);
    }
    co_await ShowPrizeAndCountUp(prize);
  }
}

Routine EndOfChapterRewardOverlay::ShowPrizeAndCountUp(EndOfDayReward prize) {
  ShowPrize(prize);
  item->Self().SetOpacity(1);
  // increaseAmount adds to the current quantity, so a prize of 50 must start at 0 to end at 50.
  item->reward.quantity = 0;
  const Action noCallback;
  constexpr bool kWithSound = true;
  item->increaseAmount(prize.reward, noCallback, kWithSound);
  co_await Until([this] { return !item->IsAmountCountingUp(); });
  ReportInformation("Reward animation complete");
}

Routine EndOfChapterRewardOverlay::PlayEnding() {
  co_await Seconds{1};
  HideHostCharacter();
  co_await Seconds{0.5};
  // Not awaited: the shine needs 0.8 seconds, but the base class starts to fade the whole overlay
  // after 0.5, so the two fades overlap.
  FadeTo(*starShine, 0, 0.8);
  popping_.Reverse();
  co_await Seconds{0.5};
  co_await TimedOverlay::PlayEnding();
}

}  // namespace HiddenObject
