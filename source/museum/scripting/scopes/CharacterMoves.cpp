/*
 * Brings characters into the museum, moves them, seats them and removes them for scripts. Each
 * function turns the call into a character id and a destination and passes them to Characters(),
 * or to Seats for sitting down and standing up. Spawning combines several steps: create or find
 * the character, bring it to its place, then turn it. Routines let the script wait for the
 * movement, while the immediate variants place the character directly. Characters can be removed
 * while a routine waits, so references are checked again afterwards.
 */
#include "museum/scripting/scopes/CharacterMoves.h"

#include "engine/base/Rotation.h"
#include "engine/base/Utf8.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/scripting/ScriptContext.h"
#include "museum/world/Axes.h"
#include "museum/world/characters/orders/Seats.h"
#include "utils/CoroutineDirector.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum::CharacterMoves {

using namespace Engine;
using namespace ScriptContext;
using namespace Zelbrook::Utils;

namespace {

// The yaw for characters whose call names nothing to look at.
constexpr float kYawWhenSpawned = -90;
constexpr float kMaxWalkSeconds = 5, kTweenSeconds = 0.5f;

CharacterId IdOf(const MethodCall& call) {
  return call.Get<CharacterId>("character");
}

// The action becomes the start of the text for the log, as in "calling WalkTo on character ID 7".
Vec3 DestinationOf(const MethodCall& call, std::string_view action) {
  return CallToPosition(call, fmt::format("{} character ID {}", action, IdOf(call)));
}

// Moves the character to exactly this position, at once. Creates the character if necessary.
CharacterInstance* PlaceExactly(CharacterId id, Vec3 position) {
  return Characters().EnsureCharacterSpawned(id, position, /*fadeIn=*/false,
                                             /*movePositionIfSpawnedAlready=*/true, /*fixToNavmesh=*/false);
}

// Moves the character to the destination at once. If the player would see this, the character walks or jumps
// there, or fades out and in again.
Routine TeleportIfUnseenElseMoveVisibly(CharacterId id, CharacterInstance& character, Vec3 destination) {
  return character.TeleportTo(destination, Characters().StaysOnWalkableArea(id));
}

// Turns the character to the target that the call names, or else to the default direction.
void TurnSpawnedCharacter(CharacterInstance& character, const MethodCall& call, bool instant) {
  const auto lookTarget =
      CallToLookPosition(call, fmt::format("attempting to look for character with ID {}", IdOf(call)));
  if (lookTarget) {
    character.LookTowards(*lookTarget, instant);
  } else {
    character.SetRotation(FromYaw(kYawWhenSpawned));
  }
}

// Saving and restoring use the same default key, so a restore without a key brings back the last
// arrangement that was saved without one.
std::string ArrangementKeyOf(const MethodCall& call) {
  return call.Get<std::string>("key", "last");
}

// Returns the angle for a compass direction such as "N" or "east", or for degrees after a "d", such as
// "d22.5".
std::optional<float> ParseRotation(std::string_view direction) {
  // Degrees are recognised first, and only by a small "d". The rest of the text is the number, so
  // "d22.5" gives 22.5.
  if (direction.starts_with('d')) return Parsing::TryParse<float>(direction.substr(1));
  // Must come before the first letter is read below, as an empty string has none.
  if (direction.empty()) return std::nullopt;
  constexpr std::string_view kDirectionsByQuarterTurn = "wnes";
  // Only the first letter counts, in either case, and its place in "wnes" is the number of quarter
  // turns: west is 0, north 90, east 180 and south 270. "East" is found at place 2 and gives 180.
  // Other letters give no rotation.
  const size_t quarters = kDirectionsByQuarterTurn.find(ToLower(direction).front());
  return quarters == kDirectionsByQuarterTurn.npos ? std::nullopt : std::optional(90.f * quarters);
}

// Following takes precedence over focusing. The camera goes to the destination by default, so a
// script that wants it left alone must set "camera_focus_character" to false and not ask for
// following.
void MoveCameraToWalkingCharacter(const CharacterInstance& character, Vec3 destination,
                                  const MethodCall& call) {
  if (call.Get("camera_follow_character", false)) {
    CameraMovement().Follow(character.Self(), CameraFocusOffset(character));
  } else if (call.Get("camera_focus_character", true)) {
    CameraMovement().SetPosition(destination, /*instant=*/false);
  }
}

}  // namespace

Routine SpawnCharacterAndWalkIn(MethodCall call) {
  const Vec3 destination = DestinationOf(call, "attempting to InitialTaskSpawn");
  const bool fadesIn = call.Get("fade_in", true);
  const Ref<CharacterInstance> character = Characters().SpawnForWalk(IdOf(call), destination, fadesIn);
  if (!character) co_return;
  // The camera is directed before the walk, because the next line returns only when the walk has
  // ended.
  MoveCameraToWalkingCharacter(*character, destination, call);
  // The walk reads the destination and its limits from the same call, so the arguments of
  // WalkCharacterTo also work here.
  co_await WalkCharacterTo(call);
  const auto lookTarget = CallToLookPosition(call, "attempting to spawn-walk-look");
  // The character may have been removed during the walk, so it is checked again before it turns.
  if (lookTarget && character) character->LookTowards(*lookTarget, /*instant=*/false);
}

