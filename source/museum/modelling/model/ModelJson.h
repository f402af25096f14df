#pragma once

#include "engine/base/Json.h"

namespace Vantorel::Modelling {

// Model files differ from the engine's other JSON files in three ways. A vector is an object with the members
// x, y and z. If the file contains null for a member, the member's C++ value stays unchanged. If one value
// can't be read, the whole file is refused with a JsonProblem.

template <class T>
concept Vector = std::is_same_v<T, Engine::Vec2> || std::is_same_v<T, Engine::Vec3>;

template <class T>
concept HasMembers = Vector<T> || Engine::Record<T>;

template <class T>
concept List = std::is_same_v<T, std::vector<typename T::value_type>>;

template <class T, class Visitor>
void VisitMembers(T& value, Visitor visit) {
  if constexpr (Vector<std::remove_const_t<T>>) {
    for (int i = 0; i < T::length(); ++i) visit(std::array{"x", "y", "z"}[i], value[i]);
  } else {
    value.VisitFields(visit);
  }
}

template <class T>
void ReadModelFileJson(Engine::JsonReader& reader, const Engine::Json& json, T& value) {
  if (json.is_null()) return;
  if constexpr (HasMembers<T>) {
    if (!json.is_object()) throw Engine::JsonProblem("expected an object");
    const auto readMember = [&](const char* name, auto& member) {
      if (const auto found = json.find(name); found != json.end()) ReadModelFileJson(reader, *found, member);
    };
    VisitMembers(value, readMember);
  } else if constexpr (List<T>) {
    if (!json.is_array()) throw Engine::JsonProblem("expected a list");
    value = T(json.size());
    for (size_t i = 0; i < value.size(); ++i) ReadModelFileJson(reader, json[i], value[i]);
  } else {
    Engine::JsonCodec<T>::Read(reader, json, value);
  }
}

template <class T>
Engine::Json ToModelFileJson(const T& value) {
  if constexpr (HasMembers<T>) {
    Engine::Json json = Engine::Json::object();
    const auto writeMember = [&](const char* name, const auto& member) {
      json[name] = ToModelFileJson(member);
    };
    VisitMembers(value, writeMember);
    return json;
  } else if constexpr (List<T>) {
    Engine::Json json = Engine::Json::array();
    for (const auto& item : value) json.push_back(ToModelFileJson(item));
    return json;
  } else {
    return Engine::ToJson(value);
  }
}

}  // namespace Vantorel::Modelling
