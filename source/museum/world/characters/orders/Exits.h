#pragma once

#include "museum/world/characters/CharacterInstance.h"

// Lets characters leave the camera's view when a scene of the story doesn't need them, and return afterwards.
namespace Vantorel::Museum::Exits {

// The character walks to one exit after the other, and is hidden as soon as the camera doesn't show it any
// more. If the camera still shows it at the last exit, it fades out there. Without exits, it is hidden at
// once.
void LeaveCameraView(CharacterInstance& character, const std::vector<Engine::Vec3>& exits);
// Brings the character back to the position that it had before LeaveCameraView. If another character stands
// there now, the returning character gets a free place nearby.
// The character walks back after `secondsBeforeWalk` if the camera shows this place and a path leads there.
// Otherwise, the character is placed there at once.
// The walk usually begins at the character's current position. But if the character is hidden and the camera
// shows this position, the player would see it appear out of nowhere. The walk then begins at `entrance`.
void BringBackIntoCameraView(CharacterInstance& character, Engine::Vec3 entrance, float secondsBeforeWalk);

}  // namespace Vantorel::Museum::Exits
