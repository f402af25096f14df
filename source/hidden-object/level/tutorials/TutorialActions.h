#pragma once

#include "hidden-object/presentation/tutorial/TutorialStage.h"

// Helper functions for the tables of tutorial steps.
namespace HiddenObject::TutorialActions {

using NodeRef = Engine::Ref<Engine::RectNode>;
using Pos = AvatarControler::Pos;
using Side = AnimatedArrow::Side;

inline constexpr float kDarkBackdrop = 0.75f;
inline constexpr Pos kLeftOfItemTray = Pos::GUESS_PANEL_LEFT;

inline TutorialStage& TheTutorialStage() {
  return *TutorialStage::Instance();
}

inline bool IsAtTutorialStep(std::string_view stepName) {
  return TheTutorialStage().step() && TheTutorialStage().step()->name == stepName;
}
// Call this when the player has done what a tutorial step asks for. If this step is the current one, the next
// step follows.
inline void ContinueIfAtTutorialStep(std::string_view name) {
  if (IsAtTutorialStep(name)) TheTutorialStage().Continue();
}

// Returns an action that points the arrow at `target`, at a position on the target's edge from 0 to 1.
Action MakeArrowPointingAction(NodeRef target, Side side, float positionOnEdge = 0.5f);

// Hides a node until the tutorial ends.
void HideUntilTutorialEnds(NodeRef node);

// Moves the speech bubble to the place that the panel has for it, until the current step ends. Does nothing
// if the panel has no such place.
void MoveSpeechBubbleTo(const Engine::RectNode& panel);

// Report to analytics that a tutorial has started or ended.
void ReportTutorialStarted(const std::string& tutorial);
void ReportTutorialFinished(const std::string& tutorial);

}  // namespace HiddenObject::TutorialActions
