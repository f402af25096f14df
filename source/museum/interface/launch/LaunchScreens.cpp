/*
 * Registers the widget classes of the launch screens in one call. Several of them, such as the
 * dialogs and LoadingBar, have no include of their own here and are declared through the included
 * headers.
 */
#include "museum/interface/launch/LaunchScreens.h"

#include "engine/scene/Template.h"
#include "museum/interface/launch/UiAssetPackLoadingController.h"
#include "museum/interface/launch/UiLoadingProcessController.h"
#include "museum/interface/launch/UiLoadingScreenController.h"
#include "museum/interface/launch/UiPreGameMenu.h"

namespace Vantorel::Museum {

void RegisterLaunchScreenComponents() {
  REGISTER_COMPONENTS(IntroAnimationController, LoadingBar, UiAssetPackLoadingController,
                      UiAssetPackQuitDialog, UiGdprDialog, UiLoadingProcessController,
                      UiLoadingScreenController, UiPreGameMenu, UiQuitDialog)
}

}  // namespace Vantorel::Museum
