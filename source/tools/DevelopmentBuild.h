#pragma once

#include "tools/launch/LaunchOptions.h"

// Adds the developer tools to the game. The program calls these functions in this order.
namespace Tools {

// Adds content/development to the content folders. It contains the templates and screens of the tools, and
// only development builds have it.
void AddContentFolderOfTools();
// Call this before the museum's root object is created. Throws if a setting or the task is unknown.
void ApplyLaunchOptions(const LaunchOptions& options);
// Starts the tools and runs the commands from the command line. Call this when the persistent objects exist.
// Some commands replace the game, which then doesn't start. If one of them fails, this throws an exception.
void StartTools(const LaunchOptions& options);

}  // namespace Tools
