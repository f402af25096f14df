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

void CheckAllUsed(const Json& source, const Json& record) {
  if (source.is_object()) {
    for (const auto& [name, value] : source.items()) {
      if (!record.contains(name)) throw std::runtime_error(fmt::format("there is no setting \"{}\"", name));
      CheckAllUsed(value, record[name]);
    }
  } else if (source.is_array()) {
    for (size_t i = 0; i < source.size(); ++i) CheckAllUsed(source[i], record.at(i));
  } else if (source.is_string() && source != record) {
    throw std::runtime_error(fmt::format("{} is not one of the names", source.dump()));
  }
}

}  // namespace ContentBuilder
