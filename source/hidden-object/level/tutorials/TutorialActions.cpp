/*
 * Implements the helpers that tutorial steps share, for the arrow, hidden nodes, the speech bubble
 * and analytics; lasting changes are undone through a callback at the tutorial's end.
 */
#include "hidden-object/level/tutorials/TutorialActions.h"

#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/presentation/tutorial/BubblePlace.h"

namespace HiddenObject::TutorialActions {

Action MakeArrowPointingAction(NodeRef target, Side side, float positionOnEdge) {
  // Captures copies, because the action runs later. The target may have been destroyed by then.
  return [=] {
    if (target) TheTutorialStage().animatedArrow->PointAt(*target, side, positionOnEdge);
  };
}

void HideUntilTutorialEnds(NodeRef node) {
  if (!node) return;
  node->SetOpacity(0);
  TheTutorialStage().CallWhenTutorialEnds([node] {
    // The node may be destroyed while the tutorial is running.
    if (node) node->SetOpacity(1);
  });
}

void MoveSpeechBubbleTo(const Engine::RectNode& panel) {
  const auto* onPanel = panel.GetInParents<BubblePlace>();
  if (!onPanel) return;
  TheTutorialStage().dialogBox->fixedPlace = onPanel->place;
  HideUntilTutorialEnds(onPanel->covered);
}

void ReportTutorialStarted(const std::string& tutorial) {
  if (GameAnalytics::Instance().initialised) GameAnalytics::TutorialStarted(tutorial);
}

void ReportTutorialFinished(const std::string& tutorial) {
  if (GameAnalytics::Instance().initialised) GameAnalytics::TutorialFinished(tutorial);
}

}  // namespace HiddenObject::TutorialActions
