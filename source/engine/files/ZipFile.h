#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

struct zip;

namespace Engine {

// Reads a zip archive. Large archives should be extracted in the background:
//
//   const auto result = co_await Background::Run([=] { return ZipFile(archive).ExtractTo(folder); });
class ZipFile {
 public:
  explicit ZipFile(const std::filesystem::path& file);

  // Returns the paths of the files in the archive, such as "pictures/key.png". The list is empty if the
  // file can't be opened as an archive.
  std::vector<std::string> Names() const;
  // Returns the content of a file, or nullopt if it is missing, damaged or larger than sizeLimit.
  std::optional<std::string> Read(const std::string& name) const;

  enum class Result {
    Done,
    Damaged,      // also if it isn't an archive, is too large or has paths outside the folder
    CannotWrite,  // for example because the disk is full
  };
  // Extracts all files and overwrites existing ones. After a failure, some of the files may exist, but each
  // of them is complete.
  Result ExtractTo(const std::filesystem::path& folder) const;

  // Maximum total size of the extracted files in bytes.
  uint64_t sizeLimit = 256 << 20;

 private:
  using DataHandler = std::function<bool(std::span<const uint8_t>)>;
  // Passes the content of a file to `handleData` piece by piece, until that returns false. Returns false if
  // the file is missing or damaged.
  bool ReadInPieces(const std::string& name, const DataHandler& handleData) const;

  std::shared_ptr<zip> archive_;
};

}  // namespace Engine
