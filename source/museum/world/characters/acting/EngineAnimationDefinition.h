#pragma once

#include "engine/base/Fields.h"

namespace Vantorel::Museum {

// Describes an animation of a character.
struct EngineAnimationDefinition {
  std::string AnimationId;
  bool IsLocomotionState = false;  // standing idly or walking
  // These three fields are information for designers. The game uses none of them.
  std::string AnimatorTrigger, Name, Description;
  bool CanBeInterrupted = false;
  bool DisableInterruptOnCheck = false;          // queued animations wait until this one has ended
  std::vector<std::string> ValidNextAnimations;  // ids of animations that can follow without an interruption
  // The state that the character gets when this animation starts, such as "sitting". If this is empty, the
  // character keeps its state. PlayAnimation doesn't wait for the end of an animation that sets a state.
  std::string SetsCharacterState;
  FIELDS(AnimationId, IsLocomotionState, AnimatorTrigger, Name, Description, CanBeInterrupted,
         DisableInterruptOnCheck, ValidNextAnimations, SetsCharacterState)

  bool LeadsTo(const std::string& animationId) const {
    return std::ranges::find(ValidNextAnimations, animationId) != ValidNextAnimations.end();
  }
};

}  // namespace Vantorel::Museum
