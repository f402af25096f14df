#pragma once

#include "museum/data/content/WorldRecords.h"
#include "museum/scripting/SequenceExecutor.h"
#include "museum/world/camera/SimpleCameraMovement.h"
#include "museum/world/characters/WorldCharacterManager.h"

// What the methods of all scopes reach for. Ask anew after every wait: these throw once the museum is gone.
namespace Vantorel::Museum::Stagecraft {

inline SequenceExecutor& Executor() {
  return *Engine::Ref(SequenceExecutor::Current());
}
inline WorldCharacterManager& Characters() {
  return *Executor().CharacterHandler;
}
inline SimpleCameraMovement& TheCamera() {
  return *Executor().CameraMovement;
}

// From a character's feet to where the camera looks at her.
Engine::Vec3 FocusOffset(const CharacterInstance& character);

// None when the content lacks it, which is logged with the reason why it was wanted.
const ObjectDefinition* FindObject(const MethodCall& call, std::string_view argument,
                                   const std::string& reason);
std::optional<Engine::Vec3> FindWaypoint(const MethodCall& call, std::string_view argument,
                                         const std::string& reason);

// Where the call sends a character, by its "object" or else its "waypoint"; the origin when that is unknown.
Engine::Vec3 CallToPosition(const MethodCall& call, const std::string& reason);
// What the call has a character look at on arriving, if anything.
std::optional<Engine::Vec3> CallToLookPosition(const MethodCall& call, const std::string& reason);
// Where the call sends the camera, by its "object", "character" or "waypoint"; the origin when that is
// unknown.
Engine::Vec3 CallToFocus(const MethodCall& call, const std::string& reason);

}  // namespace Vantorel::Museum::Stagecraft
