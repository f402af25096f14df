/*
 * Reads things.json into a map by name in the constructor, where a bad or repeated entry throws,
 * naming the culprit. After that the map is only read: a Thing found in it yields its picture,
 * from its emoji if it has one and otherwise from its SVG drawing.
 */
#include "scenes/Catalogue.h"

#include <fmt/format.h>

#include <stdexcept>

#include "Workshop.h"
#include "pictures/Glyphs.h"

namespace ContentBuilder {

namespace {

void Check(const Thing& thing) {
  if (thing.name.size() < 3 || thing.name.find_first_not_of("abcdefghijklmnopqrstuvwxyz ") != thing.name.npos)
    throw std::runtime_error("its name must be three or more small letters");
  if (thing.de.empty() || thing.es.empty() || thing.fr.empty())
    throw std::runtime_error("it needs a German, a Spanish and a French name");
}

}  // namespace

// kit_ reads scenes_, not the moved-from parameter, so scenes_ must stay declared before kit_.
Catalogue::Catalogue(std::filesystem::path scenes) : scenes_(std::move(scenes)), kit_(scenes_ / "things") {
  for (const Json& entry : ReadJson(scenes_ / "things.json")) {
    try {
      const Thing thing = FromJson<Thing>(entry);
      Check(thing);
      if (!things_.emplace(thing.name, thing).second) throw std::runtime_error("it is listed twice");
    } catch (const std::exception& problem) {
      throw std::runtime_error(
          fmt::format("things.json: \"{}\": {}", entry.value("name", ""), problem.what()));
    }
  }
}

const Thing& Catalogue::Find(const std::string& name) const {
  const auto found = things_.find(name);
  if (found == things_.end()) throw std::runtime_error(fmt::format("things.json has no \"{}\"", name));
  return found->second;
}

Paint Catalogue::PictureOf(const Thing& thing) const {
  return ToPaint(thing.emoji.empty() ? Svg(DrawingOf(thing)).Paint(2)
                                     : PaintGlyph(FirstCharacter(thing.emoji)));
}

// Joins the settings with the completed drawing, if one is used, so that a change to either
// changes the text.
std::string Catalogue::SourceOf(const Thing& thing) const {
  return Json(thing).dump() + (thing.emoji.empty() ? DrawingOf(thing) : "");
}

// "paper clip" is read from "paper-clip.svg". Check allows no hyphens in names, so two listed
// things cannot share a file.
std::string Catalogue::DrawingOf(const Thing& thing) const {
  std::string file = thing.name;
  std::ranges::replace(file, ' ', '-');
  return kit_.Complete(ReadFile(scenes_ / "things" / (file + ".svg")));
}

}  // namespace ContentBuilder
