/*
 * Builds the script scope "Object", whose methods change the design of single objects. Most of the
 * table rows use ChangeDesign and ChangeDesignImmediate, which differ only in how they apply the
 * index that FindTargetIndex gets from an IndexSelector. Two selectors are defined here because
 * they need placement ids, and the others come from DesignMethods. TransferPlacementIndex works
 * differently: it reads the index of one object and hands it to other objects through CopyDesign.
 * ShowPlacementChoices wraps the object in a DesignChoice, which is either offered to the player
 * or decided at once.
 */
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/scripting/scopes/DesignMethods.h"
#include "museum/scripting/scopes/Scopes.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {
namespace {

using Engine::Routine;
using namespace DesignMethods;

// The name of the argument is a parameter because a transfer has two objects, "srcObject" and
// "dstObject", while the other methods use "object". The action only completes the message.
const ObjectDefinition* ObjectOf(const MethodCall& call, std::string_view argument, std::string_view action) {
  return RenoDatabase::ObjectDefinition(call.Get<ObjectId>(argument),
                                        fmt::format("Referenced from method call attempting to {}", action),
                                        call);
}

// Translates a placement id into an index, because the functions that apply a design work with
// indices. If the object has no placement with this id, the result is nullopt and the object keeps
// its design.
std::optional<int> IndexOfGivenDesign(const MethodCall& call, const ObjectDefinition& object) {
  const PlacementDefinition* design = object.TryGetPlacementById(call.Get<PlacementId>("placement"));
  return design ? std::optional(design->PlacementIndex) : std::nullopt;
}

// Picks the placement that isn't shown at present. For example, if A has index 1 and B has index
// 3, the result is 3 while A is shown and 1 while B is shown. If both count as shown, A is tested
// first and the result is B's index.
std::optional<int> IndexOfOtherDesign(const MethodCall& call, const ObjectDefinition& object) {
  const auto isShown = [](const PlacementDefinition* design) {
    // The list is searched for text, so the id has to be converted first.
    return GlobalVariables::ListContains("Placements.Enabled", fmt::to_string(design->PlacementId));
  };
  const PlacementDefinition* a = object.TryGetPlacementById(call.Get<PlacementId>("placement_a"));
  const PlacementDefinition* b = object.TryGetPlacementById(call.Get<PlacementId>("placement_b"));
  // Leaves the object alone if one of the ids is unknown to it, or if it shows some third design.
  // The null checks must come first, because isShown dereferences its argument.
  if (!a || !b || !(isShown(a) || isShown(b))) return std::nullopt;
  return (isShown(a) ? b : a)->PlacementIndex;
}

// Joins two reasons for doing nothing into one nullopt: the object wasn't found, or the selector
// wants to keep the present design. The callers therefore need a single check.
std::optional<int> FindTargetIndex(const MethodCall& call, IndexSelector selectIndex) {
  const auto* object = ObjectOf(call, "object",
                                selectIndex == NextDesignIndex ? "increment the placement index (see data)"
                                                               : "set the placement index (see data)");
  return object ? selectIndex(call, *object) : std::nullopt;
}

template <IndexSelector selectIndex>
Routine ChangeDesign(MethodCall call) {
  // An index of 0 still counts as a result, because the condition tests whether the optional has a
  // value and not the value itself. The routine ends only after the placement routine has ended.
  if (const auto index = FindTargetIndex(call, selectIndex))
    co_await Placing::SetObjectPlacementIndex(call.Get<ObjectId>("object"), *index);
}

template <IndexSelector selectIndex>
void ChangeDesignImmediate(const MethodCall& call) {
  if (const auto index = FindTargetIndex(call, selectIndex))
    Placing::SetObjectPlacementIndexImmediate(call.Get<ObjectId>("object"), *index);
}

// Gives the design of one object to another object, to a group of objects, or to both.
void CopyDesign(const MethodCall& call,
                const std::function<void(ObjectId objectId, int designIndex)>& setDesignOfObject) {
  constexpr char kAction[] = "transfer placement index";
  const ObjectDefinition* source = ObjectOf(call, "srcObject", kAction);
  if (!source) return;
  // Copied before anything is changed, so all destinations get the same index even if the source
  // is itself a member of the group. With a source at index 2 and a group of three objects, each
  // of the three is set to 2.
  const int designIndex = source->CurrentPlacementIndex;
  // Both destinations are optional, and Find tells whether the script gave one. A destination
  // object that can't be found doesn't end the function, so the group still gets its turn.
  if (call.Find<ObjectId>("dstObject")) {
    if (const auto* object = ObjectOf(call, "dstObject", kAction))
      setDesignOfObject(object->ObjectId, designIndex);
  }

  if (!call.Find<ObjectGroupId>("dstGroup")) return;
  const auto* group = RenoDatabase::ObjectGroupDefinition(
      call.Get<ObjectGroupId>("dstGroup"),
      "Referenced when trying to increment the placement on this group from method call (see data)", call);
  if (!group) return;
  for (const ObjectDefinition& member : Placing::MembersOf(*group))
    setDesignOfObject(member.ObjectId, designIndex);
}

// Reads skipTransition once, before the copying starts, and uses it for all destinations. The call
// is taken by value, so the routine doesn't depend on the caller's object.
Routine TransferPlacementIndex(MethodCall call) {
  co_return CopyDesign(
      call, [skipTransition = call.Get("skipTransition", false)](ObjectId objectId, int designIndex) {
        // Each change is started as a coroutine of its own and isn't awaited, because
        // setDesignOfObject is an ordinary function. The destinations thus change side by side,
        // and the script method can end before their transitions do.
        Zelbrook::Utils::CoroutineDirector::StartCoroutine(
            Placing::SetObjectPlacementIndex(objectId, designIndex, skipTransition));
      });
}

// The argument skipTransition isn't read here.
void TransferPlacementIndexImmediate(const MethodCall& call) {
  CopyDesign(call, Placing::SetObjectPlacementIndexImmediate);
}

// If the object isn't found, the choice is still made by MakeChoice, but with an empty list. The
// group id is nullopt because the choice is for a single object.
DesignChoice ChoiceFor(const MethodCall& call) {
  const auto* object = ObjectOf(call, "object", "show the placement choices (see data)");
  return MakeChoice(call, object ? std::vector{*object} : std::vector<ObjectDefinition>(), std::nullopt);
}

Routine ShowPlacementChoices(MethodCall call) {
  co_await DesignChoice::Offer(ChoiceFor(call));
}
// Replaces the player's decision: nothing is offered, and the first design that can be selected is
// taken.
void ChoosePlacementUpgradeImmediate(const MethodCall& call) {
  ChoiceFor(call).ChangeToFirstSelectableDesign();
}

// Ties the placement to the argument "object", since the selectors above look up the placement id
// only within that object's definition.
ArgumentDescriptor DesignArgument(const char* id, const char* name, const char* description) {
  return Required(id, name, "Placement", description).DependingOn("object");
}

}  // namespace

