/*
 * Turns storyboards into Theora films, and lists of layers into PNG pictures. Storyboards, layers
 * and the SVG drawings they use are read while the files are added, because the fingerprints
 * depend on them. The slow part, painting and encoding, happens in the `make` functions, which
 * hold their own copies of everything they need. Both kinds of output are painted by a FilmPainter
 * from MakePainter.
 */
#include "films/Films.h"

#include <fmt/format.h>

#include <cmath>

#include "BuildQueue.h"
#include "films/FilmPainter.h"
#include "films/Theora.h"
#include "pictures/Portraits.h"
#include "pictures/Svg.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

// The SVG documents of the drawings that a film uses, by name.
using Drawings = std::map<std::string, std::string>;

// Returns the SVG document of a drawing. The name is the path of an SVG file in the content folder without
// its ending, or the portrait of a character, such as "portraits/inspector-moved".
std::string ReadDrawing(const std::string& name, const fs::path& content, const DrawingLibrary& library) {
  constexpr std::string_view kPortraits = "portraits/";
  if (name.starts_with(kPortraits)) return ReadPortraitDrawings(content).at(name.substr(kPortraits.size()));
  return library.MakeSelfContainedSvg(ReadFile(content / (name + ".svg")));
}

// Descends through all layers and reads each drawing once, however many layers use it. The style
// plays no part here, because it is applied when the drawing is painted.
void CollectDrawings(const FilmLayer& layer, const fs::path& content, const DrawingLibrary& library,
                     Drawings& drawings) {
  if (!layer.drawing.empty() && !drawings.contains(layer.drawing))
    drawings[layer.drawing] = ReadDrawing(layer.drawing, content, library);
  for (const FilmLayer& above : layer.layers) CollectDrawings(above, content, library, drawings);
}

Drawings ReadDrawings(const Storyboard& storyboard, const fs::path& content, const DrawingLibrary& library) {
  Drawings drawings;
  for (const FilmShot& shot : storyboard.shots) CollectDrawings(shot.scene, content, library, drawings);
  return drawings;
}

// The painter copies the storyboard but only refers to the drawings, so these have to outlive it.
FilmPainter MakePainter(const Storyboard& storyboard, const Drawings& drawings) {
  return {storyboard, [&](const FilmLayer& layer) {
            return Svg(WithCssRules(drawings.at(layer.drawing), layer.style))
                .Paint(static_cast<float>(layer.size));
          }};
}

std::string EncodeFilm(const Storyboard& storyboard, const Drawings& drawings) {
  FilmPainter painter = MakePainter(storyboard, drawings);
  const FilmFormat format{
      {storyboard.size[0], storyboard.size[1]}, storyboard.framesPerSecond, storyboard.quality};
  // A floating-point number, so that index / rate below isn't an integer division, which would
  // give 0 for the whole first second.
  const double rate = format.framesPerSecond;
  // 2.5 seconds at 24 frames per second give 60 frames, painted at the times 0, 1/24 and so on up
  // to 59/24. A storyboard without shots gives 0 frames, which EncodeTheora rejects before it asks
  // for one.
  return EncodeTheora(format, static_cast<int>(std::lround(storyboard.DurationInSeconds() * rate)),
                      [&](int index) { return painter.PaintFrame(index / rate); });
}

OutputFile MakeOutputFile(const fs::path& file, const fs::path& content, const DrawingLibrary& library) {
  const Json json = ReadJson(file);
  const auto storyboard = json.get<Storyboard>();
  const Drawings drawings = ReadDrawings(storyboard, content, library);
  // The list is never empty, so there is always a first name. The storyboard intro.json without
  // "as" gives "films/intro.ogv". With "as", the first path becomes the file and the others become
  // links to it.
  auto names = storyboard.as.empty() ? std::vector{"films/" + file.stem().string()} : storyboard.as;
  for (std::string& name : names) name += ".ogv";
  // The fingerprint is made from the parsed storyboard, so different spacing in its file doesn't
  // cause a new build. It includes the drawings, so a changed SVG document does.
  return {.file = names.front(),
          .sourcesFingerprint = Fingerprint().Add(json.dump()).Add(Json(drawings).dump()),
          .make = [=] { return EncodeFilm(storyboard, drawings); },
          .hardLinkPaths = {names.begin() + 1, names.end()}};
}

// Paints layers on top of each other. FilmPainter can only paint films, so the picture is the first frame of
// a film that consists of these layers.
Picture PaintLayers(const std::vector<FilmLayer>& layers, const Drawings& drawings) {
  FilmLayer scene;
  scene.layers = layers;
  // The shot has no fade, so it is fully opaque at second 0. Positions are measured from the
  // centre of the 1600 x 900 pixels, and animated numbers have their value at second 0.
  const Storyboard film{.size = {1600, 900}, .shots = {{.seconds = 1, .scene = scene}}};
  return MakePainter(film, drawings).PaintFrame(0);
}

}  // namespace

void AddFilms(const fs::path& content, BuildQueue& filesToBuild) {
  const DrawingLibrary library(content / "pictures");
  for (const auto& entry : fs::directory_iterator(content / "films")) {
    if (entry.path().extension() != ".json") continue;
    try {
      filesToBuild.Add(MakeOutputFile(entry.path(), content, library));
    } catch (const std::exception& problem) {
      // The messages of the parser, such as those about an unknown setting, don't say which
      // storyboard they are about, so the path is added here.
      throw std::runtime_error(fmt::format("{}: {}", entry.path().string(), problem.what()));
    }
  }
}

void AddLayeredPictures(const fs::path& layersFile, const fs::path& content, BuildQueue& filesToBuild) {
  const DrawingLibrary library(content / "pictures");
  const Json layersByPictureName = ReadJson(layersFile);
  for (const auto& [pictureName, layersJson] : layersByPictureName.items()) {
    const auto layers = layersJson.get<std::vector<FilmLayer>>();
    // Collected separately for each picture, so that a changed drawing or entry affects only the
    // fingerprints of the pictures that use it.
    Drawings svgDrawings;
    for (const FilmLayer& layer : layers) CollectDrawings(layer, content, library, svgDrawings);
    // The entry "harbour" in maps.json becomes "maps/harbour.png".
    filesToBuild.Add(
        {.file = fmt::format("{}/{}.png", layersFile.stem().string(), pictureName),
         .sourcesFingerprint = Fingerprint().Add(layersJson.dump()).Add(Json(svgDrawings).dump()),
         .make = [=] { return PaintLayers(layers, svgDrawings).ToPng(); }});
  }
}

}  // namespace ContentBuilder
