#pragma once

#include "engine/canvas/DropDown.h"
#include "game-bridge/RoomID.h"
#include "museum/data/content/TaskRecords.h"

// The tasks and chatters (short dialogues) that a developer can start from the museum's debug panel.
namespace Tools::Ui_Elements {

// The entries of a room's drop-down list. The data of each entry is its TaskDefinition or ChatterDefinition.
// The first entry is a prompt without data.
struct RoomDropDown {
  std::string room;
  std::vector<Engine::DropDown::Option> options;
};

// Returns the last four tasks that are completed or available, the newest one first.
std::vector<Vantorel::Museum::TaskDefinition> LatestFourTasksReached();

// Converts an enumerator to the name of the room: "Main Lobby" for MAIN_LOBBY.
std::string GetKeyFromEnum(RoomID room);
// Returns a drop-down list for each room that has tasks, in the order of the enum RoomID. Rooms that are
// missing in this enum are left out.
std::vector<RoomDropDown> MakeTaskDropDownForEachRoom();
std::vector<RoomDropDown> MakeChatterDropDownForEachRoom(
    const std::vector<Vantorel::Museum::ChatterId>& chatterIds);

}  // namespace Tools::Ui_Elements
