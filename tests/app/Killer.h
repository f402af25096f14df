#pragma once

#include <fstream>

#include "engine/scene/Component.h"

// Notes at every frame what a kill would leave on the disk, and what the player had by then.
template <class Belongings>
class KillerOf : public Engine::Component {
 public:
  struct Remains {
    std::map<std::filesystem::path, std::string> files;
    Belongings owned;
    bool operator==(const Remains&) const = default;

    void PutInto(const std::filesystem::path& data) const {
      std::filesystem::remove_all(data);
      std::filesystem::create_directories(data);
      for (const auto& [path, bytes] : files) std::ofstream(path, std::ios::binary) << bytes;
    }
  };

  std::filesystem::path data;
  std::vector<Remains> remains;

  void Kill() {
    Remains now{.owned = Belongings::Now()};
    // The game writes its preferences first. Another thread may do so right now, and a kill leaves no file of
    // later than the others.
    const std::set<std::filesystem::path> files(std::filesystem::directory_iterator(data), {});
    for (const auto& path : std::views::reverse(files)) {
      std::ifstream file(path, std::ios::binary);
      if (is_regular_file(path) && file) now.files[path].assign(std::istreambuf_iterator(file), {});
    }
    if (remains.empty() || remains.back() != now) remains.push_back(std::move(now));
  }

 private:
  void OnLateFrame() override { Kill(); }
};
