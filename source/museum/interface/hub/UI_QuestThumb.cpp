#include "museum/interface/hub/UI_QuestThumb.h"

#include "museum/data/text/Localization.h"

namespace Vantorel::Museum {

using namespace Engine;

void UI_QuestThumb::Render(QuestProgress progress, const RenovationGame::UI_UserData& userData) {
  progress_ = std::move(progress);
  const auto& [quest, state, nextLevel] = progress_;
  title->SetText(Localized(quest.name));
  const auto picture = progress_.ThumbFile(nextLevel);
  const auto pictureToDeleteAfterDownload = progress_.ThumbFile(std::max(nextLevel - 1, 0));
  preview->Show(quest.scenes[nextLevel], picture, pictureToDeleteAfterDownload);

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
  const bool isPlayedAgain = isDone && nextLevel > 0;
  progressBar->Self().SetActive(isActive || isPlayedAgain);
  progressBar->SetValue(progress_.CompletedFraction());
}

}  // namespace Vantorel::Museum
