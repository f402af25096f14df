#pragma once

#include <functional>
#include <memory>
#include <string>
#include <variant>

#include "engine/base/Json.h"
#include "engine/scene/Component.h"

namespace Engine {

// In a template, an event can call a method of a component by its name. This is the argument for the method.
using CallArgument = std::variant<std::monostate, bool, float, std::string>;
using BoundCall = std::function<void(const CallArgument&)>;

// A component class that templates can use, with the functions that create a component, read and write its
// fields, and find its methods by name.
struct ComponentType {
  std::string name;
  const std::type_info* identity;
  std::unique_ptr<Component> (*make)();
  void (*readFields)(Component& component, const Json& json, JsonReader& reader);
  Json (*writeFields)(const Component& component);
  BoundCall (*bindMethod)(Component& component, std::string_view methodName);
};

// The component classes that templates can use. They are registered in files with the name Components.cpp,
// for example: REGISTER_COMPONENTS(Image, Text, Button)
class ComponentTypes {
 public:
  static const ComponentType* Find(std::string_view name);

  // Throws an exception if another class already has this name.
  template <class T>
  static void Register(const char* name);

 private:
  static void Add(ComponentType type);
};

#define ENGINE_REGISTER_COMPONENT(Type) ::Engine::ComponentTypes::Register<Type>(#Type);
#define REGISTER_COMPONENTS(...) ENGINE_FOR_EACH(ENGINE_REGISTER_COMPONENT, __VA_ARGS__)

// Implementation

template <class T>
T ArgumentAs(const CallArgument& argument) {
  if (const T* value = std::get_if<T>(&argument)) return *value;
  const std::string* text = std::get_if<std::string>(&argument);
  if constexpr (std::is_same_v<T, bool>) {
    return text && *text == "true";
  } else if constexpr (std::is_same_v<T, float>) {
    return text ? std::strtof(text->c_str(), nullptr) : 0;
  } else {
    return {};
  }
}

template <class T, class Owner>
BoundCall BindMethod(T& target, void (Owner::*method)()) {
  return [&target, method](const CallArgument&) { (target.*method)(); };
}
template <class T, class Owner, class Argument>
BoundCall BindMethod(T& target, void (Owner::*method)(Argument)) {
  return [&target, method](const CallArgument& argument) {
    (target.*method)(ArgumentAs<std::decay_t<Argument>>(argument));
  };
}

template <class T>
void ComponentTypes::Register(const char* name) {
  ComponentType type;
  type.name = name;
  type.identity = &typeid(T);
  type.make = []() -> std::unique_ptr<Component> { return std::make_unique<T>(); };
  type.readFields = [](Component& component, const Json& json, JsonReader& reader) {
    reader.ReadAndReportUnknownMembers(json, static_cast<T&>(component));
  };
  type.writeFields = [](const Component& component) {
    Json json = Json::object();
    static_cast<const T&>(component).VisitFields([&](const char* field, const auto& member) {
      using Member = std::decay_t<decltype(member)>;
      if constexpr (Writable<Member>) json[field] = ToJson(member);
    });
    return json;
  };
  type.bindMethod = [](Component& component, std::string_view methodName) {
    BoundCall call;
    static_cast<T&>(component).VisitMethodsCallableByName([&](const char* method, auto pointer) {
      if (methodName == method) call = BindMethod(static_cast<T&>(component), pointer);
    });
    return call;
  };
  Add(std::move(type));
}

}  // namespace Engine
