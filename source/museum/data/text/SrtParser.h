#pragma once

#include <optional>
#include <string>
#include <vector>

namespace Vantorel::Museum {

// Reads subtitles in the SubRip format (.srt). Tolerates many mistakes in the text.
class SrtParser {
 public:
  struct SubtitleItem;
  using LinesOfSubtitle = std::vector<std::string>;

  // Returns an empty list for a blank text. Throws std::invalid_argument if any other text contains no
  // subtitles.
  static std::vector<SubtitleItem> Parse(std::string_view dataString);

  // Splits the text at its blank lines, and returns the trimmed lines of each block.
  static std::vector<LinesOfSubtitle> GetSrtSubTitleParts(std::string_view srtText);
  // Returns the start and end time, or nullopt if the line doesn't contain exactly one arrow. The arrow can
  // be written as "-->", "->" or "- >".
  static std::optional<std::pair<int, int>> TryParseTimecodeLine(const std::string& line);
  // Returns the time in milliseconds, for example 62500 for "00:01:02,500". Returns -1 if the text is not a
  // time.
  static int ParseSrtTimecode(const std::string& text);
  struct SubtitleItem {
    int StartTime = 0, EndTime = 0;  // in milliseconds, or -1 if the time can't be read
    std::vector<std::string> Lines;
  };
};

}  // namespace Vantorel::Museum
