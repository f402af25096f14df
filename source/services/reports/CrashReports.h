#pragma once

#include <string>

namespace Services {

// Collects information that helps developers to analyse a crash. This base class ignores it. Derive a class
// from it to send or store the reports.
class CrashReports {
 public:
  virtual ~CrashReports() = default;

  virtual bool IsCollectionEnabled() const { return false; }
  virtual void SetUserId(const std::string&) {}
  virtual void SetCustomKey(const std::string& /*key*/, const std::string& /*value*/) {}
  virtual void Log(const std::string& /*message*/) {}
};

}  // namespace Services
