#pragma once

#include "museum/assets/sheets/BlendMode.h"
#include "museum/data/content/Coordinates.h"

// What stands and walks in the museum. These are values: a changed copy counts once it is stored in the
// RenoDatabase. What shows a record in the scene is kept by the world, under the record's id.
namespace Vantorel::Museum {

// A mesh with its texture.
struct ModelDefinition {
  int ModelId = 0;
  std::string Name, Type;
  int TextureAssetId = 0, MeshAssetId = 0;
  int ModelGroupId = 0;
  bool MainModel = false;
  bool QuestReward = false;  // marked in the furniture dialog until the player has seen it
  FIELDS(ModelId, Name, Type, TextureAssetId, MeshAssetId, ModelGroupId, MainModel, QuestReward)
};

enum class PremiumModelCurrencyType { QuestReward, Coins };
ENUM_NAMES(PremiumModelCurrencyType, QuestReward, Coins)

// Premium models that are sold together.
struct ModelGroupDefinition {
  int GroupId = 0;
  std::string Name;
  PremiumModelCurrencyType Currency = PremiumModelCurrencyType::QuestReward;
  int Price = 0;
  FIELDS(GroupId, Name, Currency, Price)

  bool IsUnlocked() const;
  void Unlock() const;
};

// A named point for characters and the camera.
struct WaypointDefinition {
  int WaypointId = 0;
  std::string RoomId, Name;
  Xyz Position;  // from the parent object, if there is one
  Rgba Color;
  int ParentObjectId = 0;
  bool IsDefaultObjectWaypoint = false;
  FIELDS(WaypointId, RoomId, Name, Position, Color, ParentObjectId, IsDefaultObjectWaypoint)

  bool IsChild() const { return ParentObjectId > 0; }
  Engine::Vec3 GlobalPosition() const;
  void SetGlobalPosition(Engine::Vec3 position);
};

// One of the looks of an object.
struct PlacementDefinition {
  std::string Name;
  int PlacementIndex = 0;  // its place in the object's list
  int PlacementId = 0;     // stays the same when that list changes
  int ModelId = 0;
  Xyz Offset;
  std::string Transition, Animation;
  bool Selectable = false;  // while the object looks like this, the player can change it
  bool Walkable = false;
  int NavShape = 0;
  Xy NavScale;
  Museum::BlendMode BlendMode = BlendMode::AlphaBlend;
  int DrawOrder = 0;
  Xy TextureRepeat, TextureOffset;
  int ObjectId = 0;
  FIELDS(Name, PlacementIndex, PlacementId, ModelId, Offset, Transition, Animation, Selectable, Walkable,
         NavShape, NavScale, BlendMode, DrawOrder, TextureRepeat, TextureOffset, ObjectId)
};

struct ObjectGroupDefinition;

// Something in a room that can be furnished.
struct ObjectDefinition {
  int ObjectId = 0;
  std::string RoomId;
  std::string EngineId;  // the part of the building that it stands for; blank for furniture
  std::string Name;
  Xyz Position;
  std::vector<PlacementDefinition> Placements;
  std::vector<int> ObjectWaypointIds;
  int CurrentPlacementIndex = 0;
  FIELDS(ObjectId, RoomId, EngineId, Name, Position, Placements, ObjectWaypointIds, CurrentPlacementIndex)

  bool IsEngineObject() const;
  std::string NamespacedEngineId() const { return RoomId + "::" + EngineId; }

  // Both give none when there is no such placement.
  const PlacementDefinition* PlacementAt(int index) const;
  const PlacementDefinition* TryGetPlacementById(int placementId) const;
  // -1 when there is none, and for -1.
  int GetPlacementIndexFromPlacementId(int placementId) const;
  int GetClampedIndex(int index) const;
  void UpdatePlacementIndices();

  // The first upgrade group that it belongs to; none while its look is not one that the player can change.
  const ObjectGroupDefinition* UpgradeGroup() const;
  // Those that name this object as their parent.
  std::vector<WaypointDefinition> GetUnsetWaypoints() const;
};

struct ObjectGroupDefinition {
  int ObjectGroupId = 0;
  std::string Name;
  std::vector<int> ObjectIds;
  bool IsUpgradeGroup = false;  // its objects change their looks together; set at launch
  FIELDS(ObjectGroupId, Name, ObjectIds, IsUpgradeGroup)
};

// One of a character's portraits.
struct DialogueSlideState {
  int StateId = 0;
  std::string Name;
  int AssetId = 0;
  FIELDS(StateId, Name, AssetId)
};

struct CharacterAnimationDefinition {
  int AnimationId = 0;
  std::string Name;
  FIELDS(AnimationId, Name)
};

struct CharacterDefinition {
  // The camera starts on her, and comes back to her.
  static constexpr int kMainCharacterId = 57;

  int CharacterId = 0;
  std::string Name;
  std::string EngineId;  // names her template, and her on the bridge
  std::string Bio;
  std::vector<DialogueSlideState> DialogueSlideStates;
  std::vector<CharacterAnimationDefinition> Animations;
  FIELDS(CharacterId, Name, EngineId, Bio, DialogueSlideStates, Animations)
};

}  // namespace Vantorel::Museum
