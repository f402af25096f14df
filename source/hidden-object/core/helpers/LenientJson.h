#pragma once

#include "engine/base/Json.h"
#include "engine/base/Report.h"
#include "engine/base/Utf8.h"

namespace HiddenObject {

// Reads JSON that was written by the content tools. Upper and lower case don't matter in the names of
// members, and null means that the member keeps its default. If the text can't be read completely, the
// problem is reported together with `nameForErrors`, and the result is nullopt.
template <class T>
std::optional<T> ReadLeniently(const std::string& text, const std::string& nameForErrors);

// Implementation

template <class T>
void CorrectCaseOfMemberNames(Engine::Json& json) {
  if constexpr (Engine::Record<T>) {
    if (!json.is_object()) return;
    Engine::Json membersByLowerCaseName, normalised = Engine::Json::object();
    for (auto& [name, value] : json.items()) membersByLowerCaseName[Engine::ToLower(name)] = std::move(value);
    T().VisitFields([&]<class Member>(const char* name, Member&) {
      Engine::Json& value = membersByLowerCaseName[Engine::ToLower(name)];
      CorrectCaseOfMemberNames<Member>(value);
      if (!value.is_null()) normalised[name] = std::move(value);
    });
    json = std::move(normalised);
  } else if constexpr (requires { typename T::mapped_type; }) {
    for (Engine::Json& value : json) CorrectCaseOfMemberNames<typename T::mapped_type>(value);
  } else if constexpr (std::ranges::range<T> && !std::is_same_v<T, std::string>) {
    for (Engine::Json& value : json) CorrectCaseOfMemberNames<typename T::value_type>(value);
  }
}

template <class T>
std::optional<T> ReadLeniently(const std::string& text, const std::string& nameForErrors) {
  Engine::JsonReader reader(nameForErrors);
  T value;
  try {
    Engine::Json json = Engine::ParseJson(text);
    CorrectCaseOfMemberNames<T>(json);
    reader.Read(json, value);
  } catch (const Engine::JsonProblem& problem) {
    reader.ReportProblem(problem.what());
  }
  return reader.HasProblems() ? std::nullopt : std::optional(std::move(value));
}

}  // namespace HiddenObject
