#pragma once

#include "engine/canvas/Widget.h"
#include "game-bridge/UserDataVO.h"

// What the hub's pages for quests and challenges have in common.
namespace Vantorel::Museum::HubPage {

// As the hidden-object half last saved it; that of a new player when there is none.
RenovationGame::UI_UserData UserData();
// Closes the screen that this part of a page is on.
void CloseHub(const Engine::Widget& part);

}  // namespace Vantorel::Museum::HubPage
