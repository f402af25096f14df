#include "museum/interface/hub/ChallengeCountdown.h"

#include <fmt/format.h>

#include "museum/data/text/Localization.h"

namespace Vantorel::Museum {

using namespace std::chrono;

namespace {

// Returns the remaining hours and minutes without the whole days, for example "5h 12m". Seconds are added
// only if the minutes are 0.
std::string TimeOfDayText(seconds left, const char* beforeSeconds) {
  const hh_mm_ss parts(left % days(1));
  const std::string text = fmt::format("{}h {}m", parts.hours().count(), parts.minutes().count());
  return parts.minutes() != 0min ? text
                                 : fmt::format("{}{}{}s", text, beforeSeconds, parts.seconds().count());
}

std::string WaitText(seconds left) {
  if (left < days(1)) return TimeOfDayText(left, " ");
  return fmt::format("{}d {}h {}m", left / days(1), left / 1h % 24, left / 1min % 60);
}

}  // namespace

ChallengeCountdown ChallengeCountdown::At(Zelbrook::Utils::LocalTime now,
                                          const RenovationGame::UI_TimeChallengeVO& challenge) {
  if (now < challenge.Start())
    return {Phase::Waiting, Localized("Available in") + " " + WaitText(challenge.Start() - now)};
  if (now >= challenge.End()) return {Phase::Expired, ""};
  return {Phase::Running, Localized("Expires in") + " " + TimeOfDayText(challenge.End() - now, "  ")};
}

}  // namespace Vantorel::Museum
