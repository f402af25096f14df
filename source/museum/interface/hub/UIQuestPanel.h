#pragma once

#include "engine/canvas/Tabs.h"
#include "museum/interface/hub/UI_QuestDebugPanel.h"
#include "museum/interface/hub/UI_QuestDetailView.h"
#include "museum/interface/hub/UI_QuestThumb.h"

namespace Vantorel::Museum {

enum class QUEST_TYPE { LEVEL, ROOM };
ENUM_NAMES(QUEST_TYPE, LEVEL, ROOM)

// The hub's page of quests, "museum/hub/quests", which fills its parent. To play one, it closes the screen
// that it is on.
class UIQuestPanel : public Engine::Widget {
 public:
  Engine::Ref<Engine::Tabs> typeTabs;                       // in the order of QUEST_TYPE
  std::vector<Engine::Ref<UI_QuestThumb>> QuestThumbs_arr;  // a page of them
  Engine::Ref<UI_QuestDetailView> detailView;
  Engine::Ref<UI_QuestDebugPanel> debugPanel;
  Engine::Ref<Engine::RectNode> questsPanel, unavailablePanel, next_btn, prev_btn;
  Engine::Ref<Engine::Text> subHeading_txt, notAvailablePanelText;
  FIELDS(typeTabs, QuestThumbs_arr, detailView, debugPanel, questsPanel, unavailablePanel, next_btn, prev_btn,
         subHeading_txt, notAvailablePanelText)

  // Each time the hub turns to this page.
  void activateFromIpad();
  // Turns to the quest of that room and shows its details, if it has one.
  void ShowRoomQuests(RoomID room);
  // False when the list is shown already.
  bool LeaveDetails();

  void OnQuestTypeTabPressed(QUEST_TYPE type);
  void loadNextThumbsPage() { TurnTo(currentPage_ + 1); }
  void loadPrevThumbsPage() { TurnTo(currentPage_ - 1); }
  void PlayQuest(const RenovationGame::UiQuest& quest, int levelIndex);
  // In development builds only.
  void ShowDemoPanel();
  METHODS(loadNextThumbsPage, loadPrevThumbsPage, ShowDemoPanel)

 private:
  using Quests = std::vector<RenovationGame::UiQuest>;

  void OnCreate() override;
  void parseQuests();
  void checkForLevelUpdate();
  void TurnTo(int page);
  void render();
  void refresViaDemoPanel(int quest, int level, int roomQuest, int roomQuestLevel);

  const Quests& Shown() const { return isRoomQuest_ ? roomQuests_arr : levelQuests_arr; }
  int numThumbsPerPage() const { return static_cast<int>(QuestThumbs_arr.size()); }

  Quests levelQuests_arr, roomQuests_arr;
  bool questsParsed_ = false, initialised_ = false, isRoomQuest_ = false;
  int currentPage_ = 0;
};

}  // namespace Vantorel::Museum
