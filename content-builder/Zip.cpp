#include "Zip.h"

#include <zlib.h>

namespace ContentBuilder {

namespace {

std::string LittleEndian(size_t value, int length) {
  std::string bytes;
  for (int i = 0; i < length; ++i) bytes += static_cast<char>(value >> 8 * i);
  return bytes;
}

}  // namespace

std::string ToZip(const std::vector<std::pair<std::string, std::string>>& files) {
  constexpr int version = 10, firstDay = 0x21;
  const auto two = [](size_t value) { return LittleEndian(value, 2); };
  const auto four = [](size_t value) { return LittleEndian(value, 4); };
  std::string zip, directory;
  for (const auto& [name, bytes] : files) {
    const uLong checksum = crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size());
    const std::string header = two(version) + std::string(6, '\0') + two(firstDay) + four(checksum) +
                               four(bytes.size()) + four(bytes.size()) + two(name.size()) + two(0);
    directory += "PK\1\2" + two(version) + header + std::string(10, '\0') + four(zip.size()) + name;
    zip += "PK\3\4" + header + name + bytes;
  }
  return zip + directory + "PK\5\6" + four(0) + two(files.size()) + two(files.size()) +
         four(directory.size()) + four(zip.size()) + two(0);
}

}  // namespace ContentBuilder
