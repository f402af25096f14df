/*
 * Loads the saved user data, with defaults if there are none, and closes the screen among a
 * widget's parents, if it has one.
 */
#include "museum/interface/hub/HubPage.h"

#include "game-bridge/RenovationGameApi.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum::HubPage {

using namespace RenovationGame;

UI_UserData UserData() {
  return RenovationGameApi::Metagame().TryLoadGameData<UI_UserData>().value_or(UI_UserData());
}

void CloseScreenOf(const Engine::Widget& widget) {
  if (auto* screen = widget.Self().GetInParents<Zelbrook::Vtui::UiElementInstance>()) screen->Close();
}

}  // namespace Vantorel::Museum::HubPage
