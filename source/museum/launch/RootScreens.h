#pragma once

#include <string>
#include <vector>
#include "engine/routines/Routine.h"

namespace Vantorel::Museum {

// Creates the museum's user interface. Call this before any of the museum's screens is opened.
void SetupUserInterface();

// SetupUi opens the screens that the museum always needs, and SetupOnloadUI those that are opened only at the
// launch. If the argument is true, the screens are created but stay hidden.
void SetupUi(bool hideMuseumScreensInitially);
void SetupOnloadUI(bool hideScreensOpenedAtLaunch);

void SetLoadingScreen(float progress, const std::string& text);

// Checks the internet connection. While there is none, the player can retry or end the game.
Engine::Routine CheckForInternet(std::string host);
Engine::Routine ShowIntroVideo();
// Saves the game and asks the player whether to quit. Ends the game if the answer is yes.
Engine::Routine PromptQuit();
// Tells the player that the game can't start, and ends it.
Engine::Routine ShowFatalError();

}  // namespace Vantorel::Museum
