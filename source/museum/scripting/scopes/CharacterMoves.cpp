#include "museum/scripting/scopes/CharacterMoves.h"

#include "engine/base/Rotation.h"
#include "engine/base/Utf8.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/scripting/Stagecraft.h"
#include "museum/world/Axes.h"
#include "museum/world/characters/orders/Seats.h"
#include "utils/CoroutineDirector.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum::CharacterMoves {

using namespace Engine;
using namespace Stagecraft;
using namespace Zelbrook::Utils;

namespace {

constexpr float kHeadingWhenSpawned = -90;
constexpr float kLongestWalk = 5, kTweenSeconds = 0.5f;

CharacterId IdOf(const MethodCall& call) {
  return call.Get<CharacterId>("character");
}

Vec3 GoalOf(const MethodCall& call, std::string_view deed) {
  return CallToPosition(call, fmt::format("{} character ID {}", deed, IdOf(call)));
}

// At once, and exactly there.
CharacterInstance* Put(CharacterId id, Vec3 position) {
  return Characters().EnsureCharacterSpawned(id, position, /*fadeIn=*/false,
                                             /*movePositionIfSpawnedAlready=*/true, /*fixToNavmesh=*/false);
}

// One who is about already stays where she is.
CharacterInstance* Bring(CharacterId id, Vec3 position) {
  return Characters().EnsureCharacterSpawned(id, position, /*fadeIn=*/false,
                                             /*movePositionIfSpawnedAlready=*/false, /*fixToNavmesh=*/false);
}

std::string ArrangementOf(const MethodCall& call) {
  return call.Get<std::string>("key", "last");
}

// "N", "east", ... or degrees after a "d": "d22.5".
std::optional<float> ParseRotation(std::string_view direction) {
  if (direction.starts_with('d')) return Parsing::TryParse<float>(direction.substr(1));
  if (direction.empty()) return std::nullopt;
  constexpr std::string_view kByQuarterTurns = "wnes";
  const size_t quarters = kByQuarterTurns.find(ToLower(direction).front());
  return quarters == kByQuarterTurns.npos ? std::nullopt : std::optional(90.f * quarters);
}

}  // namespace

Routine InitialTaskSpawn(MethodCall call) {
  const Vec3 goal = GoalOf(call, "attempting to InitialTaskSpawn");
  const Ref<CharacterInstance> character =
      Characters().SpawnForWalk(IdOf(call), goal, call.Get("fade_in", true));
  if (!character) co_return;
  if (call.Get("camera_follow_character", false)) {
    TheCamera().Follow(character->Self(), FocusOffset(*character));
  } else if (call.Get("camera_focus_character", true)) {
    TheCamera().SetPosition(goal, false);
  }
  co_await WalkTo(call);
  const auto sight = CallToLookPosition(call, "attempting to spawn-walk-look");
  if (sight && character) character->LookTowards(*sight, false);
}

Routine Spawn(MethodCall call) {
  const CharacterId id = IdOf(call);
  const Vec3 goal = GoalOf(call, "attempting to spawn");
  const bool wasSpawned = Characters().GetCharacterVisuals(id) != nullptr;
  const bool comesIn = call.Get("fade_in", true);
  const Ref<CharacterInstance> character = comesIn ? Characters().SpawnForWalk(id, goal) : Bring(id, goal);
  if (!character) co_return;
  const bool turnsSlowly = wasSpawned && character->IsVeryCloseTo(goal);
  if (wasSpawned || comesIn) co_await character->TeleportTo(goal, Characters().StaysOnWalkableArea(id));
  if (!character) co_return;

  if (const auto sight =
          CallToLookPosition(call, fmt::format("attempting to look for character with ID {}", id))) {
    character->LookTowards(*sight, !turnsSlowly);
  } else {
    character->SetRotation(FromYaw(kHeadingWhenSpawned));
  }
}

void SpawnImmediate(const MethodCall& call) {
  CharacterInstance* character = Put(IdOf(call), GoalOf(call, "attempting to spawn"));
  if (!character) return;
  character->SetRotation(FromYaw(kHeadingWhenSpawned));
  if (const auto sight =
          CallToLookPosition(call, fmt::format("attempting to look character at ID {}", IdOf(call))))
    character->LookTowards(*sight, true);
}

Routine WalkTo(MethodCall call) {
  co_await Characters().WalkToCoroutine(
      IdOf(call), GoalOf(call, "calling WalkTo on"), call.GetPositive("max_duration", kLongestWalk),
      call.Get("move_speed", 1.f), call.GetPositive("teleport_start_walk_time", 1),
      call.GetPositive("teleport_end_walk_time", 1));
}

Routine TweenTo(MethodCall call) {
  co_await Characters().TweenToCoroutine(IdOf(call), GoalOf(call, "calling TweenTo on"),
                                         call.Get("duration", kTweenSeconds));
}

void MoveToImmediate(const MethodCall& call) {
  Put(IdOf(call), GoalOf(call, "calling WalkTo on"));
}

Routine Remove(MethodCall call) {
  co_return Characters().RemoveCharacter(IdOf(call), call.Get("fade_out", true));
}
void RemoveImmediate(const MethodCall& call) {
  Characters().RemoveCharacter(IdOf(call), false);
}

void SaveAllCharacterTransformsInstant(const MethodCall& call) {
  Characters().SaveCharacterStates(ArrangementOf(call), call.NumberedCharacters());
}
void RestoreAllCharacterTransformsInstant(const MethodCall& call) {
  Characters().LoadCharacterStates(ArrangementOf(call));
}

Routine Sit(MethodCall call) {
  if (CharacterInstance* character = Characters().GetCharacterVisuals(IdOf(call)))
    co_await Seats::SitDown(character, GoalOf(call, "attempting to Sit"),
                            ParseRotation(call.Get<std::string>("direction")), call.Get("y_offset", 0.f));
}

Routine Stand(MethodCall call) {
  CharacterInstance* character = Characters().GetCharacterVisuals(IdOf(call));
  if (!character) co_return;
  const bool stepsAway = call.Find<WaypointId>("waypoint").has_value();
  co_await Seats::GetUp(character,
                        stepsAway ? std::optional(GoalOf(call, "attempting to stand up")) : std::nullopt,
                        call.Get("y_offset", 0.f));
}

void StandImmediate(const MethodCall& call) {
  if (CharacterInstance* character = Characters().GetCharacterVisuals(IdOf(call)))
    character->Animation->ResetState();  // also if she is only just sitting down
  if (call.Find<WaypointId>("waypoint")) MoveToImmediate(call);
}

}  // namespace Vantorel::Museum::CharacterMoves
