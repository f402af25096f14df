#pragma once

#include <filesystem>
#include <functional>
#include <string>

namespace ContentBuilder {

// Keeps what has been made, so that another build folder, or a change that is taken back, needn't make it
// again.
class Storeroom {
 public:
  // Without a folder nothing is kept.
  explicit Storeroom(std::filesystem::path folder = {}) : folder_(std::move(folder)) {}

  // The one that the build names in QUORVANE_STOREROOM.
  static Storeroom OfTheBuild();

  // Gives what is kept under the key, or else makes and keeps it.
  std::string Fetch(const std::string& key, const std::function<std::string()>& make) const;

  // Throws out what nobody has fetched for a week.
  void Tidy() const;

 private:
  std::filesystem::path folder_;
};

}  // namespace ContentBuilder
