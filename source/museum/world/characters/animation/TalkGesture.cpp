#include "museum/world/characters/animation/TalkGesture.h"

namespace Vantorel::Museum {

std::string TalkGesture(const CharacterAnimationManager& character, int number) {
  constexpr std::array kGestures{"TalkPlate", "TalkHip", "TalkLow", "TalkFinger", "TalkShrug"};
  const auto& states = character.Animator->states;
  if (character.IsSitting()) {
    const std::string gesture = number % 2 ? "SitTalk2" : "SitTalk";
    return states.contains(gesture) ? gesture : "";
  }
  const std::string gesture = kGestures[static_cast<size_t>(number) % kGestures.size()];
  return states.contains(gesture) ? gesture : "Talk";
}

}  // namespace Vantorel::Museum
