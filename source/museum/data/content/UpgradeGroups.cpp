/*
 * Sets IsUpgradeGroup on object groups from two sources: first the ids that the caller gives, then
 * the ids that scripts pass to one particular action. That action is found by its scope and engine
 * id, and the calls of it are searched for their "group" argument. The groups, actions and calls
 * must already be in the RenoDatabase, because this code only reads them and stores changed copies
 * of groups.
 */
#include "museum/data/content/UpgradeGroups.h"

#include "museum/data/content/RenoDatabase.h"

namespace Vantorel::Museum {

namespace {

// An unknown id changes nothing. Marking a group twice has the same result as once, so a group may
// occur in both sources.
void MarkAsUpgradeGroup(ObjectGroupId groupId) {
  const auto* found = RenoDatabase::ObjectGroupDefinition(groupId, "Initialising upgrade groups");
  if (!found) return;
  ObjectGroupDefinition group = *found;
  group.IsUpgradeGroup = true;
  RenoDatabase::Store(std::move(group));
}

std::optional<ObjectGroupId> FindGroupId(const ActionCallDefinition& call,
                                         const ArgumentDefinition& argument) {
  // The search runs backwards, so the last value wins if an argument id occurs twice: 4 followed
  // by 9 gives 9.
  const auto value = std::ranges::find(call.Arguments.rbegin(), call.Arguments.rend(), argument.ArgumentId,
                                       &ArgumentValue::ArgumentId);
  if (value == call.Arguments.rend()) return std::nullopt;
  try {
    return ObjectGroupId(value->IntValue());
  } catch (const std::invalid_argument&) {
    // Text that is not a number is handled like a missing argument, so that one bad call is
    // reported and the others are still processed.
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

// Returns the action with which scripts let the player choose the design of a group.
std::optional<ActionMetadata> FindActionForChoosingDesignOfGroup() {
  for (const ActionMetadata& action : RenoDatabase::AllActionMetadatas()) {
    if (action.EngineScope == "ObjectGroup" && action.EngineId == "ShowPlacementChoices") return action;
  }
  return std::nullopt;
}

}  // namespace

void FindUpgradeGroups(const std::vector<ObjectGroupId>& groupsFromSettings) {
  std::ranges::for_each(groupsFromSettings, MarkAsUpgradeGroup);
  const auto actionForChoosing = FindActionForChoosingDesignOfGroup();
  // 0 is the default ActionId of a call as well, so searching for it would match calls that name
  // no action. The groups from the settings are already marked here and stay marked.
  if (!actionForChoosing || actionForChoosing->ActionId == 0) {
    Engine::ReportError("Could not find group upgrade action!");
    return;
  }
  for (const ActionCallDefinition& call : RenoDatabase::AllActionCallDefinitions()) {
    if (call.ActionId == actionForChoosing->ActionId) MarkGroupsInCall(call, *actionForChoosing);
  }
}

}  // namespace Vantorel::Museum
