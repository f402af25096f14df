#pragma once

#include "museum/data/analytics/EventSlots.h"

namespace Vantorel::Museum {

// Gives the hidden-object half's reports the museum's layout: a name that begins "cg_", with four numbers and
// four texts at most.
class EventConverter {
 public:
  struct Converted {
    std::string name;
    EventSlots slots;
  };

  static Converted Convert(const std::string& eventType,
                           const RenovationGame::AnalyticsParameters& parameters);
  // Not passed back over the bridge: that half has reported it already.
  static void ConvertAndLogEvent(const std::string& eventType,
                                 const RenovationGame::AnalyticsParameters& parameters);
};

}  // namespace Vantorel::Museum
