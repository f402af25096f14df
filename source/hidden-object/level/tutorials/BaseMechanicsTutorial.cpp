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
constexpr char kTapStep[] = "tap on item", kZoomedTapStep[] = "tap on zoomed item";
constexpr float kZoomedIn = 2, kPannedDistance = 50;

std::string TextWithItemName(const std::string& text, const std::string& item) {
  return fmt::format(fmt::runtime(text), Localisation::translate(item));
}

Ref<PanGizmo> ShowPanGizmo() {
  auto& gizmo = Template::Load("hidden-object/lessons/pan-gizmo")->Copy<PanGizmo>(*Stage().contentLevel);
  gizmo.baseMechanicTut = true;
  Stage().Finally([gizmo = Ref(gizmo)] {
    if (gizmo) gizmo->Self().Destroy();
  });
  return gizmo;
}

}  // namespace

void BaseMechanicsTutorial::SetUpTutorialSceneItems(Items& items) {
  const std::string& artSet = AssetsManager::Instance().currentLevelConfigVo.artset;
  std::vector<std::string> names;
  for (const auto& item : items) names.push_back(item->sceneItem().name);
  chosen_ = TutorialItems::Choose(artSet, names);
  ReportInformation("currentArtSet: {} | tutSceneItem: {}  | tutZoomSceneItem: {}", artSet, tutSceneItem(),
                    tutZoomSceneItem());
  const Items listed = std::exchange(items, {});
  for (const size_t index : chosen_.Order(names)) items.push_back(listed[index]);
}

void BaseMechanicsTutorial::Show(const TutorialContext& level, Action onClosed) {
  if (skipping_ || Shared<GameSO>().quickDebug) return CallIfSet(onClosed);
  level_ = level;
  tapItem_ = FindInTray(tutSceneItem());
  zoomItem_ = FindInTray(tutZoomSceneItem());
  ReportInformation("showBaseMechanicsTutorial _zoomItemRT {} | zoomItem: {}",
                    zoomItem_ ? zoomItem_->Self().Path() : "", zoomItem_ ? tutZoomSceneItem() : "");

  std::vector<TutStep> steps = FindingSteps();
  std::ranges::move(ZoomingSteps(), std::back_inserter(steps));
  std::ranges::move(ClosingSteps(), std::back_inserter(steps));
  Stage().Play({.subject = level.bottomPanel,
                .avatarPos = Pos::GUESS_PANEL_LEFT,
                .dialogOffset = 0.08f,
                .steps = std::move(steps),
                .onTutHelpClosed = std::move(onClosed)});
  Stage().ShowSkipButton([this] { Skip(); });

  TutorialSO& state = Shared<TutorialSO>();
  Stage().Finally([tray = level.tray, &state, before = std::exchange(state.zoomState, ZoomState::DISABLED)] {
    state.zoomState = before;
    Stage().dialogBox->unlockFontSize();
    if (tray) tray->enableRestOfSceneItemsForTutorial();
  });
  ReportStarted(kName);
}

void BaseMechanicsTutorial::onCorrectItemClicked() {
  CompleteStep(kTapStep);
}
void BaseMechanicsTutorial::onZoomItemClicked() {
  CompleteStep(kZoomedTapStep);
}

std::vector<TutStep> BaseMechanicsTutorial::FindingSteps() {
  const Place tapItem = tapItem_ ? &tapItem_->Self() : nullptr;
  return {
      {.name = "find all objects",
       .txt = Localisation::translate("Find all the objects in the tray below to win!"),
       .showTapInstruction = true,
       .disableGameItemsClicks = true,
       .anyClickEnabled = true,
       .dim = kDarkBackdrop,
       .enter =
           [this] {
             Stage().Borrow(level_.tray->Self());
             Stage().dialogBox->keepsClearOf = {level_.bottomPanel};
           },
       .whenWritten = PointAt(level_.tray->Self(), Side::Above)},

      {.name = kTapStep,
       .txt = TextWithItemName(Localisation::translate("Oh, here's one! Tap on the {} to collect it."),
                               tutSceneItem()),
       .showTapInstruction = !tapItem,
       .disableGameItemsClicks = true,
       .anyClickEnabled = !tapItem,
       .dim = 0.4f,
       .enter =
           [tapItem] {
             Stage().GiveBack();
             if (tapItem) Stage().Borrow(*tapItem);
           },
       .whenWritten =
           [this] {
             if (tapItem_) AskForTapOn(*tapItem_);
           },
       .leave =
           [] {
             Stage().GiveBack();
             Stage().Dim(0);  // show the found item brightly while it flies to the tray
           },
       .pause = 1.5},
  };
}

