#include "museum/interface/hub/UI_QuestDetailView.h"

#include "museum/data/text/Localization.h"

namespace Vantorel::Museum {
namespace {

std::string StatusOf(QuestState state) {
  if (state == QuestState::NOT_PLAYED)
    return Localized("You have to complete previous quests to play this one");
  return state == QuestState::LOCKED ? Localized("You need to unlock this room in Museum first") : "";
}

}  // namespace

void UI_QuestDetailView::Render(const QuestStanding& standing) {
  standing_ = standing;
  const auto& [quest, state, level] = standing_;
  Self().SetActive(true);
  title->SetText(Localized(quest.name));
  description->SetText(Localized(quest.description));
  preview->Show(quest.scenes[level], standing.ThumbFile(level));
  ShowRewards(rewardIcons, quest.rewards);

  statusInfo_txt->SetText(StatusOf(state));
  lockIcon->SetActive(state == QuestState::LOCKED);
  previewImgDisabledClone->SetActive(!standing.CanBePlayed());
  play_btn->SetActive(standing.CanBePlayed());
  progressBar->Self().SetActive(standing.CanBePlayed());
  progressBar->SetValue(standing.Progress());
  progress_txt->SetText(fmt::format(fmt::runtime(Localized("Scene {} of {}")), level + 1, quest.NumScenes()));
}

void UI_QuestDetailView::onPlayPressed() {
  Hide();
  PlayWanted.Raise(standing_.quest, standing_.level);
}

}  // namespace Vantorel::Museum
