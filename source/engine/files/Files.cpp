/*
 * Reads, lists, measures, locks and deletes files and folders, and replaces files in one step. A
 * FileWriter writes to a reserved temporary name beside its target, and Commit flushes that file
 * and renames it over the target, so the old content stays until the new one is complete. The
 * first failed operation is remembered and stops all later steps. Many other functions ignore
 * error codes and return an empty or false result instead.
 */
#include "engine/files/Files.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <fstream>
#include <mutex>

#include "engine/base/Report.h"

namespace Engine {
namespace fs = std::filesystem;
namespace {

constexpr const char* kGameName = "Quorvane";
constexpr const char* kTemporaryExtension = ".part";

// Empty until SetDataFolder sets it or DataFolder fills in the system's folder.
fs::path& ChosenDataFolder() {
  static fs::path folder;
  return folder;
}

fs::path SystemDataFolder() {
  // SDL allocates the returned text, so it must be released with SDL_free.
  const std::unique_ptr<char, decltype(&SDL_free)> folder(SDL_GetPrefPath(nullptr, kGameName), SDL_free);
  return folder ? fs::path(folder.get()) : fs::temp_directory_path() / kGameName;
}

// A folder, a missing file or a failed read gives nullopt, but an empty file gives an empty
// container.
template <class Bytes>
std::optional<Bytes> ReadAll(const fs::path& path) {
  std::error_code ignored;
  if (!fs::is_regular_file(path, ignored)) return std::nullopt;
  // The stream is opened at its end, so that tellg returns the file's size.
  std::ifstream stream(path, std::ios::binary | std::ios::ate);
  if (!stream) return std::nullopt;
  Bytes bytes(static_cast<size_t>(stream.tellg()), 0);
  stream.seekg(0);
  if (!stream.read(reinterpret_cast<char*>(bytes.data()), std::ssize(bytes))) return std::nullopt;
  return bytes;
}

// Names for files that are being written. If a crash leaves such a file behind, a later writer of the same
// target overwrites it.
class TemporaryNames {
 public:
  // Takes the lowest number that no writer in this process holds: "save.json.0.part", or
  // "save.json.1.part" while the first is reserved. Two simultaneous writers of one target
  // therefore don't write into the same file.
  static fs::path Reserve(const fs::path& target) {
    const std::lock_guard lock(mutex);
    for (int i = 0;; ++i) {
      fs::path name = target;
      name += fmt::format(".{}{}", i, kTemporaryExtension);
      if (reserved.insert(name).second) return name;
    }
  }
  static void Release(const fs::path& name) {
    const std::lock_guard lock(mutex);
    reserved.erase(name);
  }

