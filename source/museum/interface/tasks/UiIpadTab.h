#pragma once

#include "engine/canvas/RectNode.h"

namespace Vantorel::Museum {

// Says which page of the hub the tab beside it leads to.
class UiIpadTab : public Engine::Component {
 public:
  enum class TabType { ToDo, DailyChallenge, Quests };

  TabType Type = TabType::ToDo;
  FIELDS(Type)
};
ENUM_NAMES(UiIpadTab::TabType, ToDo, DailyChallenge, Quests)

}  // namespace Vantorel::Museum
