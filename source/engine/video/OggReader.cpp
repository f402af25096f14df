/*
 * Feeds blocks of the file to libogg and takes whole pages out, until a read brings no bytes.
 */
#include "engine/video/OggReader.h"

namespace Engine {

OggReader::OggReader(const std::filesystem::path& file, uint64_t firstByte) : file_(file, std::ios::binary) {
  file_.seekg(static_cast<std::streamoff>(firstByte));
  ogg_sync_init(&pages_);
}

OggReader::~OggReader() {
  ogg_sync_clear(&pages_);
}

bool OggReader::ReadPage(ogg_page& page) {
  constexpr long kBytesPerRead = 16 * 1024;
  for (int found; (found = ogg_sync_pageout(&pages_, &page)) != 1;) {
    // Negative means that libogg skipped bytes to find a page; it may still hold one.
    if (found < 0) continue;
    file_.read(ogg_sync_buffer(&pages_, kBytesPerRead), kBytesPerRead);
    if (file_.gcount() == 0) return false;
    ogg_sync_wrote(&pages_, file_.gcount());
  }
  return true;
}

}  // namespace Engine
