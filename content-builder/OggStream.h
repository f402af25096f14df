#pragma once

#include <ogg/ogg.h>

#include <string>

namespace ContentBuilder {

// Writes the encoded packets of one sound or film into an Ogg file.
class OggStream {
 public:
  OggStream();
  ~OggStream();
  OggStream(const OggStream&) = delete;
  OggStream& operator=(const OggStream&) = delete;

  void Add(ogg_packet& packet);
  // Ends the current page of the file, so that the next packet begins a new one.
  void EndPage();
  // Returns the content of the finished file.
  std::string FinishAndTakeBytes();

 private:
  void WritePages(int (*getPage)(ogg_stream_state*, ogg_page*));

  ogg_stream_state stream_;
  std::string bytes_;
};

}  // namespace ContentBuilder
