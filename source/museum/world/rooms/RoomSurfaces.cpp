/*
 * Shows wallpapers and floorings on the walls and floors of a room, one texture group at a time.
 * SetupSurfaces gives each group one MaterialSet and adds the group's walls or floors to it.
 * Furnish then finds the set through the engine id of the chosen object and changes the covering
 * of one slot, for a new picture only when its texture has arrived. Both share materialSets_, so
 * SetupSurfaces has to run first: Furnish ignores groups without a set.
 */
#include "museum/world/rooms/RoomSurfaces.h"

#include "engine/render/Placeholder.h"
#include "engine/space/Colliders.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/world/furnishing/LoadAssetOrNull.h"
#include "museum/world/rooms/FloorMaterialSet.h"
#include "museum/world/rooms/WallMaterialSet.h"
#include "utils/WaitForResult.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::WaitForContinue;
using Kind = WallOrFloorGroup::Kind;

namespace {

constexpr Vec3 kFloorFocusSize{3}, kWallFocusSize{2};
constexpr float kMinRepeat = 0.1f;

Box BoundsOf(const StructuralParts& parts) {
  std::optional<Box> bounds;
  for (const auto& part : parts) {
    part->RebuildIfChanged();
    // The first part supplies the starting box, so the result depends on the parts alone. The
    // default box is returned only if there are no parts.
    bounds = bounds.value_or(part->Bounds()).Including(part->Bounds());
  }
  return bounds.value_or(Box());
}

// Follows the content records from the design to its model and from there to the texture asset.
// Returns null as soon as one of them is absent. The texts passed along name the record that
// contains the reference, so that a wrong id can be traced in the content.
const AssetDefinition* FindPicture(const ObjectDefinition& object, int index,
                                   const WallOrFloorGroup& surfacesNamedInErrors) {
  const PlacementDefinition* design = object.TryGetPlacementByIndex(index);
  if (!design) return nullptr;
  const std::string purpose =
      fmt::format("when attempting to apply a {} texture", surfacesNamedInErrors.KindName());
  const ModelDefinition* model = RenoDatabase::ModelDefinition(
      design->ModelId, fmt::format("Referenced from placement with ID {} on the object with ID {}, {}",
                                   design->PlacementId, object.ObjectId, purpose));
  if (!model) return nullptr;
  return RenoDatabase::AssetDefinition(
      model->TextureAssetId,
      fmt::format("Referenced from the model with ID {}, {}", model->ModelId, purpose));
}

// Takes the pointer by value, because the coroutine keeps its own copy of the parameter. The
// waitable therefore exists for as long as the routine waits for it.
Routine Await(std::shared_ptr<Waitable> waitable) {
  co_await waitable;
}

Tiling TilingOf(const PlacementDefinition& design) {
  const Vec2 repeat = design.TextureRepeat;
  // A repeat that is almost zero counts as not set and becomes 1 by 1. For example, (0.05, 0.05)
  // has a length of about 0.07 and is replaced, while (2, 2) is kept.
  return {glm::length(repeat) < kMinRepeat ? Vec2(1) : repeat, design.TextureOffset};
}

void RemoveWallpaperOrFlooring(MaterialSet& materials, const WallOrFloorGroup& surfaces,
                               bool skipTransition) {
  const Covering withoutTexture;
  const bool hasTransitionToBare = surfaces.kind != Kind::Wall;
  // Walls become bare at once, whatever the caller asks for. For a floor, skipTransition decides.
  materials.ChangeCovering(surfaces.slot, withoutTexture, skipTransition || !hasTransitionToBare);
}

void LoadAndShowWallpaperOrFlooring(const Ref<MaterialSet>& materials, const WallOrFloorGroup& surfaces,
                                    const ObjectDefinition& wallOrFloor, int designIndex,
                                    bool skipTransition) {
  const AssetDefinition* picture = FindPicture(wallOrFloor, designIndex, surfaces);
  if (!picture) return;
  // The index can be used directly here, because FindPicture has already found a placement for it.
  const Tiling tiling = TilingOf(wallOrFloor.Placements[designIndex]);
  // The texture may arrive after this function has returned. The callback therefore holds copies
  // and the object's id, and not a reference to the object or the group.
  const auto onLoaded = [=, materials = materials, slot = surfaces.slot,
                         objectId = wallOrFloor.ObjectId](const std::shared_ptr<Texture>& texture) {
    const ObjectDefinition* object = RenoDatabase::ObjectDefinition(objectId);
    // The choice may change during loading. If design 2 was requested and the current index is 3
    // when its texture arrives, the texture is dropped. For the same reason, CurrentPlacementIndex
    // must be equal to designIndex by then, or nothing is shown.
    const bool isStillWanted = object && object->CurrentPlacementIndex == designIndex;
    if (!materials || !isStillWanted) return;
    // Without a texture, the placeholder is shown with the same tiling, so the surface doesn't
    // keep its old covering.
    materials->ChangeCovering(slot, {texture ? texture : PlaceholderTexture(), tiling}, skipTransition);
  };
  LoadAssetOrNull(picture, &AssetDefinition::LoadTexture, onLoaded);
}

// Adds the name to the definition with this id. Returns false if there is no such definition.
bool TryAddNameToDefinition(std::vector<CustomFurnisherDefinition>& definitions, const std::string& engineId,
                            const std::string& name) {
  const auto definition = std::ranges::find(definitions, engineId, &CustomFurnisherDefinition::EngineId);
  if (definition == definitions.end()) return false;
  // Walls "North" and "East" of one group end up in a single definition with the name "North,
  // East".
  definition->Name += ", " + name;
  definition->Description += ", " + name;
  return true;
}

// All walls or floors of a texture group have the same wallpaper or flooring. So the following
// functions describe the whole group in one definition.

void DescribeWall(const std::string& roomId, const RoomWall& wall,
                  std::vector<CustomFurnisherDefinition>& definitions) {
  const std::string id = WallOrFloorGroup{Kind::Wall, wall.TextureGroup}.EngineId();
  const bool isGroupDescribed = TryAddNameToDefinition(definitions, id, wall.Name);
  if (!isGroupDescribed)
    definitions.push_back({roomId, id, wall.Name, "Walls", "Wall textures for: " + wall.Name});
}

void DescribeFloor(const std::string& roomId, const RoomFloor& floor,
                   std::vector<CustomFurnisherDefinition>& definitions) {
  const std::string id = WallOrFloorGroup{Kind::Floor, floor.TextureGroup}.EngineId();
  const bool isGroupDescribed = TryAddNameToDefinition(definitions, id, floor.Name);
  if (!isGroupDescribed)
    definitions.push_back({roomId, id, floor.Name, "Floors", "Floor textures for: " + floor.Name});

  const bool isCheckerboard = floor.TextureSlots >= 2;
  if (!isCheckerboard) return;
  constexpr int kSecondSlot = 1;
  const std::string secondId = WallOrFloorGroup{Kind::Floor, floor.TextureGroup, kSecondSlot}.EngineId();
  // This runs for later floors of the group too, to add their names to the second definition. Two
  // checkerboard floors "Hall" and "Stage" in group 0 give "Hall, Stage" for floor-group-0 and
  // "Hall Alt, Stage" for floor-group-0-alt.
  const bool isSecondFlooringDescribed = TryAddNameToDefinition(definitions, secondId, floor.Name);
  if (!isGroupDescribed && !isSecondFlooringDescribed)
    definitions.push_back(
        {roomId, secondId, floor.Name + " Alt", "Floors", "Second floor textures for: " + floor.Name});
}

}  // namespace

