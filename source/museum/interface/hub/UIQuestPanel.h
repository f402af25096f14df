#pragma once

#include "engine/canvas/Tabs.h"
#include "museum/interface/hub/UI_QuestDebugPanel.h"
#include "museum/interface/hub/UI_QuestDetailView.h"
#include "museum/interface/hub/UI_QuestThumb.h"

namespace Vantorel::Museum {

enum class QUEST_TYPE { LEVEL, ROOM };
ENUM_NAMES(QUEST_TYPE, LEVEL, ROOM)

// The page with the quests in the museum's task screen. It fills its parent, and its template is
// "museum/hub/quests". When a quest starts, the screen closes.
class UIQuestPanel : public Engine::Widget {
 public:
  Engine::Ref<Engine::Tabs> typeTabs;                       // in the order of QUEST_TYPE
  std::vector<Engine::Ref<UI_QuestThumb>> QuestThumbs_arr;  // as many as fit on a page
  Engine::Ref<UI_QuestDetailView> detailView;
  Engine::Ref<UI_QuestDebugPanel> debugPanel;
  Engine::Ref<Engine::RectNode> questsPanel, unavailablePanel, next_btn, prev_btn;
  Engine::Ref<Engine::Text> subHeading_txt, notAvailablePanelText;
  FIELDS(typeTabs, QuestThumbs_arr, detailView, debugPanel, questsPanel, unavailablePanel, next_btn, prev_btn,
         subHeading_txt, notAvailablePanelText)

  // Called each time this page is opened.
  void activateFromIpad();
  // Shows the details of the quest that belongs to this room, if there is one.
  void ShowRoomQuests(RoomID room);
  // Returns from the details of a quest to the list. Returns false if no details were open.
  bool CloseDetails();

  void OnQuestTypeTabPressed(QUEST_TYPE type);
  void loadNextThumbsPage() { ShowPage(currentPage_ + 1); }
  void loadPrevThumbsPage() { ShowPage(currentPage_ - 1); }
  void PlayQuest(const RenovationGame::UiQuest& quest, int levelIndex);
  // Opens the debug panel. Does nothing in release builds.
  void ShowDemoPanel();
  METHODS(loadNextThumbsPage, loadPrevThumbsPage, ShowDemoPanel)

 private:
  using Quests = std::vector<RenovationGame::UiQuest>;

  void OnCreate() override;
  void parseQuests();
  // Shows the quests or, if the player's level is too low, the level that unlocks them.
  void checkForLevelUpdate();
  void ShowPage(int page);
  void render();
  // Applies the progress that was chosen in the debug panel.
  void refresViaDemoPanel(int quest, int level, int roomQuest, int roomQuestLevel);

  const Quests& ShownQuests() const { return isRoomQuest_ ? roomQuests_arr : levelQuests_arr; }
  int numThumbsPerPage() const { return static_cast<int>(QuestThumbs_arr.size()); }

  Quests levelQuests_arr, roomQuests_arr;
  bool questsParsed_ = false, initialised_ = false, isRoomQuest_ = false;
  int currentPage_ = 0;
};

}  // namespace Vantorel::Museum
