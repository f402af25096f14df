#pragma once

#include "museum/world/characters/CharacterInstance.h"

// Lets characters leave the camera's view when a scene of the story doesn't need them, and return afterwards.
namespace Vantorel::Museum::Exits {

// The character walks to one exit after the other, and is hidden as soon as the camera doesn't show it any
// more. If the camera still shows it at the last exit, it fades out there. Without exits, it is hidden at
// once.
void LeaveCameraView(CharacterInstance& character, const std::vector<Engine::Vec3>& exits);
// Brings the character back to its destination: the position that it had before LeaveCameraView, or a free
// place nearby if another character stands there now.
// If the camera shows the destination and a path leads there, the character waits for `secondsBeforeWalk` and
// then walks to it. Otherwise, it is placed there at once.
// The walk begins at the character's current position or, if the player would see the character appear there
// out of nowhere, at `entrance`.
void BringBackIntoCameraView(CharacterInstance& character, Engine::Vec3 entrance, float secondsBeforeWalk);

}  // namespace Vantorel::Museum::Exits
