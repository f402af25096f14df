#pragma once

#include <fstream>

#include "engine/scene/Component.h"

// The files that would be left if the program was killed at a certain moment, and the player's progress then.
template <class Progress>
struct DataFolderSnapshot {
  std::map<std::filesystem::path, std::string> files;
  Progress progress;
  bool operator==(const DataFolderSnapshot&) const = default;

  void RestoreTo(const std::filesystem::path& dataFolder) const {
    std::filesystem::remove_all(dataFolder);
    std::filesystem::create_directories(dataFolder);
    for (const auto& [path, bytes] : files) std::ofstream(path, std::ios::binary) << bytes;
  }
};

// Takes a snapshot of the game's data folder in each frame. With a snapshot, a test can continue as if the
// program had been killed in that frame.
template <class Progress>
class DataFolderSnapshotRecorder : public Engine::Component {
 public:
  using Snapshot = DataFolderSnapshot<Progress>;

  std::filesystem::path dataFolder;
  std::vector<Snapshot> snapshots;  // without consecutive duplicates

  void TakeSnapshot() {
    namespace fs = std::filesystem;
    Snapshot now{.progress = Progress::Current()};
    // Another thread may be writing these files now: first preferences.json, then progress.json. Reading them
    // in the reverse order ensures that the copied preferences are not older than the copied progress.
    const std::set<fs::path> paths{fs::directory_iterator{dataFolder}, fs::directory_iterator{}};
    for (const fs::path& path : std::views::reverse(paths)) {
      std::ifstream file{path, std::ios::binary};
      if (is_regular_file(path) && file) now.files[path].assign(std::istreambuf_iterator(file), {});
    }
    if (snapshots.empty() || snapshots.back() != now) snapshots.push_back(std::move(now));
  }

 private:
  void OnLateFrame() override { TakeSnapshot(); }
};
