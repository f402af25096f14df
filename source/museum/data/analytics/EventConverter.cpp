#include "museum/data/analytics/EventConverter.h"

#include "engine/base/Utf8.h"
#include "museum/data/account/PlayerService.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace RenovationGame;

namespace {

using enum Slot;

struct ConversionRuleSet {
  std::string_view eventType;
  std::vector<ConversionRule> Rules;
  std::string_view EventName;  // the new name, if it differs from eventType
};

ConversionRule Number(Slot slot, std::string_view parameterName) {
  return {parameterName, ConversionType::Numeric, slot};
}

ConversionRule Text(Slot slot, std::string_view parameterName) {
  return {parameterName, ConversionType::String, slot};
}

const ConversionRuleSet kConversionRules[] = {
    {"app_open", {Text(S1, "lang")}},
    {"app_open_from_notification", {Number(F1, "notification_num")}},
    {"tutorial_started",
     {Number(F1, "level"), Text(S1, "tutorial"), Text(S2, "level_info"), Text(S3, "play_mode")}},
    {"tutorial_finished",
     {Number(F1, "level"), Text(S1, "tutorial"), Text(S2, "level_info"), Text(S3, "play_mode")}},
    {"power_up_used",
     {Number(F1, "level"), Text(S1, "booster_type"), Text(S2, "level_info"), Text(S3, "play_mode")}},
    {"booster_picker_opened",
     {Number(F1, "level"), Text(S1, "booster_type"), Text(S2, "level_info"), Text(S3, "play_mode")}},
    {"booster_picker_unlock",
     {Number(F1, "level"), Text(S1, "booster_type"), Text(S2, "status"), Text(S3, "level_info")}},
    {"coin_store_opened",
     {Number(F1, "level"), Text(S1, "trigger"), Text(S2, "level_info"), Text(S3, "play_mode")}},
    {"booster_store_opened",
     {Number(F1, "level"), Text(S1, "booster_type"), Text(S2, "level_info"), Text(S3, "play_mode")}},
    {"booster_store_closed",
     {Number(F1, "level"), Text(S1, "booster_type"), Text(S2, "purchase_type"), Text(S3, "level_info")}},
    {"level_up",
     {Number(F1, "next_level"), Number(F2, "num_of_plays"), Number(F3, "level"), Text(S2, "level_info"),
      Text(S3, "play_mode")}},
    {"spend_coins",
     {Number(F1, "amount"), Number(F2, "coins"), Number(F3, "level"), Text(S1, "currency"),
      Text(S2, "spent_on"), Text(S3, "level_info")}},
    {"coin_store_from_booster_store",
     {Number(F1, "amount"), Number(F3, "level"), Text(S2, "spent_on"), Text(S3, "level_info")},
     "coin_store_from_booster_open"},
    {"booster_store_ad_purchase", {Number(F3, "level"), Text(S2, "spent_on"), Text(S3, "level_info")}},
    {"coin_store_from_booster_store_closed",
     {Number(F3, "level"), Text(S2, "spent_on"), Text(S3, "level_info")},
     "coin_store_from_booster_close"},
    {"level_start",
     {Number(F1, "coins"), Number(F2, "energy"), Number(F3, "level"), Text(S1, "level_info"),
      Text(S2, "play_mode")}},
    {"level_end",
     {Number(F1, "num_of_plays"), Number(F2, "level_points"), Number(F3, "progress"), Text(S1, "level"),
      Text(S2, "level_info"), Text(S3, "level_status")}},
    {"time_out",
     {Number(F1, "coins"), Number(F2, "energy"), Number(F3, "progress"), Text(S1, "level"),
      Text(S2, "level_info"), Text(S3, "play_mode")},
     "level_time_out"},
    {"level_replay",
     {Number(F1, "coins"), Number(F2, "energy"), Number(F3, "level"), Text(S1, "level_info"),
      Text(S2, "play_mode")}},
    {"ad_watch",
     {Number(F1, "coins"), Number(F2, "energy"), Number(F3, "level"), Text(S1, "location"),
      Text(S2, "status"), Text(S3, "level_info")}},
    {"ad_watch_granted",
     {Number(F1, "coins"), Number(F2, "energy"), Number(F3, "level"), Text(S3, "level_info")}},
    {"music_off",
     {Number(F1, "level"), Text(S1, "level_info"), Text(S2, "play_mode"), Text(S3, "track_name")}},
    {"iap_purchase",
     {Number(F1, "level"), Text(S1, "price"), Text(S2, "spent_on"), Text(S3, "level_info"),
      Text(S4, "play_mode")}},
    {"iap_not_initialised", {}},
};

bool IsTrue(const AnalyticsParameter& parameter) {
  if (parameter.IsNumeric()) return parameter.DoubleValue() > 0;
  return !Zelbrook::Utils::Parsing::IsBlank(parameter.StringValue()) && parameter.StringValue() != "false";
}

}  // namespace

void ConversionRule::Apply(const AnalyticsParameters& parameters, AnalyticsEventSlots& convertedEvent) const {
  const AnalyticsParameter* parameter = AnalyticsHelpers::TryGet(parameters, ParameterName);
  if (!parameter) return;
  const int boolValue = IsTrue(*parameter) ? 1 : 0;
  const size_t indexWithinType = static_cast<size_t>(Slot) % AnalyticsEventSlots::kSlotsPerType;
  constexpr Museum::Slot kFirstNumberSlot = F1;
  const bool isTextSlot = Slot < kFirstNumberSlot;
  if (isTextSlot) {
    const bool wantsBool = ConversionType == ConversionType::BoolToString;
    convertedEvent.Text(indexWithinType) = {parameter->Name(),
                                            wantsBool ? std::to_string(boolValue) : parameter->StringValue()};
  } else {
    const bool wantsBool = ConversionType == ConversionType::BoolToNumeric;
    convertedEvent.Number(indexWithinType) = {parameter->Name(),
                                              wantsBool ? boolValue : parameter->DoubleValue()};
  }
}

EventConverter::Converted EventConverter::Convert(const std::string& eventType,
                                                  const AnalyticsParameters& parameters) {
  const auto rules =
      std::ranges::find(kConversionRules, Engine::ToLower(eventType), &ConversionRuleSet::eventType);
  if (rules == std::end(kConversionRules))
    return {"cg_" + eventType, AnalyticsEventSlots::FromParameters(parameters)};
  AnalyticsEventSlots slots;
  for (const ConversionRule& rule : rules->Rules) rule.Apply(parameters, slots);
  return {"cg_" + (rules->EventName.empty() ? eventType : std::string(rules->EventName)), slots};
}

void EventConverter::ConvertAndLogEvent(const std::string& eventType, const AnalyticsParameters& parameters) {
  const Converted converted = Convert(eventType, parameters);
  PlayerService::LogEvent(converted.name, converted.slots, /*sendToCoreGame=*/false);
}

}  // namespace Vantorel::Museum
