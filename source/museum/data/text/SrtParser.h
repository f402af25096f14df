#pragma once

#include <optional>
#include <string>
#include <vector>

namespace Vantorel::Museum {

// Reads subtitles in the SubRip format, and forgives much.
class SrtParser {
 public:
  struct SubtitleItem {
    int StartTime = 0, EndTime = 0;  // in milliseconds; -1 when unreadable
    std::vector<std::string> Lines;
  };

  // A blank text has no items; any other without one throws std::invalid_argument.
  static std::vector<SubtitleItem> Parse(std::string_view dataString);

  // The trimmed lines of each block; blank lines part the blocks.
  static std::vector<std::vector<std::string>> GetSrtSubTitleParts(std::string_view text);
  // Start and end; none unless the line has exactly one arrow.
  static std::optional<std::pair<int, int>> TryParseTimecodeLine(const std::string& line);
  // "00:01:02,500" is 62500.
  static int ParseSrtTimecode(const std::string& text);
};

}  // namespace Vantorel::Museum
