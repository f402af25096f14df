#pragma once

#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/level/tutorials/TutorialContext.h"
#include "hidden-object/level/tutorials/TutorialItems.h"
#include "hidden-object/presentation/tutorial/TutorialPlan.h"

namespace HiddenObject {

class PanGizmo;
class SceneImgItem;

// The first tutorial. With real items of the level, it explains how to find things, zoom and pan. It also
// explains how to enlarge a picture in the tray, which is the bar with the items to find.
class BaseMechanicsTutorial {
 public:
  using Items = std::vector<Engine::Ref<SceneImgItem>>;

  // Chooses the items for the tutorial and moves them to the beginning of the list, so that they are among
  // the first items that the player has to find.
  void SetUpTutorialSceneItems(Items& items);
  using NameOfItemToTap = std::string;
  using NameOfItemToZoomInOn = std::string;
  const NameOfItemToTap& tutSceneItem() const { return tutorialItems_.names[TutorialItems::kItemToTapIndex]; }
  const NameOfItemToZoomInOn& tutZoomSceneItem() const {
    return tutorialItems_.names[TutorialItems::kItemToZoomInOnIndex];
  }

  // Starts the tutorial. If the player has already skipped it since the program was started, the function
  // only calls `onClosed`.
  void Show(const TutorialContext& levelParts, Action onClosed);
  void onCorrectItemClicked();
  void onZoomItemClicked();

 private:
  void PlayAllSteps(Action onClosed);
  std::vector<TutStep> AllSteps();
  std::vector<TutStep> StepsAboutFindingItems();
  std::vector<TutStep> StepsAboutZooming();
  std::vector<TutStep> ClosingSteps();

  Engine::Ref<SceneImgItem> FindInTray(const std::string& name) const;
  void AskForTapOn(SceneImgItem& item);
  void SetZoomState(ZoomState state);
  void FindTutorialItemsInTray();
  void DisableZoomUntilTutorialEnds();
  void MakeAllItemsTappableWhenTutorialEnds();
  void Skip();
  float CurrentZoom() const;
  Engine::Vec2 LevelPicturePosition() const;

  TutorialItems tutorialItems_;
  TutorialContext levelParts_;
  Engine::Ref<SceneImgItem> itemToTap_, itemToZoomIn_;
  Engine::Ref<PanGizmo> panGizmo_;
  float initialZoom_ = 1;
  Engine::Vec2 positionBeforePan_{0, 0};
  bool wasSkipped_ = false;
};

}  // namespace HiddenObject
