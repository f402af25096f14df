/*
 * Keeps the component classes in one map by name. Its entries don't move, so pointers from Find
 * stay valid when classes are added.
 */
#include "engine/scene/ComponentTypes.h"

namespace Engine {
namespace {

auto& RegisteredTypes() {
  static std::map<std::string, ComponentType, std::less<>> types;
  return types;
}

}  // namespace

const ComponentType* ComponentTypes::Find(std::string_view name) {
  const auto found = RegisteredTypes().find(name);
  return found == RegisteredTypes().end() ? nullptr : &found->second;
}

void ComponentTypes::Add(ComponentType type) {
  // An existing entry is kept, so registering the same class twice has no effect.
  const auto& known = RegisteredTypes().emplace(type.name, type).first->second;
  if (*known.identity != *type.identity)
    throw std::logic_error(fmt::format("Two component classes are called \"{}\"", type.name));
}

}  // namespace Engine
