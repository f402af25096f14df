#include "museum/interface/Components.h"

#include "engine/scene/Template.h"
#include "museum/interface/hub/QuestPages.h"
#include "museum/interface/launch/LaunchScreens.h"

namespace Vantorel::Museum {

void RegisterInterfaceComponents() {
  RegisterLaunchScreenComponents();
  // One a line, so that additions don't meet.
  // clang-format off
  REGISTER_COMPONENTS()
  // clang-format on
  RegisterQuestPageComponents();
}

}  // namespace Vantorel::Museum
