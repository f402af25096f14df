#include "engine/scene/ComponentTypes.h"

namespace Engine {
namespace {

auto& Types() {
  static std::map<std::string, ComponentType, std::less<>> types;
  return types;
}

}  // namespace

const ComponentType* ComponentTypes::Find(std::string_view name) {
  const auto found = Types().find(name);
  return found == Types().end() ? nullptr : &found->second;
}

void ComponentTypes::Add(ComponentType type) {
  const auto& known = Types().emplace(type.name, type).first->second;
  if (*known.identity != *type.identity)
    throw std::logic_error(fmt::format("Two component classes are called \"{}\"", type.name));
}

}  // namespace Engine
