#pragma once

#include <filesystem>
#include <nlohmann/json.hpp>

namespace ContentBuilder {

using Json = nlohmann::json;

// Reads a JSON file, which can contain comments. Error messages contain the name of the file.
Json ReadJson(const std::filesystem::path& file);

// Throws if `source` contains a misspelt setting or a misspelt name of an enum value. `parsedSettingsAsJson`
// is the struct that was read from `source`, converted back to JSON. It lacks unknown settings, and has the
// default instead of an unknown name of an enum value.
void CheckForUnknownSettings(const Json& source, const Json& parsedSettingsAsJson);

// Reads a struct, or a list of structs, from JSON. Throws if a setting is misspelt.
template <class T>
T FromJson(const Json& json) {
  T value = json.get<T>();
  const Json parsedSettingsAsJson = value;
  CheckForUnknownSettings(json, parsedSettingsAsJson);
  return value;
}

}  // namespace ContentBuilder
