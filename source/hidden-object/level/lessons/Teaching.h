#pragma once

#include "hidden-object/presentation/tutorial/TutorialStage.h"

// What the tables of all lessons are written with.
namespace HiddenObject::Teaching {

using Place = Engine::Ref<Engine::RectNode>;
using Pos = AvatarControler::Pos;
using Side = AnimatedArrow::Side;

inline constexpr float kDark = 0.75f;

inline TutorialStage& Stage() {
  return *TutorialStage::Instance();
}

inline bool IsAtStep(std::string_view name) {
  return Stage().step() && Stage().step()->name == name;
}
// The player has done what that step asks for; nothing happens unless it is showing.
inline void Obeyed(std::string_view step) {
  if (IsAtStep(step)) Stage().Continue();
}

// For a step to do: shows the arrow.
Action PointAt(Place target, Side side, float along = 0.5f);

// Until the lesson ends.
void HideMeanwhile(Place node);

// For the present step, if that panel has a place for it.
void MoveBubbleTo(const Engine::RectNode& panel);

// To analytics, while those are running.
void ReportStarted(const std::string& lesson);
void ReportFinished(const std::string& lesson);

}  // namespace HiddenObject::Teaching
