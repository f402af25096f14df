#pragma once

#include "museum/world/characters/CharacterInstance.h"

// Lets characters leave the camera's view when a scene of the story doesn't need them, and return afterwards.
namespace Vantorel::Museum::Exits {

// The character walks to one exit after the other, and is hidden as soon as the camera doesn't show it any
// more. Without exits, it is hidden at once.
void LeaveCameraView(CharacterInstance& character, const std::vector<Engine::Vec3>& exits);
// The character returns to its previous position after `waitSeconds`. It comes from where it was hidden, or
// from the entrance if the player would see it appear there.
void BringBackIntoCameraView(CharacterInstance& character, Engine::Vec3 entrance, float waitSeconds);

}  // namespace Vantorel::Museum::Exits
