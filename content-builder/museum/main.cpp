#include <fmt/format.h>

#include <exception>

#include "museum/Museum.h"

// Builds the museum's furniture, wallpapers, floors and database records. This is a separate program, so that
// changes to the code for other content don't repaint all furniture.
int main(int count, char** arguments) {
  if (count != 4) {
    fmt::print(stderr,
               "usage: museum-builder <authored content> <built content> <folder for painted looks>\n");
    return 2;
  }
  try {
    return ContentBuilder::BuildMuseum({arguments[1], arguments[2], arguments[3]}) ? 0 : 1;
  } catch (const std::exception& problem) {
    fmt::print(stderr, "{}\n", problem.what());
    return 1;
  }
}
