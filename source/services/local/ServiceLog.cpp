/*
 * Appends timestamped lines of name=value pairs to a log file. Write checks the stream and its
 * size before a line and calls Open when needed, so callers need no setup; Open also moves a full
 * file aside.
 */
#include "services/local/ServiceLog.h"

#include "engine/base/Json.h"
#include "engine/files/Files.h"
#include "engine/scene/Calendar.h"

namespace Services {

using namespace Engine;

namespace {

constexpr std::streamoff kMaxBytes = 1 << 20;

// Writing text as a JSON string escapes quotes and line breaks, so a value stays on its line.
// Invalid UTF-8 is replaced instead of throwing.
std::string FormatValue(const std::string& text) {
  return Json(text).dump(-1, ' ', false, Json::error_handler_t::replace);
}
// Whole numbers are written with all digits, because some of them are ids.
std::string FormatValue(double number) {
  // With seven significant digits, 12345678 would become 1.234568e+07.
  return number == std::trunc(number) ? fmt::format("{:.0f}", number) : fmt::format("{:.7g}", number);
}
std::string FormatValue(auto value) {
  return fmt::to_string(value);
}

}  // namespace

void ServiceLog::Write(std::string_view what, const Parameters& parameters) {
  if (!out_.is_open() || out_.tellp() > kMaxBytes) Open();
  out_ << FormatTime("%F %T ", ToUtcDateAndTime(UtcNow())) << what;
  for (const auto& [name, value] : parameters) {
    out_ << ' ' << name << '='
         << std::visit([](const auto& typedValue) { return FormatValue(typedValue); }, value);
  }
  out_ << std::endl;
}

std::filesystem::path ServiceLog::File() const {
  return DataFolder() / "services" / name_;
}

// Errors are ignored: the game works without its log files.
void ServiceLog::Open() {
  const std::filesystem::path file = File();
  std::error_code ignored;
  out_.close();
  create_directories(file.parent_path(), ignored);
  if (SizeOf(file) > kMaxBytes) rename(file, file.string() + ".old", ignored);
  // Starting at the end makes tellp() count the text of earlier runs too, which Write compares
  // with the limit.
  out_.open(file, std::ios::app | std::ios::ate);
}

}  // namespace Services
