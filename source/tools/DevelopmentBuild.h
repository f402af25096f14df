#pragma once

#include "tools/launch/LaunchOptions.h"

// Adds the developer tools to the game. The program calls these functions in this order.
namespace Tools {

// Adds content/development to the content folders. It contains the templates and screens of the tools, and
// only development builds have it.
void AddContentFolderOfTools();
// Applies the command line options for developers. Call this before the museum's root object is created.
// Throws if an option contains an invalid setting, or an unknown task of the museum's story.
void ApplyLaunchOptions(const LaunchOptions& options);
// Starts the tools and runs the commands from the command line. Call this after the game has created its
// persistent objects, which exist as long as the program runs. Some commands replace the game, which then
// doesn't start. If one of them fails, this throws an exception.
void StartDeveloperTools(const LaunchOptions& options);

}  // namespace Tools
