#pragma once

#include "engine/canvas/Widget.h"
#include "game-bridge/UserDataVO.h"

// Functions for the pages with quests and challenges in the museum's task screen.
namespace Vantorel::Museum::HubPage {

// Returns the player's data from the last save of the hidden-object half, the part of the game with the
// levels. If there is none, these are the data of a new player.
RenovationGame::UI_UserData UserData();
// Closes the screen that contains this widget.
void CloseScreenOf(const Engine::Widget& widget);

}  // namespace Vantorel::Museum::HubPage
