/*
 * Holds what script methods for choosing designs have in common: rules that pick a design index,
 * the reading of a call's options into a DesignChoice, and the descriptor of the method that shows
 * the choices. The index rules share one signature, so one can stand in for another. Options that
 * a call leaves out keep the defaults of DesignChoice.
 */
#include "museum/scripting/scopes/DesignMethods.h"

#include "museum/scripting/SequenceRunner.h"

namespace Vantorel::Museum::DesignMethods {
namespace {

// Passes the current value as the fallback, so a missing argument leaves the enum as it was. The
// number is cast without a check, so scripts have to give one that the enum defines.
template <class Enum>
void ReadEnum(const MethodCall& call, std::string_view name, Enum& value) {
  value = static_cast<Enum>(call.Get(name, static_cast<int>(value)));
}

}  // namespace

// Index 2 gives 3; no upper limit is applied here.
std::optional<int> NextDesignIndex(const MethodCall&, const ObjectDefinition& object) {
  return object.CurrentPlacementIndex + 1;
}

std::optional<int> DesignIndexFromScriptCall(const MethodCall& callWithIndex, const ObjectDefinition&) {
  return callWithIndex.Get<int>("index");
}

// The change may be negative. From index 1, a change of -3 gives -2, which GetClampedIndex then
// brings into the object's range.
std::optional<int> DesignIndexChangedByScriptCall(const MethodCall& callWithChange,
                                                  const ObjectDefinition& object) {
  return object.GetClampedIndex(object.CurrentPlacementIndex + callWithChange.Get<int>("change"));
}

DesignChoice MakeChoice(const MethodCall& call, std::vector<ObjectDefinition> objects,
                        std::optional<ObjectGroupId> groupId) {
  DesignChoice choice{std::move(objects), groupId};
  ReadEnum(call, "autoZoomIn", choice.zoomIn);
  ReadEnum(call, "autoZoomOut", choice.zoomOut);
  ReadEnum(call, "characterVisibility", choice.characterVisibility);
  choice.transitionAfterUpgrades = call.Get("transitionAfterUpgrades", choice.transitionAfterUpgrades);
  choice.objectAnimationDelay = call.Get("objectAnimationDelay", choice.objectAnimationDelay);
  choice.upgradeCost = call.Get("upgradeCost", choice.upgradeCost);
  choice.allowCancel = call.Get("allowCancel", choice.allowCancel);
  // Copied just when the script set a timeout; otherwise the default of DesignChoice stays.
  if (call.ActionCall.HasTimeout) choice.timeout = call.ActionCall.Timeout;
  const auto runner = call.Runner.lock();
  // Records the skip state at this moment, so a later skip doesn't alter the choice. A runner that
  // is gone counts as not skipped.
  choice.isSkipped = runner && runner->IsSkipped();
  return choice;
}

// Callers supply the subject, the functions and the wording of the transition option; the id and
// the other keys are fixed and have to match those read in MakeChoice.
MethodDescriptor ChoiceMethod(ArgumentDescriptor subject, std::string transitionName,
                              std::string transitionDescription, PlayedFunction playedFunction,
                              ImmediateFunction immediateFunction) {
  return {.Name = "Show placement choices",
          .MethodId = "ShowPlacementChoices",
          .Description = "Show the 'upgrade choices' user interface dialog",
          .Function = playedFunction,
          .ImmediateFunction = immediateFunction,
          .Arguments = {std::move(subject),
                        Optional("autoZoomIn", "Auto Zoom-In Type", "UpgradeZoomInType", "1",
                                 "Automatic camera movement before the upgrade"),
                        Optional("autoZoomOut", "Auto Zoom-Out Type", "UpgradeZoomOutType", "3",
                                 "Automatic camera movement after the upgrade"),
                        Optional("transitionAfterUpgrades", std::move(transitionName), "Boolean", "true",
                                 std::move(transitionDescription)),
                        Optional("characterVisibility", "Character Visibility", "CharacterVisibilityType",
                                 "0", "Which characters should be visible during the upgrade process")},
          .Effect = MethodEffect::OffersDesigns,
          .ManualTimeout = true,
          .AllowSkipUI = false};
}

}  // namespace Vantorel::Museum::DesignMethods
