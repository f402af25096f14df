#pragma once

#include "engine/canvas/TextInput.h"

namespace Vantorel::Museum {

// Lets developers set the progress in the level quests and in the room quests.
class UI_QuestDebugPanel : public Engine::Widget {
 public:
  Engine::Ref<Engine::TextInput> quest_txt, level_txt, roomQuest_txt, roomQuestlevel_txt;
  FIELDS(quest_txt, level_txt, roomQuest_txt, roomQuestlevel_txt)

  void Show(int quest, int level, int roomQuest, int roomQuestLevel);
  // Raises onDebugPanelAction with the four numbers. Does nothing if one of the fields doesn't contain a
  // whole number.
  void Apply();
  void Hide() { Self().SetActive(false); }
  METHODS(Apply, Hide)

  Engine::Event<int, int, int, int> onDebugPanelAction;
};

}  // namespace Vantorel::Museum
