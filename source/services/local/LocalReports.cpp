/*
 * Writes analytics, attribution and crash information to local logs instead of sending them.
 * Analytics has a switch in memory that is on again at the next start, while the stop of
 * attribution is a preference and lasts. The setters and revenue reports that go through LogEvent
 * or Event obey these switches too.
 */
#include "services/local/LocalReports.h"

#include "engine/application/Version.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"

namespace Services {

using Engine::Preferences;

namespace {

constexpr char kTrackingStopped[] = "services.trackingStopped";

}  // namespace

void LocalAnalytics::LogEvent(const std::string& name, const Parameters& parameters) {
  if (collecting_) log_.Write(name, parameters);
}

void LocalAttribution::Event(const std::string& name, const Parameters& attributes) {
  // The presence of the key is what counts, not its value, so ResumeAllTracking has to delete it.
  if (!Preferences::Has(kTrackingStopped)) log_.Write(name, attributes);
}

void LocalAttribution::ReportCustomRevenue(const std::string& name, const std::string& currency,
                                           double amount) {
  Event(name, {{"currency", currency}, {"amount", amount}});
}

void LocalAttribution::ReportAdRevenue(const std::string& platform, const std::string& currency,
                                       const AdInfo& ad) {
  Event("[ad revenue]", {{"platform", platform},
                         {"currency", currency},
                         {"amount", ad.revenue},
                         {"unit", ad.adUnitId},
                         {"network", ad.networkName},
                         {"precision", ad.revenuePrecision},
                         {"type", ad.format},
                         {"placement", ad.placement}});
}

void LocalAttribution::ResumeAllTracking() {
  Preferences::Delete(kTrackingStopped);
}

void LocalAttribution::StopAllTracking() {
  Preferences::SetInt(kTrackingStopped, 1);
}

LocalCrashReports::LocalCrashReports() {
  std::error_code noneThere;
  // Must happen before the first Write, so that the new run doesn't touch the log of the crashed
  // one. After a normal end there is no file to rename; the error code keeps that from throwing.
  rename(file_, file_.parent_path() / "last-crash.log", noneThere);
  log_.Write("[started]", {{"version", Engine::AppVersion()}});
}

LocalCrashReports::~LocalCrashReports() {
  Engine::Delete(file_);
}

}  // namespace Services
