#pragma once

#include "museum/world/characters/CharacterInstance.h"

// Lets characters leave the camera's view when a scene of the story doesn't need them, and return afterwards.
namespace Vantorel::Museum::Exits {

// The character walks to one exit after the other, and is hidden as soon as the camera doesn't show it any
// more. Without exits, it is hidden at once.
void LeaveCameraView(CharacterInstance& character, const std::vector<Engine::Vec3>& exits);
// Lets the character return to the position that it had before LeaveCameraView. If the camera shows that
// position and a path leads there, the character walks there after `secondsBeforeWalk`. Otherwise, it is
// placed there at once. The walk begins at the character's current position. If the player would see a hidden
// character appear there, the walk begins at the entrance instead.
void BringBackIntoCameraView(CharacterInstance& character, Engine::Vec3 entrance, float secondsBeforeWalk);

}  // namespace Vantorel::Museum::Exits
