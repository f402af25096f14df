#pragma once

#include "hidden-object/presentation/tutorial/TutorialStage.h"

// Helper functions for the tables of tutorial steps.
namespace HiddenObject::TutorialActions {

using Place = Engine::Ref<Engine::RectNode>;
using Pos = AvatarControler::Pos;
using Side = AnimatedArrow::Side;

inline constexpr float kDarkBackdrop = 0.75f;

inline TutorialStage& Stage() {
  return *TutorialStage::Instance();
}

inline bool IsAtStep(std::string_view name) {
  return Stage().step() && Stage().step()->name == name;
}
// Call this when the player has done what a tutorial step asks for. If this step is the current one, the next
// step follows.
inline void ContinueIfAtStep(std::string_view step) {
  if (IsAtStep(step)) Stage().Continue();
}

// Returns an action that points the arrow at `target`. `along` is the position on the target's edge, from 0
// to 1.
Action PointAt(Place target, Side side, float along = 0.5f);

// Hides a node until the tutorial ends.
void HideUntilTutorialEnds(Place node);

// Moves the speech bubble to the place that the panel has for it, until the current step ends. Does nothing
// if the panel has no such place.
void MoveBubbleTo(const Engine::RectNode& panel);

// Report to analytics that a tutorial has started or ended.
void ReportTutorialStarted(const std::string& tutorial);
void ReportTutorialFinished(const std::string& tutorial);

}  // namespace HiddenObject::TutorialActions
