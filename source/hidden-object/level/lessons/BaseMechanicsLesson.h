#pragma once

#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/level/lessons/LessonItems.h"
#include "hidden-object/level/lessons/Linkages.h"
#include "hidden-object/presentation/tutorial/Lesson.h"

namespace HiddenObject {

class PanGizmo;
class SceneImgItem;

// The first lesson: finding, zooming, panning and the tray's preview, on real things of the scene.
class BaseMechanicsLesson {
 public:
  using Items = std::vector<Engine::Ref<SceneImgItem>>;

  // Chooses its things, and brings them to the front of those that will enter the tray.
  void SetUpTutorialSceneItems(Items& items);
  const std::string& tutSceneItem() const { return chosen_.names[LessonItems::kTapItem]; }
  const std::string& tutZoomSceneItem() const { return chosen_.names[LessonItems::kZoomItem]; }

  // Once skipped, it is over at once for the rest of the run.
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
