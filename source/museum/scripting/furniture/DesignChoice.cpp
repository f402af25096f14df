#include "museum/scripting/furniture/DesignChoice.h"

#include "museum/data/account/PlayerService.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "museum/scripting/Screens.h"
#include "museum/scripting/ScriptContext.h"
#include "museum/scripting/furniture/Bystanders.h"
#include "museum/scripting/intents/ChoiceIntents.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace ScriptContext;
using namespace Zelbrook::Vtui;
using Zelbrook::Utils::CoroutineDirector;
using Zelbrook::Utils::CoroutinePlus;

namespace {

constexpr int kChangePrice = 50;
constexpr float kCameraSeconds = 0.6f, kMargin = 1;
constexpr double kSecondsBeforeDialog = 0.6;  // to look at the preview
constexpr double kSecondsOfSurfaceChange = 2;
constexpr double kSecondsAfterChoice = 1.2;  // before the story continues
constexpr char kMainCharacterAsset[] = "best-friend";

const char* ContextForLog(const DesignChoice& choice) {
  return choice.groupId
             ? "Referenced from placement (see data) when trying to upgrade an object group"
             : "Referenced from the object placement (see data) when trying to show placement choices";
}

// The current design costs nothing.
std::vector<UpgradeChoice> SelectableDesignsOf(const ObjectDefinition& object, int priceOfNewDesign,
                                               const char* contextForLog) {
  std::vector<UpgradeChoice> designs;
  for (const auto& design : object.Placements) {
    if (!design.Selectable) continue;
    const auto* model = RenoDatabase::ModelDefinition(design.ModelId, contextForLog, design);
    if (!model) continue;
    const bool isNewDesign = design.PlacementIndex != object.CurrentPlacementIndex;
    const int price = isNewDesign ? priceOfNewDesign : 0;
    designs.push_back({design.PlacementIndex, Placing::DisplayName(design, *model), price});
  }
  return designs;
}

void HideCharacters(CharacterVisibility visibility) {
  const auto hideAllExcept = [](const char* name) { Characters().HideAllCharacters(name); };
  constexpr char kNobody[] = "";
  if (visibility == CharacterVisibility::MainCharacterOnly) hideAllExcept(kMainCharacterAsset);
  if (visibility == CharacterVisibility::AllHidden) hideAllExcept(kNobody);
}

// Shows the furniture while the player chooses a new design for it. The constructor moves the camera to the
// furniture and hides characters, according to the options in `choice`. DoPostUpgradeTransition shows the
// characters again, and moves the camera according to the option `zoomOut`.
class UpgradeView {
 public:
  UpgradeView(const DesignChoice& choice, const ObjectDefinition& mainObject)
      : zoomOut_(choice.zoomOut), boundsWithMargin_(BoundsWithMargin(choice.objects, mainObject)) {
    CameraMovement().StopFollowing();
    viewBefore_ = CameraMovement().GetCurrentState();
    MoveCameraToFurniture(choice, mainObject);
    HideCharacters(choice.characterVisibility);
  }

  void DoPostUpgradeTransition() const {
    Characters().ShowAllCharacters();
    const Vec3 mainCharacter = Characters().GetPosition(CharacterDefinition::kMainCharacterId);
    const Vec3 characterSize(1);
    switch (zoomOut_) {
      case UpgradeZoomOutType::FitUpgradesAndCharacter:
        return MoveCameraTo(boundsWithMargin_.Including(Box::Around(mainCharacter, characterSize)));
      case UpgradeZoomOutType::PanToCharacter:
        return CameraMovement().BeginTweenZoomTo(mainCharacter, /*zoomLevel=*/1, kCameraSeconds);
      case UpgradeZoomOutType::RestorePrevious:
        return CameraMovement().RestoreStateTween(viewBefore_, kCameraSeconds);
      case UpgradeZoomOutType::Disabled:
        return;
    }
  }

 private:
  void MoveCameraToFurniture(const DesignChoice& choice, const ObjectDefinition& mainObject) const {
    const bool showsAllObjects = choice.zoomIn == UpgradeZoomInType::FitAllObjects,
               showsMainObject = choice.zoomIn == UpgradeZoomInType::FocusFirstObject;
    const bool isMainObjectOfGroup = choice.groupId.has_value();
    if (showsMainObject && isMainObjectOfGroup) {
      MoveCameraTo(Executor().Furnisher->GetBounds(mainObject));
    } else if (showsMainObject || showsAllObjects) {
      MoveCameraTo(boundsWithMargin_);
    }
  }

