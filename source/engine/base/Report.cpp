#include "engine/base/Report.h"

#include <cstdio>
#include <exception>

#include "engine/base/MainThread.h"

namespace Engine {
namespace {

void WriteToStandardError(Severity severity, const std::string& line) {
  static constexpr const char* marks[] = {"", "warning: ", "error: "};
  fmt::print(stderr, "{}{}\n", marks[static_cast<int>(severity)], line);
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

void ReportCaughtException(std::string_view where) {
  try {
    throw;
  } catch (const std::exception& error) {
    ReportError("{}: {}", where, error.what());
  } catch (...) {
    ReportError("{}: unknown exception", where);
  }
}

}  // namespace Engine
