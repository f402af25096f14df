#include "museum/interface/Components.h"

#include "engine/scene/Template.h"
#include "museum/interface/hub/QuestPages.h"

namespace Vantorel::Museum {

void RegisterInterfaceComponents() {
  // One a line, so that additions don't meet.
  // clang-format off
  REGISTER_COMPONENTS()
  // clang-format on
  RegisterQuestPageComponents();
}

}  // namespace Vantorel::Museum