  static Box BoundsWithMargin(const std::vector<ObjectDefinition>& objects,
                              const ObjectDefinition& mainObject) {
    Box bounds = Executor().Furnisher->GetBounds(mainObject);
    for (const ObjectDefinition& object : objects)
      bounds = bounds.Including(Executor().Furnisher->GetBounds(object));
    return {bounds.min - kMargin, bounds.max + kMargin};
  }

  static void MoveCameraTo(const Box& box) {
    CameraMovement().BeginTweenToEncapsulateBounds(box, kCameraSeconds, /*respectCameraZoomExtents=*/true);
  }

  UpgradeZoomOutType zoomOut_;
  Box boundsWithMargin_;
  CameraState viewBefore_;
};

// Reports the choice to analytics. A choice for several objects that don't belong to a group is not reported.
// Such a choice is offered when the player wants to use a furniture reward that fits several objects.
void ReportChoice(const DesignChoice& choice, const std::vector<UpgradeChoice>& designs, int chosen) {
  if (!choice.groupId && choice.objects.size() > 1) return;
  const auto design = std::ranges::find(designs, chosen, &UpgradeChoice::PlacementIndex);
  PlayerService::LogEvent(
      choice.groupId ? "object_group_choice" : "object_choice",
      {.f1 = {choice.groupId ? "object_group_id" : "object_id",
              choice.groupId ? choice.groupId->number : choice.objects.front().ObjectId.number},
       .f2 = {"choice_index", chosen},
       .f3 = {"choice_cost", design == designs.end() ? 0 : design->Data},
       .s1 = {"choice_type", choice.allowCancel ? "user_modify" : "force_choice"}});
}

// Shows the first of the offered designs before the dialog opens, because the dialog would cover the
// transition from the old furniture. Does nothing if the current design is one of the offered ones, because
// the dialog starts with that design.
Routine PreviewFirstDesign(const std::vector<ObjectDefinition>& objects,
                           const std::vector<UpgradeChoice>& designs) {
  const int currentIndex = objects.front().CurrentPlacementIndex, firstIndex = designs.front().PlacementIndex;
  if (std::ranges::count(designs, currentIndex, &UpgradeChoice::PlacementIndex) > 0) co_return;
  std::vector<CoroutinePlus> changes;
  for (const ObjectDefinition& object : objects)
    changes.push_back(
        Executor().Furnisher->SetPlacement(object.ObjectId, firstIndex, DesignChange::kPreview));
  for (const CoroutinePlus& change : changes) co_await change.AwaitFinish();
  co_await Seconds{objects.front().IsEngineObject() ? kSecondsOfSurfaceChange : kSecondsBeforeDialog};
}

// The objects may still show a design that the player was trying out. Objects that had the chosen design
// before the preview get it back without a transition.
void EndPreviews(const std::vector<ObjectDefinition>& objects, int chosen) {
  for (const ObjectDefinition& object : objects) {
    if (object.CurrentPlacementIndex == chosen)
      Executor().Furnisher->SetPlacement(object.ObjectId, object.CurrentPlacementIndex,
                                         DesignChange::kRestored);
  }
}

Routine ApplyChoice(const DesignChoice& choice, int chosen) {
  EndPreviews(choice.objects, chosen);
  if (choice.objects.size() == 1 && !choice.timeout) {
    co_await Placing::SetObjectPlacementIndex(choice.objects.front().ObjectId, chosen);
    co_return;
  }
  const double seconds = Placing::ChangeObjectDesignsOneByOne(
      choice.objects, [chosen](auto&) { return chosen; }, choice.objectAnimationDelay);
  co_await Seconds{choice.timeout.value_or(seconds)};
}

std::shared_ptr<PlacementUpgradeDialogIntent> MakeDialog(const DesignChoice& choice,
                                                         const ObjectDefinition& view) {
  auto dialog = std::make_shared<PlacementUpgradeDialogIntent>();
  dialog->UpgradeChoices = SelectableDesignsOf(view, choice.upgradeCost, ContextForLog(choice));
  dialog->ObjectDefinitions = choice.objects;
  dialog->Furnisher = Executor().Furnisher;
  dialog->AllowCancel = choice.allowCancel;
  return dialog;
}

// Opens the dialog and waits for the answer. Returns immediately if the dialog can't be opened.
Routine OpenAndWaitForAnswer(std::shared_ptr<PlacementUpgradeDialogIntent> dialog) {
  return Screens::OpenAndWait(Executor().UpgradesElement, dialog, dialog->Result);
}

// If the choice can't be cancelled, chooses the first of the offered designs, because the story needs one.
void UseDefaultAnswer(PlacementUpgradeDialogIntent& dialog) {
  dialog.Result->Continue(dialog.AllowCancel ? dialog.kCancelled
                                             : dialog.UpgradeChoices.front().PlacementIndex);
}

// Returns whether the dialog couldn't be opened. In this case, it has no result. A dialog that was open has a
// result after it has closed, such as kCancelled.
bool CouldNotOpen(const PlacementUpgradeDialogIntent& dialog) {
  return dialog.Result->Waiting();
}

// Returns whether something else, such as a level, has closed the dialog, although the player must choose.
bool WasClosedBeforePlayerChose(const PlacementUpgradeDialogIntent& dialog) {
  const bool mustPlayerChoose = !dialog.AllowCancel;
  return mustPlayerChoose && !CouldNotOpen(dialog) && dialog.Result->Result() == dialog.kCancelled;
}

auto UntilPlayerIsFree() {
  return Until([] { return PlayerActivityStack::Current().CanBegin(PlayerActivity::Choice); });
}

// Lets the player choose. If the dialog is closed before the player has made a necessary choice, it opens
// again.
Routine AskPlayer(std::shared_ptr<PlacementUpgradeDialogIntent> dialog) {
  const int timesStoppedBefore = Executor().TimesStoryWasStopped();
  const auto wasStoryStopped = [&] { return Executor().TimesStoryWasStopped() != timesStoppedBefore; };
  co_await OpenAndWaitForAnswer(dialog);
  while (!wasStoryStopped() && WasClosedBeforePlayerChose(*dialog)) {
    co_await UntilPlayerIsFree();
    dialog->Result = std::make_shared<Zelbrook::Utils::WaitForResult<int>>();
    co_await OpenAndWaitForAnswer(dialog);
  }
  if (CouldNotOpen(*dialog)) UseDefaultAnswer(*dialog);
}

}  // namespace

