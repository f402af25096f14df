#include "museum/scripting/Opening.h"

#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"
#include "museum/scripting/Stagecraft.h"
#include "museum/world/Axes.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Stagecraft;

namespace {

constexpr float kLastSteps = 1.3f;

struct Entrance {
  CharacterId who;
  Vec3 goal;
};

std::vector<MethodCall> CallsBeforeFirstWords(std::span<const SequenceItemId> items) {
  const auto words = std::ranges::find(items, SequenceItemId::kDialogueSlide, &SequenceItemId::Type);
  return CallsAmong(items.first(words - items.begin()));
}

// Returns a point a few steps from the character's destination, from which the way there is almost straight
// and which is not too close to other characters. Returns the destination itself if there is no such point.
// Characters who meet come from different sides, and points from which a character would walk away from the
// camera are not used.
Vec3 StartOf(const Entrance& entrance, std::span<const Entrance> all) {
  constexpr float kDetour = 1.1f, kNearby = 0.1f, kElbowRoom = 1;
  const Vec3 further = DirectionOf(Horizontal(kViewAxis));
  // Positive if the character's destination is to the right of the others' destinations.
  float toTheRight = 0;
  for (const Entrance& other : all) toTheRight += ScreenOffset(entrance.goal - other.goal).x;
  const Vec3 outwards = toTheRight < 0 ? -kViewRight : kViewRight;
  for (const Vec3 direction : {outwards, further + outwards, further, further - outwards, -outwards}) {
    const Vec3 start = entrance.goal + kLastSteps * glm::normalize(direction);
    const auto isFree = [start](const Entrance& other) {
      return glm::distance(start, other.goal) > kElbowRoom;
    };
    if (!std::ranges::all_of(all, isFree)) continue;
    const auto way = CharacterInstance::GetWalkPath(entrance.goal, start);
    if (way && way->Length() < kDetour * kLastSteps &&
        World::Current().Get<Navigation>().NearestPoint(start, kNearby))
      return start;
  }
  return entrance.goal;
}

void Enter(const Entrance& entrance, std::span<const Entrance> all) {
  constexpr float kStep = 0.1f;
  const CharacterInstance* present = Characters().GetCharacterVisuals(entrance.who);
  if (present && present->IsVeryCloseTo(entrance.goal)) return;
  CharacterInstance* character = Characters().EnsureCharacterSpawned(
      entrance.who, StartOf(entrance, all), /*fadeIn=*/false, /*movePositionIfSpawnedAlready=*/true,
      /*fixToNavmesh=*/false);
  if (!character) return;
  // The character faces the destination. A character who starts there is half turned to the camera.
  const Vec3 way = Horizontal(entrance.goal - character->Self().WorldPosition());
  character->SetRotation(LookAlong(glm::length(way) > kStep ? way : Vec3(0, 0, -1)));
}

}  // namespace

void SetTheStage(std::span<const SequenceItemId> items, ScopeList scopes) {
  const auto setAtOnce = [scopes](const MethodCall& call) {
    if (const auto* scope = FindScope(scopes, call.EngineScope)) scope->InvokeImmediate(call);
  };
  std::vector<Entrance> placed, entrances;
  const auto isNew = [&](CharacterId who) {
    return std::ranges::find(placed, who, &Entrance::who) == placed.end();
  };
  bool hasCut = false;
  std::vector<MethodCall> held;
  for (const MethodCall& call : CallsBeforeFirstWords(items)) {
    const bool isThere = call.EngineId == "Spawn", comes = call.EngineId == "InitialTaskSpawn";
    const auto who = isThere || comes ? call.PeekAtId("character") : std::nullopt;
    if (who && isNew(CharacterId(*who))) {
      placed.push_back({CharacterId(*who), CallToPosition(call, "setting the stage")});
      if (comes) entrances.push_back(placed.back());
      if (isThere) setAtOnce(call);
    } else if (call.EngineId == "SpawnProp" && entrances.empty()) {
      held.push_back(call);  // at the end, because the character may be placed only by a later call
    } else if (call.EngineId == "SetRoomLightness" && !hasCut) {
      setAtOnce(call);
    } else if (call.EngineScope == "Camera" && call.EngineId.starts_with("ZoomOn") &&
               !std::exchange(hasCut, true)) {
      setAtOnce(call);
      TheCamera().Cut();
    }
  }
  for (const Entrance& entrance : entrances) Enter(entrance, placed);
  std::ranges::for_each(held, setAtOnce);
}

}  // namespace Vantorel::Museum
