#pragma once

#include "game-bridge/Ids.h"
#include "museum/assets/sheets/BlendMode.h"
#include "museum/data/content/Coordinates.h"

// What stands and walks in the museum. These are values: a changed copy counts once it is stored in the
// RenoDatabase. What shows a record in the scene is kept by the world, under the record's id.
namespace Vantorel::Museum {

// How high a model is above the floor, as far up as hands reach, in rows of places from west to east and from
// south to north.
struct ReliefDefinition {
  static constexpr float kCell = 0.1f, kStep = 0.05f;

  Xy Corner;  // the first place's, from the object
  int Width = 0;
  std::string Heights;  // in steps, "0" for none and then the characters after it
  FIELDS(Corner, Width, Heights)

  // None beside it.
  float HeightAt(Engine::Vec2 place) const;
  // Of the places where it is at least so high.
  std::optional<Engine::Vec2> NearestTo(Engine::Vec2 place, float height) const;
};

// A mesh with its texture.
struct ModelDefinition {
  Museum::ModelId ModelId;
  std::string Name, Type;
  AssetId TextureAssetId, MeshAssetId;
  int ModelGroupId = 0;
  bool MainModel = false;
  bool QuestReward = false;  // marked in the furniture dialog until the player has seen it
  ReliefDefinition Relief;
  FIELDS(ModelId, Name, Type, TextureAssetId, MeshAssetId, ModelGroupId, MainModel, QuestReward, Relief)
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

  // As the save has it.
  bool IsUnlocked() const;
  void Unlock() const;
};

// A named point for characters and the camera.
struct WaypointDefinition {
  Museum::WaypointId WaypointId;
  std::string RoomId, Name;
  Xyz Position;  // from the parent object, if there is one
  Rgba Color;
  Museum::ObjectId ParentObjectId;
  bool IsDefaultObjectWaypoint = false;
  FIELDS(WaypointId, RoomId, Name, Position, Color, ParentObjectId, IsDefaultObjectWaypoint)

  bool IsChild() const { return ParentObjectId > 0; }

  // Spare: nothing calls these at present; see RenoDatabase.
  Engine::Vec3 GlobalPosition() const;
  void SetGlobalPosition(const Engine::Vec3& position);
};

// One of the looks of an object.
struct PlacementDefinition {
  std::string Name;
  int PlacementIndex = 0;           // its place in the object's list
  Museum::PlacementId PlacementId;  // stays the same when that list changes
  Museum::ModelId ModelId;
  Xyz Offset;
  std::string Transition, Animation;
  bool Selectable = false;  // while the object looks like this, the player can change it
  bool Walkable = false;
  int NavShape = 0;
  Xy NavScale;
  Museum::BlendMode BlendMode = BlendMode::AlphaBlend;
  int DrawOrder = 0;
  Xy TextureRepeat, TextureOffset;
  Museum::ObjectId ObjectId;
  FIELDS(Name, PlacementIndex, PlacementId, ModelId, Offset, Transition, Animation, Selectable, Walkable,
         NavShape, NavScale, BlendMode, DrawOrder, TextureRepeat, TextureOffset, ObjectId)
};

// Something in a room that can be furnished.
struct ObjectDefinition {
  Museum::ObjectId ObjectId;
  std::string RoomId;
  std::string EngineId;  // the part of the building that it stands for; blank for furniture
  std::string Name;
  Xyz Position;
  std::vector<PlacementDefinition> Placements;
  std::vector<WaypointId> ObjectWaypointIds;
  int CurrentPlacementIndex = 0;
  FIELDS(ObjectId, RoomId, EngineId, Name, Position, Placements, ObjectWaypointIds, CurrentPlacementIndex)

  bool IsEngineObject() const;
  std::string NamespacedEngineId() const { return RoomId + "::" + EngineId; }

  // Both give none when there is no such placement.
  const PlacementDefinition* PlacementAt(int index) const;
  const PlacementDefinition* TryGetPlacementById(PlacementId placementId) const;
  // -1 when there is none, and for -1.
  int GetPlacementIndexFromPlacementId(PlacementId placementId) const;
  int GetClampedIndex(int index) const;
  void UpdatePlacementIndices();
};

struct ObjectGroupDefinition {
  Museum::ObjectGroupId ObjectGroupId;
  std::string Name;
  std::vector<ObjectId> ObjectIds;
  bool IsUpgradeGroup = false;  // its objects change their looks together; set at launch
  FIELDS(ObjectGroupId, Name, ObjectIds, IsUpgradeGroup)
};

// One of a character's portraits.
struct DialogueSlideState {
  int StateId = 0;
  std::string Name;
  Museum::AssetId AssetId;
  // Laid over it while she blinks and talks, as PortraitSide::Parts: none if she doesn't.
  std::vector<Museum::AssetId> PartAssetIds;
  FIELDS(StateId, Name, AssetId, PartAssetIds)
};

struct CharacterAnimationDefinition {
  int AnimationId = 0;
  std::string Name;
  FIELDS(AnimationId, Name)
};

struct CharacterDefinition {
  // The camera starts on her, and comes back to her.
  static constexpr Museum::CharacterId kMainCharacterId = 57;

  Museum::CharacterId CharacterId;
  std::string Name;
  std::string EngineId;  // names her template, and her on the bridge
  std::string Bio;
  std::vector<DialogueSlideState> DialogueSlideStates;
  std::vector<CharacterAnimationDefinition> Animations;
  FIELDS(CharacterId, Name, EngineId, Bio, DialogueSlideStates, Animations)
};

}  // namespace Vantorel::Museum
