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

// An archive to read from. Large ones are best unpacked in the background:
//
//   const auto result = co_await Background::Run([=] { return ZipFile(archive).ExtractTo(folder); });
class ZipFile {
 public:
  explicit ZipFile(const std::filesystem::path& file);

  // The files in it, such as "pictures/key.png". A damaged archive, or what is none at all, has no files.
  std::vector<std::string> Names() const;
  // One file's content; none when it is missing or damaged.
  std::optional<std::string> Read(const std::string& name) const;

  enum class Result {
    Done,
    Damaged,      // or no archive, or one that would write outside the folder or fill the disk
    CannotWrite,  // the disk is full or does not let us
  };
  // Unpacks everything, over files of the same names. After a failure some of it may be there, each file
  // whole.
  Result ExtractTo(const std::filesystem::path& folder) const;

  // The most that one archive may unpack to, in bytes.
  uint64_t sizeLimit = 256 << 20;

 private:
  using Taker = std::function<bool(std::span<const uint8_t>)>;
  // Hands on the content in pieces until the taker has enough; false when it is damaged.
  bool Unpack(const std::string& name, const Taker& take) const;

  std::shared_ptr<zip> archive_;
};

}  // namespace Engine
