/*
 * Building blocks for the step tables of the lessons, acting on the one shared TutorialStage.
 */
#include "hidden-object/level/lessons/Teaching.h"

#include "hidden-object/core/analytics/FA.h"
#include "hidden-object/presentation/tutorial/BubblePlace.h"

namespace HiddenObject::Teaching {

// The target is tested when the step runs, not when the table is built; without one, no arrow is
// shown.
Action PointAt(Place target, Side side, float along) {
  return [=] {
    if (target) Stage().animatedArrow->PointAt(*target, side, along);
  };
}

void HideMeanwhile(Place node) {
  if (!node) return;
  node->SetOpacity(0);
  // The stage brings the node back when the lesson ends, at full opacity whatever it had before.
  Stage().Finally([node] {
    if (node) node->SetOpacity(1);
  });
}

void MoveBubbleTo(const Engine::RectNode& panel) {
  const auto* onPanel = panel.GetInParents<BubblePlace>();
  if (!onPanel) return;
  Stage().dialogBox->givenPlace = onPanel->place;
  HideMeanwhile(onPanel->covered);
}

void ReportStarted(const std::string& lesson) {
  if (FA::Instance().initialised) FA::TutorialStarted(lesson);
}

void ReportFinished(const std::string& lesson) {
  if (FA::Instance().initialised) FA::TutorialFinished(lesson);
}

}  // namespace HiddenObject::Teaching
