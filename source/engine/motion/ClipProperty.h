#pragma once

#include <functional>
#include <string>

#include "engine/base/Rotation.h"
#include "engine/motion/Clip.h"
#include "engine/scene/Node.h"

namespace Engine {

// A property that clips can animate. The engine has these: active for every node; position, size, scale,
// rotation (around all three axes), turn (only around the z axis) and opacity on the canvas; color for all
// graphics; sprite and fillAmount for images; position, rotation and scale in space; tint, opacity and
// darkness for meshes. Other code can add more:
//
//   AddAnimatableProperty<Lamp>("reach", [](const Lamp& lamp) { return lamp.reach; },
//                               [](Lamp& lamp, float reach) { lamp.reach = reach; });
struct ClipProperty {
  std::string name;
  const std::type_info* owner;
  // Returns the object that has this property: the node itself or one of its components. Returns null if
  // neither has it.
  Object* (*find)(const Node& node);
  std::function<ClipValue(const Object&)> get;
  std::function<void(Object&, const ClipValue&)> set;
  ClipValueInterpolator mix = Mix;
  bool isPicture;

  // Returns the node's property with this name and the object that has it, or two null pointers.
  static std::pair<const ClipProperty*, Object*> Find(std::string_view name, const Node& node);
  static void Add(ClipProperty animatableProperty);
};

// Adds a property to a class of nodes or components. The type of the property is the return type of `get`: a
// number, a vector, a colour, a bool, a picture or a quaternion. The keys of a clip contain a quaternion as
// three angles, and the rotation between two keys takes the shortest way.
template <class Owner, class Get, class Set>
void AddAnimatableProperty(std::string name, Get get, Set setProperty);

// Implementation

template <class T>
ClipValue ToClipValue(const T& value) {
  if constexpr (std::is_same_v<T, SpriteRef>) {
    return {Vec4(0), value};
  } else if constexpr (std::is_same_v<T, Color>) {
    return {{value.r, value.g, value.b, value.a}, nullptr};
  } else if constexpr (std::is_same_v<T, Quat>) {
    return {.numbers = {value.x, value.y, value.z, value.w}, .isQuaternion = true};
  } else if constexpr (std::is_arithmetic_v<T>) {
    return {Vec4(static_cast<float>(value)), nullptr};
  } else {
    ClipValue numbers;
    for (int i = 0; i < T::length(); ++i) numbers.numbers[i] = value[i];
    return numbers;
  }
}

template <class T>
T FromClipValue(const ClipValue& value) {
  const Vec4& n = value.numbers;
  if constexpr (std::is_same_v<T, SpriteRef>) {
    return value.picture;
  } else if constexpr (std::is_same_v<T, Color>) {
    return {n.x, n.y, n.z, n.w};
  } else if constexpr (std::is_same_v<T, Quat>) {
    return value.isQuaternion ? Quat(n.w, n.x, n.y, n.z) : FromEuler(n);
  } else if constexpr (std::is_same_v<T, bool>) {
    return n.x >= 0.5f;
  } else if constexpr (std::is_arithmetic_v<T>) {
    return static_cast<T>(n.x);
  } else {
    return T(n);  // Vec2 and Vec3 ignore the last components of `n`
  }
}

template <class Owner, class Get, class Set>
void AddAnimatableProperty(std::string name, Get get, Set setProperty) {
  using Value = std::decay_t<std::invoke_result_t<Get, const Owner&>>;
  ClipProperty property;
  property.name = std::move(name);
  property.owner = &typeid(Owner);
  property.find = [](const Node& node) -> Object* {
    if constexpr (std::is_base_of_v<Node, Owner>) {
      return const_cast<Owner*>(dynamic_cast<const Owner*>(&node));
    } else {
      return node.Get<Owner>();
    }
  };
  property.get = [get](const Object& owner) {
    return ToClipValue<Value>(get(static_cast<const Owner&>(owner)));
  };
  property.set = [setProperty](Object& owner, const ClipValue& value) {
    setProperty(static_cast<Owner&>(owner), FromClipValue<Value>(value));
  };
  if constexpr (std::is_same_v<Value, Quat>) {
    property.mix = [](const ClipValue& a, const ClipValue& b, float t) {
      return ToClipValue(Slerp(FromClipValue<Quat>(a), FromClipValue<Quat>(b), t));
    };
  }
  property.isPicture = std::is_same_v<Value, SpriteRef>;
  ClipProperty::Add(std::move(property));
}

}  // namespace Engine
