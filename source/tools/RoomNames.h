#pragma once

#include "museum/world/rooms/MuseumBuildingManager.h"
#include "utils/Parsing.h"

namespace Tools {

// Returns the room's name, or the fallback if the room doesn't exist or has no name.
inline std::string FindRoomName(const std::string& roomId, const std::string& fallback) {
  const auto* building = Vantorel::Museum::MuseumBuildingManager::Current();
  const auto* room = building ? building->GetRoomById(roomId) : nullptr;
  return room && !Zelbrook::Utils::Parsing::IsBlank(room->RoomName) ? room->RoomName : fallback;
}

inline std::string NameOrIdOfRoom(const std::string& roomId) {
  return FindRoomName(roomId, roomId);
}

}  // namespace Tools
