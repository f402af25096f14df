#pragma once

#include "museum/data/content/WorldRecords.h"
#include "museum/scripting/SequenceExecutor.h"
#include "museum/world/camera/SimpleCameraMovement.h"
#include "museum/world/characters/WorldCharacterManager.h"

// Functions that the script methods share. Don't keep the returned references during a wait: call the
// functions again instead. They throw an exception if the museum no longer exists.
namespace Vantorel::Museum::ScriptContext {

inline SequenceExecutor& Executor() {
  return *Engine::Ref(SequenceExecutor::Current());
}
inline WorldCharacterManager& Characters() {
  return *Executor().CharacterHandler;
}
inline SimpleCameraMovement& CameraMovement() {
  return *Executor().CameraMovement;
}

// Returns the offset from a character's feet to the point at which the camera looks.
Engine::Vec3 CameraFocusOffset(const CharacterInstance& character);

// A script call can refer to an object or a waypoint by its id. FindObject returns the object, and
// FindWaypoint returns the position of the waypoint. `argument` is the name of the call's argument that
// contains the id, such as "look_at_object". If the object or waypoint doesn't exist, the functions return
// null or nullopt, and log this together with `actionForLog`, such as "calling PanTo".
const ObjectDefinition* FindObject(const MethodCall& call, std::string_view argument,
                                   const std::string& actionForLog);
std::optional<Engine::Vec3> FindWaypoint(const MethodCall& call, std::string_view argument,
                                         const std::string& actionForLog);

// Returns the place to which the call sends a character. It is given by the call's argument "object" or, if
// that is missing, "waypoint". Returns the origin if the object or waypoint is unknown.
Engine::Vec3 CallToPosition(const MethodCall& scriptCallToConvert, const std::string& actionForLog);
// Returns the point at which the character should look after arriving. It is given by the call's argument
// "look_at_object", "look_at_waypoint" or "look_at_character". Returns nullopt if the call has none of these
// arguments, or if the object or waypoint is unknown.
std::optional<Engine::Vec3> CallToLookPosition(const MethodCall& scriptCallWithLookTarget,
                                               const std::string& actionForLog);
// Returns the point to which the call sends the camera. It is given by the call's argument "object",
// "character" or "waypoint". Returns the origin if that is unknown.
Engine::Vec3 FindCameraTarget(const MethodCall& scriptCall, const std::string& actionForLog);

}  // namespace Vantorel::Museum::ScriptContext
