/*
 * Formats log messages, keeps the recent ones in a shared history and hands them to Report. The
 * public functions choose the severity, Tagged puts the place of the call in front, and Write does
 * the output. Failed assertions first pass through a function that counts them.
 */
#include "utils/Log.h"

#include "engine/base/Report.h"
#include "engine/scene/World.h"

namespace Zelbrook::Utils::inline Debug {

using namespace Engine;

namespace {

// `place` has no default here, because Place::current() would then name this file. The public
// functions have the default, so it is evaluated where they are called.
std::string Tagged(const std::string& message, const std::source_location& place, const char* kind = "") {
  return fmt::format("[{}{}] {}", Log::PathToTag(place.file_name(), place.line()), kind, message);
}

void Write(Severity severity, const std::string& message, const LogData& data) {
  const std::string text = message + data.Text();
  const double now = World::Exists() ? GameClock().now : 0;
  const bool isProblem = severity != Severity::Information;
  auto& history = Log::LogHistory;
  // Normal messages let the history grow to about 400 entries, and warnings and errors to about 500.
  if (!isProblem && history.size() > 400) history.pop_front();
  // The number of the severity picks the letter, so the order of the values in Severity must match
  // this string.
  history.push_back(fmt::format("{} {:.4f}: {}", "LWE"[static_cast<int>(severity)], now, text));
  // The new entry is already included here, so a history of 499 grows to 500 and drops back to
  // 499. A normal message removes one entry and adds one, so the history doesn't shrink to 400
  // again after many problems.
  if (isProblem && history.size() >= 500) history.pop_front();
  Report(severity, text);
}

void WriteFailedAssertion(Severity severity, const std::string& message, const LogData& data,
                          const std::source_location& place) {
  ++Log::FailedAssertionCount;
  if (Log::MinLevel < LogLevel::None) Write(severity, Tagged(message, place, ".Assert"), data);
}

}  // namespace

std::string Log::PathToTag(std::string_view path, unsigned lineNumber) {
  // Without a separator, find_last_of returns npos, and adding 1 wraps it to 0, so the whole path
  // is kept as the name.
  const std::string_view name = path.substr(path.find_last_of("/\\") + 1);
  return fmt::format("{}:{}", name.substr(0, name.rfind('.')), lineNumber);
}

void Log::Production(const std::string& message, const LogData& data, Place place) {
  Write(Severity::Information, Tagged(message, place), data);
}

void Log::Message(const std::string& message, const LogData& data, Place place) {
  if (MinLevel <= LogLevel::Debug) Write(Severity::Information, Tagged(message, place), data);
}
void Log::Warning(const std::string& message, const LogData& data, Place place) {
  if (MinLevel <= LogLevel::Warning) Write(Severity::Warning, Tagged(message, place), data);
}
void Log::Error(const std::string& message, const LogData& data, Place place) {
  if (MinLevel <= LogLevel::Error) Write(Severity::Error, Tagged(message, place), data);
}

void Log::AssertMessage(bool holds, const std::string& message, const LogData& data, Place place) {
  if (!holds) WriteFailedAssertion(Severity::Information, message, data, place);
}
void Log::Assert(bool holds, const std::string& message, const LogData& data, Place place) {
  if (!holds) WriteFailedAssertion(Severity::Warning, message, data, place);
}
void Log::AssertError(bool holds, const std::string& message, const LogData& data, Place place) {
  if (!holds) WriteFailedAssertion(Severity::Error, message, data, place);
}

}  // namespace Zelbrook::Utils::inline Debug
