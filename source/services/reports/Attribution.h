#pragma once

#include "services/ads/AdMediation.h"
#include "services/reports/Parameters.h"

namespace Services {

// Receives reports about events, purchases and advertising revenue, which show the value of each advertising
// campaign. This base class ignores them. Derive a class from it to send or store them.
class Attribution {
 public:
  virtual ~Attribution() = default;

  virtual void Event(const std::string& /*reportedEvent*/, const Parameters& /*attributes*/) {}
  virtual void ReportCustomRevenue(const std::string& /*name*/, const std::string& /*currency*/,
                                   double /*amount*/) {}
  virtual void ReportAdRevenue(const std::string& /*platform*/, const std::string& /*currency*/,
                               const AdInfo&) {}

  virtual void OptInToTracking() {}
  virtual void ResumeAllTracking() {}
  virtual void StopAllTracking() {}
};

}  // namespace Services
