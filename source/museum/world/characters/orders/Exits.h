#pragma once

#include "museum/world/characters/CharacterInstance.h"

// Lets characters leave the camera's view when a scene of the story doesn't need them, and return afterwards.
namespace Vantorel::Museum::Exits {

// The character walks to one exit after the other, and is hidden as soon as the camera doesn't show it any
// more. If the camera still shows it at the last exit, it fades out there. Without exits, it is hidden at
// once.
void LeaveCameraView(CharacterInstance& character, const std::vector<Engine::Vec3>& exits);
// Brings the character back to its old position, which it had before LeaveCameraView, or to a free place
// beside it if another character stands there now. If the camera shows the old position and a path leads
// there, the character walks back after `secondsBeforeWalk`. Otherwise, it is placed at the old position at
// once. The walk begins where the character is now. But if the character is hidden and the player would see
// it appear, the walk begins at `entrance`.
void BringBackIntoCameraView(CharacterInstance& character, Engine::Vec3 entrance, float secondsBeforeWalk);

}  // namespace Vantorel::Museum::Exits
