#pragma once

#include <filesystem>
#include <nlohmann/json.hpp>

namespace ContentBuilder {

using Json = nlohmann::json;

// Reads an authored file, which may hold comments; problems name the file.
Json ReadJson(const std::filesystem::path& file);

// Finds what a record did not take over from its source: settings and names that are misspelt.
void CheckAllUsed(const Json& source, const Json& record);

// Reads a record, a list of them or the like from JSON.
template <class T>
T FromJson(const Json& json) {
  T value = json.get<T>();
  CheckAllUsed(json, Json(value));
  return value;
}

}  // namespace ContentBuilder
