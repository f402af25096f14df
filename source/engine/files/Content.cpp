#include "engine/files/Content.h"

#include <fstream>

namespace Engine {
namespace {

auto& Folders() {
  static std::vector<std::filesystem::path> folders;
  return folders;
}

template <class Bytes>
std::optional<Bytes> ReadAll(const std::string& path) {
  const auto file = FindContent(path);
  if (!file) return std::nullopt;
  std::ifstream stream(*file, std::ios::binary);
  Bytes bytes(std::filesystem::file_size(*file), 0);
  if (!stream.read(reinterpret_cast<char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()))) {
    return std::nullopt;
  }
  return bytes;
}

}  // namespace

void AddContentFolder(std::filesystem::path folder) { Folders().push_back(std::move(folder)); }

std::optional<std::filesystem::path> FindContent(const std::string& path) {
  for (auto folder = Folders().rbegin(); folder != Folders().rend(); ++folder) {
    std::error_code ignored;
    if (std::filesystem::is_regular_file(*folder / path, ignored)) return *folder / path;
  }
  return std::nullopt;
}

std::optional<std::vector<uint8_t>> ReadContent(const std::string& path) {
  return ReadAll<std::vector<uint8_t>>(path);
}

std::optional<std::string> ReadContentText(const std::string& path) { return ReadAll<std::string>(path); }

std::vector<std::string> ListContent(const std::string& folder) {
  std::set<std::string> paths;
  for (const auto& root : Folders()) {
    std::error_code missing;
    for (const auto& entry : std::filesystem::directory_iterator(root / folder, missing)) {
      if (entry.is_regular_file()) paths.insert(folder + "/" + entry.path().filename().string());
    }
  }
  return {paths.begin(), paths.end()};
}

}  // namespace Engine
