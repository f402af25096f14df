#pragma once

#include <filesystem>
#include <functional>
#include <string>

namespace ContentBuilder {

// A cache of built files, which all build folders share. If a change to the content is reverted, the earlier
// files are taken from this cache and not built again.
class BuildCache {
 public:
  // If `folder` is empty, nothing is cached.
  explicit BuildCache(std::filesystem::path folder = {}) : folder_(std::move(folder)) {}

  // Returns the cache in the folder that the environment variable QUORVANE_BUILD_CACHE names.
  static BuildCache FromEnvironment();

  // Returns the cached bytes for `key`. If there are none, calls `make`, and caches and returns its result.
  std::string GetOrMake(const std::string& key, const std::function<std::string()>& make) const;

  // Deletes the files that have not been used for a week.
  void DeleteUnusedFiles() const;

 private:
  std::filesystem::path folder_;
};

}  // namespace ContentBuilder
