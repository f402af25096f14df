/*
 * Maps a number to a gesture by its remainder, so that equal numbers give the same gesture for the
 * same character and posture.
 */
#include "museum/world/characters/animation/TalkGesture.h"

namespace Vantorel::Museum {

std::string TalkGesture(const CharacterAnimationManager& character, int number) {
  constexpr int kGestures = 5;
  const auto& states = character.Animator->states;
  if (character.IsSitting()) {
    const std::string gesture = number % 2 ? "SitTalk2" : "SitTalk";
    return states.contains(gesture) ? gesture : "";
  }
  // For example, 7 gives "Talk3".
  const std::string gesture = fmt::format("Talk{}", number % kGestures + 1);
  return states.contains(gesture) ? gesture : "Talk";
}

}  // namespace Vantorel::Museum
