/*
 * Passes log messages to one replaceable sink. Report posts messages from other threads to the
 * main thread, where it runs again and calls the sink. While no main thread is set, the sink runs
 * on the calling thread.
 */
#include "engine/base/Report.h"

#include <cstdio>
#include <exception>

#include "engine/base/MainThread.h"

namespace Engine {
namespace {

void WriteToStandardError(Severity severity, const std::string& line) {
  static constexpr const char* prefixes[] = {"", "warning: ", "error: "};
  fmt::print(stderr, "{}{}\n", prefixes[static_cast<int>(severity)], line);
}

ReportSink& Sink() {
  static ReportSink sink = WriteToStandardError;
  return sink;
}

}  // namespace

void Report(Severity severity, const std::string& line) {
  if (!MainThread::IsCurrent()) return MainThread::Post([=] { Report(severity, line); });
  Sink()(severity, line);
}

ReportSink SetReportSink(ReportSink sink) {
  return std::exchange(Sink(), sink ? std::move(sink) : WriteToStandardError);
}

void ReportCaughtException(std::string_view context) {
  try {
    // Rethrows the exception being handled to find its type. Without one, this would terminate the
    // program.
    throw;
  } catch (const std::exception& error) {
    ReportError("{}: {}", context, error.what());
  } catch (...) {
    ReportError("{}: unknown exception", context);
  }
}

}  // namespace Engine
