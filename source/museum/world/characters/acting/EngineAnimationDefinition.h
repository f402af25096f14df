#pragma once

#include "engine/base/Fields.h"

namespace Vantorel::Museum {

// What the game needs to know of one of a character's animations.
struct EngineAnimationDefinition {
  std::string AnimationId;
  bool IsLocomotionState = false;                  // standing about or walking
  std::string AnimatorTrigger, Name, Description;  // for authors
  bool CanBeInterrupted = false;
  bool DisableInterruptOnCheck = false;          // holds back all that are queued
  std::vector<std::string> ValidNextAnimations;  // may follow without interrupting
  std::string SetsCharacterState;                // such as "sitting"; nobody waits for the end of such a one
  FIELDS(AnimationId, IsLocomotionState, AnimatorTrigger, Name, Description, CanBeInterrupted,
         DisableInterruptOnCheck, ValidNextAnimations, SetsCharacterState)

  bool LeadsTo(const std::string& animationId) const {
    return std::ranges::find(ValidNextAnimations, animationId) != ValidNextAnimations.end();
  }
};

}  // namespace Vantorel::Museum
