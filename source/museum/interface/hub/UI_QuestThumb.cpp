#include "museum/interface/hub/UI_QuestThumb.h"

#include "museum/data/text/Localization.h"
#include "museum/world/rooms/MuseumBuildingManager.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

std::string NameOf(RoomID id) {
  const auto* building = MuseumBuildingManager::Current();
  const auto* room = building ? building->GetRoom(id) : nullptr;
  return room ? room->RoomName : "";
}

}  // namespace

void UI_QuestThumb::Render(QuestStanding standing, const std::string& previous,
                           const RenovationGame::UI_UserData& userData) {
  standing_ = std::move(standing);
  const auto& [quest, state, level] = standing_;
  title->SetText(Localized(quest.name));
  preview->Show(quest.scenes[level], standing_.ThumbFile(level), standing_.ThumbFile(std::max(level - 1, 0)));

  const float brightness = state == QuestState::NOT_PLAYED ? 0.5f : 1;
  canvasGroup->SetOpacity(brightness);
  preview->img->SetColor({brightness, brightness, brightness, 1});
  lockedOverlay->SetActive(state == QuestState::LOCKED);
  const std::string first = state == QuestState::LOCKED ? NameOf(quest.roomQuestID) : previous;
  opener->Self().Parent()->SetActive(!standing_.CanBePlayed() && !first.empty());
  opener->SetText(fmt::format(fmt::runtime(Localized("First: {}")), Localized(first)));
  const bool isActive = state == QuestState::CURRENTLY_ACTIVE;
  checkMark->SetActive(isActive);
  donationBoxIco->SetActive(isActive && !quest.isRoomQuest && quest.idx == 0 &&
                            !userData.DonationBoxUnlocked);
  const bool isDone = state == QuestState::ALREADY_PLAYED;
  doneMark->SetActive(isDone);
  progressBar->Self().SetActive(isActive || (isDone && level > 0));  // a done one may be under way again
  progressBar->SetValue(standing_.Progress());
}

}  // namespace Vantorel::Museum
