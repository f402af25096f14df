#pragma once

#include <fstream>

#include "engine/scene/Component.h"

// Records in each frame which files would be left if the program was killed, and what the player owned at
// that moment.
template <class Belongings>
class KillRecorderOf : public Engine::Component {
 public:
  struct FilesAfterKill {
    std::map<std::filesystem::path, std::string> files;
    Belongings owned;
    bool operator==(const FilesAfterKill&) const = default;

    void RestoreTo(const std::filesystem::path& data) const {
      std::filesystem::remove_all(data);
      std::filesystem::create_directories(data);
      for (const auto& [path, bytes] : files) std::ofstream(path, std::ios::binary) << bytes;
    }
  };

  std::filesystem::path data;
  std::vector<FilesAfterKill> killResults;

  void Record() {
    FilesAfterKill now{.owned = Belongings::Now()};
    // The game writes its preferences before its other files, and another thread may be writing now. So the
    // preferences are read last: a kill can't leave a file that is newer than the preferences.
    const std::set<std::filesystem::path> files(std::filesystem::directory_iterator(data), {});
    for (const auto& path : std::views::reverse(files)) {
      std::ifstream file(path, std::ios::binary);
      if (is_regular_file(path) && file) now.files[path].assign(std::istreambuf_iterator(file), {});
    }
    if (killResults.empty() || killResults.back() != now) killResults.push_back(std::move(now));
  }

 private:
  void OnLateFrame() override { Record(); }
};
