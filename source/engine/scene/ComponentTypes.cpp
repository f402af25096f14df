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
  std::string name = type.name;
  Types().insert_or_assign(std::move(name), std::move(type));
}

}  // namespace Engine
