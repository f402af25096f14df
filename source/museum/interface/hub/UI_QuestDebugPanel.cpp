/*
 * Copies four progress numbers into text fields and hands the edited ones back through an event.
 * Whether they fit an existing quest is left to the subscriber.
 */
#include "museum/interface/hub/UI_QuestDebugPanel.h"

#include "utils/Parsing.h"

namespace Vantorel::Museum {

void UI_QuestDebugPanel::Show(int quest, int level, int roomQuest, int roomQuestLevel) {
  quest_txt->SetText(std::to_string(quest));
  level_txt->SetText(std::to_string(level));
  roomQuest_txt->SetText(std::to_string(roomQuest));
  roomQuestlevel_txt->SetText(std::to_string(roomQuestLevel));
  Self().SetActive(true);
}

void UI_QuestDebugPanel::Apply() {
  std::vector<int> numbers;
  // The order of the fields must match the order of the event's arguments.
  for (const auto& field : {quest_txt, level_txt, roomQuest_txt, roomQuestlevel_txt}) {
    const auto number = Zelbrook::Utils::Parsing::TryParse<int>(field->text);
    // The panel stays open, so the input can be corrected.
    if (!number) return;
    numbers.push_back(*number);
  }
  onDebugPanelAction.Raise(numbers[0], numbers[1], numbers[2], numbers[3]);
  Hide();
}

}  // namespace Vantorel::Museum
