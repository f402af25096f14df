/*
 * Runs the quest page: it reads the level quests and room quests, shows one of the two lists page
 * by page, and starts the quest that the player picks. A thumb's request opens the detail view,
 * whose play request leads to PlayQuest. Visible changes of the list go through render, which uses
 * isRoomQuest_ and currentPage_. Changes to the saved data go through ChangeUserData.
 */
#include "museum/interface/hub/UIQuestPanel.h"

#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/text/Localization.h"
#include "museum/interface/hub/HubPage.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;

namespace {

// Changes the player's saved data. They are read again before the change, because they may have changed since
// the page was drawn, for example by a purchase.
void ChangeUserData(const std::function<void(UI_UserData&)>& change) {
  const auto saved = RenovationGameApi::Metagame().TryLoadGameData<UI_UserData>();
  if (!saved) return;
  UI_UserData changed = *saved;
  change(changed);
  // Data that the change left as they were are not written again.
  if (changed != *saved) RenovationGameApi::Metagame().SaveGameData(changed);
}

// Returns false if the quests can't be parsed. In this case the list keeps its former contents,
// because the exception leaves Read before the assignment.
bool ReadQuests(bool isRoomQuest, std::vector<UiQuest>& quests) {
  try {
    quests = QuestList::RoomOrLevelQuests(isRoomQuest).Read();
    // Removed here, so that these quests count neither for the pages nor for the saved number of
    // quests.
    std::erase_if(quests, [](const UiQuest& quest) { return quest.roomQuestID == RoomID::XMAS; });
    return true;
  } catch (const JsonProblem& problem) {
    ReportError("UIQuestPanel | parseQuests | could not parse quest: {}", problem.what());
    return false;
  }
}

void SetProgress(const std::vector<UiQuest>& quests, int index, int level) {
  // The index is tested before it is used to look up the number of scenes. Numbers out of range
  // change nothing.
  if (index < 0 || index >= std::ssize(quests) || level < 0 || level >= quests[index].NumScenes()) return;
  ChangeUserData([&](UI_UserData& userData) { quests[index].StoreAsCurrentQuest(userData, level); });
  Preferences::SetInt(quests[index].ProgressKey(), level);
}

}  // namespace

void UIQuestPanel::OnCreate() {
  for (const auto& thumb : QuestThumbs_arr)
    thumb->DetailsRequested.Subscribe(*detailView, &UI_QuestDetailView::Render);
  detailView->PlayRequested.Subscribe(*this, &UIQuestPanel::PlayQuest);
  debugPanel->onDebugPanelAction.Subscribe(*this, &UIQuestPanel::refresViaDemoPanel);
  // The number of the tab is used directly as a QUEST_TYPE, so the tabs must keep the order of the
  // enum.
  typeTabs->onChange.Subscribe(*this,
                               [this](int tab) { OnQuestTypeTabPressed(static_cast<QUEST_TYPE>(tab)); });
  parseQuests();
}

void UIQuestPanel::parseQuests() {
  const bool levelQuestsParsed = ReadQuests(false, levelQuests_arr);
  // ReadQuests stands before the && so that the room quests are read even if the level quests
  // failed. Unless both succeed, the next render tries again.
  questsParsed_ = ReadQuests(true, roomQuests_arr) && levelQuestsParsed;
  ChangeUserData([this](UI_UserData& userData) {
    userData.q_numQuests = static_cast<int>(levelQuests_arr.size());
    userData.rq_numQuests = static_cast<int>(roomQuests_arr.size());
  });
}

void UIQuestPanel::activateFromIpad() {
  detailView->Hide();
  // Only the first opening subscribes, otherwise one completed level would be handled several
  // times. It also picks the page of the current level quest: with 6 thumbs per page, quest 7 is
  // on page 1. Later openings keep the page where the player left it.
  if (!std::exchange(initialised_, true)) {
    RenovationGameApi::Gameplay().QuestLevelCompletedRequest.Subscribe(
        *this, [this](int) { checkForLevelUpdate(); });
    currentPage_ = HubPage::UserData().q_Idx / numThumbsPerPage();
  }
  checkForLevelUpdate();
}

void UIQuestPanel::checkForLevelUpdate() {
  const int lastLevelWithout = RenovationGameApi::Timeline().showQuestsAfterLevel;
  // If showQuestsAfterLevel is 4, a balance of 4 still hides the quests and 5 shows them. The text
  // then names level 5.
  const bool available = BalanceManager::GetBalance(BalanceManager::kLevel) > lastLevelWithout;
  questsPanel->SetActive(available);
  unavailablePanel->SetActive(!available);
  if (available) return render();
  notAvailablePanelText->SetText(
      fmt::format(fmt::runtime(Localized("Quests will be available after level {}.")), lastLevelWithout + 1));
}

