#include "engine/base/MustHold.h"

#include <filesystem>

#include "engine/base/Report.h"

namespace Engine {

bool ReportFailedCondition(std::source_location place) {
  const std::string file = std::filesystem::path(place.file_name()).filename().string();
  const std::string text =
      fmt::format("MustHold failed at {}:{} in {}", file, place.line(), place.function_name());
#ifdef QUORVANE_DEVELOPMENT
  fmt::print(stderr, "{}\n", text);
  std::abort();
#endif
  ReportError("{}", text);
  return false;
}

}  // namespace Engine
