/*
 * Plays the part of a store that delivers asset packs. An OfferedPack compares the offered files
 * with the installed ones, so the state of a pack is worked out from the disk each time and not
 * stored. Download starts one SimulateDownload routine per pack, which first counts up bytes at
 * the speed of the settings and copies the files only after that. The consent to use mobile data
 * is kept in memory, for as long as the LocalPackDelivery exists.
 */
#include "services/local/LocalPackDelivery.h"

#include <cstring>
#include <fstream>

#include "engine/files/Content.h"
#include "engine/files/Files.h"
#include "engine/routines/Background.h"
#include "services/local/LocalSettings.h"
#include "services/local/StandInBox.h"

namespace Services {

using namespace Engine;
namespace fs = std::filesystem;

namespace {

// Compares the files in blocks of 64 KB, so that large files need little memory.
bool HaveSameContent(const fs::path& file, const fs::path& other) {
  constexpr size_t kBlockBytes = 64 << 10;
  std::ifstream first(file, std::ios::binary), second(other, std::ios::binary);
  std::vector<char> firstBlock(kBlockBytes), secondBlock(kBlockBytes);
  while (first && second) {
    first.read(firstBlock.data(), kBlockBytes);
    second.read(secondBlock.data(), kBlockBytes);
    // The last block is usually shorter: files of 100 KB are compared as 64 KB and 36 KB.
    // Comparing the counts first also finds files of different lengths and keeps memcmp within the
    // bytes just read.
    const auto blockSize = first.gcount();
    const bool isSame =
        blockSize == second.gcount() && std::memcmp(firstBlock.data(), secondBlock.data(), blockSize) == 0;
    if (!isSame) return false;
  }
  // A file that can't be opened skips the loop without reaching its end, so a missing file counts
  // as different.
  return first.eof() && second.eof();
}

// An asset pack that the simulated store offers, and the folder in which it is installed.
class OfferedPack {
 public:
  explicit OfferedPack(const std::string& name) {
    const auto folder = SafePath(DataFolder() / "services/packs", name);
    // A name that SafePath refuses leaves the pack without files, and it is then treated like a
    // pack that the store doesn't know.
    if (!folder) return;
    folder_ = *folder;
    for (const std::string& file : ListContent("store/" + name)) files_.push_back(FindContent(file).value());
  }

  const fs::path& Folder() const { return folder_; }

  uint64_t Size() const {
    uint64_t size = 0;
    for (const fs::path& file : files_) size += SizeOf(file);
    return size;
  }

  PackStatus Status() const {
    // Must come first, because all_of is true for an empty list and would report an unknown pack
    // as completed.
    if (files_.empty()) return PackStatus::Unknown;
    if (std::ranges::all_of(files_, [this](const fs::path& file) { return IsUpToDate(file); }))
      return PackStatus::Completed;
    // Files that are there but incomplete or outdated make the pack Pending.
    return ListFolder(folder_).empty() ? PackStatus::NotInstalled : PackStatus::Pending;
  }

  // Returns the error with which the store refuses this pack, or NoError.
  PackError Error() const {
    const LocalSettings& settings = LocalSettings::Current();
    // The error from the settings wins over everything else, even for a pack that is already
    // installed.
    if (settings.packError != PackError::NoError) return settings.packError;
    if (files_.empty()) return PackError::PackUnavailable;
    // An installed pack needs no network. While online, Status is not called, which saves reading
    // all the files.
    return settings.online || Status() == PackStatus::Completed ? PackError::NoError
                                                                : PackError::NetworkError;
  }

  bool Install() const {
    // Stops at the first file that can't be read or written. The files copied before it stay, so
    // the pack is Pending afterwards and can be installed again.
    return std::ranges::all_of(files_, [this](const fs::path& file) {
      const auto content = ReadBytes(file);
      return content && WriteFile(InstalledPath(file), *content);
    });
  }

 private:
  fs::path InstalledPath(const fs::path& file) const { return folder_ / file.filename(); }

  // Compares the contents. So a damaged file is replaced like an outdated one.
  bool IsUpToDate(const fs::path& file) const { return HaveSameContent(InstalledPath(file), file); }

