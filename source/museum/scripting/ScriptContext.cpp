/*
 * Turns the ids in a script call's arguments into positions in the museum. The lookups treat an
 * object differently depending on the purpose: a character is sent to a spot chosen from its
 * waypoints, looks at its default waypoint, and the camera aims at the object itself. Where a
 * position must be returned, failure gives the origin; elsewhere it gives nullopt, so that the
 * caller can tell.
 */
#include "museum/scripting/ScriptContext.h"

#include "engine/base/Utf8.h"
#include "museum/data/content/RenoDatabase.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum::ScriptContext {

using namespace Engine;

namespace {

constexpr Vec3 kOrigin{0};

// Takes the first waypoint in the object's list that is marked as default. Ids without a record
// are passed over.
std::optional<Vec3> DefaultWaypointOf(const ObjectDefinition& object) {
  for (const WaypointId id : object.ObjectWaypointIds) {
    const auto* waypoint = RenoDatabase::WaypointDefinition(id);
    if (waypoint && waypoint->IsDefaultObjectWaypoint) return RenoDatabase::GlobalPosition(*waypoint);
  }
  return std::nullopt;
}

// Matches by name, ignoring case and surrounding spaces: with placement index 2, a waypoint called
// " Spawn_2 " is found.
std::optional<Vec3> WaypointOfPresentDesign(const ObjectDefinition& object) {
  const std::string name = fmt::format("spawn_{}", object.CurrentPlacementIndex);
  for (const WaypointDefinition& waypoint : RenoDatabase::GetWaypointsByParentObjectId(object.ObjectId)) {
    if (ToLower(Zelbrook::Utils::Parsing::Trimmed(waypoint.Name)) == name)
      return RenoDatabase::GlobalPosition(waypoint);
  }
  return std::nullopt;
}

// Tries the waypoint of the present design first, if requested, and then the default waypoint. An
// object without waypoints gives its own position. If it has waypoints but none is the default,
// the place is one unit lower in x: an object at (5, 0, 3) gives (4, 0, 3).
Vec3 PlaceBeside(const ObjectDefinition& object, bool useWaypointOfDesign) {
  if (const auto place = useWaypointOfDesign ? WaypointOfPresentDesign(object) : std::nullopt) return *place;
  const Vec3 position = object.Position;
  if (object.ObjectWaypointIds.empty()) return position;
  return DefaultWaypointOf(object).value_or(position - Vec3(1, 0, 0));
}

}  // namespace

Vec3 CameraFocusOffset(const CharacterInstance& character) {
  constexpr float kFractionOfEyeHeight = 0.75f;
  return {0, kFractionOfEyeHeight * character.CharacterData.EyeHeight, 0};
}

const ObjectDefinition* FindObject(const MethodCall& call, std::string_view argument,
                                   const std::string& actionForLog) {
  return RenoDatabase::ObjectDefinition(call.Get<ObjectId>(argument), call.DescribeForLog(actionForLog));
}

std::optional<Vec3> FindWaypoint(const MethodCall& call, std::string_view argument,
                                 const std::string& actionForLog) {
  const auto* waypoint =
      RenoDatabase::WaypointDefinition(call.Get<WaypointId>(argument), call.DescribeForLog(actionForLog));
  return waypoint ? std::optional(RenoDatabase::GlobalPosition(*waypoint)) : std::nullopt;
}

// "object" takes precedence. If it is present but unknown, "waypoint" isn't tried.
Vec3 CallToPosition(const MethodCall& call, const std::string& actionForLog) {
  if (!call.Find<ObjectId>("object"))
    return FindWaypoint(call, "waypoint", actionForLog + " at this waypoint").value_or(kOrigin);
  const ObjectDefinition* object = FindObject(call, "object", actionForLog + " at this object");
  return object ? PlaceBeside(*object, call.Get("use_placement_waypoint", false)) : kOrigin;
}

// The first argument present decides, in the order object, waypoint, character. An object without
// a default waypoint gives its exact position, without the sideways step of PlaceBeside.
std::optional<Vec3> CallToLookPosition(const MethodCall& call, const std::string& actionForLog) {
  if (call.Find<ObjectId>("look_at_object")) {
    const ObjectDefinition* object = FindObject(call, "look_at_object", actionForLog + " at this object");
    return object ? std::optional(DefaultWaypointOf(*object).value_or(object->Position)) : std::nullopt;
  }
  if (call.Find<WaypointId>("look_at_waypoint"))
    return FindWaypoint(call, "look_at_waypoint", actionForLog + " at this waypoint");
  if (const auto id = call.Find<CharacterId>("look_at_character")) return Characters().GetPosition(*id);
  return std::nullopt;
}

Vec3 FindCameraTarget(const MethodCall& call, const std::string& actionForLog) {
  if (call.Find<ObjectId>("object")) {
    const ObjectDefinition* object = FindObject(call, "object", actionForLog + " on this object");
    return object ? Vec3(object->Position) : kOrigin;
  }
  if (const auto id = call.Find<CharacterId>("character")) {
    const CharacterInstance* character = Characters().GetCharacterVisuals(*id);
    // The offset raises the target from the feet towards the head: with an eye height of 1.6, by
    // 1.2.
    return character ? Characters().GetPosition(*id) + CameraFocusOffset(*character) : kOrigin;
  }
  return FindWaypoint(call, "waypoint", actionForLog + " on this waypoint").value_or(kOrigin);
}

}  // namespace Vantorel::Museum::ScriptContext
