#pragma once

#include <filesystem>
#include <fstream>

#include "services/reports/Parameters.h"

namespace Services {

// A file of readable lines in the folder "services" of the data folder. When it has grown large it becomes
// "name.old", and a new one is begun.
//
//   2026-05-04 17:20:31 level_start level=3 Play_Mode="NIGHT"
class Journal {
 public:
  explicit Journal(std::string name) : name_(std::move(name)) {}

  void Write(std::string_view what, const Parameters& parameters = {});
  std::filesystem::path File() const;

 private:
  void Open();

  std::string name_;
  std::ofstream out_;
};

}  // namespace Services
