/*
 * Registers the component classes of the task screens in a single call.
 * NotificationYPositionSetter isn't in the list; UiTaskAvailablePopup adds it to its notices in
 * code.
 */
#include "museum/interface/tasks/TaskScreens.h"

#include "engine/scene/Template.h"
#include "museum/interface/tasks/LevelOffers.h"
#include "museum/interface/tasks/TaskListButton.h"
#include "museum/interface/tasks/UITaskTabForIPad.h"
#include "museum/interface/tasks/UiSingleTaskPanel.h"
#include "museum/interface/tasks/UiTaskAvailablePopup.h"
#include "museum/interface/tasks/UiTasksIpad.h"

namespace Vantorel::Museum {

void RegisterTaskScreenComponents() {
  REGISTER_COMPONENTS(UITaskTabForIPad, UiIpadTab, UiNotEnoughCurrencyPanel, UiSingleTaskPanel,
                      UiStartLevelPanel, UiTaskAvailablePopup, UiTaskListPrompt, UiTaskNotificationIcon,
                      UiTasksIpad)
}

}  // namespace Vantorel::Museum
