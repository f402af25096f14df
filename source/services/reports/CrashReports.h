#pragma once

#include <string>

namespace Services {

// Keeps what the developers want to know should the game crash. This one collects nothing; one that does
// derives from it.
class CrashReports {
 public:
  virtual ~CrashReports() = default;

  virtual bool IsCollectionEnabled() const { return false; }
  virtual void SetUserId(const std::string&) {}
  virtual void SetCustomKey(const std::string& /*key*/, const std::string& /*value*/) {}
  virtual void Log(const std::string& /*message*/) {}
};

}  // namespace Services
