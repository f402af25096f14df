#include "films/Theora.h"

#include <theora/theoraenc.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "OggStream.h"

namespace ContentBuilder {

namespace {

// Rounds a width or height up to a multiple of 16 pixels, which Theora needs. The film is in the top left
// corner of this larger frame.
int RoundUpToBlocks(int pixels) {
  constexpr int blockSide = 16;
  return (pixels + blockSide - 1) / blockSide * blockSide;
}

// Converts pictures to one channel of a film: the brightness or one of the two colour differences, as defined
// by ITU-R BT.601.
struct Channel {
  int red, green, blue;  // the weights of the colours, in 256ths
  // Added to each sample. For the brightness, this is the value of black. For a colour difference, it is the
  // value of grey.
  int offset;
  int pixelsPerSide;  // each sample is the mean of a square with this side

  uint8_t Sample(const Picture& picture, int column, int row) const {
    const Size size = picture.GetSize();
    int sum = 0;
    for (int y = row * pixelsPerSide; y < (row + 1) * pixelsPerSide; ++y) {
      for (int x = column * pixelsPerSide; x < (column + 1) * pixelsPerSide; ++x) {
        const Pixel pixel = picture.At(std::min(x, size.width - 1), std::min(y, size.height - 1));
        sum += red * pixel.red + green * pixel.green + blue * pixel.blue;
      }
    }
    return static_cast<uint8_t>((sum / (pixelsPerSide * pixelsPerSide) + offset * 256 + 128) / 256);
  }

  th_img_plane ToPlane(std::vector<uint8_t>& samples, const Picture& picture) const {
    const int width = RoundUpToBlocks(picture.GetSize().width) / pixelsPerSide;
    const int height = RoundUpToBlocks(picture.GetSize().height) / pixelsPerSide;
    samples.clear();
    for (int row = 0; row < height; ++row) {
      for (int column = 0; column < width; ++column) samples.push_back(Sample(picture, column, row));
    }
    return {width, height, width, samples.data()};
  }
};

constexpr Channel channels[] = {{66, 129, 25, 16, 1}, {-38, -74, 112, 128, 2}, {112, -94, -18, 128, 2}};

class TheoraWriter {
 public:
  explicit TheoraWriter(const FilmFormat& format) {
    th_info info;
    th_info_init(&info);
    info.pic_width = format.size.width;
    info.pic_height = format.size.height;
    info.frame_width = RoundUpToBlocks(format.size.width);
    info.frame_height = RoundUpToBlocks(format.size.height);
    info.fps_numerator = format.framesPerSecond;
    info.fps_denominator = info.aspect_numerator = info.aspect_denominator = 1;
    info.pixel_fmt = TH_PF_420;
    info.quality = format.quality;
    encoder_.reset(th_encode_alloc(&info), th_encode_free);
    if (!encoder_) throw std::runtime_error("no film can have this size, rate and quality");
    WriteHeaders();
  }

  void Write(const Picture& picture, bool isLast) {
    th_ycbcr_buffer planes;
    for (int i = 0; i < 3; ++i) planes[i] = channels[i].ToPlane(samples_[i], picture);
    if (th_encode_ycbcr_in(encoder_.get(), planes) != 0)
      throw std::runtime_error("a frame has the wrong size");
    for (ogg_packet packet; th_encode_packetout(encoder_.get(), isLast, &packet) > 0;) stream_.Add(packet);
  }

  std::string FinishAndTakeBytes() { return stream_.FinishAndTakeBytes(); }

 private:
  void WriteHeaders() {
    th_comment none;
    th_comment_init(&none);
    for (ogg_packet packet; th_encode_flushheader(encoder_.get(), &none, &packet) > 0;) stream_.Add(packet);
    stream_.EndPage();
  }

  std::shared_ptr<th_enc_ctx> encoder_;
  std::vector<uint8_t> samples_[3];
  OggStream stream_;
};

}  // namespace

std::string EncodeTheora(const FilmFormat& format, int frameCount,
                         const std::function<Picture(int)>& paintFrame) {
  if (frameCount < 1 || format.framesPerSecond < 1) throw std::runtime_error("the film has no frames");
  TheoraWriter writer(format);
  for (int index = 0; index < frameCount; ++index) writer.Write(paintFrame(index), index == frameCount - 1);
  return writer.FinishAndTakeBytes();
}

}  // namespace ContentBuilder
