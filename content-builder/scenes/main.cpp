#include <fmt/format.h>

#include <exception>

#include "BuildQueue.h"
#include "scenes/Levels.h"
#include "scenes/Package.h"
#include "scenes/Rules.h"

using namespace ContentBuilder;

namespace {

// Returns a picture that shows all things of a room side by side, in the order of the room's list.
Picture ContactSheet(const std::vector<Artwork>& artworks) {
  constexpr int columns = 14, cell = 140;
  Picture sheet({columns * cell, (static_cast<int>(artworks.size()) + columns - 1) / columns * cell});
  for (int i = 0; const Artwork& artwork : artworks) {
    artwork.picture.Shrunk(2).ForEach([&](int x, int y, vec4 value) {
      const vec3 colour = glm::sqrt(vec3(value) / std::max(value.a, 1e-3f));
      sheet.At(i % columns * cell + x, i / columns * cell + y) = ToPixel(colour, value.a);
    });
    ++i;
  }
  return sheet;
}

// Writes the things and all pictures of one room at full size, so that a designer can check them. If a
// picture breaks the rules, the reason is printed, but the picture is written anyway.
void Show(const std::filesystem::path& scenes, const std::filesystem::path& output, const std::string& room) {
  WriteFile(output / (room + ".png"), ContactSheet(MakeArtworks(scenes, room)).ToPng());
  const Measurements measures =
      MakeLevels(scenes, room, [&](size_t, const LevelPicture& level, const auto& visibilities) {
        WriteFile(output / (level.name + ".jpg"), ToPreview(level, 1));
        try {
          CheckRules(level, visibilities);
        } catch (const std::exception& problem) {
          fmt::print("{}\n", problem.what());
        }
      });
  fmt::print("{}", DescribeDifficulty({measures}));
}

}  // namespace

// Builds the pictures of the levels. This is a separate program, because a change to a builder causes all of
// its files to be built again, and painting the rooms takes long.
int main(int count, char** arguments) {
  if (count != 3 && count != 4) {
    fmt::print(stderr,
               "usage: scene-builder SCENES-FOLDER OUTPUT-FOLDER [ROOM]\n"
               "With ROOM, paints only this room, as JPEG files for checking.\n");
    return 2;
  }
  try {
    if (count == 4) {
      Show(arguments[1], arguments[2], arguments[3]);
      return 0;
    }
    BuildQueue queue(arguments[2]);
    AddLevels(arguments[1], queue);
    if (!queue.Run()) return 1;
    fmt::print("{}", DescribeDifficulty(ReadMeasures(arguments[1], arguments[2])));
    return 0;
  } catch (const std::exception& problem) {
    fmt::print(stderr, "{}\n", problem.what());
    return 1;
  }
}
