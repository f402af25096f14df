#include "Json.h"

#include <fmt/format.h>

#include <stdexcept>

#include "BuildQueue.h"

namespace ContentBuilder {

Json ReadJson(const std::filesystem::path& file) {
  try {
    return Json::parse(ReadFile(file), nullptr, true, true);
  } catch (const Json::exception& problem) {
    throw std::runtime_error(fmt::format("{}: {}", file.string(), problem.what()));
  }
}

void CheckForUnknownSettings(const Json& source, const Json& recognisedSettings) {
  if (source.is_object()) {
    for (const auto& [name, value] : source.items()) {
      if (!recognisedSettings.contains(name))
        throw std::runtime_error(fmt::format("there is no setting \"{}\"", name));
      CheckForUnknownSettings(value, recognisedSettings[name]);
    }
  } else if (source.is_array()) {
    for (size_t i = 0; i < source.size(); ++i) CheckForUnknownSettings(source[i], recognisedSettings.at(i));
  } else if (source.is_string()) {
    const bool didParserReplaceItByDefault = source != recognisedSettings;
    if (didParserReplaceItByDefault)
      throw std::runtime_error(fmt::format("{} is not an allowed value", source.dump()));
  }
}

}  // namespace ContentBuilder
