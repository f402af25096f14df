#pragma once

#include <filesystem>
#include <nlohmann/json.hpp>

namespace ContentBuilder {

using Json = nlohmann::json;

// Reads a JSON file, which can contain comments. Error messages contain the name of the file.
Json ReadJson(const std::filesystem::path& file);

// Throws if `source` contains a misspelt setting or a misspelt name of an enum value. `parsed` is the struct
// that was read from `source`, converted back to JSON, so it lacks whatever was not understood.
void CheckForUnknownSettings(const Json& source, const Json& parsed);

// Reads a struct, or a list of structs, from JSON. Throws if a setting is misspelt.
template <class T>
T FromJson(const Json& json) {
  T value = json.get<T>();
  const Json parsed = value;
  CheckForUnknownSettings(json, parsed);
  return value;
}

}  // namespace ContentBuilder
