/*
 * Resolves content paths against a shared list of root folders. The reading functions go through
 * FindContent, so they follow the same search order, while ListContent merges the files of all
 * roots.
 */
#include "engine/files/Content.h"

#include "engine/files/Files.h"

namespace Engine {
namespace {

auto& Folders() {
  static std::vector<std::filesystem::path> folders;
  return folders;
}

}  // namespace

void AddContentFolder(std::filesystem::path folder) {
  // Adding a folder again moves it to the end of the list, and so to the front of the search.
  std::erase(Folders(), folder);
  Folders().push_back(std::move(folder));
}

void AddGameContentFoldersToSearchPath() {
  // The loop ends at the root of the file system, which has no relative path.
  for (auto folder = ProgramFolder(); folder.has_relative_path(); folder = folder.parent_path()) {
    if (!Exists(folder / "content/authored")) continue;
    // "authored" is added first, so a built file in "content" hides an authored file with the same
    // path.
    AddContentFolder(folder / "content/authored");
    return AddContentFolder(folder / "content");
  }
  throw std::runtime_error("The folder \"content\" is missing beside the program");
}

std::optional<std::filesystem::path> FindContent(const std::string& path) {
  std::error_code ignored;
  if (std::filesystem::path(path).is_absolute()) {
    return std::filesystem::is_regular_file(path, ignored) ? std::optional(path) : std::nullopt;
  }
  for (auto folder = Folders().rbegin(); folder != Folders().rend(); ++folder) {
    if (std::filesystem::is_regular_file(*folder / path, ignored)) return *folder / path;
  }
  return std::nullopt;
}

std::optional<std::vector<uint8_t>> ReadContent(const std::string& path) {
  const auto file = FindContent(path);
  return file ? ReadBytes(*file) : std::nullopt;
}

std::optional<std::string> ReadContentText(const std::string& path) {
  const auto file = FindContent(path);
  return file ? ReadText(*file) : std::nullopt;
}

std::vector<std::string> ListContent(const std::string& folder) {
  // The set sorts the paths and keeps a path only once if several roots contain it.
  std::set<std::string> paths;
  for (const auto& root : Folders()) {
    // With the error code, a root without this folder is skipped instead of throwing an exception.
    std::error_code missing;
    for (const auto& entry : std::filesystem::directory_iterator(root / folder, missing)) {
      if (entry.is_regular_file()) paths.insert(folder + "/" + entry.path().filename().string());
    }
  }
  return {paths.begin(), paths.end()};
}

}  // namespace Engine
