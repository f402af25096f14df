#include "museum/interface/hub/UI_QuestThumb.h"

#include "museum/data/text/Localization.h"

namespace Vantorel::Museum {

using namespace Engine;

void UI_QuestThumb::Render(QuestProgress progress, const RenovationGame::UI_UserData& userData) {
  progress_ = std::move(progress);
  const auto& [quest, state, level] = progress_;
  title->SetText(Localized(quest.name));
  preview->Show(quest.scenes[level], progress_.ThumbFile(level), progress_.ThumbFile(std::max(level - 1, 0)));

  const float brightness = state == QuestState::NOT_PLAYED ? 0.5f : 1;
  canvasGroup->SetOpacity(brightness);
  preview->img->SetColor({brightness, brightness, brightness, 1});
  lockedOverlay->SetActive(state == QuestState::LOCKED);
  lockMark->SetActive(!progress_.CanBePlayed());
  const bool isActive = state == QuestState::CURRENTLY_ACTIVE;
  checkMark->SetActive(isActive);
  donationBoxIco->SetActive(isActive && !quest.isRoomQuest && quest.idx == 0 &&
                            !userData.DonationBoxUnlocked);
  const bool isDone = state == QuestState::ALREADY_PLAYED;
  doneMark->SetActive(isDone);
  progressBar->Self().SetActive(isActive || (isDone && level > 0));  // a completed quest can be played again
  progressBar->SetValue(progress_.CompletedFraction());
}

}  // namespace Vantorel::Museum
