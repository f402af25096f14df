#pragma once

#include "engine/canvas/RectNode.h"

namespace Vantorel::Museum {

// Tells which page of UiTasksIpad is opened by the tab on the same node.
class UiIpadTab : public Engine::Component {
 public:
  enum class TabType { ToDo, DailyChallenge, Quests };

  TabType Type = TabType::ToDo;
  FIELDS(Type)
};
ENUM_NAMES(UiIpadTab::TabType, ToDo, DailyChallenge, Quests)

}  // namespace Vantorel::Museum
