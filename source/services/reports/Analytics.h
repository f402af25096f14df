#pragma once

#include <chrono>

#include "services/reports/Parameters.h"

namespace Services {

// Receives reports about what players do. This base class ignores them. Derive a class from it to send or
// store them.
class Analytics {
 public:
  // Names of events and parameters that the analytics service knows, and for which it creates its own
  // reports.
  static constexpr char EventAppOpen[] = "app_open", EventLevelStart[] = "level_start",
                        EventLevelEnd[] = "level_end", EventLevelUp[] = "level_up",
                        EventTutorialBegin[] = "tutorial_begin",
                        EventTutorialComplete[] = "tutorial_complete",
                        EventSpendVirtualCurrency[] = "spend_virtual_currency",
                        EventEarnVirtualCurrency[] = "earn_virtual_currency",
                        EventViewPromotion[] = "view_promotion", EventSelectItem[] = "select_item";
  static constexpr char ParameterLevel[] = "level", ParameterContent[] = "content",
                        ParameterQuantity[] = "quantity",
                        ParameterVirtualCurrencyName[] = "virtual_currency_name";

  virtual ~Analytics() = default;

  virtual void LogEvent(const std::string& /*name*/, const Parameters&) {}
  // An empty id means that no player is signed in.
  virtual void SetUserId(const std::string&) {}
  virtual void SetUserProperty(const std::string& /*name*/, const std::string& /*value*/) {}
  virtual void SetCollectionEnabled(bool) {}
  virtual void SetSessionTimeout(std::chrono::minutes) {}
};

}  // namespace Services