DesignChoice DesignChoice::RequestedByPlayer(std::vector<ObjectDefinition> objects,
                                             std::optional<ObjectGroupId> groupId) {
  return {.objects = std::move(objects),
          .groupId = groupId,
          .zoomOut = UpgradeZoomOutType::Disabled,
          .transitionAfterUpgrades = false,
          .upgradeCost = kChangePrice,
          .allowCancel = true};
}

Routine DesignChoice::Offer(DesignChoice choice) {
  if (choice.objects.empty()) co_return;
  const ObjectDefinition* representative = Placing::GetViewObjectDefinition(choice.objects);
  const ObjectDefinition& view = representative ? *representative : choice.objects.front();
  const auto dialog = MakeDialog(choice, view);
  if (dialog->UpgradeChoices.empty()) co_return;
  if (choice.objects.size() == 1) {
    for (const UpgradeChoice& design : dialog->UpgradeChoices)
      co_await Executor().Furnisher->Preload(view.ObjectId, design.PlacementIndex);
  }

  PurchaseRef purchase = Progression::BeginUnsavedPurchase();
  const UpgradeView upgradeView(choice, view);
  const bool isPartOfStory = !choice.allowCancel;
  if (isPartOfStory) {
    if (!choice.isSkipped) {
      const auto work = CoroutineDirector::StartCoroutine(
          Bystanders::LetIdleCharactersWorkOn(choice.objects, dialog->UpgradeChoices.front().PlacementIndex));
      co_await Until([&] { return !work.Running(); });
    }
    co_await PreviewFirstDesign(choice.objects, dialog->UpgradeChoices);
  }
  co_await AskPlayer(dialog);
  const int chosen = dialog->Result->Result();
  const bool isCancelled = chosen < 0;
  ReportChoice(choice, dialog->UpgradeChoices, chosen);

  if (isPartOfStory) Bystanders::CheerForNewFurniture();
  if (!choice.transitionAfterUpgrades) upgradeView.DoPostUpgradeTransition();
  if (!isCancelled) co_await ApplyChoice(choice, chosen);
  purchase.reset();
  if (!isCancelled) Progression::CommitSave();
  if (isPartOfStory && !choice.timeout) co_await Seconds{kSecondsAfterChoice};
  if (choice.transitionAfterUpgrades) upgradeView.DoPostUpgradeTransition();
}

void DesignChoice::ChangeToFirstSelectableDesign() const {
  if (objects.empty()) return;
  const auto designs = SelectableDesignsOf(objects.front(), upgradeCost, ContextForLog(*this));
  if (!designs.empty())
    Placing::ChangeObjectDesignsAtOnce(objects, [&](auto&) { return designs.front().PlacementIndex; });
}

}  // namespace Vantorel::Museum
