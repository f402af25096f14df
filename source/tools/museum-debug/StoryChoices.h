#pragma once

#include "engine/canvas/DropDown.h"
#include "game-bridge/RoomID.h"
#include "museum/data/content/TaskRecords.h"

// What the debug panel offers of the story.
namespace Tools::Ui_Elements {

// Each option's data is its TaskDefinition or ChatterDefinition; the first is a prompt, and has none.
struct RoomChoices {
  std::string room;
  std::vector<Engine::DropDown::Option> options;
};

// The last four of those that are complete or open, the last one first.
std::vector<Vantorel::Museum::TaskDefinition> RecentTasks();

// "Main Lobby" for MAIN_LOBBY.
std::string GetKeyFromEnum(RoomID room);
// Only of the rooms that are named as a RoomID is, in that order.
std::vector<RoomChoices> TasksByRoom();
std::vector<RoomChoices> ChatterByRoom(const std::vector<Vantorel::Museum::ChatterId>& chatterIds);

}  // namespace Tools::Ui_Elements
