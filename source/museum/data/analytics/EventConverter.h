#pragma once

#include "museum/data/analytics/AnalyticsEventSlots.h"

namespace Vantorel::Museum {

enum class ConversionType { String, Numeric, BoolToNumeric, BoolToString };
enum class Slot { S1, S2, S3, S4, F1, F2, F3, F4 };

// Tells which parameter of an analytics event is copied to which slot. It becomes a text in an S slot and a
// number in an F slot.
struct ConversionRule {
  std::string_view ParameterName;
  Museum::ConversionType ConversionType;
  Museum::Slot Slot;

  // Copies one parameter of an event (ParameterName) to one slot of the converted event (Slot). Does nothing
  // if the event doesn't have this parameter.
  void Apply(const RenovationGame::AnalyticsParameters& parameters,
             AnalyticsEventSlots& convertedEvent) const;
};

// Converts analytics events of the hidden-object game to the museum's format. In that format, the name begins
// with "cg_", and there are at most four numbers and four texts.
class EventConverter {
 public:
  struct Converted {
    std::string name;
    AnalyticsEventSlots slots;
  };

  static Converted Convert(const std::string& eventType,
                           const RenovationGame::AnalyticsParameters& parameters);
  // Called when the hidden-object game has reported an event. At present, the converted event isn't logged:
  // the museum logs its events through the hidden-object game, which already knows this one.
  static void ConvertAndLogEvent(const std::string& eventType,
                                 const RenovationGame::AnalyticsParameters& parameters);
};

}  // namespace Vantorel::Museum
