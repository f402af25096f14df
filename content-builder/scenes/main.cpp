#include <fmt/format.h>

#include <exception>

#include "BuildQueue.h"
#include "scenes/Levels.h"
#include "scenes/Package.h"
#include "scenes/Rules.h"

using namespace ContentBuilder;

namespace {

// Returns a picture that shows all items of a room side by side, in the order of the room's list.
Picture ArrangeInRows(const std::vector<ItemPicture>& itemPictures) {
  constexpr int columns = 14, cellSize = 140;
  const int rows = (static_cast<int>(itemPictures.size()) + columns - 1) / columns;
  Picture sheet({columns * cellSize, rows * cellSize});
  for (int i = 0; const ItemPicture& itemPicture : itemPictures) {
    const int column = i % columns, row = i / columns;
    const LinearColourPicture halfSize = itemPicture.picture.Shrunk(2);
    halfSize.ForEach([&](int x, int y, vec4 premultipliedColour) {
      const float alpha = premultipliedColour.a;
      const vec3 linearColour = vec3(premultipliedColour) / std::max(alpha, 1e-3f);
      const vec3 screenColour = glm::sqrt(linearColour);
      sheet.At(column * cellSize + x, row * cellSize + y) = ToPixel(screenColour, alpha);
    });
    ++i;
  }
  return sheet;
}

// Writes all pictures of one room at full size, and an overview of the items that can be hidden in it, so
// that a designer can check them. If a picture breaks the rules, the reason is printed, but the picture is
// written anyway.
void WritePicturesForChecking(const std::filesystem::path& scenes, const std::filesystem::path& output,
                              const std::string& room) {
  WriteFile(output / (room + ".png"), ArrangeInRows(DrawItemsOfRoom(scenes, room)).ToPng());
  const ItemVisibilityInRoom visibilitiesOfItems =
      MakeLevelsOfRoom(scenes, room, [&](size_t, const LevelPicture& level, const auto& visibilityOfLayers) {
        constexpr int fullSize = 1;
        WriteFile(output / (level.name + ".jpg"), MakePreviewJpeg(level, fullSize));
        try {
          CheckItemsCanBeFound(level, visibilityOfLayers);
        } catch (const std::exception& problem) {
          fmt::print("{}\n", problem.what());
        }
      });
  fmt::print("{}", MakeDifficultyTable({visibilitiesOfItems}));
}

}  // namespace

// Builds the pictures of the levels, which takes long. A builder makes all of its files again when its own
// code has changed. So the levels have a builder of their own: changes to the code for other content, such as
// sounds, don't repaint them.
int main(int count, char** arguments) {
  const bool hasRoomArgument = count == 4;
  if (count != 3 && !hasRoomArgument) {
    fmt::print(stderr,
               "usage: scene-builder SCENES-FOLDER OUTPUT-FOLDER [ROOM]\n"
               "With ROOM, paints only this room, as JPEG files for checking.\n");
    return 2;
  }
  try {
    if (hasRoomArgument) {
      WritePicturesForChecking(arguments[1], arguments[2], arguments[3]);
      return 0;
    }
    const std::filesystem::path scenes = arguments[1], output = arguments[2];
    BuildQueue filesToBuild(output);
    AddFilesOfAllRooms(scenes, filesToBuild);
    const bool couldBuildAllFiles = filesToBuild.Run();
    if (!couldBuildAllFiles) return 1;
    fmt::print("{}", MakeDifficultyTable(ReadItemVisibilities(scenes, output)));
    return 0;
  } catch (const std::exception& problem) {
    fmt::print(stderr, "{}\n", problem.what());
    return 1;
  }
}
