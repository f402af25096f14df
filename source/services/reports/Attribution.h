#pragma once

#include "services/ads/AdMediation.h"
#include "services/reports/Parameters.h"

namespace Services {

// Hears what a player is worth, for whoever wants to know which campaign brought them. This one forgets it;
// one that keeps it derives from it.
class Attribution {
 public:
  virtual ~Attribution() = default;

  virtual void Event(const std::string& /*name*/, const Parameters& /*attributes*/) {}
  virtual void CustomRevenue(const std::string& /*name*/, const std::string& /*currency*/,
                             double /*amount*/) {}
  virtual void AdRevenue(const std::string& /*platform*/, const std::string& /*currency*/, const AdInfo&) {}

  virtual void TrackingOptIn() {}
  virtual void ResumeAllTracking() {}
  virtual void StopAllTracking() {}
};

}  // namespace Services
