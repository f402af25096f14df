#include "museum/interface/Components.h"

#include "engine/scene/Template.h"
#include "museum/interface/dialogs/Dialogs.h"
#include "museum/interface/hub/QuestPages.h"
#include "museum/interface/launch/LaunchScreens.h"
#include "museum/interface/side/SideScreens.h"
#include "museum/interface/story/StoryScreens.h"
#include "museum/interface/tasks/TaskScreens.h"

namespace Vantorel::Museum {

void RegisterInterfaceComponents() {
  RegisterLaunchScreenComponents();
  // One a line, so that additions don't meet.
  // clang-format off
  REGISTER_COMPONENTS()
  // clang-format on
  RegisterDialogComponents();
  RegisterTaskScreenComponents();
  RegisterQuestPageComponents();
  RegisterStoryScreenComponents();
  RegisterSideScreenComponents();
}

}  // namespace Vantorel::Museum
