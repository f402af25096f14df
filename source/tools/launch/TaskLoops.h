#pragma once

#include <chrono>
#include <filesystem>

#include "engine/routines/Routine.h"

// Routines that play the museum's story automatically until the program ends.
namespace Tools {

// Plays all tasks one after the other and logs the times at which they begin. The data folder gets
// "groups.txt" and a file "tasks-<group>.txt" for each group of tasks.
Engine::Routine PlayAllTasksLoop();

// Hides the user interface and completes tasks immediately, one after the other. After each task, appends a
// line with the room, the group, the task and the characters that are present to the CSV file.
Engine::Routine FastForwardLoop(std::filesystem::path csvOfCompletedTasks);

// Returns a time such as "1:02:03". Whole days are left out.
std::string GetTimestamp(std::chrono::seconds durationToFormat);

}  // namespace Tools
