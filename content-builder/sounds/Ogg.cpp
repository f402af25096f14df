/*
 * Compresses stereo samples into an Ogg Vorbis stream in memory. Chunks of samples pass through
 * libvorbis, which turns them into packets, and an OggStream collects these as bytes. The headers
 * come first, then the audio, then the end marker, after which no samples may follow.
 */
#include "sounds/Ogg.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <stdexcept>

#include "OggStream.h"

namespace ContentBuilder {

namespace {

class OggWriter {
 public:
  OggWriter() {
    vorbis_info_init(&info_);
    constexpr int channelCount = 2;
    constexpr float quality = 0.2f;
    if (vorbis_encode_init_vbr(&info_, channelCount, samplesPerSecond, quality) != 0)
      throw std::runtime_error("no Vorbis encoder");
    vorbis_comment_init(&comment_);
    vorbis_analysis_init(&analysis_, &info_);
    vorbis_block_init(&analysis_, &block_);
    WriteHeader();
  }

  ~OggWriter() {
    // The block refers to the analysis state, and that to the info, so they are cleared in this
    // order.
    vorbis_block_clear(&block_);
    vorbis_dsp_clear(&analysis_);
    vorbis_comment_clear(&comment_);
    vorbis_info_clear(&info_);
  }
  // A copy would share the memory of the libvorbis structs and free it twice.
  OggWriter(const OggWriter&) = delete;
  OggWriter& operator=(const OggWriter&) = delete;

  void Write(const StereoValue* samples, int count) {
    float** channels = vorbis_analysis_buffer(&analysis_, count);
    for (int i = 0; i < count; ++i) {
      channels[0][i] = samples[i].left;
      channels[1][i] = samples[i].right;
    }
    EncodeBufferedSamples(count);
  }

  std::string FinishAndTakeBytes() {
    // For libvorbis, a count of 0 ends the stream, so Write must not be called with 0.
    constexpr int endOfStream = 0;
    EncodeBufferedSamples(endOfStream);
    return stream_.FinishAndTakeBytes();
  }

 private:
  void WriteHeader() {
    ogg_packet identification, comments, codebooks;
    vorbis_analysis_headerout(&analysis_, &comment_, &identification, &comments, &codebooks);
    for (ogg_packet* packet : {&identification, &comments, &codebooks}) stream_.Add(*packet);
    // Vorbis requires the audio to begin on a new page.
    stream_.EndPage();
  }

  void EncodeBufferedSamples(int count) {
    vorbis_analysis_wrote(&analysis_, count);
    ogg_packet packet;
    // One chunk can complete several blocks or none.
    while (vorbis_analysis_blockout(&analysis_, &block_) == 1) {
      vorbis_analysis(&block_, nullptr);
      vorbis_bitrate_addblock(&block_);
      while (vorbis_bitrate_flushpacket(&analysis_, &packet)) stream_.Add(packet);
    }
  }

  vorbis_info info_;
  vorbis_comment comment_;
  vorbis_dsp_state analysis_;
  vorbis_block block_;
  OggStream stream_;
};

}  // namespace

std::string ToOgg(const std::vector<StereoValue>& samples) {
  constexpr size_t chunk = 4096;
  OggWriter writer;
  for (size_t i = 0; i < samples.size(); i += chunk) {
    // For 10,000 samples, the counts are 4096, 4096 and 1808.
    writer.Write(&samples[i], static_cast<int>(std::min(chunk, samples.size() - i)));
  }
  return writer.FinishAndTakeBytes();
}

}  // namespace ContentBuilder
