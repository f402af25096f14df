#pragma once

#include "game-bridge/Ids.h"
#include "museum/assets/sheets/BlendMode.h"
#include "museum/data/content/Coordinates.h"

// The records of furniture, waypoints and characters. To change one, store a changed copy in the
// RenoDatabase. The visible objects that belong to the records are in museum/world.
namespace Vantorel::Museum {

// A height map of a model, by which characters find a place for their hands. It consists of square cells, in
// rows from west to east; the first row is in the south. Parts above the reach of hands are left out, unless
// the model hangs on a wall.
struct ModelHeightMap {
  static constexpr float kCellSize = 0.1f, kHeightStep = 0.05f;

  Xy Corner;  // south-west corner of the first cell, relative to the object
  int Width = 0;
  // The height of each cell as one character: "0" is the floor, "1" is one kHeightStep above it, and so on.
  // Greater heights use the characters that follow "9" in the ASCII table: ":" is ten steps, and ";" is
  // eleven.
  std::string Heights;
  FIELDS(Corner, Width, Heights)

  // Returns 0 outside of the map.
  float HeightAt(Engine::Vec2 place) const;
  // Returns the point nearest to `position` at which the model is at least `minHeight` high, according to
  // this map. Returns nullopt if there is no such point.
  std::optional<Engine::Vec2> NearestPointOfMinHeight(Engine::Vec2 position, float minHeight) const;
};

// A mesh with its texture.
struct ModelDefinition {
  Museum::ModelId ModelId;
  std::string Name, Type;
  AssetId TextureAssetId, MeshAssetId;
  int ModelGroupId = 0;
  bool MainModel = false;
  bool QuestReward = false;  // the player must win this model before it can be used
  ModelHeightMap Relief;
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

  // Returns whether the player has bought the group, according to the save.
  bool IsUnlocked() const;
  void Unlock() const;
};

// A named point to which characters can go, or at which the camera can look.
struct WaypointDefinition {
  Museum::WaypointId WaypointId;
  std::string RoomId, Name;
  Xyz Position;  // relative to the parent object, if there is one
  Rgba Color;
  Museum::ObjectId ParentObjectId;
  bool IsDefaultObjectWaypoint = false;
  FIELDS(WaypointId, RoomId, Name, Position, Color, ParentObjectId, IsDefaultObjectWaypoint)

  bool IsChild() const { return ParentObjectId > 0; }

  // Spare: not called by the game, but code outside this repository may use these functions.
  Engine::Vec3 GlobalPosition() const;
  void SetGlobalPosition(const Engine::Vec3& position);
};

// One of the designs of an object, such as a broken table or a marble table.
struct PlacementDefinition {
  std::string Name;
  int PlacementIndex = 0;           // index in ObjectDefinition::Placements
  Museum::PlacementId PlacementId;  // stays the same when designs are added or removed
  Museum::ModelId ModelId;
  Xyz Offset;
  std::string Transition, Animation;
  bool Selectable = false;  // the player can choose this design, and can replace it later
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

// A piece of furniture or a part of the building, such as a floor.
struct ObjectDefinition {
  Museum::ObjectId ObjectId;
  std::string RoomId;
  std::string EngineId;  // names the part of the building; blank for furniture
  std::string Name;
  Xyz Position;
  std::vector<PlacementDefinition> Placements;
  std::vector<WaypointId> ObjectWaypointIds;
  int CurrentPlacementIndex = 0;
  FIELDS(ObjectId, RoomId, EngineId, Name, Position, Placements, ObjectWaypointIds, CurrentPlacementIndex)

  bool IsEngineObject() const;
  std::string NamespacedEngineId() const { return RoomId + "::" + EngineId; }

  // These return null if there is no such design.
  const PlacementDefinition* TryGetPlacementByIndex(int index) const;
  const PlacementDefinition* TryGetPlacementById(PlacementId designId) const;
  // Returns -1 if there is no such design, and always for the id -1, which means "no design".
  int GetPlacementIndexFromPlacementId(PlacementId designId) const;
  int GetClampedIndex(int designIndex) const;
  void UpdatePlacementIndices();
};

struct ObjectGroupDefinition {
  Museum::ObjectGroupId ObjectGroupId;
  std::string Name;
  std::vector<ObjectId> ObjectIds;
  // True if the player changes the design of all objects together. Set at launch.
  bool IsUpgradeGroup = false;
  FIELDS(ObjectGroupId, Name, ObjectIds, IsUpgradeGroup)
};

// One of a character's portraits on the dialogue screen.
struct DialogueSlideState {
  int StateId = 0;
  std::string Name;
  Museum::AssetId AssetId;
  // Pictures that are drawn over the portrait while the character blinks and talks, in the order of
  // PortraitSide::Parts. Empty if the face doesn't move.
  std::vector<Museum::AssetId> PartAssetIds;
  FIELDS(StateId, Name, AssetId, PartAssetIds)
};

struct CharacterAnimationDefinition {
  int AnimationId = 0;
  std::string Name;
  FIELDS(AnimationId, Name)
};

struct CharacterDefinition {
  // The main character. The camera shows this character's surroundings after a save was loaded, and usually
  // also after a script has let the player choose furniture.
  static constexpr Museum::CharacterId kMainCharacterId = 57;

  Museum::CharacterId CharacterId;
  std::string Name;
  // A second id, which is a text such as "gardener". It identifies the character in CharacterDataDefinition
  // and in the hidden-object game.
  std::string EngineId;
  std::string Bio;
  std::vector<DialogueSlideState> DialogueSlideStates;
  std::vector<CharacterAnimationDefinition> Animations;
  FIELDS(CharacterId, Name, EngineId, Bio, DialogueSlideStates, Animations)
};

}  // namespace Vantorel::Museum
