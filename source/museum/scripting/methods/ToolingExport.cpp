/*
 * Describes the script methods and the enums they use as plain records for external tools.
 * DescribeMethodGroups flattens the method groups, and ScriptingEnums pairs the members of each
 * enum with texts for people. ToDescriptorJson takes such enum descriptions and produces both the
 * records and lines of script that assign the same values as JSON. The pairing goes by position,
 * so the order of the texts has to follow the order of the enum members.
 */
#include "museum/scripting/methods/ToolingExport.h"

#include "museum/assets/sheets/BlendMode.h"
#include "museum/scripting/methods/ScriptingEnums.h"

namespace Vantorel::Museum {
namespace {

struct MemberText {
  std::string humanName, description;
};

const MemberText& TextAt(size_t index, const std::vector<MemberText>& texts) {
  // Describe asks for the indices 0, 1, 2 and so on, so a list that is too short is caught exactly
  // when the index equals its size, before anything is read past the end.
  if (index == texts.size()) throw std::logic_error("Enum doesn't contain descriptors for all values");
  return texts[index];
}

struct EnumToolingValue {
  int id = 0;
  std::string name, description;
  FIELDS(id, name, description)
};

template <class Enum>
EnumDescriptor Describe(std::string name, const std::vector<MemberText>& textsInMemberOrder) {
  EnumDescriptor described{std::move(name)};
  VisitEnum(Enum{}, [&](const char* member, Enum value) {
    // The number of values stored so far is the position of the current member. For
    // UpgradeZoomInType, FitAllObjects comes when one value is stored, so it gets the text at
    // index 1, "Fit All Objects".
    const auto& [humanName, description] = TextAt(described.Values.size(), textsInMemberOrder);
    described.Values.push_back({static_cast<int>(value), member, humanName, description});
  });
  return described;
}

}  // namespace

std::vector<MethodScopeDescriptor> DescribeMethodGroups(ScriptMethodGroups methodGroups) {
  std::vector<MethodScopeDescriptor> described;
  for (const ScriptableMethodScope* scope : methodGroups) {
    described.push_back({scope->Scope, scope->ScopeDescription});
    for (const MethodDescriptor& method : scope->Methods) {
      // back() is the group added just above, so the methods land in their own group. Deprecated
      // methods are listed too, with their flag, and a group without methods still has an entry.
      described.back().Methods.push_back({method.Deprecated, method.Name, scope->Scope, method.MethodId,
                                          method.Description, method.Arguments});
    }
  }
  return described;
}

std::vector<EnumDescriptor::EnumJsonDescriptor> EnumDescriptor::ToDescriptorJson(
    std::span<const EnumDescriptor> enums, std::string& toolingScript) {
  std::vector<EnumJsonDescriptor> described;
  for (const auto& [name, values] : enums) {
    std::vector<EnumToolingValue> tooling;
    // The tooling entries carry the readable name and leave out the name of the member in the
    // code, which remains available in `values`.
    for (const EnumJsonValue& value : values)
      tooling.push_back({value.Value, value.HumanName, value.Description});
    described.push_back({name, values, Engine::ToJson(tooling).dump()});
    // Appends to the caller's text without clearing it. The name "BlendMode" gives a line that
    // starts with "this.blendModeObjects = ". std::tolower returns an int, so without {:c} a
    // number would be written in place of the letter. An empty name makes at(0) throw.
    toolingScript += fmt::format("this.{:c}{}Objects = {};\n", std::tolower(name.at(0)), name.substr(1),
                                 described.back().ToolingDefinition);
  }
  return described;
}

// When a member is added to one of these enums, its text must be inserted at the same position. A
// missing text throws std::logic_error, but two swapped texts go unnoticed and label the wrong
// members.
std::vector<EnumDescriptor> EnumDescriptor::ScriptingEnums() {
  return {
      Describe<BlendMode>("BlendMode", {{"Alpha Blend", "Alpha-blended (transparent)"},
                                        {"Opaque", "Opaque"},
                                        {"Multiply", "Multiply Blend"},
                                        {"Additive", "Additive Blend"}}),
      Describe<UpgradeZoomInType>(
          "UpgradeZoomInType", {{"Disabled", "Disabled (no camera movement pre-upgrade)"},
                                {"Fit All Objects", "Fit all objects that are being upgraded into the view"},
                                {"Focus First Object", "Focus on the first object in the upgrade group"}}),
      Describe<UpgradeZoomOutType>(
          "UpgradeZoomOutType",
          {{"Disabled", "Disabled (no camera movement post-upgrade)"},
           {"Restore Previous", "Restore the camera position/zoom level from before the upgrade"},
           {"Pan To Character", "Pan and zoom on the main character"},
           {"Fit Upgrades And Character", "Fit all upgraded objects and the main character in the view"}}),
      Describe<CharacterVisibility>("CharacterVisibility",
                                    {{"Main Character Only", "Only the main character will be visible"},
                                     {"All Visible", "All characters will be visible"},
                                     {"All Hidden", "All characters will be hidden"}}),
      Describe<ConditionalOperator>("ConditionalOperator", {{"=", "Equal To"},
                                                            {">", "Greater Than"},
                                                            {"<", "Less Than"},
                                                            {"!=", "Not Equal To"},
                                                            {"Contains", "Contains"},
                                                            {"Does Not Contain", "Does Not Contain"},
                                                            {"Is True", "Boolean true check"},
                                                            {"Is False", "Boolean false check"}})};
}

}  // namespace Vantorel::Museum
