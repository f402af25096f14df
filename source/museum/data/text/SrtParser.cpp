/*
 * Turns subtitle text into timed items in two passes: the text is first cut into blocks of
 * non-blank lines, then each block is searched for a time line, and the lines after it become the
 * subtitle. Blocks without such lines are dropped, and Parse throws only if no item is left.
 */
#include "museum/data/text/SrtParser.h"

#include <regex>

#include "utils/Parsing.h"

namespace Vantorel::Museum {

using Zelbrook::Utils::Parsing;

namespace {

constexpr int kUnreadable = -1;
constexpr int kMaxFractionDigits = 7;

std::string_view TakeLine(std::string_view& text) {
  const std::string_view line = text.substr(0, text.find_first_of("\r\n"));
  text.remove_prefix(line.size());
  // "\r\n" counts as one line break; taken as two, it would add a blank line and split every
  // block.
  if (!text.empty()) text.remove_prefix(text.starts_with("\r\n") ? 2 : 1);
  return line;
}

SrtParser::SubtitleItem ParseItem(const std::vector<std::string>& block) {
  SrtParser::SubtitleItem item;
  for (const std::string& line : block) {
    // Lines before the times, such as the item's number, are skipped. An unreadable time is -1,
    // not 0, so it also ends the search.
    if (item.StartTime != 0 || item.EndTime != 0) {
      item.Lines.push_back(line);
    } else if (const auto times = SrtParser::TryParseTimecodeLine(line)) {
      std::tie(item.StartTime, item.EndTime) = *times;
    }
  }
  return item;
}

}  // namespace

std::vector<SrtParser::SubtitleItem> SrtParser::Parse(std::string_view dataString) {
  std::vector<SubtitleItem> items;
  if (Parsing::IsBlank(dataString)) return items;
  for (const auto& block : GetSrtSubTitleParts(dataString)) {
    if (SubtitleItem item = ParseItem(block); !item.Lines.empty()) items.push_back(std::move(item));
  }
  if (items.empty()) throw std::invalid_argument("Stream is not in a valid Srt format");
  return items;
}

std::vector<SrtParser::LinesOfSubtitle> SrtParser::GetSrtSubTitleParts(std::string_view srtText) {
  std::vector<LinesOfSubtitle> blocks;
  for (bool isInBlock = false; !srtText.empty();) {
    const std::string_view line = Parsing::Trimmed(TakeLine(srtText));
    if (!line.empty() && !isInBlock) blocks.emplace_back();
    isInBlock = !line.empty();
    if (isInBlock) blocks.back().emplace_back(line);
  }
  return blocks;
}

std::optional<std::pair<int, int>> SrtParser::TryParseTimecodeLine(const std::string& line) {
  static const std::regex arrow("-->|- >|->");
  std::smatch found;
  // The search takes the leftmost match, so "-->" is consumed whole and its "->" isn't counted as
  // a second arrow.
  if (!std::regex_search(line, found, arrow) || std::regex_search(found.suffix().str(), arrow))
    return std::nullopt;
  return std::pair(ParseSrtTimecode(found.prefix()), ParseSrtTimecode(found.suffix()));
}

int SrtParser::ParseSrtTimecode(const std::string& text) {
  static const std::regex timecode("([0-9]+):([0-9]+):([0-9]+)(?:[,.]([0-9]+))?");
  constexpr size_t kFractionGroup = 4;
  std::smatch match;
  if (!std::regex_search(text, match, timecode)) return kUnreadable;
  const std::string fractionDigits = match.str(kFractionGroup);
  if (fractionDigits.size() > kMaxFractionDigits) return kUnreadable;
  constexpr int kMaxHours = 23, kMaxMinutes = 59, kMaxSeconds = 59;
  int seconds = 0;
  for (size_t matchedGroup = 1; const int max : {kMaxHours, kMaxMinutes, kMaxSeconds}) {
    const auto value = Parsing::TryParse<int>(match.str(matchedGroup++));
    if (!value || *value > max) return kUnreadable;
    // For "00:01:02,500" the value goes 0, 1, 62; the result is 62 * 1000 + 500 = 62500.
    seconds = seconds * 60 + *value;
  }
  // Pads or cuts the fraction to three digits: "5" gives 500, "1234567" gives 123, and a missing
  // fraction gives 0.
  const std::string milliseconds = (fractionDigits + "000").substr(0, 3);
  return seconds * 1000 + std::stoi(milliseconds);
}

}  // namespace Vantorel::Museum
