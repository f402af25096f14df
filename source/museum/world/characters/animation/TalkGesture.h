#pragma once

#include "museum/world/characters/animation/CharacterAnimationManager.h"

namespace Vantorel::Museum {

// One of those with which she talks, by any number. Some have only one, and who sits may have none.
std::string TalkGesture(const CharacterAnimationManager& character, int number);

}  // namespace Vantorel::Museum
