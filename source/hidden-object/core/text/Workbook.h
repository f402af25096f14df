#pragma once

#include <array>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace HiddenObject {

// The texts in the first two columns of an .xlsx file.
struct Workbook {
  struct Sheet {
    std::string name;
    std::map<int, std::array<std::string, 2>> rows;  // by number, from 1
  };
  std::vector<Sheet> sheets;

  // Throws std::runtime_error, which says what is wrong with the file.
  static Workbook Read(const std::filesystem::path& file);
};

}  // namespace HiddenObject
