/*
 * Turns a JSON list of fonts into orders for the workshop: one copy under fonts/ for each entry,
 * then fonts/fonts.json, which keeps the uses and fallbacks but gives bare file names. A missing
 * font file ends this with an exception before the index is ordered.
 */
#include "fonts/Fonts.h"

#include <fmt/format.h>

#include <stdexcept>

#include "Json.h"
#include "Workshop.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

// Orders a copy of a font, given as "package/file", and gives the name of the file.
std::string AddFont(const std::string& font, const Json& packages, Workshop& workshop) {
  // Only the first slash splits: "a/b.ttf" gives the package "a" and the name "b.ttf".
  const size_t slash = font.find('/');
  const std::string package = font.substr(0, slash), name = font.substr(slash + 1);
  const fs::path file = fs::path(packages.at(package).get<std::string>()) / name;
  if (!fs::exists(file)) {
    throw std::runtime_error(
        fmt::format("The font {} is missing: apt-get install {}", file.string(), package));
  }
  // The function holds its own copy of the path, because `file` is gone once AddFont returns.
  workshop.Add({"fonts/" + name, Fingerprint().AddFile(file), [file] { return ReadFile(file); }});
  return name;
}

}  // namespace

void AddFonts(const fs::path& list, Workshop& workshop) {
  const Json source = ReadJson(list);
  Json index{{"fonts", Json::object()}, {"fallbacks", Json::array()}};
  for (const auto& [use, font] : source.at("fonts").items()) {
    index["fonts"][use] = AddFont(font, source.at("packages"), workshop);
  }
  for (const Json& font : source.at("fallbacks")) {
    index["fallbacks"].push_back(AddFont(font, source.at("packages"), workshop));
  }
  const std::string text = index.dump(1);
  workshop.Add({"fonts/fonts.json", Fingerprint().Add(text), [text] { return text; }});
}

}  // namespace ContentBuilder
