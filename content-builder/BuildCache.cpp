/*
 * Stores each built file in one folder under its key, and uses the file's modification time as the
 * time of its last use. GetOrMake renews that time, and DeleteUnusedFiles goes by it.
 */
#include "BuildCache.h"

#include <chrono>
#include <cstdlib>

#include "BuildQueue.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

BuildCache BuildCache::FromEnvironment() {
  const char* folder = std::getenv("QUORVANE_BUILD_CACHE");
  return BuildCache(folder ? folder : "");
}

std::string BuildCache::GetOrMake(const std::string& key, const std::function<std::string()>& make) const {
  if (folder_.empty()) return make();
  const fs::path file = folder_ / key;
  std::error_code error;
  // Does two things at once: it marks the file as used, and it fails if there is no such file,
  // which shows that `make` has to be called.
  fs::last_write_time(file, fs::file_time_type::clock::now(), error);
  const bool isCached = !error;
  if (isCached) return ReadFile(file);
  std::string bytes = make();
  WriteFile(file, bytes);
  return bytes;
}

void BuildCache::DeleteUnusedFiles() const {
  const auto oldest = fs::file_time_type::clock::now() - std::chrono::weeks(1);
  std::error_code ignored;  // another build may delete files at the same time
  for (const fs::directory_entry& entry : fs::directory_iterator(folder_, ignored)) {
    if (entry.last_write_time(ignored) < oldest) fs::remove(entry, ignored);
  }
}

}  // namespace ContentBuilder
