#pragma once

#include "services/local/ServiceLog.h"
#include "services/reports/Analytics.h"
#include "services/reports/Attribution.h"
#include "services/reports/CrashReports.h"

namespace Services {

// Writes each event as a line to the file "analytics.log".
class LocalAnalytics : public Analytics {
 public:
  void LogEvent(const std::string& name, const Parameters& parameters) override;
  void SetUserId(const std::string& id) override { LogEvent("[user]", {{"id", id}}); }
  void SetUserProperty(const std::string& name, const std::string& value) override {
    LogEvent("[user]", {{name, value}});
  }
  void SetCollectionEnabled(bool enabled) override { collecting_ = enabled; }
  void SetSessionTimeout(std::chrono::minutes timeout) override {
    LogEvent("[session]", {{"timeout_minutes", timeout.count()}});
  }

 private:
  ServiceLog log_{"analytics.log"};
  bool collecting_ = true;
};

// Writes each event as a line to the file "attribution.log". StopAllTracking also applies to later starts of
// the game, until ResumeAllTracking is called.
class LocalAttribution : public Attribution {
 public:
  void Event(const std::string& reportedEvent, const Parameters& attributes) override;
  void ReportCustomRevenue(const std::string& name, const std::string& currency, double amount) override;
  void ReportAdRevenue(const std::string& platform, const std::string& currency, const AdInfo& ad) override;

  void OptInToTracking() override { log_.Write("[opted in]"); }
  void ResumeAllTracking() override;
  void StopAllTracking() override;

 private:
  ServiceLog log_{"attribution.log"};
};

// Writes all information to the file "running.log". The file is deleted when the game ends normally. If it
// still exists at the next start, the game has crashed or was killed, and the file is renamed to
// "last-crash.log".
class LocalCrashReports : public CrashReports {
 public:
  LocalCrashReports();
  ~LocalCrashReports() override;

  bool IsCollectionEnabled() const override { return true; }
  void SetUserId(const std::string& id) override { SetCustomKey("user", id); }
  void SetCustomKey(const std::string& key, const std::string& value) override {
    log_.Write("[key]", {{key, value}});
  }
  void Log(const std::string& message) override { log_.Write(message); }

 private:
  ServiceLog log_{"running.log"};
  std::filesystem::path file_ = log_.File();
};

}  // namespace Services
