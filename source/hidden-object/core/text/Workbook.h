#pragma once

#include <array>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace HiddenObject {

// The texts in the first two columns of an .xlsx file.
struct Workbook {
  // Throws std::runtime_error with a description of the problem.
  static Workbook Read(const std::filesystem::path& file);

  struct Sheet {
    std::string name;
    std::map<int, std::array<std::string, 2>> rows;  // the keys are the row numbers, beginning with 1
  };
  std::vector<Sheet> sheets;
};

}  // namespace HiddenObject
