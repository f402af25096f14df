#include "museum/scripting/Opening.h"

#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"
#include "museum/scripting/ScriptContext.h"
#include "museum/world/Axes.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace ScriptContext;

namespace {

constexpr float kEntranceDistance = 1.3f;

// The first place at which a character is needed in the script.
struct Entrance {
  CharacterId character;
  Vec3 destination;
  bool walksIn;  // otherwise the character simply appears
};

std::vector<MethodCall> CallsBeforeFirstLine(std::span<const SequenceItemId> items) {
  const auto firstLine = std::ranges::find(items, SequenceItemId::kDialogueSlide, &SequenceItemId::Type);
  return MethodCallsIn(items.first(firstLine - items.begin()));
}

// Returns the direction to the left or right in the picture that leads away from the other characters.
Vec3 DirectionAwayFromOthers(const Entrance& walker, std::span<const Entrance> placesOfAll) {
  float offsetToTheRight = 0;
  for (const Entrance& other : placesOfAll)
    offsetToTheRight += ScreenOffset(walker.destination - other.destination).x;
  return offsetToTheRight < 0 ? -kViewRight : kViewRight;
}

bool HasStraightWay(Vec3 start, Vec3 destination) {
  constexpr float kMaxDetourFactor = 1.1f, kMaxCorrection = 0.1f;
  const auto path = CharacterInstance::GetWalkPath(destination, start);
  return path && path->Length() < kMaxDetourFactor * kEntranceDistance &&
         World::Current().Get<Navigation>().NearestPoint(start, kMaxCorrection);
}

// Returns the point at which the character's short walk to its destination begins. It is a few steps from the
// destination and not too close to other characters, and the path between the two points is almost straight.
// Returns the destination itself if there is no such point. Characters who meet come from different sides.
// A character doesn't begin its walk by going away from the camera.
Vec3 FindBeginningOfWalk(const Entrance& walker, std::span<const Entrance> placesOfAll) {
  constexpr float kMinDistance = 1;
  const Vec3 awayFromCamera = DirectionOf(Horizontal(kViewAxis)),
             awayFromOthers = DirectionAwayFromOthers(walker, placesOfAll);
  for (const Vec3 direction : {awayFromOthers, awayFromCamera + awayFromOthers, awayFromCamera,
                               awayFromCamera - awayFromOthers, -awayFromOthers}) {
    const Vec3 start = walker.destination + kEntranceDistance * glm::normalize(direction);
    const bool isFree = std::ranges::all_of(placesOfAll, [start](const Entrance& other) {
      return glm::distance(start, other.destination) > kMinDistance;
    });
    if (isFree && HasStraightWay(start, walker.destination)) return start;
  }
  return walker.destination;
}

void PlaceWhereWalkBegins(const Entrance& walker, std::span<const Entrance> placesOfAll) {
  constexpr float kMinWalk = 0.1f;
  const CharacterInstance* existingCharacter = Characters().GetCharacterVisuals(walker.character);
  if (existingCharacter && existingCharacter->IsVeryCloseTo(walker.destination)) return;
  CharacterInstance* character = Characters().EnsureCharacterSpawned(
      walker.character, FindBeginningOfWalk(walker, placesOfAll), /*fadeIn=*/false,
      /*movePositionIfSpawnedAlready=*/true,
      /*fixToNavmesh=*/false);
  if (!character) return;
  // The character faces its destination, or turns halfway to the camera if it is already there.
  const Vec3 wayToDestination = Horizontal(walker.destination - character->Self().WorldPosition());
  constexpr Vec3 kHalfTurnedToCamera{0, 0, -1};
  character->SetRotation(
      LookAlong(glm::length(wayToDestination) > kMinWalk ? wayToDestination : kHalfTurnedToCamera));
}

// Returns nullopt if the call doesn't let a character enter, or if the character has already entered.
std::optional<Entrance> FindEntranceIn(const MethodCall& call, std::span<const Entrance> earlierEntrances) {
  const bool appears = call.EngineId == "Spawn", walksIn = call.EngineId == "InitialTaskSpawn";
  const auto id = appears || walksIn ? call.TryGetId("character") : std::nullopt;
  if (!id) return std::nullopt;
  const CharacterId character(*id);
  const bool hasEntered = std::ranges::count(earlierEntrances, character, &Entrance::character) > 0;
  if (hasEntered) return std::nullopt;
  return Entrance{character, CallToPosition(call, "preparing the beginning of a script"), walksIn};
}

bool IsCameraZoom(const MethodCall& call) {
  return call.EngineScope == "Camera" && call.EngineId.starts_with("ZoomOn");
}

}  // namespace

void PrepareMuseumForScript(std::span<const SequenceItemId> scriptItems, ScopeList methodScopes) {
  const auto applyImmediately = [methodScopes](const MethodCall& call) {
    if (const auto* scope = FindScope(methodScopes, call.EngineScope)) scope->InvokeImmediate(call);
  };
  std::vector<Entrance> entrances;
  std::vector<MethodCall> propCalls;
  bool hasMovedCamera = false;
  for (const MethodCall& call : CallsBeforeFirstLine(scriptItems)) {
    if (const auto entrance = FindEntranceIn(call, entrances)) {
      entrances.push_back(*entrance);
      if (!entrance->walksIn) applyImmediately(call);
    } else if (call.EngineId == "SpawnProp" && std::ranges::none_of(entrances, &Entrance::walksIn)) {
      // Applied at the end, because a later call may create the character who gets the prop.
      propCalls.push_back(call);
    } else if (call.EngineId == "SetRoomLightness" && !hasMovedCamera) {
      applyImmediately(call);
    } else if (IsCameraZoom(call) && !hasMovedCamera) {
      hasMovedCamera = true;
      applyImmediately(call);
      TheCamera().Cut();
    }
  }
  for (const Entrance& entrance : entrances) {
    if (entrance.walksIn) PlaceWhereWalkBegins(entrance, entrances);
  }
  std::ranges::for_each(propCalls, applyImmediately);
}

}  // namespace Vantorel::Museum
