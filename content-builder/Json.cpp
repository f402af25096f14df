/*
 * Reads JSON files and finds misspelt settings by comparing the source with what was understood of
 * it.
 */
#include "Json.h"

#include <fmt/format.h>

#include <stdexcept>

#include "BuildQueue.h"

namespace ContentBuilder {

Json ReadJson(const std::filesystem::path& file) {
  try {
    // The last two arguments turn on exceptions and allow comments.
    return Json::parse(ReadFile(file), nullptr, true, true);
  } catch (const Json::exception& problem) {
    throw std::runtime_error(fmt::format("{}: {}", file.string(), problem.what()));
  }
}

// Walks through both values in parallel, down to the single settings. Settings missing from the
// source are allowed, since only its own names are looked up. Numbers and booleans are not
// compared.
void CheckForUnknownSettings(const Json& source, const Json& parsedSettingsAsJson) {
  if (source.is_object()) {
    for (const auto& [name, value] : source.items()) {
      if (!parsedSettingsAsJson.contains(name))
        throw std::runtime_error(fmt::format("there is no setting \"{}\"", name));
      CheckForUnknownSettings(value, parsedSettingsAsJson[name]);
    }
  } else if (source.is_array()) {
    for (size_t i = 0; i < source.size(); ++i) CheckForUnknownSettings(source[i], parsedSettingsAsJson.at(i));
  } else if (source.is_string()) {
    const bool wasUnknownValueReplacedByDefault = source != parsedSettingsAsJson;
    if (wasUnknownValueReplacedByDefault)
      throw std::runtime_error(fmt::format("{} is not an allowed value", source.dump()));
  }
}

}  // namespace ContentBuilder
