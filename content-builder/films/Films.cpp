#include "films/Films.h"

#include <fmt/format.h>

#include <cmath>

#include "Workshop.h"
#include "films/FilmPainter.h"
#include "films/Theora.h"
#include "pictures/Busts.h"
#include "pictures/Svg.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

// The SVG documents of the drawings that a film uses, by name.
using Drawings = std::map<std::string, std::string>;

// Returns the SVG document of a drawing. The name is the path of an SVG file in the content folder without
// its ending, or the portrait of a character, such as "portraits/inspector-moved".
std::string DrawingOf(const std::string& name, const fs::path& content, const DrawingKit& kit) {
  constexpr std::string_view kPortraits = "portraits/";
  if (name.starts_with(kPortraits)) return DrawBusts(content).at(name.substr(kPortraits.size()));
  return kit.Complete(ReadFile(content / (name + ".svg")));
}

void Collect(const FilmLayer& layer, const fs::path& content, const DrawingKit& kit, Drawings& drawings) {
  if (!layer.drawing.empty() && !drawings.contains(layer.drawing))
    drawings[layer.drawing] = DrawingOf(layer.drawing, content, kit);
  for (const FilmLayer& above : layer.layers) Collect(above, content, kit, drawings);
}

Drawings DrawingsOf(const Storyboard& storyboard, const fs::path& content, const DrawingKit& kit) {
  Drawings drawings;
  for (const Shot& shot : storyboard.shots) Collect(shot.scene, content, kit, drawings);
  return drawings;
}

FilmPainter PainterOf(const Storyboard& storyboard, const Drawings& drawings) {
  return {
      storyboard, [&](const FilmLayer& layer) {
        return Svg(Restyled(drawings.at(layer.drawing), layer.style)).Paint(static_cast<float>(layer.size));
      }};
}

std::string Shoot(const Storyboard& storyboard, const Drawings& drawings) {
  FilmPainter painter = PainterOf(storyboard, drawings);
  const FilmFormat format{
      {storyboard.size[0], storyboard.size[1]}, storyboard.framesPerSecond, storyboard.quality};
  const double rate = format.framesPerSecond;
  return ToTheora(format, static_cast<int>(std::lround(storyboard.Seconds() * rate)),
                  [&](int index) { return painter.PaintAt(index / rate); });
}

Product Order(const fs::path& file, const fs::path& content, const DrawingKit& kit) {
  const Json written = ReadJson(file);
  const auto storyboard = written.get<Storyboard>();
  const Drawings drawings = DrawingsOf(storyboard, content, kit);
  auto names = storyboard.as.empty() ? std::vector{"films/" + file.stem().string()} : storyboard.as;
  for (std::string& name : names) name += ".ogv";
  return {.file = names.front(),
          .ingredients = Fingerprint().Add(written.dump()).Add(Json(drawings).dump()),
          .make = [=] { return Shoot(storyboard, drawings); },
          .otherNames = {names.begin() + 1, names.end()}};
}

}  // namespace

void AddFilms(const fs::path& content, Workshop& workshop) {
  const DrawingKit kit(content / "pictures");
  for (const auto& entry : fs::directory_iterator(content / "films")) {
    if (entry.path().extension() != ".json") continue;
    try {
      workshop.Add(Order(entry.path(), content, kit));
    } catch (const std::exception& problem) {
      throw std::runtime_error(fmt::format("{}: {}", entry.path().string(), problem.what()));
    }
  }
}

void AddStills(const fs::path& table, const fs::path& content, Workshop& workshop) {
  const DrawingKit kit(content / "pictures");
  const Json stills = ReadJson(table);
  for (const auto& [name, layers] : stills.items()) {
    Storyboard still{.size = {1600, 900}, .shots = {{.seconds = 1}}};
    layers.get_to(still.shots[0].scene.layers);
    const Drawings drawings = DrawingsOf(still, content, kit);
    workshop.Add({.file = fmt::format("{}/{}.png", table.stem().string(), name),
                  .ingredients = Fingerprint().Add(layers.dump()).Add(Json(drawings).dump()),
                  .make = [=] { return PainterOf(still, drawings).PaintAt(0).ToPng(); }});
  }
}

}  // namespace ContentBuilder
