/*
 * Gives read access to a zip archive through libzip, without changing the archive. Names lists the
 * entries, and both Read and ExtractTo fetch content through ReadInPieces, which hands it on in
 * pieces of up to 64 KiB. Their handlers count the bytes and stop the reading once sizeLimit is
 * exceeded, so both methods compare the size again afterwards.
 */
#include "engine/files/ZipFile.h"

#include <zip.h>

#include "engine/base/Report.h"
#include "engine/files/Files.h"

namespace Engine {

ZipFile::ZipFile(const std::filesystem::path& file) {
  int error = 0;
  // zip_discard closes the archive without writing anything back, once the last copy of this
  // object is gone.
  if (zip* archive = zip_open(file.c_str(), ZIP_RDONLY, &error)) archive_.reset(archive, zip_discard);
}

std::vector<std::string> ZipFile::Names() const {
  std::vector<std::string> names;
  const zip_int64_t count = archive_ ? zip_get_num_entries(archive_.get(), 0) : 0;
  for (zip_int64_t i = 0; i < count; ++i) {
    const char* name = zip_get_name(archive_.get(), static_cast<zip_uint64_t>(i), 0);
    const bool isFolder = name && std::string_view(name).ends_with('/');
    if (name && !isFolder) names.emplace_back(name);
  }
  return names;
}

bool ZipFile::ReadInPieces(const std::string& name, const DataHandler& handleData) const {
  if (!archive_) return false;
  using File = std::unique_ptr<zip_file_t, decltype(&zip_fclose)>;
  const File file(zip_fopen(archive_.get(), name.c_str(), 0), zip_fclose);
  if (!file) return false;
  std::array<uint8_t, 65536> piece;
  zip_int64_t length = 0;
  bool wantsMoreData = true;
  while (wantsMoreData && (length = zip_fread(file.get(), piece.data(), piece.size())) > 0)
    wantsMoreData = handleData(std::span(piece).first(static_cast<size_t>(length)));
  // A stop by the handler leaves length positive and counts as success; only a negative length is
  // an error.
  const bool hasReadError = length < 0;
  return !hasReadError;
}

std::optional<std::string> ZipFile::Read(const std::string& name) const {
  std::string content;
  const bool succeeded = ReadInPieces(name, [&](std::span<const uint8_t> piece) {
    content.append(reinterpret_cast<const char*>(piece.data()), piece.size());
    return content.size() <= sizeLimit;
  });
  return succeeded && content.size() <= sizeLimit ? std::optional(std::move(content)) : std::nullopt;
}

ZipFile::Result ZipFile::ExtractTo(const std::filesystem::path& folder) const {
  const std::vector<std::string> names = Names();
  // All paths are checked before the first file is written, so one bad path leaves the folder
  // untouched.
  const auto staysInside = [&](const std::string& name) { return SafePath(folder, name).has_value(); };
  if (names.empty() || !std::ranges::all_of(names, staysInside)) return Result::Damaged;

  uint64_t unpackedSize = 0;
  for (const std::string& name : names) {
    FileWriter writer(folder / name);
    const bool isReadable = ReadInPieces(name, [&](std::span<const uint8_t> piece) {
      unpackedSize += piece.size();
      const bool wantsMoreData = unpackedSize <= sizeLimit && writer.Write(piece);
      return wantsMoreData;
    });
    if (!isReadable || unpackedSize > sizeLimit) return Result::Damaged;
    // A failed Write ends the reading without a read error, so this case gets past the check above
    // and is left to Commit.
    const bool isWritten = writer.Commit();
    if (!isWritten) {
      ReportError("{} can't be unpacked: {}", (folder / name).string(), writer.Problem());
      return Result::CannotWrite;
    }
  }
  return Result::Done;
}

}  // namespace Engine
