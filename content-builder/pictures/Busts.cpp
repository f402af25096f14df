/*
 * Assembles portraits by replacing the include tags of a drawing with the contents of other files,
 * one of which depends on the mood. One entry point returns a single completed drawing by name;
 * the other paints each combination of drawing and mood.
 */
#include "pictures/Busts.h"

#include <fmt/format.h>

#include <regex>
#include <stdexcept>

#include "Workshop.h"
#include "pictures/Svg.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

fs::path MoodFolder(const std::string& drawing) {
  std::smatch match;
  if (!std::regex_search(drawing, match, std::regex("<include href=\"([^\"]+)/\\*\"/>")))
    throw std::runtime_error("includes no folder of moods");
  return match.str(1);
}

std::string InMood(std::string drawing, const fs::path& folder, const fs::path& mood) {
  const std::regex include("<include href=\"([^\"]+)\"/>");
  std::string whole;
  // Text moves from `drawing` to `whole` piece by piece. The match points into `drawing`, so its
  // parts must be read before the suffix replaces that string. Included text isn't searched for
  // further includes.
  for (std::smatch match; std::regex_search(drawing, match, include); drawing = match.suffix().str()) {
    const fs::path part = match.str(1).ends_with('*') ? mood : folder / match.str(1);
    whole += match.prefix().str() + SplitDocument(ReadFile(part)).second;
  }
  return whole + drawing;
}

fs::path PortraitsOf(const fs::path& content) {
  return content / "museum/art/portraits";
}

}  // namespace

std::string DrawBust(const fs::path& content, const std::string& name) {
  // The last dash separates the mood, so the drawing's own name may contain dashes but a mood may
  // not.
  const size_t dash = name.rfind('-');
  const fs::path folder = PortraitsOf(content);
  const std::string drawing = ReadFile(folder / (name.substr(0, dash) + ".svg"));
  const fs::path mood = folder / MoodFolder(drawing) / (name.substr(dash + 1) + ".svg");
  return DrawingKit(content / "pictures").Complete(InMood(drawing, folder, mood));
}

std::map<std::string, Picture> PaintBusts(const fs::path& content) {
  const DrawingKit kit(content / "pictures");
  const fs::path folder = PortraitsOf(content);
  std::map<std::string, Picture> busts;
  for (const fs::path& file : fs::directory_iterator(folder)) {
    if (file.extension() != ".svg") continue;
    try {
      const std::string drawing = ReadFile(file);
      for (const fs::path& mood : fs::directory_iterator(folder / MoodFolder(drawing))) {
        busts.emplace(file.stem().string() + "-" + mood.stem().string(),
                      Svg(kit.Complete(InMood(drawing, folder, mood))).Paint(1));
      }
    } catch (const std::exception& problem) {
      throw std::runtime_error(fmt::format("{}: {}", file.string(), problem.what()));
    }
  }
  return busts;
}

}  // namespace ContentBuilder
