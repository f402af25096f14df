/*
 * Plain data without behaviour. Each struct repeats its members in FIELDS, so a new member has to
 * be added there as well. The list types wrap a single vector, which gives the list a name of its
 * own in the record.
 */
#pragma once

#include "museum/scripting/methods/ToolingExport.h"
#include "museum/world/furnishing/CustomFurnisher.h"

// The records that ToolingExporter writes for the content tool. They describe the museum.
namespace Vantorel::Tooling {

struct ScopesClass {
  std::vector<Museum::MethodScopeDescriptor> Scopes;
  FIELDS(Scopes)
};
using VariablesScopeClass = ScopesClass;

struct VariableDefinition {
  std::string EngineId, Type;
  bool IsArray = false;
  FIELDS(EngineId, Type, IsArray)
};

struct VariableList {
  std::vector<VariableDefinition> Variables;
  FIELDS(Variables)
};

struct RoomDefExport {
  std::string Id, Name;
  Engine::Vec3 WorldCoordinate{0};
  FIELDS(Id, Name, WorldCoordinate)
};

struct RoomsClass {
  std::vector<RoomDefExport> Rooms;
  FIELDS(Rooms)
};

struct EngineObjectsClass {
  std::vector<Museum::CustomFurnisherDefinition> EngineObjects;
  FIELDS(EngineObjects)
};

// Refers to its room and its model by id strings instead of pointers, so the record doesn't depend
// on the lifetime of either. IsAnimation and IsTransition are independent flags: the struct itself
// allows both or neither to be set.
struct AnimationForExport {
  std::string EngineId, Name;
  float Duration = 0;
  bool Looping = false;
  std::string Description;
  bool IsAnimation = false, IsTransition = false;
  std::string RoomEngineId, ModelEngineId;
  FIELDS(EngineId, Name, Duration, Looping, Description, IsAnimation, IsTransition, RoomEngineId,
         ModelEngineId)
};

struct AnimationsClass {
  std::vector<AnimationForExport> Animations;
  FIELDS(Animations)
};

// Both lists may be empty, which is also their initial state.
struct PropDef {
  std::string Name;
  std::vector<std::string> EnableCharacterProperties, BindToAnimations;
  bool HasLookTarget = false;
  FIELDS(Name, EnableCharacterProperties, BindToAnimations, HasLookTarget)
};

struct PropContainer {
  std::vector<PropDef> Props;
  FIELDS(Props)
};

}  // namespace Vantorel::Tooling
