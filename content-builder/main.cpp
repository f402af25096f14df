/*
 * Passes one queue through all the Add calls and then runs it, so the files are built after the
 * orders are complete. The exit code is 0 on success, 1 if a file could not be built or an
 * exception arrived, and 2 for wrong arguments.
 */
#include <fmt/format.h>

#include <exception>

#include "BuildQueue.h"
#include "documents/Configuration.h"
#include "documents/Translations.h"
#include "films/Films.h"
#include "packs/Packs.h"
#include "pictures/Atlases.h"
#include "sounds/Sounds.h"

// Builds the game's pictures, sounds, films, asset packs, configuration and translations from the source
// files in content/.
int main(int count, char** arguments) {
  // The count includes the program's own name, so 3 means two folders.
  if (count != 3) {
    fmt::print(stderr, "usage: content-builder CONTENT-FOLDER OUTPUT-FOLDER\n");
    return 2;
  }
  try {
    const std::filesystem::path content = arguments[1];
    ContentBuilder::BuildQueue queue(arguments[2]);
    ContentBuilder::AddAtlases(content / "pictures", queue);
    ContentBuilder::AddSounds(content / "sounds", queue);
    ContentBuilder::AddFilms(content, queue);
    ContentBuilder::AddFilesOfAllPacks(content, queue);
    ContentBuilder::AddGameConfiguration(content / "config/config.json", queue);
    ContentBuilder::AddChallengeConfiguration(content / "config/timechallengeconf.json", queue);
    ContentBuilder::AddTranslations(content, queue);
    // An exception from an Add call skips this line.
    const bool couldBuildAllFiles = queue.Run();
    return couldBuildAllFiles ? 0 : 1;
  } catch (const std::exception& problem) {
    fmt::print(stderr, "{}\n", problem.what());
    return 1;
  }
}
