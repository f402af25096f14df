#include "OggStream.h"

namespace ContentBuilder {

// Identifies the stream in the file. The value is arbitrary but constant, so that the same content always
// gives the same bytes.
constexpr int streamId = 1;

OggStream::OggStream() {
  ogg_stream_init(&stream_, streamId);
}

OggStream::~OggStream() {
  ogg_stream_clear(&stream_);
}

void OggStream::Add(ogg_packet& packet) {
  ogg_stream_packetin(&stream_, &packet);
  WritePages(ogg_stream_pageout);
}

void OggStream::EndPage() {
  WritePages(ogg_stream_flush);
}

std::string OggStream::FinishAndTakeBytes() {
  EndPage();
  return std::move(bytes_);
}

void OggStream::WritePages(int (*getPage)(ogg_stream_state*, ogg_page*)) {
  ogg_page page;
  while (getPage(&stream_, &page) != 0) {
    bytes_.append(reinterpret_cast<const char*>(page.header), page.header_len);
    bytes_.append(reinterpret_cast<const char*>(page.body), page.body_len);
  }
}

}  // namespace ContentBuilder
