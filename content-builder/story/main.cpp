#include "engine/files/Files.h"
#include "story/Compiler.h"

using namespace ContentBuilder::Story;
using namespace Engine;
namespace fs = std::filesystem;

namespace {

std::string Read(const fs::path& file) {
  if (const auto text = ReadText(file)) return *text;
  throw std::runtime_error(file.string() + " can't be read");
}

std::vector<SourceFile> ReadStory(const fs::path& folder) {
  std::vector<SourceFile> files;
  for (const fs::path& file : ListFolder(folder)) {
    if (file.extension() == ".story") files.push_back({file.string(), Read(file)});
  }
  return files;
}

bool Build(const fs::path& folder, const fs::path& roomsFile, const fs::path& output) {
  Vantorel::Museum::RenoJsonContainer rooms;
  if (!FromJsonText(Read(roomsFile), rooms, roomsFile.string())) return false;
  const CompiledStory story = Compile(ReadStory(folder), std::move(rooms));
  for (const std::string& mistake : story.mistakes) fmt::print(stderr, "{}\n", mistake);
  return story.mistakes.empty() && WriteFile(output / "translations/story.csv", story.translations) &&
         WriteFile(output / "story.json", ToJson(story.content).dump());
}

}  // namespace

// Makes the museum's content container. It is a program of its own because it holds the game's script
// methods, and a change to those should have nothing painted again.
int main(int count, char** arguments) {
  if (count != 4) {
    fmt::print(stderr, "usage: story-builder <story folder> <records of the rooms> <output>\n");
    return 2;
  }
  try {
    return Build(arguments[1], arguments[2], arguments[3]) ? 0 : 1;
  } catch (const std::exception& problem) {
    fmt::print(stderr, "{}\n", problem.what());
    return 1;
  }
}
