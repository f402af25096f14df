#pragma once

#include <string>
#include <vector>
#include "engine/routines/Routine.h"

namespace Vantorel::Museum {

// Creates the root of all screens, as the settings say.
void SetupUserInterface();

// Opens the museum's permanent screens, and those that are opened once. Hidden ones exist, unseen.
void SetupUi(bool hideInitially);
void SetupOnloadUI(bool hideInitially);

void SetLoadingScreen(float progress, const std::string& text);

// Asks until the network answers or the player gives up, which ends the game.
Engine::Routine CheckForInternet(std::string host);
Engine::Routine ShowIntroVideo();
// Saves, asks, and on a yes ends the game.
Engine::Routine PromptQuit();
// For a game that can't go on: tells the player so, and ends.
Engine::Routine ShowFatalError();

}  // namespace Vantorel::Museum
