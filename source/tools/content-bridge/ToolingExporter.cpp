/*
 * Collects what the content tool needs to know about the game and writes it as JSON files.
 * ExportRecordsForContentTool first builds all records in memory and then writes them one after
 * the other. The script variables are described once and used twice, as a plain list and as
 * conditions. Rooms, animations, walls and floors come from the museum's systems. Props, and the
 * skins and animations of characters, are read from temporary copies of templates, which are
 * placed under this component and destroyed again.
 */
#include "tools/content-bridge/ToolingExporter.h"

#include "engine/files/Files.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/scripting/SequenceExecutor.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/WorldCharacterManager.h"
#include "museum/world/characters/acting/StateBehaviours.h"
#include "museum/world/characters/props/PropDefinition.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "utils/Parsing.h"

namespace Vantorel::Tooling {

using namespace Engine;
using namespace Museum;

namespace {

RoomsClass DescribeRooms(MuseumBuildingManager& building) {
  RoomsClass rooms;
  for (const auto& room : building.AllRooms())
    rooms.Rooms.push_back({room->RoomId, room->RoomName, room->Self().WorldPosition()});
  return rooms;
}

AnimationsClass DescribeAnimations(const MuseumFurnisher& furnisher) {
  AnimationsClass animations;
  for (const PlacementAnimationDefinition& animation : furnisher.Animations) {
    // The values are matched to the record by position, so their order must follow the record's
    // declaration.
    animations.Animations.push_back({animation.name, animation.DisplayName(), animation.Duration(),
                                     animation.Looping(), animation.Description, animation.IsAnimation,
                                     animation.IsTransition, animation.RoomIdFilter,
                                     animation.ModelNameFilter});
  }
  return animations;
}

EngineObjectsClass DescribeWallsAndFloors(MuseumFurnisher& furnisher) {
  return {furnisher.GetAllCustomFurnishers()};
}

// All variables are stored as text, so the type is derived from the current value.
const char* DetectType(const std::string& value) {
  // Only these exact lower-case texts count as boolean.
  if (value == "true" || value == "false") return "boolean";
  // For example, "12" gives "int" and "Anna" gives "string". The type can differ between two
  // exports if the value has changed in between.
  return Zelbrook::Utils::Parsing::TryParse<int>(value) ? "int" : "string";
}

// The methods that scripts can call. They are grouped in scopes, such as "Camera".
Json DescribeScriptMethods() {
  return ToJson(ScopesClass{SequenceExecutor::GetImplementedMethods()});
}

Json DescribeScriptEnums() {
  // ToDescriptorJson requires this second argument, but only its return value is exported.
  std::string unusedToolingScript;
  return ToJson(EnumDescriptor::ToDescriptorJson(EnumDescriptor::ScriptingEnums(), unusedToolingScript));
}

Json DescribeConditionsOnVariables(const VariableList& variables) {
  // This must be a named variable, because its address is passed on and has to stay valid during
  // DescribeMethodGroups.
  const ScriptableMethodScope conditions = ToolingExporter::VariablesScope(variables.Variables);
  return ToJson(VariablesScopeClass{DescribeMethodGroups(std::array{&conditions})});
}

}  // namespace

bool ToolingExporter::ExportRecordsForContentTool(const MuseumSystems& museum,
                                                  const std::filesystem::path& outputFolder) {
  // Described once, so that the list and the conditions made from it agree on names and types.
  const VariableList variables = DescribeScriptVariables();
  const std::pair<const char*, Json> files[]{
      {"scopes.json", DescribeScriptMethods()},
      {"enums.json", DescribeScriptEnums()},
      {"variables.json", ToJson(variables)},
      {"variable-scopes.json", DescribeConditionsOnVariables(variables)},
      {"rooms.json", ToJson(DescribeRooms(*museum.BuildingManager))},
      {"engine-objects.json", ToJson(DescribeWallsAndFloors(*museum.Furnisher))},
      {"animations.json", ToJson(DescribeAnimations(*museum.Furnisher))},
      {"props.json", ToJson(DescribePropsHeldByCharacters())},
      {"characters.json", ToJson(DescribeCharacters(*museum.CharacterManager))}};
  // all_of stops at the first file that can't be written. If that is "rooms.json", the four files
  // before it have been written and the four after it are not attempted.
  return std::ranges::all_of(
      files, [&](const auto& file) { return WriteFile(outputFolder / file.first, file.second.dump(2)); });
}

ScriptableMethodScope ToolingExporter::VariablesScope(
    const std::vector<VariableDefinition>& variablesToDescribeAsMethods) {
  std::vector<MethodDescriptor> conditions;
  for (const VariableDefinition& variable : variablesToDescribeAsMethods) {
    // An "int" variable "Coins" becomes a method "Coins" with two arguments: an operator, and a
    // value of type "int". For a list, the operator is marked with ForArray, while the value keeps
    // the type of a single element.
    conditions.push_back({.Name = variable.EngineId,
                          .MethodId = variable.EngineId,
                          .Arguments = {{.Name = "Operator",
                                         .EngineId = "Operator",
                                         .Type = "ConditionalOperator",
                                         .ForArray = variable.IsArray},
                                        {.Name = "Value", .EngineId = "value", .Type = variable.Type}}});
  }
  return {"", "The engine variable scopes", std::move(conditions)};
}

VariableList ToolingExporter::DescribeScriptVariables() const {
  VariableList list;
  for (const std::string& name : GlobalVariables::GetKeys())
    list.Variables.push_back({name, DetectType(GlobalVariables::GetString(name))});
  // DetectType has no result for lists, so they are named in a field. They get the type of their
  // elements, and the last value marks them as arrays.
  for (const std::string& name : Lists) list.Variables.push_back({name, "int", true});
  return list;
}

PropContainer ToolingExporter::DescribePropsHeldByCharacters() {
  // The props are components inside the template, so a copy is made under this component to search
  // through its children.
  Node& temporaryProps = PropsContainerPrefab->Copy(Self());
  std::vector<PropDefinition*> props;
  temporaryProps.GetAllInChildren(props);
  PropContainer container;
  for (const PropDefinition* prop : props) {
    // The record only says whether there is a look target, not which one it is.
    container.Props.push_back({.Name = prop->PropName,
                               .EnableCharacterProperties = prop->EnableCharacterProperties,
                               .BindToAnimations = prop->BindToAnimations,
                               .HasLookTarget = static_cast<bool>(prop->LookTarget)});
  }
  // The pointers in `props` lead into the copy, so it can be destroyed only after the loop has
  // read them.
  temporaryProps.Destroy();
  return container;
}

CharacterListContainer ToolingExporter::DescribeCharacters(const WorldCharacterManager& characters) {
  CharacterListContainer descriptions;
  for (const CharacterDataDefinition& character : characters.CharacterDataDefinitions) {
    CharacterListContainer::CharacterData data{character.EngineId, character.DefaultName,
                                               character.IsPlaceholder()};
    // Skins and animation triggers belong to the character's template, not to its data definition,
    // so each character is copied for a moment to read them.
    auto& temporaryCharacter = Template::Load(character.CharacterTemplate)->Copy<CharacterInstance>(Self());
    for (const auto& skin : temporaryCharacter.Skins) data.Skins.push_back(skin.Name);
    std::vector<CharacterAnimationStateTrigger*> animationTriggers;
    temporaryCharacter.Self().GetAllInChildren(animationTriggers);
    // An id is added for each trigger, so it appears repeatedly if several triggers share an
    // animation.
    for (const auto* trigger : animationTriggers) data.Animations.push_back(trigger->Animation.AnimationId);
    // Done within the loop, so that the copies of different characters don't exist side by side
    // longer than needed.
    temporaryCharacter.Self().Destroy();
    descriptions.Characters.push_back(std::move(data));
  }
  return descriptions;
}

}  // namespace Vantorel::Tooling
