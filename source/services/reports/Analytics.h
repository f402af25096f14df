#pragma once

#include <chrono>

#include "services/reports/Parameters.h"

namespace Services {

// Hears what players do. This one forgets it; one that keeps it derives from it.
class Analytics {
 public:
  // The names that the service itself gives a meaning.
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
  // Empty for nobody.
  virtual void SetUserId(const std::string&) {}
  virtual void SetUserProperty(const std::string& /*name*/, const std::string& /*value*/) {}
  virtual void SetCollectionEnabled(bool) {}
  virtual void SetSessionTimeout(std::chrono::minutes) {}
};

}  // namespace Services
