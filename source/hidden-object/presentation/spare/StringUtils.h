#pragma once

#include <filesystem>

namespace HiddenObject {

struct StringUtils {
  // Without its folder and its ending.
  static std::string remExt(const std::string& filename) {
    return std::filesystem::path(filename).stem().string();
  }
};

}  // namespace HiddenObject
