#include "museum/data/analytics/EventConverter.h"

#include "engine/base/Utf8.h"
#include "museum/data/account/PlayerService.h"

namespace Vantorel::Museum {

using namespace RenovationGame;

namespace {

// Which parameter goes into which slot; an empty name leaves its slot free.
struct ConversionRuleSet {
  std::string_view eventType;
  std::array<std::string_view, EventSlots::kOfAKind> numbers, texts;
  std::string_view EventName;  // where it is not the event's type
};

// clang-format off
constexpr ConversionRuleSet kConversionRules[] = {
    {"app_open",                   {},                                           {"lang"}},
    {"app_open_from_notification", {"notification_num"},                         {}},
    {"tutorial_started",           {"level"},                                    {"tutorial", "level_info", "play_mode"}},
    {"tutorial_finished",          {"level"},                                    {"tutorial", "level_info", "play_mode"}},
    {"power_up_used",              {"level"},                                    {"booster_type", "level_info", "play_mode"}},
    {"booster_picker_opened",      {"level"},                                    {"booster_type", "level_info", "play_mode"}},
    {"booster_picker_unlock",      {"level"},                                    {"booster_type", "status", "level_info"}},
    {"coin_store_opened",          {"level"},                                    {"trigger", "level_info", "play_mode"}},
    {"booster_store_opened",       {"level"},                                    {"booster_type", "level_info", "play_mode"}},
    {"booster_store_closed",       {"level"},                                    {"booster_type", "purchase_type", "level_info"}},
    {"level_up",                   {"next_level", "num_of_plays", "level"},      {"", "level_info", "play_mode"}},
    {"spend_coins",                {"amount", "coins", "level"},                 {"currency", "spent_on", "level_info"}},
    {"coin_store_from_booster_store",        {"amount", "", "level"},            {"", "spent_on", "level_info"}, "coin_store_from_booster_open"},
    {"booster_store_ad_purchase",            {"", "", "level"},                  {"", "spent_on", "level_info"}},
    {"coin_store_from_booster_store_closed", {"", "", "level"},                  {"", "spent_on", "level_info"}, "coin_store_from_booster_close"},
    {"level_start",                {"coins", "energy", "level"},                 {"level_info", "play_mode"}},
    {"level_end",                  {"num_of_plays", "level_points", "progress"}, {"level", "level_info", "level_status"}},
    {"time_out",                   {"coins", "energy", "progress"},              {"level", "level_info", "play_mode"}, "level_time_out"},
    {"level_replay",               {"coins", "energy", "level"},                 {"level_info", "play_mode"}},
    {"ad_watch",                   {"coins", "energy", "level"},                 {"location", "status", "level_info"}},
    {"ad_watch_granted",           {"coins", "energy", "level"},                 {"", "", "level_info"}},
    {"music_off",                  {"level"},                                    {"level_info", "play_mode", "track_name"}},
    {"iap_purchase",               {"level"},                                    {"price", "spent_on", "level_info", "play_mode"}},
    {"iap_not_initialised",        {},                                           {}},
};
// clang-format on

EventSlots ByRules(const ConversionRuleSet& rules, const AnalyticsParameters& parameters) {
  const auto find = [&](std::string_view name) {
    return name.empty() ? nullptr : AnalyticsHelpers::TryGet(parameters, name);
  };
  EventSlots slots;
  for (size_t i = 0; i < EventSlots::kOfAKind; ++i) {
    if (const auto* number = find(rules.numbers[i]))
      slots.Number(i) = {number->Name(), number->DoubleValue()};
    if (const auto* text = find(rules.texts[i])) slots.Text(i) = {text->Name(), text->StringValue()};
  }
  return slots;
}

}  // namespace

EventConverter::Converted EventConverter::Convert(const std::string& eventType,
                                                  const AnalyticsParameters& parameters) {
  const auto rules =
      std::ranges::find(kConversionRules, Engine::ToLower(eventType), &ConversionRuleSet::eventType);
  if (rules == std::end(kConversionRules)) return {"cg_" + eventType, EventSlots::AsTheyCome(parameters)};
  return {"cg_" + (rules->EventName.empty() ? eventType : std::string(rules->EventName)),
          ByRules(*rules, parameters)};
}

void EventConverter::ConvertAndLogEvent(const std::string& eventType, const AnalyticsParameters& parameters) {
  const Converted converted = Convert(eventType, parameters);
  PlayerService::LogEvent(converted.name, converted.slots, /*sendToCoreGame=*/false);
}

}  // namespace Vantorel::Museum
