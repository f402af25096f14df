/*
 * Fills the detail view from a quest's progress and keeps a copy of it, so that the play button
 * can later report the same quest and level. The state decides whether the button and progress bar
 * or a lock reason are visible.
 */
#include "museum/interface/hub/UI_QuestDetailView.h"

#include "museum/data/text/Localization.h"

namespace Vantorel::Museum {
namespace {

// Empty for the two states in which the quest can be played.
std::string StatusText(QuestState state) {
  if (state == QuestState::NOT_PLAYED)
    return Localized("You have to complete previous quests to play this one");
  return state == QuestState::LOCKED ? Localized("You need to unlock this room in Museum first") : "";
}

}  // namespace

void UI_QuestDetailView::Render(const QuestProgress& progress) {
  progress_ = progress;
  const auto& [quest, state, level] = progress_;
  Self().SetActive(true);
  title->SetText(Localized(quest.name));
  description->SetText(Localized(quest.description));
  // The level must be a valid index into the scenes. No outdated file is passed, so nothing old is
  // deleted from here.
  preview->Show(quest.scenes[level], progress.LevelPreviewFile(level));
  ShowRewards(rewardIcons, quest.rewards);

  const bool canBePlayed = progress.CanBePlayed();
  Engine::RectNode& shadeOverPreview = *previewImgDisabledClone;
  statusInfo_txt->SetText(StatusText(state));
  lockIcon->SetActive(state == QuestState::LOCKED);
  shadeOverPreview.SetActive(!canBePlayed);
  play_btn->SetActive(canBePlayed);
  progressBar->Self().SetActive(canBePlayed);
  progressBar->SetValue(progress.CompletedFraction());
  // The index counts from 0, so level 2 of 10 scenes reads "Scene 3 of 10".
  progress_txt->SetText(fmt::format(fmt::runtime(Localized("Scene {} of {}")), level + 1, quest.NumScenes()));
}

void UI_QuestDetailView::onPlayPressed() {
  Hide();
  PlayRequested.Raise(progress_.quest, progress_.level);
}

}  // namespace Vantorel::Museum
