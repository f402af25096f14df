#pragma once

#include <filesystem>
#include <fstream>

#include "services/reports/Parameters.h"

namespace Services {

// A log file in the folder "services" of the data folder. When the file is larger than one megabyte, it is
// renamed to "name.old" and a new file is started. A line looks like this:
//
//   2026-05-04 17:20:31 level_start level=3 Play_Mode="NIGHT"
class ServiceLog {
 public:
  explicit ServiceLog(std::string name) : name_(std::move(name)) {}

  void Write(std::string_view what, const Parameters& parameters = {});
  std::filesystem::path File() const;

 private:
  void Open();

  std::string name_;
  std::ofstream out_;
};

}  // namespace Services
