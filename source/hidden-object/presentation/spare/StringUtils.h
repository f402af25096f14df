#pragma once

#include <filesystem>

namespace HiddenObject {

struct StringUtils {
  // Returns the file name without its folder and extension.
  static std::string remExt(const std::string& filename) {
    return std::filesystem::path(filename).stem().string();
  }
};

}  // namespace HiddenObject
