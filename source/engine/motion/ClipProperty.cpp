/*
 * Keeps one program-wide list of animatable properties, where several classes may share a name,
 * and finds the first added entry that fits both the name and the node.
 */
#include "engine/motion/ClipProperty.h"

#include <deque>

namespace Engine {
namespace {

// A deque, because ClipMixer keeps pointers to the properties, and these must stay valid when others are
// added.
auto& Properties() {
  static std::deque<ClipProperty> properties;
  return properties;
}

void AddOwnProperties() {
  AddAnimatableProperty<Node>(
      "active", [](const Node& node) { return node.IsActiveSelf(); },
      [](Node& node, bool active) { node.SetActive(active); });
}

}  // namespace

std::pair<const ClipProperty*, Object*> ClipProperty::Find(std::string_view name, const Node& node) {
  // Runs AddOwnProperties() only once, at the first lookup.
  static const bool ownAdded = (AddOwnProperties(), true);
  (void)ownAdded;
  for (const ClipProperty& property : Properties()) {
    Object* owner = property.name == name ? property.find(node) : nullptr;
    if (owner) return {&property, owner};
  }
  return {};
}

// A second property with the same name and class is dropped; the earlier one stays.
void ClipProperty::Add(ClipProperty animatableProperty) {
  const auto isSame = [&](const ClipProperty& known) {
    // Compares the type_info objects, because their addresses may differ for the same type.
    return known.name == animatableProperty.name && *known.owner == *animatableProperty.owner;
  };
  if (std::ranges::none_of(Properties(), isSame)) Properties().push_back(std::move(animatableProperty));
}

}  // namespace Engine
