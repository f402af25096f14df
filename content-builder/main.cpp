#include <fmt/format.h>

#include <exception>

#include "Workshop.h"
#include "documents/Configuration.h"
#include "documents/Translations.h"
#include "films/Films.h"
#include "packs/Packs.h"
#include "pictures/Atlases.h"
#include "sounds/Sounds.h"

// Builds the game's pictures, sounds, films, asset packs, configuration and translations from the source
// files in content/.
int main(int count, char** arguments) {
  if (count != 3) {
    fmt::print(stderr, "usage: content-builder <authored content> <output>\n");
    return 2;
  }
  try {
    const std::filesystem::path content = arguments[1];
    ContentBuilder::Workshop workshop(arguments[2]);
    ContentBuilder::AddAtlases(content / "pictures", workshop);
    ContentBuilder::AddSounds(content / "sounds", workshop);
    ContentBuilder::AddFilms(content, workshop);
    ContentBuilder::AddPacks(content, workshop);
    ContentBuilder::AddConfiguration(content / "config/config.json", workshop);
    ContentBuilder::AddChallengeConfiguration(content / "config/timechallengeconf.json", workshop);
    ContentBuilder::AddTranslations(content, workshop);
    return workshop.Run() ? 0 : 1;
  } catch (const std::exception& problem) {
    fmt::print(stderr, "{}\n", problem.what());
    return 1;
  }
}
