#include "Json.h"

#include <fmt/format.h>

#include <stdexcept>

#include "Workshop.h"

namespace ContentBuilder {

Json ReadJson(const std::filesystem::path& file) {
  try {
    return Json::parse(ReadFile(file), nullptr, true, true);
  } catch (const Json::exception& problem) {
    throw std::runtime_error(fmt::format("{}: {}", file.string(), problem.what()));
  }
}

}  // namespace ContentBuilder
