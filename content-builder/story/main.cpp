/*
 * Builds the story from the authored content folder and the room records in the built one. Build
 * measures the rooms, loads the animations, compiles the story and copies its files, gathering
 * mistakes on the way. The translations and the story are written only if there are none.
 */
#include "engine/files/Content.h"
#include "engine/files/Files.h"
#include "story/Compiler.h"

using namespace ContentBuilder::Story;
using namespace Engine;
namespace fs = std::filesystem;

namespace {

constexpr char kRoomsFile[] = "museum/rooms/records.json";

std::string Read(const fs::path& file) {
  if (const auto text = ReadText(file)) return *text;
  throw std::runtime_error(file.string() + " can't be read");
}

std::vector<SourceFile> ReadStory(const fs::path& folder) {
  std::vector<SourceFile> files;
  for (const fs::path& file : ListFolder(folder)) {
    if (file.extension() == ".story" || file.filename() == "looks.csv")
      files.push_back({file.lexically_normal().string(), Read(file)});
  }
  return files;
}

void CopyAssetFiles(CompiledStory& story, const fs::path& builtContent) {
  for (const FileToCopy& file : story.filesToCopy) {
    if (const auto source = FindContent(file.source)) {
      const fs::path target = builtContent / file.target;
      // copy_file doesn't create folders, so the target's folder has to exist first.
      fs::create_directories(target.parent_path());
      fs::copy_file(*source, target, fs::copy_options::overwrite_existing);
    } else {
      // A missing file is noted and the loop goes on, so all missing files are reported in one
      // run.
      story.mistakes.push_back(fmt::format("{}: there is no file '{}'", file.location, file.source));
    }
  }
}

bool Build(const fs::path& authoredContent, const fs::path& builtContent) {
  AddContentFolder(authoredContent);
  AddContentFolder(builtContent);
  Vantorel::Museum::RenoJsonContainer roomRecords;
  if (!FromJsonText(Read(builtContent / kRoomsFile), roomRecords, kRoomsFile)) return false;
  MuseumMeasurements museum = MeasureRoomsAndFurniture(roomRecords);
  std::vector<std::string> mistakesInAnimations;
  // Has to be filled in before Compile, which receives `museum`.
  museum.animationsOfWorkingCharacters = LoadAndCheckAnimationsOfWorkingCharacters(mistakesInAnimations);
  CompiledStory story = Compile(ReadStory(authoredContent / "museum/story"), roomRecords, museum);
  // Put in front, so the mistakes in animations are printed before those of the story.
  story.mistakes.insert(story.mistakes.begin(), mistakesInAnimations.begin(), mistakesInAnimations.end());
  // Can add mistakes, so it has to come before they are printed and counted. The files are copied
  // even if the story has mistakes.
  CopyAssetFiles(story, builtContent);
  for (const std::string& mistake : story.mistakes) fmt::print(stderr, "{}\n", mistake);
  // Evaluated from left to right: a mistake leaves both output files untouched, and story.json is
  // written only after story.csv succeeded.
  return story.mistakes.empty() &&
         WriteFile(builtContent / "museum/translations/story.csv", story.translations) &&
         WriteFile(builtContent / "museum/story.json", ToJson(story.content).dump());
}

}  // namespace

// Compiles the museum's story. This is a separate program because it contains the game's script methods: when
// one of them changes, only the story has to be built again, and no pictures.
int main(int count, char** arguments) {
  // The program's own name counts as well, so 3 means two folders. The exit code is 2 for wrong
  // usage, 1 for a failed build and 0 for success.
  if (count != 3) {
    fmt::print(stderr, "usage: story-builder <authored content> <built content>\n");
    return 2;
  }
  try {
    return Build(arguments[1], arguments[2]) ? 0 : 1;
  } catch (const std::exception& problem) {
    fmt::print(stderr, "{}\n", problem.what());
    return 1;
  }
}
