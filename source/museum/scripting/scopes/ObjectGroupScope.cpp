/*
 * Builds the script scope "ObjectGroup", whose methods step, set, shift or offer a choice of the
 * design of the objects in a group. Each method pairs a routine, which can take time, with an
 * immediate function that does the same kind of change without waiting. Both first look up the
 * group named in the call and change nothing if there is none. For the index methods, an
 * IndexSelector given as a template argument then decides the index for each member, so one pair
 * of functions serves three table rows. ShowPlacementChoices turns the members into a DesignChoice
 * instead.
 */
#include "museum/data/content/RenoDatabase.h"
#include "museum/scripting/scopes/DesignMethods.h"
#include "museum/scripting/scopes/Scopes.h"

namespace Vantorel::Museum {
namespace {

using Engine::Routine;
using namespace DesignMethods;

// Can return null, so callers must check the result. The selector is compared with NextDesignIndex
// only to word the message and has no influence on which group is found.
const ObjectGroupDefinition* GroupOf(const MethodCall& call, IndexSelector selectIndex) {
  return RenoDatabase::ObjectGroupDefinition(
      call.Get<ObjectGroupId>("group"),
      fmt::format("Referenced when trying to {} the placement on this group from method call (see data)",
                  selectIndex == NextDesignIndex ? "increment" : "set"),
      call);
}

// Takes the call by value, so that the coroutine owns its copy. A reference could dangle once the
// routine has been suspended.
template <IndexSelector selectIndex>
Routine ChangeDesign(MethodCall call) {
  const auto* group = GroupOf(call, selectIndex);
  if (!group) co_return;
  // The table below states this default a second time, as the text "0.15", so a change of the
  // constant must be repeated there.
  const float delay = call.Get("objectAnimationDelay", Placing::kSecondsBetweenObjects);
  // Binding the call leaves a function that needs only the object, which is asked for an index per
  // member. The result is a time in seconds, and the routine stays unfinished for that long.
  co_await Engine::Seconds{Placing::ChangeObjectDesignsOneByOne(Placing::MembersOf(*group),
                                                                std::bind_front(selectIndex, call), delay)};
}

template <IndexSelector selectIndex>
void ChangeDesignImmediate(const MethodCall& call) {
  if (const auto* group = GroupOf(call, selectIndex))
    Placing::ChangeObjectDesignsAtOnce(Placing::MembersOf(*group), std::bind_front(selectIndex, call));
}

DesignChoice ChoiceFor(const MethodCall& call) {
  const auto* group = RenoDatabase::ObjectGroupDefinition(
      call.Get<ObjectGroupId>("group"),
      "Happened when trying to call ShowPlacementChoices for this group from an Action call (see data)",
      call);
  // Both callers go on with this empty choice, so DesignChoice has to cope with having no objects.
  if (!group) return {};
  return MakeChoice(call, Placing::MembersOf(*group, "Referenced from object group (see data)"),
                    group->ObjectGroupId);
}

Routine ShowPlacementChoices(MethodCall call) {
  co_await DesignChoice::Offer(ChoiceFor(call));
}
void ChoosePlacementUpgradeImmediate(const MethodCall& call) {
  ChoiceFor(call).ChangeToFirstSelectableDesign();
}

std::vector<MethodDescriptor> Methods() {
  const auto group = [](const char* description) {
    return Required("group", "Group", "ObjectGroup", description);
  };
  const auto delay = Optional("objectAnimationDelay", "Object animation delay", "float", "0.15",
                              "Specifies how much time in seconds the engine waits between animating each "
                              "object in the group. Default 0.15");
  MethodDescriptor choose = ChoiceMethod(
      Required("group", "Upgrade Group", "ObjectGroup", "The object group that is to be upgraded"),
      "Transition after upgrades",
      "Wait for the upgrade animations to complete before running the auto zoom-out/character fade-in",
      ShowPlacementChoices, ChoosePlacementUpgradeImmediate);
  // Added here and not in ChoiceMethod, because the scope "Object" shares that function and its
  // version of the method has no delay between objects.
  choose.Arguments.push_back(delay);

  return {
      {.Name = "Increment placement index",
       .MethodId = "IncrementPlacement",
       .Description = "Increment an object group to the next placement index",
       .Function = ChangeDesign<NextDesignIndex>,
       .ImmediateFunction = ChangeDesignImmediate<NextDesignIndex>,
       .Arguments = {group("The object group to increment the placement indices for"), delay}},
      {.Name = "Set placement index",
       .MethodId = "SetPlacementIndex",
       .Description =
           "Set an object group to display the specified placement index on all objects within that group",
       .Function = ChangeDesign<DesignIndexFromScriptCall>,
       .ImmediateFunction = ChangeDesignImmediate<DesignIndexFromScriptCall>,
       .Arguments = {group("The object group to set the placement index for"),
                     Required("index", "Placement Index", "Int", "The placement index to enable"), delay}},
      choose,
      {.Name = "Change placement index",
       .MethodId = "ChangePlacement",
       .Description = "Change an object group's placement index by a certain amount.",
       .Function = ChangeDesign<DesignIndexChangedByScriptCall>,
       .ImmediateFunction = ChangeDesignImmediate<DesignIndexChangedByScriptCall>,
       .Arguments = {group("The object group to change the placement index for"),
                     Required("change", "Change in Index", "Int", "The change in placement index"), delay}}};
}

}  // namespace

// The scope is built on the first call and then kept, because AllScriptMethodGroups stores its
// address.
const ScriptableMethodScope& ObjectGroupScope() {
  static const ScriptableMethodScope scope{
      "ObjectGroup", "Contains methods that control or influence groups of objects", Methods()};
  return scope;
}

}  // namespace Vantorel::Museum
