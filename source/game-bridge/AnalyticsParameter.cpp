/*
 * Converts a parameter's value between text and number, copies it into dictionaries and searches
 * parameter lists by name.
 */
#include "game-bridge/AnalyticsParameter.h"

#include <fmt/format.h>

#include <algorithm>

#include "utils/Parsing.h"

namespace Vantorel::RenovationGame::inline AnalyticsApi {

std::string AnalyticsParameter::StringValue() const {
  if (!isNumeric_) return text_;
  // Fixed notation gives eight decimals, and the next lines strip what is superfluous: 2.5 becomes
  // "2.50000000" and then "2.5", while 3 becomes "3." and then "3". A tiny negative number would
  // end as "-0", hence the last check.
  std::string text = fmt::format("{:.8f}", number_);
  text.erase(text.find_last_not_of('0') + 1);
  if (text.ends_with('.')) text.pop_back();
  return text == "-0" ? "0" : text;
}

double AnalyticsParameter::DoubleValue() const {
  return isNumeric_ ? number_ : Zelbrook::Utils::Parsing::TryParse<double>(text_).value_or(0);
}

void AnalyticsParameter::AddToDictionary(std::map<std::string, std::string>& dictionary) const {
  dictionary.emplace(name_, StringValue());
}

void AnalyticsParameter::AddToDictionary(
    std::map<std::string, std::variant<std::string, double>>& dictionary) const {
  if (isNumeric_) {
    dictionary.emplace(name_, number_);
  } else {
    dictionary.emplace(name_, text_);
  }
}

const AnalyticsParameter* AnalyticsHelpers::TryGet(std::span<const AnalyticsParameter> parameters,
                                                   std::string_view name) {
  // The parameter is an unsigned char because std::tolower is undefined for negative values, which
  // a plain char can have.
  const auto lower = [](unsigned char letter) { return std::tolower(letter); };
  for (const AnalyticsParameter& parameter : parameters) {
    if (std::ranges::equal(parameter.Name(), name, {}, lower, lower)) return &parameter;
  }
  return nullptr;
}

}  // namespace Vantorel::RenovationGame::inline AnalyticsApi
