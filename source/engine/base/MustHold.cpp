/*
 * Describes a failed MustHold by file name, line and function, then aborts or logs it, depending
 * on QUORVANE_DEVELOPMENT.
 */
#include "engine/base/MustHold.h"

#include <filesystem>

#include "engine/base/Report.h"

namespace Engine {

bool ReportFailureAndReturnFalse(std::source_location location) {
  const std::string file = std::filesystem::path(location.file_name()).filename().string();
  const std::string text =
      fmt::format("MustHold failed at {}:{} in {}", file, location.line(), location.function_name());
#ifdef QUORVANE_DEVELOPMENT
  // Printed directly, because a message that Report posts to the main thread would be lost in the
  // abort.
  fmt::print(stderr, "{}\n", text);
  std::abort();
#endif
  ReportError("{}", text);
  return false;
}

}  // namespace Engine