void UIQuestPanel::OnQuestTypeTabPressed(QUEST_TYPE type) {
  ReportInformation("ToggleQuestTypes: {}", EnumText(type));
  isRoomQuest_ = type == QUEST_TYPE::ROOM;
  // The open details may belong to the other list.
  detailView->Hide();
  ShowPage(0);
}

void UIQuestPanel::ShowRoomQuests(RoomID room) {
  // The tab comes first, because OnQuestTypeTabPressed goes back to page 0 and hides the details,
  // which would undo the steps below.
  typeTabs->Select(static_cast<int>(QUEST_TYPE::ROOM));
  const auto quest = std::ranges::find(roomQuests_arr, room, &UiQuest::roomQuestID);
  if (quest == roomQuests_arr.end()) return;
  // The position in the list gives the page: with 6 thumbs per page, position 8 is on page 1.
  ShowPage(static_cast<int>(quest - roomQuests_arr.begin()) / numThumbsPerPage());
  detailView->Render(QuestProgress::Of(*quest, HubPage::UserData()));
}

bool UIQuestPanel::CloseDetails() {
  // Must be read before Hide, which would make it false.
  const bool wereVisible = detailView->Self().IsActive();
  detailView->Hide();
  return wereVisible;
}

void UIQuestPanel::ShowPage(int page) {
  currentPage_ = page;
  render();
}

void UIQuestPanel::render() {
  if (!questsParsed_) parseQuests();
  const std::string subHeading = isRoomQuest_ ? Localized("Play these quests after unlocking museum rooms!")
                                              : Localized("Play these quests to win exciting rewards!");
  subHeading_txt->SetText(subHeading);
  const int numQuests = static_cast<int>(ShownQuests().size());
  // With 6 thumbs per page, 12 quests give (12 - 1) / 6 = 1, so the pages are 0 and 1. An empty
  // list gives page 0. There must be at least one thumb, because its count is the divisor.
  const int lastPage = std::max(numQuests - 1, 0) / numThumbsPerPage();
  // Callers may pass a page beyond either end, as it is corrected here.
  currentPage_ = std::clamp(currentPage_, 0, lastPage);
  prev_btn->SetActive(currentPage_ > 0);
  next_btn->SetActive(currentPage_ < lastPage);

  const UI_UserData userData = HubPage::UserData();
  int index = currentPage_ * numThumbsPerPage();
  for (const auto& thumb : QuestThumbs_arr) {
    // Thumbs beyond the last quest are hidden: with 8 quests and 6 thumbs, page 1 shows quests 6
    // and 7 and hides four thumbs.
    thumb->Self().SetActive(index < numQuests);
    if (index < numQuests) thumb->Render(QuestProgress::Of(ShownQuests()[index], userData), userData);
    ++index;
  }
}

void UIQuestPanel::PlayQuest(const UiQuest& quest, int levelIndex) {
  HubPage::CloseScreenOf(*this);
  // Saved before the request below, which carries neither the quest nor the level. Exactly one of
  // the two flags is set.
  ChangeUserData([&](UI_UserData& userData) {
    userData.q_IsOn = !quest.isRoomQuest;
    userData.rq_IsOn = quest.isRoomQuest;
    quest.StoreAsCurrentQuest(userData, levelIndex);
  });
  if (quest.isRoomQuest) return RenovationGameApi::Gameplay().RequestRoomQuestLevelPlay();
  RenovationGameApi::Gameplay().RequestQuestLevelPlay();
}

void UIQuestPanel::ShowDemoPanel() {
#ifdef QUORVANE_DEVELOPMENT
  const UI_UserData userData = HubPage::UserData();
  debugPanel->Show(userData.q_Idx, userData.q_Level, userData.rq_Idx, userData.rq_Level);
#endif
}

void UIQuestPanel::refresViaDemoPanel(int quest, int level, int roomQuest, int roomQuestLevel) {
  // The two pairs are checked separately, so a bad number in one doesn't stop the other.
  SetProgress(levelQuests_arr, quest, level);
  SetProgress(roomQuests_arr, roomQuest, roomQuestLevel);
  checkForLevelUpdate();
}

}  // namespace Vantorel::Museum
