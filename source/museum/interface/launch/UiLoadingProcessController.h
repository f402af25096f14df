#pragma once

#include "museum/interface/launch/IntroAnimationController.h"
#include "museum/scripting/intents/LaunchIntents.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// The first screen of the game. It shows the front of the museum with the loading bar and later the main
// menu, and then plays the transition into the game.
class UiLoadingProcessController : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<IntroAnimationController> Intro;
  Zelbrook::Vtui::UiElementRef InitialLoader, MainMenu;
  Engine::Ref<Engine::RectNode> LoadingSpinner;
  FIELDS_OF(UiElementInstance, Intro, InitialLoader, MainMenu, LoadingSpinner)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
  void OnCloseAnimationBegin() override;
  void ReplaceLoadingBarWithMenu(const std::shared_ptr<PreGameMenuIntent>& menu);
  Engine::Routine ShowMainMenu();
  void ContinueToGame();
  Engine::Routine PlayTransitionToGame();
  Engine::Motion FadeInLoadingSpinner();

  std::shared_ptr<PreGameMenuIntent> preGameMenuIntent_;
  bool hasContinued_ = false;
};

}  // namespace Vantorel::Museum
