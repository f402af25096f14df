/*
 * Reads PNG and JPEG files into RGBA pixels and writes pictures as PNG. The first bytes of a file
 * select a decoder, whose constructor reads the header and sets the size. DecodePicture then
 * checks this size, allocates the pixels and has DecodeInto fill them, while the measuring
 * functions stop after the header. Failures to read or write a file surface as std::runtime_error.
 */
#include "engine/render/Picture.h"

#include <png.h>
#include <turbojpeg.h>

#include <memory>
#include <stdexcept>

namespace Engine {
namespace {

// In pixels. A larger picture is rejected, because its header is probably damaged.
constexpr int kMaxSide = 8192;

// Decodes a picture file. The constructors of the subclasses read its header.
class Decoder {
 public:
  virtual ~Decoder() = default;
  virtual void DecodeInto(Picture& picture) = 0;

  int width = 0, height = 0;
};

class PngDecoder : public Decoder {
 public:
  explicit PngDecoder(std::span<const uint8_t> file) {
    if (!png_image_begin_read_from_memory(&image_, file.data(), file.size())) Fail();
    width = static_cast<int>(image_.width);
    height = static_cast<int>(image_.height);
  }
  // Needed when just the header was read, because libpng frees its state by itself only after
  // reading the pixels or failing.
  ~PngDecoder() override { png_image_free(&image_); }

  void DecodeInto(Picture& picture) override {
    image_.format = PNG_FORMAT_RGBA;
    // Files with 16 bits per channel and without gamma information would otherwise be read as linear colours.
    image_.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;
    // A row stride of 0 means rows without gaps, which matches the layout of Picture.
    if (!png_image_finish_read(&image_, nullptr, picture.pixels.data(), 0, nullptr)) Fail();
  }

 private:
  [[noreturn]] void Fail() const { throw std::runtime_error(image_.message); }

  png_image image_{.version = PNG_IMAGE_VERSION};
};

class JpegDecoder : public Decoder {
 public:
  explicit JpegDecoder(std::span<const uint8_t> file) : file_(file) {
    int subsampling = 0, colorspace = 0;
    Check(tjDecompressHeader3(library_.get(), file.data(), file.size(), &width, &height, &subsampling,
                              &colorspace));
  }

  // Treats warnings as errors. For a truncated file the library only gives a warning, and the rest of the
  // picture would be grey.
  void DecodeInto(Picture& picture) override {
    Check(tjDecompress2(library_.get(), file_.data(), file_.size(), picture.pixels.data(), width, 0, height,
                        TJPF_RGBA, TJFLAG_STOPONWARNING));
  }

 private:
  void Check(int status) const {
    if (status) throw std::runtime_error(tjGetErrorStr2(library_.get()));
  }

  // A view without ownership, so the bytes must stay alive until DecodeInto has run.
  std::span<const uint8_t> file_;
  // As a member, the handle is freed even if the constructor throws because of a damaged header.
  std::unique_ptr<void, decltype(&tjDestroy)> library_{tjInitDecompress(), tjDestroy};
};

std::unique_ptr<Decoder> DecoderFor(std::span<const uint8_t> file) {
  constexpr std::array<uint8_t, 4> png{0x89, 'P', 'N', 'G'};
  constexpr std::array<uint8_t, 2> jpeg{0xff, 0xd8};
  const auto startsWith = [file](auto mark) {
    // An empty or very short file matches no mark and ends at the exception below.
    return file.size() > mark.size() && std::equal(mark.begin(), mark.end(), file.begin());
  };
  if (startsWith(png)) return std::make_unique<PngDecoder>(file);
  if (startsWith(jpeg)) return std::make_unique<JpegDecoder>(file);
  throw std::runtime_error("neither a PNG nor a JPEG picture");
}

}  // namespace

Picture DecodePicture(std::span<const uint8_t> file) {
  const auto decoder = DecoderFor(file);
  const auto [shorter, longer] = std::minmax(decoder->width, decoder->height);
  // Comes before the allocation, which it limits to 8192 * 8192 * 4 bytes, or 256 MiB.
  if (shorter < 1 || longer > kMaxSide) throw std::runtime_error("the picture has an impossible size");
  Picture picture(decoder->width, decoder->height);
  decoder->DecodeInto(picture);
  return picture;
}

glm::ivec2 MeasurePicture(std::span<const uint8_t> file) {
  const auto decoder = DecoderFor(file);
  return {decoder->width, decoder->height};
}

int64_t CountPixels(std::span<const uint8_t> file) {
  const glm::ivec2 size = MeasurePicture(file);
  // Widened before multiplying, because 60000 * 60000 would overflow an int.
  return int64_t{size.x} * size.y;
}

std::vector<uint8_t> EncodePng(const Picture& picture) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = static_cast<png_uint_32>(picture.width);
  image.height = static_cast<png_uint_32>(picture.height);
  // Opacity is stored as grey here, so decoding the file again gives four channels, not one.
  image.format = picture.channels == 1 ? PNG_FORMAT_GRAY : PNG_FORMAT_RGBA;
  image.flags = PNG_IMAGE_FLAG_FAST;
  // An upper bound for the file. Writing replaces it with the true length, to which the buffer is
  // cut afterwards.
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  std::vector<uint8_t> file(size);
  if (!png_image_write_to_memory(&image, file.data(), &size, 0, picture.pixels.data(), 0, nullptr)) {
    throw std::runtime_error(image.message);
  }
  file.resize(size);
  return file;
}

}  // namespace Engine
