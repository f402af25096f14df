#pragma once

#include <array>

#include "game-bridge/AnalyticsParameter.h"

namespace Vantorel::Museum {

// The parameters of an analytics event of the museum. By convention, the f slots contain numbers and the s
// slots texts.
struct AnalyticsEventSlots {
  using Parameter = RenovationGame::AnalyticsParameter;
  static constexpr size_t kSlotsPerType = 4;

  Parameter f1, f2, f3, f4, s1, s2, s3, s4;

  Parameter& Number(size_t indexOfNumericParameter) {
    return *std::array{&f1, &f2, &f3, &f4}.at(indexOfNumericParameter);
  }
  Parameter& Text(size_t indexOfTextParameter) {
    return *std::array{&s1, &s2, &s3, &s4}.at(indexOfTextParameter);
  }

  // Returns slots with the first four numbers and the first four texts of the parameters.
  static AnalyticsEventSlots FromParameters(const RenovationGame::AnalyticsParameters& parameters) {
    AnalyticsEventSlots slots;
    for (size_t numbers = 0, texts = 0; const Parameter& parameter : parameters) {
      const size_t index = parameter.IsNumeric() ? numbers++ : texts++;
      if (index < kSlotsPerType)
        (parameter.IsNumeric() ? slots.Number(index) : slots.Text(index)) = parameter;
    }
    return slots;
  }
};

}  // namespace Vantorel::Museum
