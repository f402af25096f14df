#pragma once

#include "engine/canvas/TextInput.h"

namespace Vantorel::Museum {

// Lets a developer type in how far the player has got in both lists of quests.
class UI_QuestDebugPanel : public Engine::Widget {
 public:
  Engine::Ref<Engine::TextInput> quest_txt, level_txt, roomQuest_txt, roomQuestlevel_txt;
  FIELDS(quest_txt, level_txt, roomQuest_txt, roomQuestlevel_txt)

  void Show(int quest, int level, int roomQuest, int roomQuestLevel);
  // Does nothing unless all four are whole numbers.
  void Apply();
  void Hide() { Self().SetActive(false); }
  METHODS(Apply, Hide)

  Engine::Event<int, int, int, int> onDebugPanelAction;
};

}  // namespace Vantorel::Museum
