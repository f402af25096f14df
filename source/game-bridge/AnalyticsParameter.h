#pragma once

#include <map>
#include <span>
#include <string>
#include <variant>
#include <vector>

#include "engine/base/Fields.h"

namespace Vantorel::RenovationGame::inline AnalyticsApi {

enum class AnalyticsSender { CoreGame, Metagame };
ENUM_NAMES(AnalyticsSender, CoreGame, Metagame)

// A named text or number of an event that crosses the bridge. True is 1.
class AnalyticsParameter {
 public:
  AnalyticsParameter() = default;
  AnalyticsParameter(std::string name, std::string value)
      : text_(std::move(value)), set_(true), name_(std::move(name)) {}
  template <class Number>
    requires std::is_arithmetic_v<Number>
  AnalyticsParameter(std::string name, Number value)
      : number_(static_cast<double>(value)), set_(true), isNumeric_(true), name_(std::move(name)) {}

  // False for the one that stands for "not found".
  bool Set() const { return set_; }
  bool IsNumeric() const { return isNumeric_; }
  const std::string& Name() const { return name_; }

  // A number has a point and at most eight decimals; a text that is no number is 0.
  std::string StringValue() const;
  double DoubleValue() const;

  // A name that is there already keeps its value.
  void AddToDictionary(std::map<std::string, std::string>& dictionary) const;
  void AddToDictionary(std::map<std::string, std::variant<std::string, double>>& dictionary) const;

 private:
  double number_ = 0;
  std::string text_;
  bool set_ = false, isNumeric_ = false;
  std::string name_;
};

using AnalyticsParameters = std::vector<AnalyticsParameter>;

class AnalyticsHelpers {
 public:
  // The first of that name in any letter case, or none.
  static const AnalyticsParameter* TryGet(std::span<const AnalyticsParameter> parameters,
                                          std::string_view name);
};

}  // namespace Vantorel::RenovationGame::inline AnalyticsApi