 private:
  static inline std::mutex mutex;
  static inline std::set<fs::path> reserved;
};

// Writes a folder to the disk. Without this, a power failure could undo the last rename in it.
void FlushFolder(const fs::path& folder) {
  const int file = open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (file < 0) return;
  fsync(file);
  close(file);
}

}  // namespace

fs::path DataFolder() {
  fs::path& folder = ChosenDataFolder();
  if (folder.empty()) folder = SystemDataFolder();
  return folder;
}

void SetDataFolder(fs::path folder) {
  ChosenDataFolder() = std::move(folder);
}

fs::path ProgramFolder() {
  const std::unique_ptr<char, decltype(&SDL_free)> folder(SDL_GetBasePath(), SDL_free);
  // SDL's path ends with a separator, and parent_path removes only that: "/games/bin/" becomes
  // "/games/bin".
  return folder ? fs::path(folder.get()).parent_path() : fs::current_path();
}

FolderLock::FolderLock(const fs::path& folder) {
  std::error_code ignored;
  fs::create_directories(folder, ignored);
  folder_ = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  // The call doesn't wait for the lock. Only EWOULDBLOCK means that another holder has it; if the
  // folder can't be opened or locking fails for another reason, this stays false.
  isLockedByAnother_ = folder_ >= 0 && flock(folder_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
}

FolderLock::~FolderLock() {
  // Closing the descriptor also releases the lock.
  if (folder_ >= 0) close(folder_);
}

std::optional<std::string> ReadText(const fs::path& file) {
  return ReadAll<std::string>(file);
}
std::optional<std::vector<uint8_t>> ReadBytes(const fs::path& file) {
  return ReadAll<std::vector<uint8_t>>(file);
}

bool WriteFile(const fs::path& file, std::string_view text) {
  return WriteFile(file, AsBytes(text));
}

bool WriteFile(const fs::path& file, std::span<const uint8_t> bytes) {
  // If a step fails, the writer's destructor removes the temporary file, and the target keeps its
  // previous content.
  FileWriter writer(file);
  if (writer.Write(bytes) && writer.Commit()) return true;
  ReportError("{} can't be saved: {}", file.string(), writer.Problem());
  return false;
}

bool Exists(const fs::path& path) {
  std::error_code ignored;
  return fs::exists(path, ignored);
}

std::vector<fs::path> ListFolder(const fs::path& folder) {
  std::vector<fs::path> found;
  std::error_code ignored;
  for (const auto& entry : fs::directory_iterator(folder, ignored)) {
    // Skips files that are still being written or were left behind by a crash.
    if (entry.path().extension() != kTemporaryExtension) found.push_back(entry.path());
  }
  std::ranges::sort(found);
  return found;
}

uint64_t SizeOf(const fs::path& path) {
  std::error_code ignored;
  if (fs::is_regular_file(path, ignored)) return fs::file_size(path, ignored);
  uint64_t size = 0;
  // A path that doesn't exist gives no entries, so its size is 0.
  for (const auto& entry : fs::recursive_directory_iterator(path, ignored)) {
    if (entry.is_regular_file(ignored)) size += entry.file_size(ignored);
  }
  return size;
}

bool Delete(const fs::path& path) {
  std::error_code error;
  // Deleting a path that doesn't exist is not an error and returns true.
  fs::remove_all(path, error);
  if (error) ReportError("{} can't be deleted: {}", path.string(), error.message());
  return !error;
}

void RenameDamagedFile(const fs::path& file, std::string_view reason) {
  fs::path renamed = file;
  renamed += ".damaged";
  std::error_code ignored;
  fs::rename(file, renamed, ignored);
  ReportError("{} is damaged and was set aside: {}", file.string(), reason);
}

std::optional<fs::path> SafePath(const fs::path& folder, std::string_view name) {
  // Separators and drive letters of other systems, and the null character.
  constexpr std::string_view kForbiddenCharacters("\\:\0", 3);
  if (name.empty() || name.find_first_of(kForbiddenCharacters) != std::string_view::npos) return std::nullopt;
  const fs::path relative(name);
  // Compares whole path components: "a/../b" is refused, but "a..b" is allowed.
  if (relative.is_absolute() || std::ranges::find(relative, "..") != relative.end()) return std::nullopt;

  // A symbolic link in the folder could still lead out of it.
  std::error_code ignored;
  // Both paths are resolved, because the folder itself may be reached through a link. The weak
  // form also accepts files that don't exist yet.
  const fs::path canonicalFolder = fs::weakly_canonical(folder, ignored);
  const fs::path pathInFolder =
      fs::weakly_canonical(folder / relative, ignored).lexically_relative(canonicalFolder);
  const bool isFolderItself = pathInFolder.empty() || pathInFolder == ".";
  // A name such as "." leads to the folder itself and is refused, too.
  if (isFolderItself || *pathInFolder.begin() == "..") return std::nullopt;
  return folder / relative;
}

FileWriter::FileWriter(fs::path target)
    : target_(std::move(target)), temporary_(TemporaryNames::Reserve(target_)) {
  std::error_code ignored;
  fs::create_directories(target_.parent_path(), ignored);
  // The temporary file is in the target's folder, because a rename can't move a file to another
  // file system.
  file_ = open(temporary_.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
  RecordResultAndCheckAllSucceeded(file_ >= 0);
}

FileWriter::~FileWriter() {
  Close();
  // After a successful commit, this name no longer exists and unlink does nothing. The name is
  // released last, so that no new writer can reserve it before its file is removed.
  unlink(temporary_.c_str());
  TemporaryNames::Release(temporary_);
}

bool FileWriter::RecordResultAndCheckAllSucceeded(bool fileOperationSucceeded) {
  // Keeps only the first problem. Call this directly after the operation, before another call can
  // change errno.
  if (!fileOperationSucceeded && problem_.empty()) problem_ = std::strerror(errno);
  return problem_.empty();
}

void FileWriter::Close() {
  // The descriptor is set to -1 first, so a second call does nothing. The result matters, because
  // close can report a delayed write error.
  if (file_ >= 0) RecordResultAndCheckAllSucceeded(close(std::exchange(file_, -1)) == 0);
}

bool FileWriter::Write(std::span<const uint8_t> bytes) {
  while (problem_.empty() && !bytes.empty()) {
    // The system may write only a part of the bytes, so the loop continues with the rest. A call
    // interrupted by a signal is repeated.
    const ssize_t written = write(file_, bytes.data(), bytes.size());
    if (written < 0 && errno == EINTR) continue;
    if (RecordResultAndCheckAllSucceeded(written >= 0)) bytes = bytes.subspan(static_cast<size_t>(written));
  }
  return problem_.empty();
}

bool FileWriter::Commit() {
  if (!problem_.empty()) return false;
  // The data must reach the disk before the rename. Otherwise a power failure could leave the
  // target's name on an incomplete file.
  RecordResultAndCheckAllSucceeded(fsync(file_) == 0);
  Close();
  if (!problem_.empty() ||
      !RecordResultAndCheckAllSucceeded(rename(temporary_.c_str(), target_.c_str()) == 0))
    return false;
  FlushFolder(target_.parent_path());
  return true;
}

}  // namespace Engine
