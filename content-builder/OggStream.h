#pragma once

#include <ogg/ogg.h>

#include <string>

namespace ContentBuilder {

// Packs the packets of one sound or film into the pages of an Ogg file.
class OggStream {
 public:
  OggStream();
  ~OggStream();
  OggStream(const OggStream&) = delete;
  OggStream& operator=(const OggStream&) = delete;

  void Add(ogg_packet& packet);
  // What is added next begins a new page.
  void EndPage();
  std::string Finish();

 private:
  void TakePages(int (*next)(ogg_stream_state*, ogg_page*));

  ogg_stream_state stream_;
  std::string bytes_;
};

}  // namespace ContentBuilder