Routine SpawnCharacter(MethodCall call) {
  const CharacterId id = IdOf(call);
  const Vec3 destination = DestinationOf(call, "attempting to spawn");
  const bool fadesIn = call.Get("fade_in", true);
  Ref<CharacterInstance> character = Characters().GetCharacterVisuals(id);
  const bool isNew = !character;
  // Measured before anything moves, because afterwards the character would be at the destination
  // in every case.
  const bool wasAlreadyThere = !isNew && character->IsVeryCloseTo(destination);
  const bool appearsAtDestination = isNew && !fadesIn;
  // SpawnForWalk may choose another place if the camera shows the entrance, or if no path leads from there to
  // the destination.
  const bool comesFromMuseumEntrance = isNew && fadesIn;
  // There are three cases. A new character without a fade is placed straight at the destination. A
  // new one with a fade is spawned for a walk first and then brought there. An existing one is
  // only moved, and "fade_in" has no effect on it.
  if (appearsAtDestination) {
    character = PlaceExactly(id, destination);
  } else {
    if (comesFromMuseumEntrance) character = Characters().SpawnForWalk(id, destination, /*fadeIn=*/true);
    if (character) co_await TeleportIfUnseenElseMoveVisibly(id, *character, destination);
  }
  // A character that already stood there turns gradually, since nothing else about it changes. One
  // that was just spawned or moved turns at once.
  if (character) TurnSpawnedCharacter(*character, call, /*instant=*/!wasAlreadyThere);
}

void SpawnImmediate(const MethodCall& call) {
  CharacterInstance* character = PlaceExactly(IdOf(call), DestinationOf(call, "attempting to spawn"));
  if (!character) return;
  // The default direction is set first, so that an existing character doesn't keep its old one if
  // there is no look target.
  character->SetRotation(FromYaw(kYawWhenSpawned));
  if (const auto lookTarget =
          CallToLookPosition(call, fmt::format("attempting to look character at ID {}", IdOf(call))))
    character->LookTowards(*lookTarget, /*instant=*/true);
}

// The walk is limited to 5 seconds unless the call sets another positive "max_duration".
Routine WalkCharacterTo(MethodCall call) {
  co_await Characters().WalkToCoroutine(IdOf(call), DestinationOf(call, "calling WalkTo on"),
                                        call.GetPositiveNumber("max_duration", kMaxWalkSeconds),
                                        call.Get("move_speed", 1.f),
                                        call.GetPositiveNumber("teleport_start_walk_time", 1),
                                        call.GetPositiveNumber("teleport_end_walk_time", 1));
}

Routine SlideCharacterTo(MethodCall call) {
  co_await Characters().TweenToCoroutine(IdOf(call), DestinationOf(call, "calling TweenTo on"),
                                         call.Get("duration", kTweenSeconds));
}

// Changes only the position. Unlike SpawnImmediate, it doesn't turn the character.
void MoveToImmediate(const MethodCall& call) {
  PlaceExactly(IdOf(call), DestinationOf(call, "calling WalkTo on"));
}

Routine RemoveCharacter(MethodCall call) {
  co_return Characters().RemoveCharacter(IdOf(call), call.Get("fade_out", true));
}
void RemoveImmediate(const MethodCall& call) {
  Characters().RemoveCharacter(IdOf(call), false);
}

// Stores the characters named in the call under the key from ArrangementKeyOf. The restoring
// function takes only the key, not a list of characters.
void SaveAllCharacterTransformsInstant(const MethodCall& call) {
  Characters().SaveCharacterStates(ArrangementKeyOf(call), call.GetCharacterArguments());
}
void RestoreAllCharacterTransformsInstant(const MethodCall& call) {
  Characters().LoadCharacterStates(ArrangementKeyOf(call));
}

Routine SitCharacterDown(MethodCall call) {
  if (CharacterInstance* character = Characters().GetCharacterVisuals(IdOf(call)))
    co_await Seats::SitDown(character, DestinationOf(call, "attempting to Sit"),
                            ParseRotation(call.Get<std::string>("direction")), call.Get("y_offset", 0.f));
}

Routine LetCharacterStandUp(MethodCall call) {
  CharacterInstance* character = Characters().GetCharacterVisuals(IdOf(call));
  if (!character) co_return;
  // The destination is worked out only if the call names a waypoint. Otherwise the character gets
  // up without being given a place to go.
  const bool stepsAway = call.Find<WaypointId>("waypoint").has_value();
  co_await Seats::GetUp(
      character, stepsAway ? std::optional(DestinationOf(call, "attempting to stand up")) : std::nullopt,
      call.Get("y_offset", 0.f));
}

void LetCharacterStandUpImmediately(const MethodCall& call) {
  if (CharacterInstance* character = Characters().GetCharacterVisuals(IdOf(call)))
    character->Animation->ResetState();  // also ends the movement of sitting down
  // The move comes after the reset, so that the movement of sitting down can't carry on at the new
  // place. It is outside the check above, so a missing character is created at the waypoint.
  if (call.Find<WaypointId>("waypoint")) MoveToImmediate(call);
}

}  // namespace Vantorel::Museum::CharacterMoves
