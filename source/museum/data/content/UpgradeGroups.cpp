#include "museum/data/content/UpgradeGroups.h"

#include "museum/data/content/RenoDatabase.h"

namespace Vantorel::Museum {

namespace {

void MarkAsUpgradeGroup(ObjectGroupId groupId) {
  const auto* found = RenoDatabase::ObjectGroupDefinition(groupId, "Initialising upgrade groups");
  if (!found) return;
  ObjectGroupDefinition group = *found;
  group.IsUpgradeGroup = true;
  RenoDatabase::Store(std::move(group));
}

std::optional<ObjectGroupId> FindGroupId(const ActionCallDefinition& call,
                                         const ArgumentDefinition& argument) {
  const auto value = std::ranges::find(call.Arguments.rbegin(), call.Arguments.rend(), argument.ArgumentId,
                                       &ArgumentValue::ArgumentId);
  if (value == call.Arguments.rend()) return std::nullopt;
  try {
    return ObjectGroupId(value->IntValue());
  } catch (const std::invalid_argument&) {
    return std::nullopt;
  }
}

void MarkGroupsInCall(const ActionCallDefinition& call, const ActionMetadata& action) {
  for (const ArgumentDefinition& argument : action.Arguments) {
    if (argument.Name != "group") continue;
    if (const auto group = FindGroupId(call, argument)) {
      MarkAsUpgradeGroup(*group);
    } else {
      Engine::ReportError("Invalid group ID passed into selection choices");
    }
  }
}

}  // namespace

void FindUpgradeGroups(const std::vector<ObjectGroupId>& groupsFromSettings) {
  std::ranges::for_each(groupsFromSettings, MarkAsUpgradeGroup);

  const auto actions = RenoDatabase::AllActionMetadatas();
  const auto letsPlayerChooseLookOfGroup = [](const ActionMetadata& action) {
    return action.EngineScope == "ObjectGroup" && action.EngineId == "ShowPlacementChoices";
  };
  const auto lookChoice = std::ranges::find_if(actions, letsPlayerChooseLookOfGroup);
  if (lookChoice == actions.end() || lookChoice->ActionId == 0) {
    Engine::ReportError("Could not find group upgrade action!");
    return;
  }
  for (const ActionCallDefinition& call : RenoDatabase::AllActionCallDefinitions()) {
    if (call.ActionId == lookChoice->ActionId) MarkGroupsInCall(call, *lookChoice);
  }
}

}  // namespace Vantorel::Museum
