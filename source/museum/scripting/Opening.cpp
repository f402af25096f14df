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

struct Entrance {
  CharacterId character;
  Vec3 destination;
};

std::vector<MethodCall> CallsBeforeFirstLine(std::span<const SequenceItemId> items) {
  const auto firstLine = std::ranges::find(items, SequenceItemId::kDialogueSlide, &SequenceItemId::Type);
  return MethodCallsIn(items.first(firstLine - items.begin()));
}

// Returns the direction to the left or right in the picture that leads away from the other characters.
Vec3 DirectionAwayFromOthers(const Entrance& entrance, std::span<const Entrance> all) {
  float offsetToTheRight = 0;
  for (const Entrance& other : all)
    offsetToTheRight += ScreenOffset(entrance.destination - other.destination).x;
  return offsetToTheRight < 0 ? -kViewRight : kViewRight;
}

bool HasStraightWay(Vec3 start, Vec3 destination) {
  constexpr float kMaxDetourFactor = 1.1f, kMaxCorrection = 0.1f;
  const auto path = CharacterInstance::GetWalkPath(destination, start);
  return path && path->Length() < kMaxDetourFactor * kEntranceDistance &&
         World::Current().Get<Navigation>().NearestPoint(start, kMaxCorrection);
}

// Returns a point a few steps from the character's destination, from which the way there is almost straight
// and which is not too close to other characters. Returns the destination itself if there is no such point.
// Characters who meet come from different sides, and points from which a character would walk away from the
// camera are not used.
Vec3 FindStartPoint(const Entrance& entrance, std::span<const Entrance> entrances) {
  constexpr float kMinDistance = 1;
  const Vec3 awayFromCamera = DirectionOf(Horizontal(kViewAxis)),
             awayFromOthers = DirectionAwayFromOthers(entrance, entrances);
  for (const Vec3 direction : {awayFromOthers, awayFromCamera + awayFromOthers, awayFromCamera,
                               awayFromCamera - awayFromOthers, -awayFromOthers}) {
    const Vec3 start = entrance.destination + kEntranceDistance * glm::normalize(direction);
    const bool isFree = std::ranges::all_of(entrances, [start](const Entrance& other) {
      return glm::distance(start, other.destination) > kMinDistance;
    });
    if (isFree && HasStraightWay(start, entrance.destination)) return start;
  }
  return entrance.destination;
}

void PlaceAtStart(const Entrance& entrance, std::span<const Entrance> entrances) {
  constexpr float kMinWalk = 0.1f;
  const CharacterInstance* existingCharacter = Characters().GetCharacterVisuals(entrance.character);
  if (existingCharacter && existingCharacter->IsVeryCloseTo(entrance.destination)) return;
  CharacterInstance* character = Characters().EnsureCharacterSpawned(
      entrance.character, FindStartPoint(entrance, entrances), /*fadeIn=*/false,
      /*movePositionIfSpawnedAlready=*/true,
      /*fixToNavmesh=*/false);
  if (!character) return;
  // The character faces the destination. A character who starts there is half turned to the camera.
  const Vec3 wayToDestination = Horizontal(entrance.destination - character->Self().WorldPosition());
  constexpr Vec3 kHalfTurnedToCamera{0, 0, -1};
  character->SetRotation(
      LookAlong(glm::length(wayToDestination) > kMinWalk ? wayToDestination : kHalfTurnedToCamera));
}

bool IsCameraZoom(const MethodCall& call) {
  return call.EngineScope == "Camera" && call.EngineId.starts_with("ZoomOn");
}

}  // namespace

void PrepareOpening(std::span<const SequenceItemId> items, ScopeList scopes) {
  const auto applyImmediately = [scopes](const MethodCall& call) {
    if (const auto* scope = FindScope(scopes, call.EngineScope)) scope->InvokeImmediate(call);
  };
  std::vector<Entrance> firstPlaces, walkersIn;
  const auto hasNoPlaceYet = [&](CharacterId character) {
    return std::ranges::find(firstPlaces, character, &Entrance::character) == firstPlaces.end();
  };
  bool hasMovedCamera = false;
  std::vector<MethodCall> propCalls;
  for (const MethodCall& call : CallsBeforeFirstLine(items)) {
    const bool belongsToFirstView = !hasMovedCamera;
    const bool appears = call.EngineId == "Spawn", walksIn = call.EngineId == "InitialTaskSpawn";
    const auto character = appears || walksIn ? call.TryGetId("character") : std::nullopt;
    if (character && hasNoPlaceYet(CharacterId(*character))) {
      firstPlaces.push_back(
          {CharacterId(*character), CallToPosition(call, "preparing the beginning of a script")});
      if (walksIn) walkersIn.push_back(firstPlaces.back());
      if (appears) applyImmediately(call);
    } else if (call.EngineId == "SpawnProp" && walkersIn.empty()) {
      propCalls.push_back(call);  // at the end, because the character may be placed only by a later call
    } else if (belongsToFirstView && call.EngineId == "SetRoomLightness") {
      applyImmediately(call);
    } else if (belongsToFirstView && IsCameraZoom(call)) {
      hasMovedCamera = true;
      applyImmediately(call);
      TheCamera().Cut();
    }
  }
  for (const Entrance& entrance : walkersIn) PlaceAtStart(entrance, firstPlaces);
  std::ranges::for_each(propCalls, applyImmediately);
}

}  // namespace Vantorel::Museum
