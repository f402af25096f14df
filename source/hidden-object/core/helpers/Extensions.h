#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Random.h"
#include "engine/scene/Node.h"
#include "hidden-object/core/state/PowerUpType.h"

namespace Engine {
class Texture;
}

namespace HiddenObject::Extensions {

// Functions for words in any language. Accents stay with their letters. Reverse and Anagramise return lower
// case.
std::string Reverse(std::string_view textToReverse);
// Shuffles the letters in the middle of a word. About a fifth of the letters at each end stay in place.
std::string Anagramise(std::string_view word, Engine::Random& random);
std::string Anagramise(std::string_view word);
// Returns whether Anagramise can change the name. It can't change "leek", because the letters in the middle
// are equal.
bool CanBeAnagramised(std::string_view name);
std::string FirstUppercase(std::string_view textToCapitalise);

// These functions shuffle the letters of a word. A capital letter is still a capital at its new position.
// ShuffleRange shuffles `count` letters beginning with the index `first`, AnagramisOLD all except the first
// and last letter, and Randomise all.
std::string ShuffleRange(std::string_view word, size_t first, size_t count);
std::string AnagramisOLD(std::string_view wordToShuffle);
std::string Randomise(std::string_view wordToShuffle);

// Returns a random number generator with a fixed seed, so its numbers are the same each time the game runs.
Engine::Random& Rand();
template <class List>
void Shuffle(List& list) {
  Rand().Shuffle(list);
}
// The list must not be empty.
template <class List>
auto& RandomElement(List& items) {
  return Rand().Pick(items);
}

// Returns whether `rect` is completely inside `self`. The sizes may be negative.
bool Contains(const Engine::Rect& self, const Engine::Rect& rect);
// Returns whether the rectangles overlap or touch.
bool Intersects(const Engine::Rect& a, const Engine::Rect& b);

template <class T>
std::vector<T> Join(std::vector<T> list, const std::vector<T>& listToAppend) {
  list.insert(list.end(), listToAppend.begin(), listToAppend.end());
  return list;
}

void SetColor(Engine::Texture& texture, Engine::Color fillColor);
int RoundOffTo15(int numberToRound);
// Returns the name of a booster, such as "hint", or "ERROR" for a type that the player can't own.
std::string ToString(PowerUpType type);
std::string RemoveFileExt(const std::string& fileNameWithExtension);

// Spare: nothing calls these at present. The lists contain pointers or Refs.
template <class Nodes>
void AllSetActive(const Nodes& nodes, bool active) {
  for (const auto& node : nodes) node->SetActive(active);
}
template <class Components>
void AllSetEnabled(const Components& componentsToChange, bool enabled) {
  for (const auto& component : componentsToChange) component->SetEnabled(enabled);
}
template <class Objects>
void AllDestroy(const Objects& objectsToDestroy) {
  for (const auto& object : objectsToDestroy) object->Destroy();
}

}  // namespace HiddenObject::Extensions