// The scope must outlive the call, because AllScriptMethodGroups stores its address, so it is a
// static that is built once. The argument ids in the table are the strings that the functions
// above pass to Get and Find. Renaming one means changing both places, and also the scripts that
// use it.
const ScriptableMethodScope& ObjectScope() {
  static const ScriptableMethodScope scope{
      "Object",
      "Contains methods that control or influence objects",
      {ChoiceMethod(Required("object", "Upgrade Object", "Object", "The object that is to be upgraded"),
                    "Zoom-Out after upgrades",
                    "Wait for the upgrade animations to complete before running the auto zoom-out",
                    ShowPlacementChoices, ChoosePlacementUpgradeImmediate),
       {.Name = "Increment placement index",
        .MethodId = "IncrementPlacement",
        .Description = "Increment an object to the next placement index",
        .Function = ChangeDesign<NextDesignIndex>,
        .ImmediateFunction = ChangeDesignImmediate<NextDesignIndex>,
        .Arguments = {ArgumentNamedLikeType("Object", "The object to increment the placement index for")}},
       {.Name = "Set placement",
        .MethodId = "SetPlacement",
        .Description = "Set an object to display the specified placement",
        .Function = ChangeDesign<IndexOfGivenDesign>,
        .ImmediateFunction = ChangeDesignImmediate<IndexOfGivenDesign>,
        .Arguments = {ArgumentNamedLikeType("Object", "The object to set the placement for"),
                      DesignArgument("placement", "Placement", "The placement to enable")}},
       {.Name = "Toggle placement",
        .MethodId = "TogglePlacement",
        .Description = "Toggle between two placements on the same object - will only change placement if one "
                       "of the two options is visible",
        .Function = ChangeDesign<IndexOfOtherDesign>,
        .ImmediateFunction = ChangeDesignImmediate<IndexOfOtherDesign>,
        .Arguments = {ArgumentNamedLikeType("Object", "The object to toggle the placement for"),
                      DesignArgument("placement_a", "Placement A", "The first placement"),
                      DesignArgument("placement_b", "Placement B", "The second placement")}},
       {.Name = "Set placement index",
        .MethodId = "SetPlacementIndex",
        .Description = "Set an object to display the specified placement index",
        .Function = ChangeDesign<DesignIndexFromScriptCall>,
        .ImmediateFunction = ChangeDesignImmediate<DesignIndexFromScriptCall>,
        .Arguments = {ArgumentNamedLikeType("Object", "The object to set the placement index for"),
                      Required("index", "Placement Index", "Int", "The first placement index to enable")},
        .Seconds = 1},
       {.Name = "Change placement index",
        .MethodId = "ChangePlacement",
        .Description = "Change an object's placement index by a certain amount.",
        .Function = ChangeDesign<DesignIndexChangedByScriptCall>,
        .ImmediateFunction = ChangeDesignImmediate<DesignIndexChangedByScriptCall>,
        .Arguments = {ArgumentNamedLikeType("Object", "The object to change the placement index for"),
                      Required("change", "Change in Index", "Int", "The change in placement index")}},
       {.Name = "Transfer placement index",
        .MethodId = "TransferPlacementIndex",
        .Description = "Transfer Placement index from from a object to to another object/object group",
        .Function = TransferPlacementIndex,
        .ImmediateFunction = TransferPlacementIndexImmediate,
        .Arguments = {Required("srcObject", "Source Object", "Object", "The source of placement index"),
                      Optional("dstObject", "Destination Object", "Object", "",
                               "The object to set the placement index for"),
                      Optional("dstGroup", "Destination Group", "ObjectGroup", "",
                               "The object group to set the placement indices for"),
                      Optional("skipTransition", "Skip Transition", "Boolean", "false",
                               "Will it skip object transition")}}},
      MethodEffect::ChangesDesign};
  return scope;
}

}  // namespace Vantorel::Museum
