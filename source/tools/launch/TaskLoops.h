#pragma once

#include <chrono>
#include <filesystem>

#include "engine/routines/Routine.h"

// The story goes on by itself, for as long as the game runs.
namespace Tools {

// Plays every task as it opens, and writes when each began: "groups.txt" and a "tasks-<group>.txt" for each
// group, in the data folder.
Engine::Routine PlayAllTasksLoop();

// Without the user interface, completes every task at once, and writes a line with its room, its group and
// who is about after it.
Engine::Routine FastForwardLoop(std::filesystem::path csvFile);

// "1:02:03"; whole days are left out.
std::string GetTimestamp(std::chrono::seconds span);

}  // namespace Tools
