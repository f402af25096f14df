/*
 * Builds an uncompressed ZIP archive in memory as one string. ToZip goes through the files once,
 * and appends each file to the archive and its entry to a separate directory. The directory
 * follows the last file, and a closing record tells readers its size and position. Both
 * descriptions of a file contain the same bytes from HeaderOf, so they can't disagree.
 */
#include "Zip.h"

#include <zlib.h>

namespace ContentBuilder {

namespace {

// Writes the lowest byte first. For example, 300 with length 2 becomes the bytes 44 and 1, because
// 300 = 1 * 256 + 44. Higher bytes are dropped, so the value has to fit into the length.
std::string LittleEndian(size_t value, int length) {
  std::string bytes;
  for (int i = 0; i < length; ++i) bytes += static_cast<char>(value >> 8 * i);
  return bytes;
}

std::string TwoBytes(size_t value) {
  return LittleEndian(value, 2);
}

std::string FourBytes(size_t value) {
  return LittleEndian(value, 4);
}

constexpr int zipVersion = 10;

// A ZIP archive describes each file twice: in a header before the file, and in the directory at the end of
// the archive. Returns the fields that both descriptions contain.
std::string HeaderOf(const std::string& name, const std::string& bytes) {
  constexpr int noFlags = 0, uncompressed = 0, midnight = 0, firstOfJanuary1980 = 0x21, noExtraField = 0;
  const uLong checksum = crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size());
  return TwoBytes(zipVersion) + TwoBytes(noFlags) + TwoBytes(uncompressed) + TwoBytes(midnight) +
         TwoBytes(firstOfJanuary1980) + FourBytes(checksum) + FourBytes(bytes.size()) +
         FourBytes(bytes.size()) + TwoBytes(name.size()) + TwoBytes(noExtraField);
}

std::string DirectoryEntry(const std::string& header, const std::string& name, size_t positionInArchive) {
  constexpr int noComment = 0, firstDisk = 0, noAttributes = 0;
  return "PK\1\2" + TwoBytes(zipVersion) + header + TwoBytes(noComment) + TwoBytes(firstDisk) +
         TwoBytes(noAttributes) + FourBytes(noAttributes) + FourBytes(positionInArchive) + name;
}

std::string EndOfArchive(size_t fileCount, size_t directorySize, size_t directoryPosition) {
  constexpr int firstDisk = 0, noComment = 0;
  return "PK\5\6" + TwoBytes(firstDisk) + TwoBytes(firstDisk) + TwoBytes(fileCount) + TwoBytes(fileCount) +
         FourBytes(directorySize) + FourBytes(directoryPosition) + TwoBytes(noComment);
}

}  // namespace

std::string ToZip(const std::vector<std::pair<std::string, std::string>>& files) {
  std::string archive, directory;
  for (const auto& [name, bytes] : files) {
    const std::string header = HeaderOf(name, bytes);
    // This has to come before the file is appended, because the archive's size is now the position
    // of the file's header. With a first file "a" of 5 bytes, the second one starts at 4 + 26 + 1
    // + 5 = 36.
    directory += DirectoryEntry(header, name, archive.size());
    archive += "PK\3\4" + header + name + bytes;
  }
  return archive + directory + EndOfArchive(files.size(), directory.size(), archive.size());
}

}  // namespace ContentBuilder
