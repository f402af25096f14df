#pragma once

#include <ranges>

#include "engine/scene/Node.h"

// Functions that choose a random element, and functions that change all nodes or components in a list. Such a
// list contains pointers or Refs; null values are skipped.
namespace Zelbrook::Utils::inline Extensions {

// Returns a random index from 0 to count - 1.
size_t RandomIndex(size_t count);

// Returns a random element. The list must not be empty.
template <std::ranges::random_access_range List>
auto& RandomElement(List& list) {
  return list[RandomIndex(std::size(list))];
}

// Activates or deactivates nodes. For a component, its node is changed.
template <std::ranges::input_range Objects>
void AllSetActive(const Objects& objects, bool active) {
  for (const auto& object : objects) {
    if (!object) continue;
    if constexpr (requires { object->Self(); }) {
      object->Self().SetActive(active);
    } else {
      object->SetActive(active);
    }
  }
}

template <std::ranges::input_range Components>
void AllSetEnabled(const Components& components, bool enabled) {
  for (const auto& component : components) {
    if (component) component->SetEnabled(enabled);
  }
}

template <std::ranges::input_range Objects>
void AllDestroy(const Objects& objects) {
  for (const auto& object : objects) {
    if (object) object->Destroy();
  }
}

}  // namespace Zelbrook::Utils::inline Extensions
