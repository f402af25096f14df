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

// A character who appears or walks in at the beginning of the script.
struct ArrivingCharacter {
  CharacterId character;
  Vec3 destination;  // the first place at which the script needs the character
  bool walksIn;      // otherwise the character simply appears
};

std::vector<MethodCall> CallsBeforeFirstLine(std::span<const SequenceItemId> items) {
  const auto firstLine = std::ranges::find(items, SequenceItemId::kDialogueSlide, &SequenceItemId::Type);
  return MethodCallsIn(items.first(firstLine - items.begin()));
}

// Returns the direction to the left or right in the picture that leads away from the other characters.
Vec3 DirectionAwayFromOthers(const ArrivingCharacter& walker,
                             std::span<const ArrivingCharacter> allArrivals) {
  float offsetToTheRight = 0;
  for (const ArrivingCharacter& other : allArrivals)
    offsetToTheRight += ScreenOffset(walker.destination - other.destination).x;
  return offsetToTheRight < 0 ? -kViewRight : kViewRight;
}

bool HasStraightWay(Vec3 start, Vec3 destination) {
  constexpr float kMaxDetourFactor = 1.1f, kMaxDistanceToWalkableArea = 0.1f;
  const auto path = CharacterInstance::GetWalkPath(destination, start);
  return path && path->Length() < kMaxDetourFactor * kEntranceDistance &&
         World::Current().Get<Navigation>().NearestPoint(start, kMaxDistanceToWalkableArea);
}

// Returns the point at which the character's short walk to its destination begins, or the destination itself
// if there is no suitable point. The path between the two points is almost straight. The character walks
// sideways or towards the camera. If several characters arrive, they come from different sides if possible.
Vec3 FindBeginningOfWalk(const ArrivingCharacter& walker, std::span<const ArrivingCharacter> allArrivals) {
  constexpr float kMinDistanceFromOthers = 1;
  const Vec3 awayFromCamera = DirectionOf(Horizontal(kViewAxis)),
             awayFromOthers = DirectionAwayFromOthers(walker, allArrivals);
  const std::array bestDirectionsFirst{awayFromOthers, awayFromCamera + awayFromOthers, awayFromCamera,
                                       awayFromCamera - awayFromOthers, -awayFromOthers};
  for (const Vec3 direction : bestDirectionsFirst) {
    const Vec3 start = walker.destination + kEntranceDistance * glm::normalize(direction);
    const bool isFree = std::ranges::all_of(allArrivals, [start](const ArrivingCharacter& other) {
      return glm::distance(start, other.destination) > kMinDistanceFromOthers;
    });
    if (isFree && HasStraightWay(start, walker.destination)) return start;
  }
  return walker.destination;
}

// Turns the character to its destination, or halfway to the camera if it is already there.
void FaceDestinationOrCamera(CharacterInstance& character, Vec3 destination) {
  constexpr float kMinWalk = 0.1f;
  constexpr Vec3 kHalfTurnedToCamera{0, 0, -1};
  const Vec3 wayToDestination = Horizontal(destination - character.Self().WorldPosition());
  character.SetRotation(
      LookAlong(glm::length(wayToDestination) > kMinWalk ? wayToDestination : kHalfTurnedToCamera));
}

void PlaceWhereWalkBegins(const ArrivingCharacter& walker, std::span<const ArrivingCharacter> allArrivals) {
  const CharacterInstance* existingCharacter = Characters().GetCharacterVisuals(walker.character);
  if (existingCharacter && existingCharacter->IsVeryCloseTo(walker.destination)) return;
  CharacterInstance* character = Characters().EnsureCharacterSpawned(
      walker.character, FindBeginningOfWalk(walker, allArrivals), /*fadeIn=*/false,
      /*movePositionIfSpawnedAlready=*/true,
      /*fixToNavmesh=*/false);
  if (character) FaceDestinationOrCamera(*character, walker.destination);
}

// Returns the character who appears or walks in because of this call. Returns nullopt if the call does
// something else, or if an earlier call has already brought in the same character.
std::optional<ArrivingCharacter> FindArrivalIn(const MethodCall& call,
                                               std::span<const ArrivingCharacter> earlierArrivals) {
  const bool appears = call.EngineId == "Spawn", walksIn = call.EngineId == "InitialTaskSpawn";
  const auto id = appears || walksIn ? call.TryGetId("character") : std::nullopt;
  if (!id) return std::nullopt;
  const CharacterId character(*id);
  const bool hasArrived = std::ranges::count(earlierArrivals, character, &ArrivingCharacter::character) > 0;
  if (hasArrived) return std::nullopt;
  return ArrivingCharacter{character, CallToPosition(call, "preparing the beginning of a script"), walksIn};
}

bool IsCameraZoom(const MethodCall& call) {
  return call.EngineScope == "Camera" && call.EngineId.starts_with("ZoomOn");
}

// Prepares what the player sees when a script begins. For this, some of the script's method calls are
// executed in advance, for example those that place characters or move the camera.
class ScriptPreparation {
 public:
  explicit ScriptPreparation(ScriptMethodGroups methodGroups) : methodGroups_(methodGroups) {}

  void Prepare(const MethodCall& call) {
    if (const auto arrival = FindArrivalIn(call, arrivals_)) {
      arrivals_.push_back(*arrival);
      if (!arrival->walksIn) Apply(call);
    } else if (call.EngineId == "SpawnProp") {
      const bool hasWalkBegun = std::ranges::any_of(arrivals_, &ArrivingCharacter::walksIn);
      if (!hasWalkBegun) initialProps_.push_back(call);
    } else if (!hasMovedCamera_) {
      PrepareRoomLightOrCamera(call);
    }
  }

  // Call this after the last call of Prepare. Props come last, because any of the calls may create the
  // character who gets the prop.
  void PlaceWalkersAndProps() const {
    for (const ArrivingCharacter& arrival : arrivals_) {
      if (arrival.walksIn) PlaceWhereWalkBegins(arrival, arrivals_);
    }
    for (const MethodCall& call : initialProps_) Apply(call);
  }

 private:
  void Apply(const MethodCall& call) const {
    if (const auto* scope = FindMethodGroup(methodGroups_, call.EngineScope)) scope->InvokeImmediate(call);
  }

  void PrepareRoomLightOrCamera(const MethodCall& call) {
    hasMovedCamera_ = IsCameraZoom(call);
    if (hasMovedCamera_ || call.EngineId == "SetRoomLightness") Apply(call);
    if (hasMovedCamera_) CameraMovement().Cut();
  }

  const ScriptMethodGroups methodGroups_;
  std::vector<ArrivingCharacter> arrivals_;
  std::vector<MethodCall> initialProps_;
  bool hasMovedCamera_ = false;
};

}  // namespace

void PrepareMuseumForScript(std::span<const SequenceItemId> scriptItems, ScriptMethodGroups methodGroups) {
  ScriptPreparation preparation(methodGroups);
  for (const MethodCall& call : CallsBeforeFirstLine(scriptItems)) preparation.Prepare(call);
  preparation.PlaceWalkersAndProps();
}

}  // namespace Vantorel::Museum
