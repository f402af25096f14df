#include <fmt/format.h>

#include <exception>

#include "Workshop.h"
#include "scenes/Package.h"
#include "scenes/Rules.h"
#include "scenes/Scenes.h"

using namespace ContentBuilder;

namespace {

// All things of a room side by side, in the order of its list.
Picture ContactSheet(const std::vector<Artwork>& artworks) {
  constexpr int columns = 14, cell = 140;
  Picture sheet({columns * cell, (static_cast<int>(artworks.size()) + columns - 1) / columns * cell});
  for (int i = 0; const Artwork& artwork : artworks) {
    artwork.picture.Shrunk(2).Each([&](int x, int y, vec4 value) {
      const vec3 colour = glm::sqrt(vec3(value) / std::max(value.a, 1e-3f));
      sheet.At(i % columns * cell + x, i / columns * cell + y) = ToPixel(colour, value.a);
    });
    ++i;
  }
  return sheet;
}

// For the artist: the things of one room and its scenes at full size, also when they break the rules.
void Show(const std::filesystem::path& scenes, const std::filesystem::path& output, const std::string& room) {
  WriteFile(output / (room + ".png"), ContactSheet(ArtworksOf(scenes, room)).ToPng());
  const Measures measures = MakeLayouts(scenes, room, [&](size_t, const Scene& scene, const auto& sights) {
    WriteFile(output / (scene.name + ".jpg"), ToPreview(scene, 1));
    try {
      CheckRules(scene, sights);
    } catch (const std::exception& problem) {
      fmt::print("{}\n", problem.what());
    }
  });
  fmt::print("{}", DescribeCurve({measures}));
}

}  // namespace

// Makes the scene packages. It is a program of its own, so that work on the other content doesn't have every
// room painted again.
int main(int count, char** arguments) {
  if (count != 3 && count != 4) {
    fmt::print(stderr, "usage: scene-builder <authored scenes> <output> [<room to look at>]\n");
    return 2;
  }
  try {
    if (count == 4) {
      Show(arguments[1], arguments[2], arguments[3]);
      return 0;
    }
    Workshop workshop(arguments[2]);
    AddScenes(arguments[1], workshop);
    if (!workshop.Run()) return 1;
    fmt::print("{}", DescribeCurve(ReadMeasures(arguments[1], arguments[2])));
    return 0;
  } catch (const std::exception& problem) {
    fmt::print(stderr, "{}\n", problem.what());
    return 1;
  }
}
