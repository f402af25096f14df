#include "museum/scripting/scopes/CharacterMoves.h"

#include "engine/base/Rotation.h"
#include "engine/base/Utf8.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/scripting/Stagecraft.h"
#include "museum/world/Axes.h"
#include "museum/world/characters/animation/Footwork.h"
#include "utils/CoroutineDirector.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum::CharacterMoves {

using namespace Engine;
using namespace Stagecraft;
using namespace Zelbrook::Utils;

namespace {

constexpr float kHeadingWhenSpawned = -90;
constexpr float kLongestWalk = 5, kLongestWalkToSeat = 6, kTweenSeconds = 0.5f;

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

// As she sits down: a step back from where she has turned round, and onto the seat once she has bent.
constexpr float kStepBack = 0.3f, kSecondsToSitDown = 1.54f;
KeyCurve BackOntoSeat() {
  constexpr float kBegins = 0.05f, kHasStepped = 0.62f, kHasBent = 0.84f;
  constexpr float kShare = kStepBack / (kStepBack + CharacterInstance::kBeforeSeat);
  return KeyCurve({{kBegins / kSecondsToSitDown, 0},
                   {kHasStepped / kSecondsToSitDown, kShare},
                   {kHasBent / kSecondsToSitDown, kShare},
                   {1, 1}});
}

// Where she turns round: further from the seat if there is room for that step.
Vec3 PlaceBefore(Vec3 seat, Vec3 forward) {
  constexpr float kBesideIt = 0.15f;
  const Vec3 near = seat + forward * CharacterInstance::kBeforeSeat, far = near + forward * kStepBack;
  return World::Current().Get<Navigation>().NearestPoint(Level(far), kBesideIt) ? far : near;
}

// In one leap.
Routine Lift(CharacterId id, float height) {
  constexpr float kSeconds = 0.26f;
  if (height != 0 && Characters().GetCharacterVisuals(id))
    co_await Characters().TweenToCoroutine(id, Characters().GetPosition(id) + Vec3(0, height, 0), kSeconds);
}

}  // namespace

Routine InitialTaskSpawn(MethodCall call) {
  const Vec3 goal = GoalOf(call, "attempting to InitialTaskSpawn");
  const Ref<CharacterInstance> character = Characters().BringIn(IdOf(call), goal, call.Get("fade_in", true));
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
  const Ref<CharacterInstance> character = comesIn ? Characters().BringIn(id, goal) : Bring(id, goal);
  if (!character) co_return;
  const bool turnsSlowly = wasSpawned && character->IsVeryCloseTo(goal);
  if (wasSpawned || comesIn) co_await character->TeleportTo(goal, Characters().KeepsToTheFloor(id));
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

// Whoever stands beside the seat goes before it, turns her back to it, and sits down backwards, all in one
// go. Animals sit down where they are.
Routine Sit(MethodCall call) {
  constexpr float kBeside = 1.8f, kThere = 0.1f, kHalfTurned = 60, kInReach = 0.6f;
  constexpr int kTries = 4;
  constexpr double kSecondsUntilItIsFree = 1;
  const CharacterId id = IdOf(call);
  const Ref<CharacterInstance> character = Characters().GetCharacterVisuals(id);
  if (!character) co_return;
  const Vec3 seat = GoalOf(call, "attempting to Sit"), here = character->Self().WorldPosition();
  const auto heading = ParseRotation(call.Get<std::string>("direction"));
  const float distance = glm::length(Level(seat - here));
  const bool isBeside =
      heading && character->Self().Get<Footwork>() && distance > kThere && distance < kBeside;
  const Vec3 before = PlaceBefore(seat, FromYaw(heading.value_or(0)) * kForward);
  const auto stepBeforeIt = [&] {
    const Vec3 start = character->Self().WorldPosition();
    return character->WalkPathAsync(Path({start, {before.x, start.y, before.z}}), 1, kLongestWalkToSeat);
  };
  if (isBeside) {  // she may still clap, and be called away meanwhile
    const CharacterInstance::Errand waiting(*character);
    co_await character->Animation->WaitForWalkable();
    if (!waiting) co_return;
  }
  Routine way =
      isBeside ? stepBeforeIt() : Characters().WalkToCoroutine(id, seat, kLongestWalkToSeat, 1, 1, 1);
  CharacterInstance::Errand errand(*character);
  co_await std::move(way);
  const auto isInReach = [&] {
    return !isBeside || glm::length(Level(before - character->Self().WorldPosition())) < kInReach;
  };
  for (int tries = 1; tries < kTries && errand && !isInReach(); ++tries) {  // somebody stands there
    co_await Seconds{kSecondsUntilItIsFree};
    if (!errand) co_return;
    way = stepBeforeIt();
    errand = CharacterInstance::Errand(*character);
    co_await std::move(way);
  }
  if (!errand) co_return;  // she was called away before she sat

  const auto turning =
      CoroutineDirector::StartCoroutine(heading ? character->TweenRotation(*heading, false) : Routine());
  while (isBeside && character && turning.Running() &&
         DegreesBetween(character->Self().WorldRotation(), FromYaw(*heading)) > kHalfTurned)
    co_await NextFrame{};
  if (!errand) co_return;
  const Vec3 feet = character->Self().WorldPosition();
  const Vec3 goal = (isBeside ? seat : feet) + Vec3(0, call.Get("y_offset", 0.f), 0);
  const auto sinking = CoroutineDirector::StartCoroutine(
      character->TweenPosition(feet, goal, kSecondsToSitDown, BackOntoSeat()));
  co_await character->Animation->PlayAnimation("SitDown", false);
  co_await sinking.AwaitFinish();
  co_await turning.AwaitFinish();
}

// Her feet are on the floor before the seat when she rises, and then she walks. The script may have gone on
// and sent her elsewhere before she is up.
Routine Stand(MethodCall call) {
  const CharacterId id = IdOf(call);
  CharacterInstance* character = Characters().GetCharacterVisuals(id);
  if (!character) co_return;
  const bool stepsAway = call.Find<WaypointId>("waypoint").has_value();
  const Vec3 goal = stepsAway ? GoalOf(call, "attempting to stand up") : Vec3(0);
  const bool walks = stepsAway && character->Self().Get<Footwork>();
  if (walks && !character->Animation->IsSitting()) {  // yet
    co_await Characters().WalkToCoroutine(id, goal, kLongestWalk, 1, 1, 1);
    co_return;
  }
  character->Halt();  // she may just have been told to sit down again
  if (walks) character->LeaveSeat(goal.y);
  const CharacterInstance::Errand gettingUp(*character);
  if (stepsAway) character->Locomotion->Reserve(goal);
  co_await character->Animation->PlayAnimation("StandUp", false);
  if (!gettingUp) co_return;
  if (walks)
    co_await gettingUp->WalkPathAsync(Path({gettingUp->Self().WorldPosition(), goal}), 1, kLongestWalk);
  else if (stepsAway)
    co_await Characters().TweenToCoroutine(id, goal, kTweenSeconds);
  else
    co_await Lift(id, -call.Get("y_offset", 0.f));
}

void StandImmediate(const MethodCall& call) {
  if (CharacterInstance* character = Characters().GetCharacterVisuals(IdOf(call)))
    character->Animation->ResetState();  // also if she is only just sitting down
  if (call.Find<WaypointId>("waypoint")) MoveToImmediate(call);
}

}  // namespace Vantorel::Museum::CharacterMoves
