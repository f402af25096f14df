#pragma once

#include <fmt/format.h>

#include <functional>
#include <string>

namespace Engine {

// The engine's own log, for any thread. Lines go to the standard error stream until a sink is set; a sink is
// called on the main thread only.
enum class Severity { Information, Warning, Error };
using ReportSink = std::function<void(Severity, const std::string& line)>;

void Report(Severity severity, const std::string& line);

// Replaces where lines go and returns the sink that was there before.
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

// Reports the exception being handled; call it from a catch block that lets the game go on.
void ReportCaughtException(std::string_view where);

}  // namespace Engine
