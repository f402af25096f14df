#include "museum/data/content/RenoDatabase.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/scripting/scopes/PlacementMethods.h"
#include "museum/scripting/scopes/Scopes.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {
namespace {

using Engine::Routine;
using namespace PlacementMethods;

const ObjectDefinition* ObjectOf(const MethodCall& call, std::string_view argument, std::string_view action) {
  return RenoDatabase::ObjectDefinition(call.Get<ObjectId>(argument),
                                        fmt::format("Referenced from method call attempting to {}", action),
                                        call);
}

std::optional<int> IndexOfGivenPlacement(const MethodCall& call, const ObjectDefinition& object) {
  const PlacementDefinition* appearance = object.TryGetPlacementById(call.Get<PlacementId>("placement"));
  return appearance ? std::optional(appearance->PlacementIndex) : std::nullopt;
}

std::optional<int> IndexOfOtherPlacement(const MethodCall& call, const ObjectDefinition& object) {
  const auto isShown = [](const PlacementDefinition* appearance) {
    return GlobalVariables::ListContains("Placements.Enabled", fmt::to_string(appearance->PlacementId));
  };
  const PlacementDefinition* a = object.TryGetPlacementById(call.Get<PlacementId>("placement_a"));
  const PlacementDefinition* b = object.TryGetPlacementById(call.Get<PlacementId>("placement_b"));
  if (!a || !b || !(isShown(a) || isShown(b))) return std::nullopt;
  return (isShown(a) ? b : a)->PlacementIndex;
}

std::optional<int> FindTargetIndex(const MethodCall& call, IndexSelector selectIndex) {
  const auto* object =
      ObjectOf(call, "object",
               selectIndex == IndexAfterCurrentAppearance ? "increment the placement index (see data)"
                                                          : "set the placement index (see data)");
  return object ? selectIndex(call, *object) : std::nullopt;
}

template <IndexSelector selectIndex>
Routine ChangeAppearance(MethodCall call) {
  if (const auto index = FindTargetIndex(call, selectIndex))
    co_await Placing::SetObjectPlacementIndex(call.Get<ObjectId>("object"), *index);
}

template <IndexSelector selectIndex>
void ChangeAppearanceImmediate(const MethodCall& call) {
  if (const auto index = FindTargetIndex(call, selectIndex))
    Placing::SetObjectPlacementIndexImmediate(call.Get<ObjectId>("object"), *index);
}

// Gives the appearance of one object to another object, to a group of objects, or to both.
void CopyAppearance(
    const MethodCall& call,
    const std::function<void(ObjectId objectId, int appearanceIndex)>& setAppearanceOfObject) {
  constexpr char kAction[] = "transfer placement index";
  const ObjectDefinition* source = ObjectOf(call, "srcObject", kAction);
  if (!source) return;
  const int appearanceIndex = source->CurrentPlacementIndex;
  if (call.Find<ObjectId>("dstObject")) {
    if (const auto* object = ObjectOf(call, "dstObject", kAction))
      setAppearanceOfObject(object->ObjectId, appearanceIndex);
  }

  if (!call.Find<ObjectGroupId>("dstGroup")) return;
  const auto* group = RenoDatabase::ObjectGroupDefinition(
      call.Get<ObjectGroupId>("dstGroup"),
      "Referenced when trying to increment the placement on this group from method call (see data)", call);
  if (!group) return;
  for (const ObjectDefinition& member : Placing::MembersOf(*group))
    setAppearanceOfObject(member.ObjectId, appearanceIndex);
}

Routine TransferPlacementIndex(MethodCall call) {
  co_return CopyAppearance(
      call, [skipTransition = call.Get("skipTransition", false)](ObjectId objectId, int appearanceIndex) {
        Zelbrook::Utils::CoroutineDirector::StartCoroutine(
            Placing::SetObjectPlacementIndex(objectId, appearanceIndex, skipTransition));
      });
}

void TransferPlacementIndexImmediate(const MethodCall& call) {
  CopyAppearance(call, Placing::SetObjectPlacementIndexImmediate);
}

PlacementChoice ChoiceFor(const MethodCall& call) {
  const auto* object = ObjectOf(call, "object", "show the placement choices (see data)");
  return MakeChoice(call, object ? std::vector{*object} : std::vector<ObjectDefinition>(), std::nullopt);
}

Routine ShowPlacementChoices(MethodCall call) {
  co_await PlacementChoice::Offer(ChoiceFor(call));
}
void ChoosePlacementUpgradeImmediate(const MethodCall& call) {
  ChoiceFor(call).ChangeToFirstSelectableAppearance();
}

ArgumentDescriptor AppearanceArgument(const char* id, const char* name, const char* description) {
  return Required(id, name, "Placement", description).DependingOn("object");
}

}  // namespace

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
        .Function = ChangeAppearance<IndexAfterCurrentAppearance>,
        .ImmediateFunction = ChangeAppearanceImmediate<IndexAfterCurrentAppearance>,
        .Arguments = {ArgumentNamedLikeType("Object", "The object to increment the placement index for")}},
       {.Name = "Set placement",
        .MethodId = "SetPlacement",
        .Description = "Set an object to display the specified placement",
        .Function = ChangeAppearance<IndexOfGivenPlacement>,
        .ImmediateFunction = ChangeAppearanceImmediate<IndexOfGivenPlacement>,
        .Arguments = {ArgumentNamedLikeType("Object", "The object to set the placement for"),
                      AppearanceArgument("placement", "Placement", "The placement to enable")}},
       {.Name = "Toggle placement",
        .MethodId = "TogglePlacement",
        .Description = "Toggle between two placements on the same object - will only change placement if one "
                       "of the two options is visible",
        .Function = ChangeAppearance<IndexOfOtherPlacement>,
        .ImmediateFunction = ChangeAppearanceImmediate<IndexOfOtherPlacement>,
        .Arguments = {ArgumentNamedLikeType("Object", "The object to toggle the placement for"),
                      AppearanceArgument("placement_a", "Placement A", "The first placement"),
                      AppearanceArgument("placement_b", "Placement B", "The second placement")}},
       {.Name = "Set placement index",
        .MethodId = "SetPlacementIndex",
        .Description = "Set an object to display the specified placement index",
        .Function = ChangeAppearance<AppearanceIndexFromScriptCall>,
        .ImmediateFunction = ChangeAppearanceImmediate<AppearanceIndexFromScriptCall>,
        .Arguments = {ArgumentNamedLikeType("Object", "The object to set the placement index for"),
                      Required("index", "Placement Index", "Int", "The first placement index to enable")},
        .Seconds = 1},
       {.Name = "Change placement index",
        .MethodId = "ChangePlacement",
        .Description = "Change an object's placement index by a certain amount.",
        .Function = ChangeAppearance<AppearanceIndexChangedByScriptCall>,
        .ImmediateFunction = ChangeAppearanceImmediate<AppearanceIndexChangedByScriptCall>,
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
      MethodEffect::ChangesLook};
  return scope;
}

}  // namespace Vantorel::Museum
