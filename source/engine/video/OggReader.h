#pragma once

#include <ogg/ogg.h>

#include <cstdint>
#include <filesystem>
#include <fstream>

namespace Engine {

// Reads an Ogg file page by page and skips damaged parts.
class OggReader {
 public:
  explicit OggReader(const std::filesystem::path& file, uint64_t firstByte = 0);
  ~OggReader();
  OggReader(const OggReader&) = delete;
  OggReader& operator=(const OggReader&) = delete;

  // Reads the next page, which is valid until the next call. Returns false at the end of the file.
  bool ReadPage(ogg_page& page);

 private:
  std::ifstream file_;
  ogg_sync_state pages_;
};

}  // namespace Engine