void RoomSurfaces::SetRoomAndGroupOfParts(const StructuralParts& parts, const WallOrFloorGroup& group) const {
  for (const auto& part : parts) {
    part->SetRoomId(RoomId);
    // In the room "main-lobby", the parts of wall group 0 get the id "main-lobby::wall-group-0".
    part->SetIdOfWallOrFloorGroup(RoomId + "::" + group.EngineId());
  }
}

template <class Set>
Set& RoomSurfaces::GetOrCreateMaterialSet(const WallOrFloorGroup& surfaces,
                                          const SurfaceMaterials& defaultMaterials) {
  // The key has no slot, so both floorings of a checkerboard share one set. For a new key, the map
  // inserts a null entry, which is filled below.
  Ref<MaterialSet>& set = materialSets_[{surfaces.kind, surfaces.group}];
  if (!set) {
    auto& added = Self().Add<Set>();
    added.Setup(defaultMaterials);
    set = &added;
  }
  // The cast is valid only if each kind is always requested with the same type: WallMaterialSet
  // for walls and FloorMaterialSet for floors.
  return static_cast<Set&>(*set);
}

void RoomSurfaces::SetupSurfaces(const SurfaceMaterials& defaultMaterials) {
  for (RoomWall& wall : Walls) {
    // Null entries are removed for good before anything else, because the loops over WallParts()
    // and FloorParts() use each part without a check.
    std::erase(wall.WallParts, nullptr);
    const WallOrFloorGroup group{Kind::Wall, wall.TextureGroup};
    SetRoomAndGroupOfParts(wall.WallParts, group);
    auto& wallsWithSameMaterials = GetOrCreateMaterialSet<WallMaterialSet>(group, defaultMaterials);
    wallsWithSameMaterials.Add(wall);
  }
  for (RoomFloor& floor : Floors) {
    std::erase(floor.FloorParts, nullptr);
    const WallOrFloorGroup group{Kind::Floor, floor.TextureGroup};
    SetRoomAndGroupOfParts(floor.FloorParts, group);
    auto& floorsWithSameMaterials = GetOrCreateMaterialSet<FloorMaterialSet>(group, defaultMaterials);
    floorsWithSameMaterials.Add(floor);
  }
  AddFloorColliders();
}

void RoomSurfaces::AddFloorColliders() const {
  for (const auto& part : FloorParts()) {
    SpaceNode& node = part->Self();
    // Layer 0 stands for a floor whose layer was not set. Likewise, a collider that the node
    // already has is kept.
    if (node.layer == 0) node.layer = kFloorLayer;
    if (!node.Get<Collider>()) node.Add<MeshCollider>();
  }
}

