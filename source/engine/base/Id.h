#pragma once

#include <concepts>

#include "engine/base/Json.h"

namespace Engine {

// The id of one kind of thing, such as a task. Ids of different kinds are different types, so the compiler
// detects mix-ups. A constant number is converted automatically, but a variable is not:
//
//   using TaskId = Id<struct Task>;
//   bool TaskComplete(TaskId task);
//
//   TaskComplete(5);                // correct
//   TaskComplete(room.id);          // doesn't compile
//   TaskComplete(TaskId(number));   // if the variable is known to contain a task's id
template <class Kind>
struct Id {
  int number = 0;

  constexpr Id() = default;
  constexpr explicit Id(int number) : number(number) {}
  template <std::same_as<int> Literal>
  consteval Id(Literal number) : number(number) {}

  friend constexpr auto operator<=>(Id, Id) = default;
};

template <class Kind>
struct JsonCodec<Id<Kind>> {
  static void Read(JsonReader& reader, const Json& json, Id<Kind>& id) {
    JsonCodec<int>::Read(reader, json, id.number);
  }
  static Json Write(Id<Kind> id) { return id.number; }
};

}  // namespace Engine

template <class Kind>
struct std::hash<Engine::Id<Kind>> {
  size_t operator()(Engine::Id<Kind> id) const { return std::hash<int>()(id.number); }
};

template <class Kind>
struct fmt::formatter<Engine::Id<Kind>> : fmt::formatter<int> {
  auto format(Engine::Id<Kind> id, auto& context) const { return formatter<int>::format(id.number, context); }
};
