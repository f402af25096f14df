#pragma once

#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/level/lessons/LessonItems.h"
#include "hidden-object/level/lessons/Linkages.h"
#include "hidden-object/presentation/tutorial/Lesson.h"

namespace HiddenObject {

class PanGizmo;
class SceneImgItem;

// The first tutorial. With real items of the level, it explains how to find things, zoom, pan, and enlarge a
// picture in the tray.
class BaseMechanicsLesson {
 public:
  using Items = std::vector<Engine::Ref<SceneImgItem>>;

  // Chooses the items for the tutorial and moves them to the beginning of the list, so that they are the
  // first ones in the tray.
  void SetUpTutorialSceneItems(Items& items);
  const std::string& tutSceneItem() const { return chosen_.names[LessonItems::kTapItem]; }
  const std::string& tutZoomSceneItem() const { return chosen_.names[LessonItems::kZoomItem]; }

  // Starts the tutorial. If the player has skipped it before, since the start of the program, it only calls
  // `onClosed`.
  void Show(const Linkages& level, Action onClosed);
  void onCorrectItemClicked();
  void onZoomItemClicked();

 private:
  std::vector<TutStep> FindingSteps();
  std::vector<TutStep> ZoomingSteps();
  std::vector<TutStep> ClosingSteps();

  Engine::Ref<SceneImgItem> InTray(const std::string& name) const;
  void AskFor(SceneImgItem& item);
  void AllowOnScene(ZoomState state);
  void Skip();
  float Zoom() const;
  Engine::Vec2 ScenePosition() const;

  LessonItems chosen_;
  Linkages level_;
  Engine::Ref<SceneImgItem> tapItem_, zoomItem_;
  Engine::Ref<PanGizmo> panGizmo_;
  float initialZoom_ = 1;
  Engine::Vec2 oldPos_{0, 0};
  bool skipping_ = false;
};

}  // namespace HiddenObject
