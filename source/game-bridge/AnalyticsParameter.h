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

// A parameter of an analytics event: a name with a text or a number. A bool is stored as 0 or 1.
class AnalyticsParameter {
 public:
  AnalyticsParameter() = default;
  AnalyticsParameter(std::string name, std::string value)
      : text_(std::move(value)), hasValue_(true), name_(std::move(name)) {}
  template <class Number>
    requires std::is_arithmetic_v<Number>
  AnalyticsParameter(std::string name, Number value)
      : number_(static_cast<double>(value)), hasValue_(true), isNumeric_(true), name_(std::move(name)) {}

  // False for a default-constructed parameter, which means "not found".
  bool Set() const { return hasValue_; }
  bool IsNumeric() const { return isNumeric_; }
  const std::string& Name() const { return name_; }

  // Both functions convert the value if necessary. StringValue writes a number with a decimal point and at
  // most eight decimals. DoubleValue returns 0 for a text that is not a number.
  std::string StringValue() const;
  double DoubleValue() const;

  // Adds the parameter, unless the dictionary already contains its name.
  void AddToDictionary(std::map<std::string, std::string>& dictionary) const;
  void AddToDictionary(std::map<std::string, std::variant<std::string, double>>& dictionary) const;

 private:
  double number_ = 0;
  std::string text_;
  bool hasValue_ = false, isNumeric_ = false;
  std::string name_;
};

using AnalyticsParameters = std::vector<AnalyticsParameter>;

class AnalyticsHelpers {
 public:
  // Returns the first parameter with this name, or null if there is none. Upper and lower case count as
  // equal.
  static const AnalyticsParameter* TryGet(std::span<const AnalyticsParameter> parameters,
                                          std::string_view name);
};

}  // namespace Vantorel::RenovationGame::inline AnalyticsApi
