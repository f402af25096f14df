/*
 * Draws one quest of the list from its progress and state. Render stores the progress first,
 * because the helpers that draw the picture, icons and bar read it from there, as does ShowDetails
 * later.
 */
#include "museum/interface/hub/UI_QuestThumb.h"

#include "museum/data/text/Localization.h"

namespace Vantorel::Museum {

using namespace Engine;

void UI_QuestThumb::Render(QuestProgress progress, const RenovationGame::UI_UserData& userData) {
  progress_ = std::move(progress);
  title->SetText(Localized(progress_.quest.name));
  ShowPreviewOfNextLevel();
  ShowStateIcons();
  UpdateDonationBoxIcon(userData.DonationBoxUnlocked);
  ShowProgressBar();
}

void UI_QuestThumb::ShowPreviewOfNextLevel() {
  const auto& [quest, state, nextLevel] = progress_;
  const auto picture = progress_.LevelPreviewFile(nextLevel);
  // At level 3, the picture of level 2 is deleted once the new one has arrived. At level 0 both
  // files are the same, and ScenePreview then deletes nothing.
  const auto pictureToDeleteAfterDownload = progress_.LevelPreviewFile(std::max(nextLevel - 1, 0));
  preview->Show(quest.scenes[nextLevel], picture, pictureToDeleteAfterDownload);
  // Only NOT_PLAYED is dimmed; a LOCKED quest has an overlay instead.
  const float brightness = state == QuestState::NOT_PLAYED ? 0.5f : 1;
  canvasGroup->SetOpacity(brightness);
  preview->img->SetColor({brightness, brightness, brightness, 1});
}

void UI_QuestThumb::ShowStateIcons() {
  const QuestState state = progress_.state;
  lockedOverlay->SetActive(state == QuestState::LOCKED);
  // Appears for both LOCKED and NOT_PLAYED, while the other three marks stand for a single state
  // each.
  lockMark->SetActive(!progress_.CanBePlayed());
  checkMark->SetActive(state == QuestState::CURRENTLY_ACTIVE);
  doneMark->SetActive(state == QuestState::ALREADY_PLAYED);
}

void UI_QuestThumb::UpdateDonationBoxIcon(bool isDonationBoxUnlocked) {
  const bool isActive = progress_.state == QuestState::CURRENTLY_ACTIVE;
  // Room quests have an index 0 too, so the kind of quest must be checked as well.
  const bool isFirstQuest = !progress_.quest.isRoomQuest && progress_.quest.idx == 0;
  const bool unlocksDonationBox = isFirstQuest && !isDonationBoxUnlocked;
  donationBoxIco->SetActive(isActive && unlocksDonationBox);
}

void UI_QuestThumb::ShowProgressBar() {
  const bool isActive = progress_.state == QuestState::CURRENTLY_ACTIVE;
  // A finished quest has a bar only after the player has got past its first level again.
  const bool isPlayedAgain = progress_.state == QuestState::ALREADY_PLAYED && progress_.level > 0;
  progressBar->Self().SetActive(isActive || isPlayedAgain);
  progressBar->SetValue(progress_.CompletedFraction());
}

}  // namespace Vantorel::Museum
