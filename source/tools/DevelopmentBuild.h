#pragma once

#include "tools/launch/LaunchOptions.h"

// How the tools join the game, in the order in which it calls them.
namespace Tools {

// Their templates and screens lie in content/development, which no other build looks into.
void AddToolContent();
// Before the museum's root exists. Throws when a setting or the task is unknown.
void ApplyLaunchOptions(const LaunchOptions& options);
// Once the residents exist. Throws when a command that runs instead of the game fails.
void OfferTools(const LaunchOptions& options);

}  // namespace Tools
