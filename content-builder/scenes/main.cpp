#include <fmt/format.h>

#include <exception>

#include "Workshop.h"
#include "scenes/Carpenter.h"
#include "scenes/Package.h"
#include "scenes/Rules.h"
#include "scenes/Scenes.h"

using namespace ContentBuilder;

namespace {

// For the artist: the scenes of one room at full size, also when they break the rules.
void Show(const std::filesystem::path& scenes, const std::filesystem::path& output, const std::string& room) {
  const Catalogue catalogue(scenes);
  const Painting painting(Carpenter::Build(scenes, room));
  InParallel(scenesPerRoom, [&](size_t i) {
    const Scene scene = ComposeScene(painting, catalogue, fmt::format("{}_{}", room, i));
    WriteFile(output / (scene.name + ".jpg"), ToPreview(scene, 1));
    fmt::print("{}: {} layers, {} to find\n", scene.name, scene.layers.size(),
               std::ranges::count(scene.layers, true, &Layer::findable));
    CheckRules(scene);
  });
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
    return workshop.Run() ? 0 : 1;
  } catch (const std::exception& problem) {
    fmt::print(stderr, "{}\n", problem.what());
    return 1;
  }
}

// For sanitised builds: the library that finds fonts for lettering keeps its tables to the end.
extern "C" const char* __lsan_default_suppressions() {
  return "leak:libfontconfig";
}
