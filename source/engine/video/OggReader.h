#pragma once

#include <ogg/ogg.h>

#include <cstdint>
#include <filesystem>
#include <fstream>

namespace Engine {

// Reads an Ogg file page by page, passing over what is damaged.
class OggReader {
 public:
  explicit OggReader(const std::filesystem::path& file, uint64_t firstByte = 0);
  ~OggReader();
  OggReader(const OggReader&) = delete;
  OggReader& operator=(const OggReader&) = delete;

  // False at the end. A page is good until the next one is read.
  bool Read(ogg_page& page);

 private:
  std::ifstream file_;
  ogg_sync_state pages_;
};

}  // namespace Engine
