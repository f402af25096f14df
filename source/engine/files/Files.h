#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// The folder for the player's data, used like this: DataFolder() / "progress.json". By default, it is the
// operating system's folder for this game.
std::filesystem::path DataFolder();
void SetDataFolder(std::filesystem::path folder);

// Returns the folder that contains the running program.
std::filesystem::path ProgramFolder();

// These functions return nullopt if the file is missing or can't be read.
std::optional<std::string> ReadText(const std::filesystem::path& file);
std::optional<std::vector<uint8_t>> ReadBytes(const std::filesystem::path& file);

// Writes a file, and creates its folders if necessary. If this fails, for example because the disk is full,
// it reports an error, returns false and leaves the old file unchanged. No error and no power failure can
// leave a half-written file.
[[nodiscard]] bool WriteFile(const std::filesystem::path& file, std::string_view text);
[[nodiscard]] bool WriteFile(const std::filesystem::path& file, std::span<const uint8_t> bytes);

// Returns the bytes of a text without copying them.
inline std::span<const uint8_t> AsBytes(std::string_view text) {
  return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}

bool Exists(const std::filesystem::path& path);
// Returns the files and folders in a folder, in alphabetical order. Files that are still being written are
// left out.
std::vector<std::filesystem::path> ListFolder(const std::filesystem::path& folder);
// Returns the size of a file in bytes, or the total size of a folder with its subfolders.
uint64_t SizeOf(const std::filesystem::path& path);
// Deletes a file, or a folder with its content. Returns true if nothing is left, also if nothing was there.
bool Delete(const std::filesystem::path& path);

// Renames a damaged file to "name.damaged" and reports this as an error. So the game won't read the file
// again, but its data isn't lost.
void RenameDamagedFile(const std::filesystem::path& file, std::string_view reason);

// Returns the path in `folder` for a file name from an archive or from the network. Returns nullopt if the
// path would be outside the folder.
std::optional<std::filesystem::path> SafePath(const std::filesystem::path& folder, std::string_view name);

// Locks a folder until this object is destroyed or the process ends. This prevents the game from running
// twice with the same data. Programs that don't create a FolderLock can still use the folder.
class FolderLock {
 public:
  explicit FolderLock(const std::filesystem::path& folder);
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;

  bool IsLockedByAnother() const { return isLockedByAnother_; }

 private:
  int folder_ = -1;
  bool isLockedByAnother_ = false;
};

// Writes a file piece by piece. Commit replaces the old file with the new one. Without Commit, the old file
// stays unchanged. Can be used on any thread.
class FileWriter {
 public:
  explicit FileWriter(std::filesystem::path target);
  ~FileWriter();
  FileWriter(const FileWriter&) = delete;
  FileWriter& operator=(const FileWriter&) = delete;

  // Both functions return false if they fail or if an earlier step has failed.
  bool Write(std::span<const uint8_t> bytes);
  bool Commit();

  // The operating system's message for the first error; empty if there was none.
  const std::string& Problem() const { return problem_; }

 private:
  bool RecordResultAndCheckAllSucceeded(bool fileOperationSucceeded);
  void Close();

  std::filesystem::path target_, temporary_;
  int file_ = -1;
  std::string problem_;
};

}  // namespace Engine
