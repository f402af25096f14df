#include "engine/render/Picture.h"

#include <png.h>
#include <turbojpeg.h>

#include <memory>
#include <stdexcept>

namespace Engine {
namespace {

// A picture this large is a damaged header, not a picture.
constexpr int kLargestSide = 16384;

void CheckSize(int64_t width, int64_t height) {
  if (width < 1 || height < 1 || width > kLargestSide || height > kLargestSide) {
    throw std::runtime_error("the picture has an impossible size");
  }
}

Picture DecodePng(std::span<const uint8_t> file) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_memory(&image, file.data(), file.size()))
    throw std::runtime_error(image.message);
  const std::unique_ptr<png_image, decltype(&png_image_free)> freeAtEnd(&image, png_image_free);
  CheckSize(image.width, image.height);
  image.format = PNG_FORMAT_RGBA;
  Picture picture(static_cast<int>(image.width), static_cast<int>(image.height));
  if (!png_image_finish_read(&image, nullptr, picture.pixels.data(), 0, nullptr)) {
    throw std::runtime_error(image.message);
  }
  return picture;
}

Picture DecodeJpeg(std::span<const uint8_t> file) {
  const std::unique_ptr<void, decltype(&tjDestroy)> decoder(tjInitDecompress(), tjDestroy);
  int width = 0, height = 0, subsampling = 0, colorspace = 0;
  if (tjDecompressHeader3(decoder.get(), file.data(), file.size(), &width, &height, &subsampling,
                          &colorspace)) {
    throw std::runtime_error(tjGetErrorStr2(decoder.get()));
  }
  CheckSize(width, height);
  Picture picture(width, height);
  const int status = tjDecompress2(decoder.get(), file.data(), file.size(), picture.pixels.data(), width, 0,
                                   height, TJPF_RGBA, 0);
  if (status && tjGetErrorCode(decoder.get()) == TJERR_FATAL)
    throw std::runtime_error(tjGetErrorStr2(decoder.get()));
  return picture;
}

}  // namespace

Picture DecodePicture(std::span<const uint8_t> file) {
  constexpr std::array<uint8_t, 4> png{0x89, 'P', 'N', 'G'};
  constexpr std::array<uint8_t, 2> jpeg{0xff, 0xd8};
  const auto startsWith = [file](auto mark) {
    return file.size() > mark.size() && std::equal(mark.begin(), mark.end(), file.begin());
  };
  if (startsWith(png)) return DecodePng(file);
  if (startsWith(jpeg)) return DecodeJpeg(file);
  throw std::runtime_error("neither a PNG nor a JPEG picture");
}

std::vector<uint8_t> EncodePng(const Picture& picture) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = static_cast<png_uint_32>(picture.width);
  image.height = static_cast<png_uint_32>(picture.height);
  image.format = picture.channels == 1 ? PNG_FORMAT_GRAY : PNG_FORMAT_RGBA;
  image.flags = PNG_IMAGE_FLAG_FAST;
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  std::vector<uint8_t> file(size);
  if (!png_image_write_to_memory(&image, file.data(), &size, 0, picture.pixels.data(), 0, nullptr)) {
    throw std::runtime_error(image.message);
  }
  file.resize(size);
  return file;
}

}  // namespace Engine
