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

// These work on what a reader takes for letters, in any language. The first two give lower case.
std::string Reverse(std::string_view value);
// Jumbles the middle of a word and leaves about a fifth at each end.
std::string Anagramise(std::string_view word, Engine::Random& random);
std::string Anagramise(std::string_view word);
// False for a name like "leek", which Anagramise leaves as it is.
bool HasAnagram(std::string_view name);
std::string FirstUppercase(std::string_view value);

// Plainer jumbles, which keep the case: of `count` letters from `first` on, of all but the two ends, of all.
std::string ShuffleRange(std::string_view word, size_t first, size_t count);
std::string AnagramisOLD(std::string_view word);
std::string Randomise(std::string_view word);

// Gives the same numbers in every run of the game.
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

// Whether both corners of `rect` lie inside `self`. Sizes may be negative.
bool Contains(const Engine::Rect& self, const Engine::Rect& rect);
// Whether they overlap or touch.
bool Intersects(const Engine::Rect& a, const Engine::Rect& b);

template <class T>
std::vector<T> Join(std::vector<T> orig_arr, const std::vector<T>& new_arr) {
  orig_arr.insert(orig_arr.end(), new_arr.begin(), new_arr.end());
  return orig_arr;
}

void SetColor(Engine::Texture& texture, Engine::Color color);
int RoundOffTo15(int value);
// "hint", "maxBonus", ...; "ERROR" for what nobody owns.
std::string ToString(PowerUpType type);
std::string RemoveFileExt(const std::string& file);

// Spare: nothing calls these at present. They go over lists of pointers or Refs.
template <class Nodes>
void AllSetActive(const Nodes& nodes, bool active) {
  for (const auto& node : nodes) node->SetActive(active);
}
template <class Components>
void AllSetEnabled(const Components& components, bool enabled) {
  for (const auto& component : components) component->SetEnabled(enabled);
}
template <class Objects>
void AllDestroy(const Objects& objects) {
  for (const auto& object : objects) object->Destroy();
}

}  // namespace HiddenObject::Extensions
