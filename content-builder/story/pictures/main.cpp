/*
 * Fills a queue with the PNG files of the story's pictures and then runs it. The Add functions
 * read the sources and hand over a file name, a fingerprint of the source and a function that
 * paints the picture. Sources are read while the queue is filled, but portraits and photographs
 * are painted later, so those functions hold their own copies of the texts they need.
 */
#include <fmt/format.h>

#include <future>

#include "BuildQueue.h"
#include "films/Films.h"
#include "pictures/Portraits.h"
#include "pictures/Svg.h"

using namespace ContentBuilder;
namespace fs = std::filesystem;

namespace {

void AddPictureFile(const std::string& path, const Fingerprint& sourcesFingerprint,
                    const std::function<Picture()>& paintPicture, BuildQueue& queue) {
  queue.Add({.file = path, .sourcesFingerprint = sourcesFingerprint, .make = [paintPicture] {
               Picture picture = paintPicture();
               picture.SpreadColoursToTransparentPixels();
               return picture.ToPng();
             }});
}

void AddPortraits(const fs::path& content, BuildQueue& queue) {
  for (const auto& [name, portraitSvg] : ReadPortraitDrawings(content)) {
    // All files of one portrait share this fingerprint, because they come from the same drawing.
    const Fingerprint sourcesFingerprint = Fingerprint().Add(portraitSvg);
    // Each portrait is painted only once, although several files are made from it.
    const std::shared_future<Picture> portrait =
        std::async(std::launch::deferred, [svg = portraitSvg] { return PaintPortrait(svg); });
    AddPictureFile(
        "portraits/" + name + ".png", sourcesFingerprint, [portrait] { return portrait.get(); }, queue);
    for (const FacePart& part : kFaceParts) {
      // The part is captured by reference, so kFaceParts has to outlive the queue; the drawing is
      // copied because portraitSvg ends with the loop.
      const auto paintPart = [&part, portrait, svg = portraitSvg] {
        return PaintFacePart(part, svg, portrait.get());
      };
      AddPictureFile(fmt::format("portraits/{}-{}.png", name, part.name), sourcesFingerprint, paintPart,
                     queue);
    }
  }
}

void AddPhotographs(const fs::path& content, BuildQueue& queue) {
  const DrawingLibrary library(content / "pictures");
  for (const fs::path& file : fs::directory_iterator(content / "museum/art/photographs")) {
    const std::string document = library.MakeSelfContainedSvg(ReadFile(file));
    // The fingerprint covers the self-contained document rather than the file alone, so whatever
    // the library adds to it counts as a source too.
    queue.Add({"photographs/" + file.stem().string() + ".png", Fingerprint().Add(document),
               [document] { return Svg(document).Paint(1).ToPng(); }});
  }
}

}  // namespace

// Paints the pictures of the story: the portraits of the characters, the photographs in the newspaper, and
// the pictures of things that are found.
int main(int count, char** arguments) {
  // The program's own name is counted, so 3 means two arguments.
  if (count != 3) {
    fmt::print(stderr, "usage: story-painter <authored content> <output>\n");
    return 2;
  }
  try {
    const fs::path content = arguments[1];
    BuildQueue queue(arguments[2]);
    AddPortraits(content, queue);
    AddPhotographs(content, queue);
    const fs::path layersOfFoundObjects = content / "museum/art/finds.json";
    AddLayeredPictures(layersOfFoundObjects, content, queue);
    return queue.Run() ? 0 : 1;
  } catch (const std::exception& problem) {
    fmt::print(stderr, "{}\n", problem.what());
    return 1;
  }
}
