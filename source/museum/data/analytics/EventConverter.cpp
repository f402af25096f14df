/*
 * Translates events of the hidden-object game into a name and eight slots, four for texts and four
 * for numbers. Convert looks up the event in a table and lets each rule of the entry copy one
 * parameter to its slot. Events that aren't in the table keep their name after the prefix, and
 * their parameters fill the slots in the order in which they come.
 */
#include "museum/data/analytics/EventConverter.h"

#include "engine/base/Utf8.h"
#include "museum/data/account/PlayerService.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace RenovationGame;

namespace {

using enum Slot;

// The eventType must be written in lower case, because Convert searches for the name in lower case
// and would not find it otherwise. The views point to string literals, which exist as long as the
// program runs.
struct ConversionRuleSet {
  std::string_view eventType;
  std::vector<ConversionRule> Rules;
  std::string_view EventName;  // the new name, if it differs from eventType
};

// Takes the slot first, unlike ConversionRule, so that the table reads like a list of slots. The
// slot should be an F slot here and an S slot in Text, because Apply goes by the slot and not by
// the type.
ConversionRule Number(Slot slot, std::string_view parameterName) {
  return {parameterName, ConversionType::Numeric, slot};
}

ConversionRule Text(Slot slot, std::string_view parameterName) {
  return {parameterName, ConversionType::String, slot};
}

// A parameter without a rule is dropped, and a slot without a rule stays empty: "ad_watch_granted"
// fills F1, F2, F3 and S3 only. An entry with no rules, such as "iap_not_initialised", therefore
// loses all its parameters, while an event that isn't listed keeps up to four of each kind. The
// same parameter can change its kind between events: "level" is a number in "level_start" but a
// text in "level_end".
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

// A number is true if it is above 0, so -1 is false. A text is true unless it is blank or exactly
// "false".
bool IsTrue(const AnalyticsParameter& parameter) {
  if (parameter.IsNumeric()) return parameter.DoubleValue() > 0;
  return !Zelbrook::Utils::Parsing::IsBlank(parameter.StringValue()) && parameter.StringValue() != "false";
}

std::string ConvertToText(const AnalyticsParameter& parameter, ConversionType type) {
  // The table above uses only the types String and Numeric, which take the value as it is. The
  // Bool types reduce it to 1 or 0.
  if (type == ConversionType::BoolToString) return IsTrue(parameter) ? "1" : "0";
  return parameter.StringValue();
}

double ConvertToNumber(const AnalyticsParameter& parameter, ConversionType type) {
  if (type == ConversionType::BoolToNumeric) return IsTrue(parameter) ? 1 : 0;
  return parameter.DoubleValue();
}

bool IsTextSlot(Slot slot) {
  // Relies on the order of the enum, in which all S slots come before F1.
  return slot < F1;
}

// Returns 0 for the first text slot (S1) and for the first number slot (F1).
size_t IndexAmongSlotsOfSameType(Slot slot) {
  // Works because there are four slots of each type and the enum starts with S1 as 0. F3 has the
  // value 6, and 6 % 4 is 2, the index of the third number.
  return static_cast<size_t>(slot) % AnalyticsEventSlots::kSlotsPerType;
}

}  // namespace

void ConversionRule::Apply(const AnalyticsParameters& parameters, AnalyticsEventSlots& convertedEvent) const {
  const AnalyticsParameter* parameter = AnalyticsHelpers::TryGet(parameters, ParameterName);
  if (!parameter) return;
  const size_t index = IndexAmongSlotsOfSameType(Slot);
  // The slot decides whether a text or a number is stored. The parameter keeps its own name:
  // "energy" with a rule for F2 ends up in f2, still called "energy".
  if (IsTextSlot(Slot)) {
    convertedEvent.Text(index) = {parameter->Name(), ConvertToText(*parameter, ConversionType)};
  } else {
    convertedEvent.Number(index) = {parameter->Name(), ConvertToNumber(*parameter, ConversionType)};
  }
}

EventConverter::Converted EventConverter::Convert(const std::string& eventType,
                                                  const AnalyticsParameters& parameters) {
  // Only the search ignores upper and lower case. "Time_Out" is found as "time_out" and becomes
  // "cg_level_time_out", but "Level_Start" has no new name and becomes "cg_Level_Start", as it was
  // spelled by the caller.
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
