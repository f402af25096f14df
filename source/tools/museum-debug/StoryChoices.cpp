/*
 * Turns task and chatter records of RenoDatabase into drop-down entries grouped by room. Both Make
 * functions let Add() find or create the list of a room. The task lists are then sorted by RoomID,
 * while the chatter lists keep the order in which their rooms first appear.
 */
#include "tools/museum-debug/StoryChoices.h"

#include "museum/data/content/RenoDatabase.h"
#include "museum/data/tasks/TaskManager.h"
#include "tools/RoomNames.h"

namespace Tools::Ui_Elements {

using namespace Vantorel::Museum;

namespace {

constexpr int kRecentTasks = 4;

void Add(std::vector<RoomDropDown>& rooms, const std::string& room, const char* prompt, const auto& record) {
  const auto found = std::ranges::find(rooms, room, &RoomDropDown::room);
  // The first record of a room creates its list with the prompt at index 0, so records start at
  // index 1.
  RoomDropDown& choices = found != rooms.end() ? *found : rooms.emplace_back(RoomDropDown{room, {{prompt}}});
  choices.options.push_back({record.Name, record});
}

// Returns the drop-down lists in the order of the enumeration RoomID. Rooms that are missing in this
// enumeration are left out.
std::vector<RoomDropDown> SortByRoomId(const std::vector<RoomDropDown>& rooms) {
  std::vector<RoomDropDown> sortedRooms;
  VisitEnum(RoomID{}, [&](const char*, RoomID id) {
    // Rooms are matched by text, so a list whose name is spelled differently from this one is
    // dropped.
    const std::string roomName = GetKeyFromEnum(id);
    const auto found = std::ranges::find(rooms, roomName, &RoomDropDown::room);
    if (found != rooms.end()) sortedRooms.push_back(*found);
  });
  return sortedRooms;
}

}  // namespace

std::vector<TaskDefinition> LatestFourTasksReached() {
  std::vector<TaskId> ids = TaskManager::GetCompletedTaskIds();
  std::ranges::copy(TaskManager::GetAvailableTaskIds(), std::back_inserter(ids));
  // Available ids stand behind the completed ones, so reversing puts them first: completed 1, 2, 3
  // and available 4, 5 give 5, 4, 3, 2 after the cut.
  std::ranges::reverse(ids);
  if (std::ssize(ids) > kRecentTasks) ids.resize(kRecentTasks);
  std::vector<TaskDefinition> tasks;
  for (const TaskId id : ids) {
    // Ids without a definition are skipped after the cut, so fewer than four tasks may be
    // returned.
    if (const auto* task = RenoDatabase::TaskDefinition(id)) tasks.push_back(*task);
  }
  return tasks;
}

std::string GetKeyFromEnum(RoomID room) {
  std::string key(Engine::EnumText(room));
  std::ranges::replace(key, '_', ' ');
  // Starting at 1 keeps the first capital, and the test of the previous character keeps the one
  // after each space.
  for (size_t i = 1; i < key.size(); ++i) {
    if (key[i - 1] != ' ') key[i] = static_cast<char>(std::tolower(key[i]));
  }
  return key;
}

std::vector<RoomDropDown> MakeTaskDropDownForEachRoom() {
  std::vector<RoomDropDown> dropDowns;
  for (const auto& [id, task] : RenoDatabase::Rows<TaskDefinition>()) {
    if (const auto* group = RenoDatabase::TaskGroup(task.TaskGroupId))
      Add(dropDowns, NameOrIdOfRoom(group->RoomId), "Select a task...", task);
  }
  return SortByRoomId(dropDowns);
}

std::vector<RoomDropDown> MakeChatterDropDownForEachRoom(const std::vector<ChatterId>& chatterIds) {
  std::vector<RoomDropDown> rooms;
  for (const ChatterId id : chatterIds) {
    if (const auto* chatter = RenoDatabase::ChatterDefinition(id))
      Add(rooms, FindRoomName(chatter->RoomId, "Global"), "Select chatter sequence...", *chatter);
  }
  return rooms;
}

}  // namespace Tools::Ui_Elements