StructuralParts RoomSurfaces::WallPartsWhere(const std::function<bool(const RoomWall&)>& isIncluded) const {
  StructuralParts parts;
  for (const RoomWall& wall : Walls) {
    if (isIncluded(wall)) std::ranges::copy(wall.WallParts, std::back_inserter(parts));
  }
  return parts;
}

StructuralParts RoomSurfaces::WallParts() const {
  return WallPartsWhere([](const RoomWall&) { return true; });
}

StructuralParts RoomSurfaces::FloorParts() const {
  StructuralParts parts;
  for (const RoomFloor& floor : Floors) std::ranges::copy(floor.FloorParts, std::back_inserter(parts));
  return parts;
}

Box RoomSurfaces::CalculateBounds() const {
  // Walls with SkipFocusBounds are left out, but floors always count.
  StructuralParts parts = WallPartsWhere([](const RoomWall& wall) { return !wall.SkipFocusBounds; });
  std::ranges::copy(FloorParts(), std::back_inserter(parts));
  return BoundsOf(parts);
}

void RoomSurfaces::SetWallsHidden(bool hidden) const {
  for (const auto& part : WallParts()) part->SetVisible(!hidden);
}

void RoomSurfaces::SetFloorHidden(bool hidden) const {
  for (const auto& part : FloorParts()) part->SetVisible(!hidden);
}

bool RoomSurfaces::CanFurnish(const ObjectDefinition& wallOrFloor) const {
  return wallOrFloor.RoomId == RoomId && WallOrFloorGroup::Parse(wallOrFloor.EngineId);
}

void RoomSurfaces::Furnish(const ObjectDefinition& wallOrFloor, int designIndex, bool skipTransition) {
  const auto surfaces = WallOrFloorGroup::Parse(wallOrFloor.EngineId);
  // The check with contains is needed because operator[] would insert a null set for an unknown
  // group. MaterialsOfWallsAndFloors would then dereference it.
  if (!surfaces || !materialSets_.contains({surfaces->kind, surfaces->group})) return;
  const Ref<MaterialSet> materials = materialSets_[{surfaces->kind, surfaces->group}];
  constexpr int kNoDesign = -1;
  // An object without any placements is treated like the index -1: its surfaces lose their
  // covering.
  const bool becomesBare = designIndex == kNoDesign || wallOrFloor.Placements.empty();
  if (becomesBare) return RemoveWallpaperOrFlooring(*materials, *surfaces, skipTransition);
  LoadAndShowWallpaperOrFlooring(materials, *surfaces, wallOrFloor, designIndex, skipTransition);
}

// This is an ordinary function that returns a coroutine, so loading starts with the call and not
// when the result is awaited. The object is used only before the return and needn't outlive it.
Routine RoomSurfaces::PreloadFurnishing(const ObjectDefinition& wallOrFloor, int designIndex) {
  const auto surfaces = WallOrFloorGroup::Parse(wallOrFloor.EngineId);
  const AssetDefinition* picture = surfaces ? FindPicture(wallOrFloor, designIndex, *surfaces) : nullptr;
  // The callback and the routine share ownership, so a texture that arrives after the end of the
  // wait still finds a valid object. The callback ignores its argument, so a null result ends the
  // wait as well.
  const auto loaded = std::make_shared<WaitForContinue>(kLoadTimeoutSeconds);
  LoadAssetOrNull(picture, &AssetDefinition::LoadTexture, [loaded](const auto&) { loaded->Continue(); });
  return Await(loaded);
}

std::vector<CustomFurnisherDefinition> RoomSurfaces::GetCustomFurnisherDefinitions() const {
  std::vector<CustomFurnisherDefinition> definitions;
  for (const RoomWall& wall : Walls) DescribeWall(RoomId, wall, definitions);
  for (const RoomFloor& floor : Floors) DescribeFloor(RoomId, floor, definitions);
  return definitions;
}

std::vector<MaterialRef> RoomSurfaces::MaterialsOfWallsAndFloors() const {
  std::vector<MaterialRef> materials;
  for (const auto& [id, set] : materialSets_)
    std::ranges::copy(set->Materials, std::back_inserter(materials));
  return materials;
}

Box RoomSurfaces::GetBounds(const ObjectDefinition& wallOrFloor) const {
  if (!CanFurnish(wallOrFloor)) return {};
  // Can be dereferenced without a check, because CanFurnish has already parsed the same id
  // successfully.
  const WallOrFloorGroup surfaces = *WallOrFloorGroup::Parse(wallOrFloor.EngineId);
  if (surfaces.kind == Kind::Floor) return Box::Around(Self().WorldPosition(), kFloorFocusSize);
  if (WallFocus) return Box::Around(*WallFocus, kWallFocusSize);
  // Includes all walls of the group, even those with SkipFocusBounds, since each of them changes
  // its wallpaper.
  return BoundsOf(WallPartsWhere([&](const RoomWall& wall) { return wall.TextureGroup == surfaces.group; }));
}

}  // namespace Vantorel::Museum
