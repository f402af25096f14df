#include "engine/video/FilmDecoder.h"

#include <theora/theoradec.h>

#include "engine/files/Files.h"
#include "engine/video/OggReader.h"

namespace Engine {
namespace {

// The largest width or height of a film. A larger number means that the header is damaged.
constexpr uint32_t kMaxSide = 4096;
constexpr int kHeaderCount = 3;

// Converts a colour from YCbCr, as defined by ITU-R BT.601, to RGB. The factors are multiplied by 256.
void ConvertYcbcrToRgb(int y, int cb, int cr, uint8_t* rgb) {
  const auto toByte = [](int colorTimes256) {
    return static_cast<uint8_t>(std::clamp((colorTimes256 + 128) >> 8, 0, 255));
  };
  const int brightness = 298 * (y - 16), blueDifference = cb - 128, redDifference = cr - 128;
  rgb[0] = toByte(brightness + 409 * redDifference);
  rgb[1] = toByte(brightness - 100 * blueDifference - 208 * redDifference);
  rgb[2] = toByte(brightness + 516 * blueDifference);
}

const uint8_t* RowOf(const th_img_plane& plane, int row) {
  return plane.data + static_cast<ptrdiff_t>(row) * plane.stride;
}

// Converts a frame to RGBA. The planes contain brightness and two colour differences (YCbCr).
Picture ToPicture(const th_info& info, const th_ycbcr_buffer planes) {
  const th_img_plane &brightnessPlane = planes[0], &bluePlane = planes[1], &redPlane = planes[2];
  const bool hasHalfWidthColors = bluePlane.width < brightnessPlane.width,
             hasHalfHeightColors = bluePlane.height < brightnessPlane.height;
  const int xShift = hasHalfWidthColors ? 1 : 0, yShift = hasHalfHeightColors ? 1 : 0;
  const int left = static_cast<int>(info.pic_x), top = static_cast<int>(info.pic_y);
  Picture picture(static_cast<int>(info.pic_width), static_cast<int>(info.pic_height));
  const int right = left + picture.width, bottom = top + picture.height;
  uint8_t* pixel = picture.pixels.data();
  for (int y = top; y < bottom; ++y) {
    const uint8_t* brightnessRow = RowOf(brightnessPlane, y);
    const uint8_t *blueRow = RowOf(bluePlane, y >> yShift), *redRow = RowOf(redPlane, y >> yShift);
    for (int x = left; x < right; ++x, pixel += 4) {
      ConvertYcbcrToRgb(brightnessRow[x], blueRow[x >> xShift], redRow[x >> xShift], pixel);
      constexpr uint8_t kOpaque = 255;
      pixel[3] = kOpaque;
    }
  }
  return picture;
}

}  // namespace

// The video stream of the file, with the state of the Theora decoder.
class FilmDecoder::Stream {
 public:
  explicit Stream(const std::filesystem::path& file) : pages_(file) {
    th_info_init(&info);
    th_comment_init(&comment_);
    ogg_stream_init(&packets_, 0);
  }

  ~Stream() {
    th_decode_free(decoder);
    th_setup_free(setup_);
    ogg_stream_clear(&packets_);
    th_comment_clear(&comment_);
    th_info_clear(&info);
  }

  void Open() {
    if (!FindVideoStream()) throw std::runtime_error("this is no Theora film");
    for (int i = 1; i < kHeaderCount; ++i) {
      if (!ReadHeader()) throw std::runtime_error("its header is damaged");
    }
    if (std::max(info.frame_width, info.frame_height) > kMaxSide || !info.pic_width || !info.pic_height)
      throw std::runtime_error("it has an impossible size");
    decoder = th_decode_alloc(&info, setup_);
    if (!decoder) throw std::runtime_error("its header is damaged");
  }

  // Returns false at the end of the stream and if a packet is missing.
  bool ReadPacket(ogg_packet& packet) {
    while (true) {
      if (const int found = ogg_stream_packetout(&packets_, &packet)) return found > 0;
      ogg_page page;
      if (!pages_.ReadPage(page)) return false;
      if (Contains(page)) ogg_stream_pagein(&packets_, &page);
    }
  }

  bool Contains(const ogg_page& page) const { return ogg_page_serialno(&page) == packets_.serialno; }

  // Returns the number of frames from the start of the film to the end of these pages. Returns 0 if no frame
  // ends in these pages.
  int64_t CountFramesUpToLastPage(OggReader pages) const {
    int64_t count = 0;
    for (ogg_page page; pages.ReadPage(page);) {
      if (Contains(page)) count = std::max(count, th_granule_frame(decoder, ogg_page_granulepos(&page)) + 1);
    }
    return count;
  }

  th_info info;
  th_dec_ctx* decoder = nullptr;

 private:
  // Finds the video stream. An Ogg file begins with one page for each stream that it contains.
  bool FindVideoStream() {
    for (ogg_page page; pages_.ReadPage(page) && ogg_page_bos(&page);) {
      ogg_stream_reset_serialno(&packets_, ogg_page_serialno(&page));
      ogg_stream_pagein(&packets_, &page);
      if (ReadHeader()) return true;
    }
    return false;
  }

  bool ReadHeader() {
    ogg_packet packet;
    return ReadPacket(packet) && th_decode_headerin(&info, &comment_, &setup_, &packet) > 0;
  }

  OggReader pages_;
  ogg_stream_state packets_;
  th_comment comment_;
  th_setup_info* setup_ = nullptr;
};

FilmDecoder::FilmDecoder(const std::filesystem::path& file)
    : file_(file), stream_(std::make_unique<Stream>(file)) {
  stream_->Open();
}

FilmDecoder::~FilmDecoder() = default;

int FilmDecoder::Width() const {
  return static_cast<int>(stream_->info.pic_width);
}

int FilmDecoder::Height() const {
  return static_cast<int>(stream_->info.pic_height);
}

double FilmDecoder::FramesPerSecond() const {
  return static_cast<double>(stream_->info.fps_numerator) / stream_->info.fps_denominator;
}

// The last page of the video stream contains the number of the last frame. It is searched for in the last
// part of the file, which becomes larger until it contains the page.
int64_t FilmDecoder::CountFrames() const {
  const uint64_t size = SizeOf(file_);
  constexpr uint64_t kFirstSearchedBytes = 128 * 1024;
  for (uint64_t searchedBytes = kFirstSearchedBytes;; searchedBytes *= 8) {
    const uint64_t searchStart = size - std::min(size, searchedBytes);
    const int64_t count = stream_->CountFramesUpToLastPage(OggReader(file_, searchStart));
    if (count > 0) return count;
    const bool hasSearchedWholeFile = searchedBytes >= size;
    if (hasSearchedWholeFile) throw std::runtime_error("it has no pictures");
  }
}

Picture FilmDecoder::ReadFrame(int64_t index) {
  for (; framesRead_ <= index; ++framesRead_) {
    ogg_packet packet;
    if (!stream_->ReadPacket(packet) || th_decode_packetin(stream_->decoder, &packet, nullptr) < 0) return {};
  }
  th_ycbcr_buffer planes;
  return th_decode_ycbcr_out(stream_->decoder, planes) == 0 ? ToPicture(stream_->info, planes) : Picture();
}

}  // namespace Engine