  fs::path folder_;
  std::vector<fs::path> files_;
};

// The name and the listener are taken by value, since the routine goes on after the caller's own
// variables are gone.
Routine SimulateDownload(std::string name, bool mayUseNetwork, PackDelivery::Listener listener) {
  const OfferedPack pack(name);
  PackProgress progress{.name = name, .size = pack.Size()};
  const auto report = [&](PackStatus status, PackError error = PackError::NoError) {
    progress.status = status;
    progress.error = error;
    listener(progress);
  };

  co_await NextFrame{};
  if (pack.Error() != PackError::NoError) co_return report(PackStatus::Failed, pack.Error());
  // Checked before the network permission, so that an installed pack is reported as completed even
  // on mobile data without consent.
  if (pack.Status() == PackStatus::Completed) co_return report(PackStatus::Completed);
  if (!mayUseNetwork) co_return report(PackStatus::WaitingForWifi);

  report(PackStatus::Pending);
  double simulatedBytes = 0;
  while (progress.bytesDownloaded < progress.size) {
    co_await NextFrame{};
    // Asked again in each frame, so going offline in the middle ends the download with an error.
    // Nothing has been written to the folder by then.
    if (pack.Error() != PackError::NoError) co_return report(PackStatus::Failed, pack.Error());
    // The sum is a double, so that fractions of a byte are not lost between frames. At 20e6 bytes
    // per second, a frame of 0.02 seconds adds 400,000 bytes and a pack of 50 MB takes 2.5
    // seconds.
    simulatedBytes += LocalSettings::Current().packBytesPerSecond * GameClock().realDelta;
    progress.bytesDownloaded = std::min(progress.size, static_cast<uint64_t>(simulatedBytes));
    report(PackStatus::Downloading);
  }

  // The background work gets its own copy of the pack. Any failure to read or write is reported as
  // InsufficientStorage.
  const bool installed = co_await Background::Run([pack] { return pack.Install(); });
  if (!installed) co_return report(PackStatus::Failed, PackError::InsufficientStorage);
  progress.transferProgress = 1;
  report(PackStatus::Transferring);
  report(PackStatus::Completed);
}

}  // namespace

FutureAnswer<PackStates> LocalPackDelivery::RequestPackStates(const std::vector<std::string>& packs) {
  // Simulates a store that never responds, so callers need a time limit of their own.
  if (!LocalSettings::Current().packDeliveryAnswers) return MakeUnfinishedAnswer<PackStates>();
  PackStates answer;
  for (const std::string& name : packs) {
    const OfferedPack pack(name);
    const PackError error = pack.Error();
    // A refused pack has the status Unknown, whatever is on the disk, but its size still counts
    // towards the total.
    answer.states.push_back({name, error == PackError::NoError ? pack.Status() : PackStatus::Unknown, error});
    answer.totalSize += pack.Size();
  }
  return MakeFinishedAnswer(answer);
}

void LocalPackDelivery::Download(const std::vector<std::string>& packs, Listener listener) {
  const LocalSettings& settings = LocalSettings::Current();
  if (!settings.packDeliveryAnswers) return;
  // The downloads run side by side, each at the full speed. The permission is fixed at the start:
  // a pack that reports WaitingForWifi has ended its routine, so Download must be called again
  // after the player has agreed.
  for (const std::string& name : packs)
    World::Current().routines.Start(
        SimulateDownload(name, !settings.onMobileData || mayUseMobileData_, listener));
}

FutureAnswer<bool> LocalPackDelivery::AskToUseMobileData() {
  if (mayUseMobileData_) return MakeFinishedAnswer(true);
  const FutureAnswer<bool> answer =
      AskInSimulatedSystemDialog({.title = translate("No Wi-Fi"),
                                  .message = translate("Download using mobile data?"),
                                  .smallPrint = translate("This is a test store. You won't be charged."),
                                  .yes = translate("Yes"),
                                  .no = translate("No")});
  // A "no" is not remembered as final: the next call asks again.
  answer->Then(*this, [this](bool yes) { mayUseMobileData_ = yes; });
  return answer;
}

std::optional<fs::path> LocalPackDelivery::FolderOf(const std::string& name) const {
  const OfferedPack pack(name);
  // Compares the content of all files on each call, so the result is worth keeping if it is needed
  // often.
  return pack.Status() == PackStatus::Completed ? std::optional(pack.Folder()) : std::nullopt;
}

}  // namespace Services
