#pragma once

#include "museum/data/analytics/EventSlots.h"

namespace Vantorel::Museum {

enum class ConversionType { String, Numeric, BoolToNumeric, BoolToString };
enum class Slot { S1, S2, S3, S4, F1, F2, F3, F4 };

// Says which parameter of a report goes into a slot: as a text into an S slot, as a number into an F slot.
struct ConversionRule {
  std::string_view ParameterName;
  Museum::ConversionType ConversionType;
  Museum::Slot Slot;

  // A report that lacks the parameter leaves the slot as it is.
  void Apply(const RenovationGame::AnalyticsParameters& parameters, EventSlots& slots) const;
};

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
