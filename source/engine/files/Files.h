#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// Where the game keeps what belongs to the player: DataFolder() / "progress.json". The system says where that
// is, unless it was set.
std::filesystem::path DataFolder();
void SetDataFolder(std::filesystem::path folder);

// Where the running program's own file lies.
std::filesystem::path ProgramFolder();

// Keeps other programs that ask the same way out of a folder, for as long as it or the process lasts.
class FolderClaim {
 public:
  explicit FolderClaim(const std::filesystem::path& folder);
  ~FolderClaim();
  FolderClaim(const FolderClaim&) = delete;
  FolderClaim& operator=(const FolderClaim&) = delete;

  bool IsHeldByAnother() const { return isHeldByAnother_; }

 private:
  int folder_ = -1;
  bool isHeldByAnother_ = false;
};

// None when the file is missing or can't be read.
std::optional<std::string> ReadText(const std::filesystem::path& file);
std::optional<std::vector<uint8_t>> ReadBytes(const std::filesystem::path& file);

// Replaces the file, or makes it with the folders that it needs. When the disk is full or does not let us,
// that is reported, gives false and leaves the old file. None is ever half written, not even after a power
// cut.
[[nodiscard]] bool WriteFile(const std::filesystem::path& file, std::string_view text);
[[nodiscard]] bool WriteFile(const std::filesystem::path& file, std::span<const uint8_t> bytes);

// A text seen as the bytes that it is made of.
inline std::span<const uint8_t> AsBytes(std::string_view text) {
  return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}

bool Exists(const std::filesystem::path& path);
// What lies directly in a folder, in alphabetical order.
std::vector<std::filesystem::path> ListFolder(const std::filesystem::path& folder);
// The bytes of a file, or of all files in a folder and below.
uint64_t SizeOf(const std::filesystem::path& path);
// Deletes a file, or a folder with all that is in it. True when nothing is left there.
bool Delete(const std::filesystem::path& path);

// Renames a damaged file to "name.damaged", out of the game's way but not lost, and reports it.
void SetAside(const std::filesystem::path& file, std::string_view why);

// Where a name that came from an archive or from the network belongs in the folder; none when that would lie
// outside.
std::optional<std::filesystem::path> SafePath(const std::filesystem::path& folder, std::string_view name);

// A file that is written piece by piece. It takes the place of the old one only with Commit; left without it,
// nothing has happened. Safe on any thread.
class FileWriter {
 public:
  explicit FileWriter(std::filesystem::path target);
  ~FileWriter();
  FileWriter(const FileWriter&) = delete;
  FileWriter& operator=(const FileWriter&) = delete;

  // Both give false once anything has failed.
  bool Write(std::span<const uint8_t> bytes);
  bool Commit();

  // What has failed, in the system's words.
  const std::string& Problem() const { return problem_; }

 private:
  bool Check(bool succeeded);
  void Close();

  std::filesystem::path target_, temporary_;
  int file_ = -1;
  std::string problem_;
};

}  // namespace Engine
