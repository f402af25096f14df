#pragma once

#include <ranges>

#include "engine/scene/Node.h"

// Operations on whole lists of scene objects or components, given as pointers or Refs; those gone are passed
// over.
namespace Zelbrook::Utils::inline Extensions {

// An index below count, each as likely as the others.
size_t RandomIndex(size_t count);

// One element of a list that is not empty.
template <std::ranges::random_access_range List>
auto& RandomElement(List& list) {
  return list[RandomIndex(std::size(list))];
}

// Components stand for their scene objects.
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
