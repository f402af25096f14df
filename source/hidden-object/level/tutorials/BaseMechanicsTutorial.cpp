/*
 * Teaches finding, zooming, panning and previewing as one list of steps on the tutorial stage.
 * SetUpTutorialSceneItems() chooses two items and puts them first, so that they are among the
 * items that the tray shows first. Show() looks them up in the tray by name and then builds the
 * steps around them. Depending on the step, the tutorial continues after a tap anywhere, a tap on
 * the right item, a repeatedly checked condition or an event of the tray. Meanwhile, the shared
 * zoom state limits the gestures, and callbacks for the end of the tutorial restore what was
 * changed.
 */
#include "hidden-object/level/tutorials/BaseMechanicsTutorial.h"

#include "engine/scene/Template.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/level/scene/SceneImgItem.h"
#include "hidden-object/level/scene/SceneView.h"
#include "hidden-object/level/scene/SceneZoomView.h"
#include "hidden-object/level/tray/GuessItemPreview.h"
#include "hidden-object/level/tray/GuessItemsPanel.h"
#include "hidden-object/level/tutorials/TutorialActions.h"
#include "hidden-object/presentation/kit/PanGizmo.h"

namespace HiddenObject {

using namespace Engine;
using namespace TutorialActions;

namespace {

constexpr char kName[] = "BASE_GAME_MECHANICS";
// These names also serve as keys: the click handlers use them to continue only from the matching
// step.
constexpr char kTapStep[] = "tap on item", kZoomedTapStep[] = "tap on zoomed item";
constexpr float kZoomedIn = 2, kPannedDistance = 50;

std::string TextWithItemName(const std::string& text, const std::string& item) {
  // The format string is a translation that is known only at run time, hence fmt::runtime. The
  // item's name replaces the "{}", as in "Tap on the bee to collect it." A translation with a
  // malformed placeholder makes fmt throw an exception.
  return fmt::format(fmt::runtime(text), Localisation::translate(item));
}

Ref<PanGizmo> ShowPanGizmo() {
  auto& gizmo =
      Template::Load("hidden-object/lessons/pan-gizmo")->Copy<PanGizmo>(*TheTutorialStage().contentLevel);
  gizmo.baseMechanicTut = true;
  // Holds a reference that can become empty, because the gizmo may be gone before the tutorial
  // ends.
  TheTutorialStage().CallWhenTutorialEnds([gizmo = Ref(gizmo)] {
    if (gizmo) gizmo->Self().Destroy();
  });
  return gizmo;
}

}  // namespace

void BaseMechanicsTutorial::SetUpTutorialSceneItems(Items& items) {
  const std::string& artSet = AssetsManager::Instance().currentLevelConfigVo.artset;
  std::vector<std::string> names;
  // Keeps the names in the order of the items, so that an index into one list is valid for the
  // other.
  for (const auto& item : items) names.push_back(item->sceneItem().name);
  tutorialItems_ = TutorialItems::Choose(artSet, names);
  ReportInformation("currentArtSet: {} | tutSceneItem: {}  | tutZoomSceneItem: {}", artSet, tutSceneItem(),
                    tutZoomSceneItem());
  // The indexes refer to the old order, so the old list is set aside while the emptied one is
  // filled again. An order that begins with 4, 1 puts listed[4] and listed[1] first.
  const Items listed = std::exchange(items, {});
  for (const size_t index : tutorialItems_.OrderWithTutorialItemsFirst(names)) items.push_back(listed[index]);
}

void BaseMechanicsTutorial::Show(const TutorialContext& levelParts, Action onClosed) {
  const bool isDeveloperTestingQuickly = Shared<GameSO>().quickDebug;
  // The caller still gets its callback, so the level continues as if the tutorial had been closed.
  // A skipped tutorial isn't played again by this object.
  if (wasSkipped_ || isDeveloperTestingQuickly) return CallIfSet(onClosed);
  levelParts_ = levelParts;
  // Has to come before the steps are built, because the tap step copies its reference to the item
  // at that time.
  FindTutorialItemsInTray();
  PlayAllSteps(std::move(onClosed));
  TheTutorialStage().ShowSkipButton([this] { Skip(); });
  DisableZoomUntilTutorialEnds();
  MakeAllItemsTappableWhenTutorialEnds();
  ReportTutorialStarted(kName);
}

void BaseMechanicsTutorial::PlayAllSteps(Action onClosed) {
  TheTutorialStage().Play({.subject = levelParts_.bottomPanel,
                           .avatarPos = kLeftOfItemTray,
                           .dialogOffset = 0.08f,
                           .steps = AllSteps(),
                           .onTutHelpClosed = std::move(onClosed)});
}

void BaseMechanicsTutorial::FindTutorialItemsInTray() {
  // Either reference stays empty if the item isn't in the tray. The tap step then accepts a tap
  // anywhere, and the zoom step skips the rest of the tutorial.
  itemToTap_ = FindInTray(tutSceneItem());
  itemToZoomIn_ = FindInTray(tutZoomSceneItem());
  ReportInformation("showBaseMechanicsTutorial _zoomItemRT {} | zoomItem: {}",
                    itemToZoomIn_ ? itemToZoomIn_->Self().Path() : "",
                    itemToZoomIn_ ? tutZoomSceneItem() : "");
}

void BaseMechanicsTutorial::MakeAllItemsTappableWhenTutorialEnds() {
  // Captures the tray itself and checks it, because it may have been destroyed by the time the
  // tutorial ends.
  TheTutorialStage().CallWhenTutorialEnds([tray = levelParts_.tray] {
    TheTutorialStage().dialogBox->unlockFontSize();
    if (tray) tray->enableRestOfSceneItemsForTutorial();
  });
}

std::vector<TutStep> BaseMechanicsTutorial::AllSteps() {
  std::vector<TutStep> steps = StepsAboutFindingItems();
  std::ranges::move(StepsAboutZooming(), std::back_inserter(steps));
  std::ranges::move(ClosingSteps(), std::back_inserter(steps));
  return steps;
}

void BaseMechanicsTutorial::DisableZoomUntilTutorialEnds() {
  ZoomState& zoomState = Shared<TutorialSO>().zoomState;
  // Copies the old state into the callback before the next statement overwrites it. In the
  // opposite order, zooming would stay disabled after the tutorial.
  TheTutorialStage().CallWhenTutorialEnds([&zoomState, oldState = zoomState] { zoomState = oldState; });
  zoomState = ZoomState::DISABLED;
}

void BaseMechanicsTutorial::onCorrectItemClicked() {
  ContinueIfAtTutorialStep(kTapStep);
}
void BaseMechanicsTutorial::onZoomItemClicked() {
  ContinueIfAtTutorialStep(kZoomedTapStep);
}

std::vector<TutStep> BaseMechanicsTutorial::StepsAboutFindingItems() {
  // Without an item to tap, the second step shows the general tap instruction and continues after
  // any click, so that the player doesn't get stuck.
  const NodeRef tapItem = itemToTap_ ? &itemToTap_->Self() : nullptr;
  return {
      {.name = "find all objects",
       .txt = Localisation::translate("Find all the objects in the tray below to win!"),
       .showTapInstruction = true,
       .disableGameItemsClicks = true,
       .anyClickEnabled = true,
       .backdropAlpha = kDarkBackdrop,
       .onEnter =
           [this] {
             TheTutorialStage().RaiseAboveBackdrop(levelParts_.tray->Self());
             TheTutorialStage().dialogBox->nodesToKeepVisible = {levelParts_.bottomPanel};
           },
       .onTextComplete = MakeArrowPointingAction(levelParts_.tray->Self(), Side::Above)},

      {.name = kTapStep,
       .txt = TextWithItemName(Localisation::translate("Oh, here's one! Tap on the {} to collect it."),
                               tutSceneItem()),
       .showTapInstruction = !tapItem,
       .disableGameItemsClicks = true,
       .anyClickEnabled = !tapItem,
       .backdropAlpha = 0.4f,
       .onEnter =
           [tapItem] {
             // Puts the tray, which the previous step raised, back behind the backdrop, so that
             // the item alone stands out.
             TheTutorialStage().PutNodesBackBehindBackdrop();
             if (tapItem) TheTutorialStage().RaiseAboveBackdrop(*tapItem);
           },
       .onTextComplete =
           [this] {
             if (itemToTap_) AskForTapOn(*itemToTap_);
           },
       .onLeave =
           [] {
             TheTutorialStage().PutNodesBackBehindBackdrop();
             TheTutorialStage().FadeBackdropTo(0);  // show the found item brightly while it flies to the tray
           },
       .secondsAfterStep = 1.5},
  };
}

// The first of these steps ends the tutorial if there is no item to zoom in on. The later ones
// rely on this and use itemToZoomIn_ without a check.
std::vector<TutStep> BaseMechanicsTutorial::StepsAboutZooming() {
  return {
      {.name = "zoom in",
       .txt = Localisation::translate("Great! To find smaller objects, pinch to zoom in."),
       .showTapInstruction = true,
       .disableGameItemsClicks = true,
       .anyClickEnabled = true,
       .speakerClapsHandsFirst = true,
       .backdropAlpha = 0,
       .onEnter = [this] { itemToZoomIn_ ? TheTutorialStage().HideSkipButton() : Skip(); }},

      {.name = "try zooming on the bee",
       .txt = TextWithItemName(Localisation::translate("Now zoom in on the {}."), tutZoomSceneItem()),
       .disableGameItemsClicks = true,
       .onEnter =
           [this] {
             // Remembered before the player may zoom, because the step about zooming out is done
             // when the zoom is back at this value or below it. Starting from 1, the player has to
             // reach 2 here and return to 1 later.
             initialZoom_ = CurrentZoom();
             TheTutorialStage().dialogBox->lockFontSize();
           },
       .onTextComplete =
           [this] {
             // Zooming is unlocked only when the text is complete, and only inwards, so that the
             // player can't undo the progress of this step.
             SetZoomState(ZoomState::ZOOM_IN_ONLY);
             TheTutorialStage().pinchGFX->showGesture(PinchGFX::Gesture::PINCH_OUT);
             TheTutorialStage().pinchGFX->setPos2Obj(itemToZoomIn_->Self());
           },
       .isDone = [this] { return CurrentZoom() >= kZoomedIn; },
       .secondsBetweenChecks = 1.2},

      {.name = kZoomedTapStep,
       .txt = TextWithItemName(Localisation::translate("Tap on the {} to collect it."), tutZoomSceneItem()),
       .disableGameItemsClicks = true,
       .onEnter =
           [this] {
             // Freezes the zoom, so that the player can't move the item away from the arrow.
             SetZoomState(ZoomState::DISABLED);
             // The player may have zoomed in on another part of the picture, so the item is
             // brought into view before the arrow points at it.
             levelParts_.scene->zoom->BringIntoView(itemToZoomIn_->Self());
             itemToZoomIn_->ShowHintAnimation();
             AskForTapOn(*itemToZoomIn_);
           },
       .onLeave = [this] { positionBeforePan_ = LevelPicturePosition(); }},

      {.name = "pan around",
       .txt = Localisation::translate("Excellent! Use your finger to pan around the screen"),
       .disableGameItemsClicks = true,
       .speakerClapsHandsFirst = true,
       .onEnter = [] { TheTutorialStage().dialogBox->unlockFontSize(); },
       .onTextComplete =
           [this] {
             // The position to compare with was stored on leaving the previous step, before
             // panning was possible. A move from (0, 0) to (30, 40) has a length of exactly 50,
             // which is enough.
             SetZoomState(ZoomState::PAN_ONLY);
             panGizmo_ = ShowPanGizmo();
           },
       .isDone =
           [this] { return glm::distance(LevelPicturePosition(), positionBeforePan_) >= kPannedDistance; },
       .secondsBetweenChecks = 2.6,
       .onLeave =
           [this] {
             if (panGizmo_) panGizmo_->hide();
           }},

      {.name = "zoom out",
       .txt = Localisation::translate("Great! Pinch to zoom out again"),
       .disableGameItemsClicks = true,
       .onEnter = [] { TheTutorialStage().dialogBox->lockFontSize(); },
       .onTextComplete =
           [this] {
             SetZoomState(ZoomState::ZOOM_OUT_ONLY);
             TheTutorialStage().pinchGFX->showGesture(PinchGFX::Gesture::PINCH_IN);
             TheTutorialStage().pinchGFX->SetPosition({0.6f, 0.72f});
           },
       .isDone = [this] { return CurrentZoom() <= initialZoom_; },
       .secondsBetweenChecks = 1.6},
  };
}

std::vector<TutStep> BaseMechanicsTutorial::ClosingSteps() {
  constexpr bool kAlsoAboveSpeaker = true;
  return {
      {.name = "preview",
       .txt = Localisation::translate("Press and hold tray items to see a bigger preview."),
       .disableGameItemsClicks = true,
       .onEnter =
           [this] {
             GuessItemsPanel& tray = *levelParts_.tray;
             RectNode& enlargedItem = tray.guessItemPreview->Self();
             // If no unfound item is left, this is the tray itself, so the arrow still has a
             // target.
             RectNode& slotToPress = tray.LastSlotWithUnfoundItem();
             TheTutorialStage().dialogBox->unlockFontSize();
             // Without this, the long press wouldn't reach the slots.
             TheTutorialStage().AllowTouches(tray.Self());
             TheTutorialStage().RaiseAboveBackdrop(enlargedItem, kAlsoAboveSpeaker);
             TheTutorialStage().animatedArrow->PointAt(slotToPress, Side::Above);
             TheTutorialStage().dialogBox->nodesToKeepVisible = {slotToPress};
             // The tray raises this event even if no preview appears, so a long press is enough to
             // continue.
             TheTutorialStage().ContinueOn(tray.OnPreviewShowed);
           }},

      {.name = "find the rest",
       .txt = Localisation::translate("Now you know the basics, find the other objects!"),
       .showTapInstruction = true,
       .anyClickEnabled = true,
       .speakerClapsHandsFirst = true,
       .onEnter =
           [this] {
             SetZoomState(ZoomState::ENABLED);
             // Keep the speech bubble away from the enlarged preview of the item, which stays visible as long
             // as the player's finger is on the item's slot.
             RectNode& enlargedItem = levelParts_.tray->guessItemPreview->Self();
             TheTutorialStage().dialogBox->nodesToKeepVisible = {enlargedItem};
             // The player can go on searching while this text is still shown. The callback for the
             // end of the tutorial does the same, which covers a tutorial that was skipped
             // earlier.
             levelParts_.tray->enableRestOfSceneItemsForTutorial();
           },
       .onLeave = [] { ReportTutorialFinished(kName); }},
  };
}

Ref<SceneImgItem> BaseMechanicsTutorial::FindInTray(const std::string& name) const {
  // Looks only at unfound items that are in a slot now, so an item that is still waiting for a
  // slot isn't found.
  for (const auto& item : levelParts_.tray->getCurrentItems()) {
    if (item->sceneItem().name == name) return item;
  }
  return {};
}

// Makes this item the only one that the player can find, and points the arrow at it.
void BaseMechanicsTutorial::AskForTapOn(SceneImgItem& item) {
  // Comes before the level resumes, so that the other items can't be collected in between.
  levelParts_.tray->disableRestOfSceneItemsForTutorial(item);
  TheTutorialStage().AllowTouches(levelParts_.scene->Self());
  TheTutorialStage().ResumeLevel();
  TheTutorialStage().animatedArrow->PointAt(item.Self(), Side::Right);
  // Adds the item to the nodes that the dialog box already avoids, instead of replacing them.
  TheTutorialStage().dialogBox->nodesToKeepVisible.emplace_back(item.Self());
}

void BaseMechanicsTutorial::SetZoomState(ZoomState state) {
  Shared<TutorialSO>().zoomState = state;
  // Gestures are made on the picture, so it has to receive touches for the new state to have an
  // effect.
  TheTutorialStage().AllowTouches(levelParts_.scene->Self());
}

void BaseMechanicsTutorial::Skip() {
  // Makes a later Show() call its callback at once instead of starting again.
  wasSkipped_ = true;
  TheTutorialStage().AnimateOut();
}

float BaseMechanicsTutorial::CurrentZoom() const {
  return levelParts_.scene->zoom->CurrentZoom();
}

Vec2 BaseMechanicsTutorial::LevelPicturePosition() const {
  return levelParts_.scene->zoom->Content().Position();
}

}  // namespace HiddenObject
