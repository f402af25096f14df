#pragma once

#include <fmt/format.h>

#include <functional>
#include <string>

namespace Engine {

// The engine's log, which can be used on any thread. Each message is passed to the sink, a function that is
// called on the main thread. The default sink writes to standard error.
enum class Severity { Information, Warning, Error };
using ReportSink = std::function<void(Severity, const std::string& line)>;

void Report(Severity severity, const std::string& line);

// Sets the function that receives all messages, and returns the previous one. Null sets the default.
ReportSink SetReportSink(ReportSink sink);

template <class... Args>
void ReportInformation(fmt::format_string<Args...> text, Args&&... args) {
  Report(Severity::Information, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args>
void ReportWarning(fmt::format_string<Args...> text, Args&&... args) {
  Report(Severity::Warning, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args>
void ReportError(fmt::format_string<Args...> text, Args&&... args) {
  Report(Severity::Error, fmt::format(text, std::forward<Args>(args)...));
}

// Reports the current exception as an error. Call it in a catch block if the game continues afterwards.
void ReportCaughtException(std::string_view context);

}  // namespace Engine
