#include <fmt/format.h>

#include <exception>

#include "museum/Museum.h"

static void PrintUsage() {
  fmt::print(stderr, "usage: museum-builder <authored content> <built content> <folder for painted looks>\n");
}

// Builds the museum's furniture, wallpapers, floors and database records. If the code of a builder program
// changes, the program makes all its files again. The museum has a program of its own, so that a change to
// the code for films, for example, doesn't repaint all furniture.
int main(int count, char** arguments) {
  if (count != 4) {
    PrintUsage();
    return 2;
  }
  try {
    const ContentBuilder::MuseumFolders folders{
        .content = arguments[1], .builtContent = arguments[2], .pictureCache = arguments[3]};
    return ContentBuilder::BuildMuseumContent(folders) ? 0 : 1;
  } catch (const std::exception& problem) {
    fmt::print(stderr, "{}\n", problem.what());
    return 1;
  }
}