std::vector<TutStep> BaseMechanicsTutorial::ZoomingSteps() {
  return {
      {.name = "zoom in",
       .txt = Localisation::translate("Great! To find smaller objects, pinch to zoom in."),
       .showTapInstruction = true,
       .disableGameItemsClicks = true,
       .anyClickEnabled = true,
       .claps = true,
       .dim = 0,
       .enter = [this] { zoomItem_ ? Stage().HideSkipButton() : Skip(); }},

      {.name = "try zooming on the bee",
       .txt = TextWithItemName(Localisation::translate("Now zoom in on the {}."), tutZoomSceneItem()),
       .disableGameItemsClicks = true,
       .enter =
           [this] {
             initialZoom_ = CurrentZoom();
             Stage().dialogBox->lockFontSize();
           },
       .whenWritten =
           [this] {
             SetZoomState(ZoomState::ZOOM_IN_ONLY);
             Stage().pinchGFX->showGesture(PinchGFX::Gesture::PINCH_OUT);
             Stage().pinchGFX->setPos2Obj(zoomItem_->Self());
           },
       .isDone = [this] { return CurrentZoom() >= kZoomedIn; },
       .checkEvery = 1.2},

      {.name = kZoomedTapStep,
       .txt = TextWithItemName(Localisation::translate("Tap on the {} to collect it."), tutZoomSceneItem()),
       .disableGameItemsClicks = true,
       .enter =
           [this] {
             SetZoomState(ZoomState::DISABLED);
             level_.scene->zoom->BringIntoView(zoomItem_->Self());
             zoomItem_->ShowHintAnimation();
             AskForTapOn(*zoomItem_);
           },
       .leave = [this] { positionBeforePan_ = ScenePosition(); }},

      {.name = "pan around",
       .txt = Localisation::translate("Excellent! Use your finger to pan around the screen"),
       .disableGameItemsClicks = true,
       .claps = true,
       .enter = [] { Stage().dialogBox->unlockFontSize(); },
       .whenWritten =
           [this] {
             SetZoomState(ZoomState::PAN_ONLY);
             panGizmo_ = ShowPanGizmo();
           },
       .isDone = [this] { return glm::distance(ScenePosition(), positionBeforePan_) >= kPannedDistance; },
       .checkEvery = 2.6,
       .leave =
           [this] {
             if (panGizmo_) panGizmo_->hide();
           }},

      {.name = "zoom out",
       .txt = Localisation::translate("Great! Pinch to zoom out again"),
       .disableGameItemsClicks = true,
       .enter = [] { Stage().dialogBox->lockFontSize(); },
       .whenWritten =
           [this] {
             SetZoomState(ZoomState::ZOOM_OUT_ONLY);
             Stage().pinchGFX->showGesture(PinchGFX::Gesture::PINCH_IN);
             Stage().pinchGFX->SetPlace({0.6f, 0.72f});
           },
       .isDone = [this] { return CurrentZoom() <= initialZoom_; },
       .checkEvery = 1.6},
  };
}

std::vector<TutStep> BaseMechanicsTutorial::ClosingSteps() {
  return {
      {.name = "preview",
       .txt = Localisation::translate("Press and hold tray items to see a bigger preview."),
       .disableGameItemsClicks = true,
       .enter =
           [this] {
             Stage().dialogBox->unlockFontSize();
             Stage().LeaveOpen(level_.tray->Self());
             Stage().Borrow(level_.tray->guessItemPreview->Self(), /*overHost=*/true);
             Stage().animatedArrow->PointAt(level_.tray->LastUnfoundSlot(), Side::Above);
             Stage().dialogBox->keepsClearOf = {level_.tray->LastUnfoundSlot()};
             Stage().ContinueOn(level_.tray->OnPreviewShowed);
           }},

      {.name = "find the rest",
       .txt = Localisation::translate("Now you know the basics, find the other objects!"),
       .showTapInstruction = true,
       .anyClickEnabled = true,
       .claps = true,
       .enter =
           [this] {
             SetZoomState(ZoomState::ENABLED);
             // Keep the speech bubble away from the preview, because the player may still hold the slot.
             Stage().dialogBox->keepsClearOf = {level_.tray->guessItemPreview->Self()};
             level_.tray->enableRestOfSceneItemsForTutorial();
           },
       .leave = [] { ReportFinished(kName); }},
  };
}

Ref<SceneImgItem> BaseMechanicsTutorial::FindInTray(const std::string& name) const {
  for (const auto& item : level_.tray->getCurrentItems()) {
    if (item->sceneItem().name == name) return item;
  }
  return {};
}

// Makes this item the only one that the player can find, and points the arrow at it.
void BaseMechanicsTutorial::AskForTapOn(SceneImgItem& item) {
  level_.tray->disableRestOfSceneItemsForTutorial(item);
  Stage().LeaveOpen(level_.scene->Self());
  Stage().AllowFinds();
  Stage().animatedArrow->PointAt(item.Self(), Side::Right);
  Stage().dialogBox->keepsClearOf.emplace_back(item.Self());
}

void BaseMechanicsTutorial::SetZoomState(ZoomState state) {
  Shared<TutorialSO>().zoomState = state;
  Stage().LeaveOpen(level_.scene->Self());
}

void BaseMechanicsTutorial::Skip() {
  skipping_ = true;
  Stage().AnimateOut();
}

float BaseMechanicsTutorial::CurrentZoom() const {
  return level_.scene->zoom->CurrentZoom();
}

Vec2 BaseMechanicsTutorial::ScenePosition() const {
  return level_.scene->zoom->Content().Position();
}

}  // namespace HiddenObject
