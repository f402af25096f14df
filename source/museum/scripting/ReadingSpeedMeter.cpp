/*
 * Collects the reading time per character for each line that isn't blank, and reports the median
 * as a speed. The duration in the report runs from the creation of the meter.
 */
#include "museum/scripting/ReadingSpeedMeter.h"

#include "museum/data/account/PlayerService.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {
namespace {

int Utf16Length(std::string_view text) {
  int length = 0;
  // Continuation bytes add 0, lead bytes from 0xf0 add 2 for a surrogate pair, and others add 1.
  // So the two bytes of "é" count as 1, and a four-byte emoji as 2.
  for (const unsigned char byte : text) length += byte >= 0xf0 ? 2 : (byte & 0xc0) != 0x80;
  return length;
}

}  // namespace

double ReadingSpeedMeter::RealSecondsNow() {
  return Engine::GameClock().realNow;
}

void ReadingSpeedMeter::AddLineReadByPlayer(std::string_view text, double readingSeconds) {
  ++slides_;
  // A blank line counts as a slide, but gives no reading speed.
  if (Zelbrook::Utils::Parsing::IsBlank(text)) return;
  const int characters = Utf16Length(text);
  characters_ += characters;
  // Inserting at the upper bound keeps the list sorted, which the median needs.
  secondsPerCharacter_.insert(std::ranges::upper_bound(secondsPerCharacter_, readingSeconds / characters),
                              readingSeconds / characters);
}

void ReadingSpeedMeter::ReportToAnalytics(SequenceId sequenceId) const {
  if (slides_ < 2 || secondsPerCharacter_.empty()) return;
  // For 0.05, 0.06 and 0.9 this takes 0.06, about 17 characters per second, so one long pause
  // hardly matters. With an even count it takes the upper of the two middle values.
  const double median = secondsPerCharacter_[secondsPerCharacter_.size() / 2];
  if (median <= 0) return;
  PlayerService::LogEvent("sequence_metrics",
                          {.f1 = {"sequence_id", sequenceId.number},
                           .f2 = {"read_characters_per_second", 1 / median},
                           .f3 = {"total_characters", characters_},
                           .f4 = {"sequence_duration_seconds", RealSecondsNow() - start_}});
}

}  // namespace Vantorel::Museum
