#pragma once

#include <sys/resource.h>
#include <zip.h>

#include <filesystem>
#include <map>
#include <string>

// `contents` maps the name of each file in the archive to its bytes.
inline void MakeZip(const std::filesystem::path& file, const std::map<std::string, std::string>& contents) {
  std::filesystem::create_directories(file.parent_path());
  zip_t* archive = zip_open(file.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
  for (const auto& [name, content] : contents) {
    zip_file_add(archive, name.c_str(), zip_source_buffer(archive, content.data(), content.size(), 0), 0);
  }
  if (zip_close(archive) != 0) throw std::runtime_error(zip_strerror(archive));
}

// Simulates a full disk: while this object exists, no file can become larger than `maximumFileBytes`.
class FullDisk {
 public:
  explicit FullDisk(rlim_t maximumFileBytes);
  ~FullDisk();

 private:
  rlimit previousLimit_{};
};
