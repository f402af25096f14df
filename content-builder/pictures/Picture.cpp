/*
 * Converts, edits and encodes pictures that hold four bytes per pixel. Premultiplied input becomes
 * straight alpha once, on the way in, and the other methods rely on that. Spreading colours
 * changes only the pixels whose own colour is missing or unreliable, and leaves all alpha values
 * alone. At doesn't check bounds, so each loop here has to stay inside the picture, and callers of
 * Paste have to leave room for the border.
 */
#include "pictures/Picture.h"

#include <png.h>

#include <algorithm>
#include <array>
#include <stdexcept>

namespace ContentBuilder {

namespace {

// If a pixel with premultiplied alpha has a lower alpha than this, rounding has destroyed its colour.
constexpr int leastAlphaWithColour = 8;

// Adding half of alpha rounds to the nearest value: 64 at alpha 128 gives (16320 + 64) / 128 =
// 128. The limit of 255 matters if a colour byte exceeds its alpha. Alpha must not be 0.
uint8_t Unpremultiply(int premultiplied, int alpha) {
  return static_cast<uint8_t>(std::min(255, (premultiplied * 255 + alpha / 2) / alpha));
}

}  // namespace

Picture Picture::FromPremultiplied(Size size, const uint8_t* rows, int bytesPerRow) {
  Picture picture(size);
  for (int y = 0; y < size.height; ++y) {
    // Rows are found through `bytesPerRow`, because a row can end with padding after its last
    // pixel.
    const uint8_t* bytesOfPixel = rows + static_cast<ptrdiff_t>(y) * bytesPerRow;
    for (int x = 0; x < size.width; ++x, bytesOfPixel += 4) {
      const uint8_t blue = bytesOfPixel[0], green = bytesOfPixel[1], red = bytesOfPixel[2];
      const uint8_t alpha = bytesOfPixel[3];
      // Avoids a division by zero. The pixel keeps its initial value, which is transparent black.
      if (alpha == 0) continue;
      picture.At(x, y) = {Unpremultiply(red, alpha), Unpremultiply(green, alpha), Unpremultiply(blue, alpha),
                          alpha};
    }
  }
  return picture;
}

void Picture::SpreadColoursToTransparentPixels() {
  constexpr std::array<Point, 4> steps{{{1, 0}, {-1, 0}, {0, 1}, {0, -1}}};
  std::vector<bool> hasColour(pixels_.size());
  std::vector<Point> pixelsToSpreadFrom;
  const auto index = [this](Point at) { return static_cast<size_t>(at.y) * size_.width + at.x; };
  for (int y = 0; y < size_.height; ++y) {
    for (int x = 0; x < size_.width; ++x) {
      // Faint pixels with an alpha from 1 to 7 count as colourless too, and get a neighbour's
      // colour below. If no pixel passes this test, the picture stays unchanged.
      if (At(x, y).alpha < leastAlphaWithColour) continue;
      hasColour[index({x, y})] = true;
      pixelsToSpreadFrom.push_back({x, y});
    }
  }
  // Spreads the colours from the edges of all visible areas at the same speed, one pixel per round. So each
  // transparent pixel gets the colour of the nearest visible one.
  for (size_t i = 0; i < pixelsToSpreadFrom.size(); ++i) {
    // This has to be a copy, because push_back below can move the elements of the vector.
    const Point from = pixelsToSpreadFrom[i];
    const Pixel colour = At(from.x, from.y);
    for (const Point step : steps) {
      const Point to{from.x + step.x, from.y + step.y};
      if (to.x < 0 || to.y < 0 || to.x >= size_.width || to.y >= size_.height || hasColour[index(to)])
        continue;
      // Marking the pixel as soon as it is queued keeps other neighbours from queuing it again or
      // replacing its colour.
      hasColour[index(to)] = true;
      pixelsToSpreadFrom.push_back(to);
      Pixel& pixel = At(to.x, to.y);
      pixel = {colour.red, colour.green, colour.blue, pixel.alpha};
    }
  }
}

void Picture::Paste(const Picture& picture, Point at, int edgePixelRepetitions) {
  const auto [width, height] = picture.GetSize();
  for (int y = -edgePixelRepetitions; y < height + edgePixelRepetitions; ++y) {
    for (int x = -edgePixelRepetitions; x < width + edgePixelRepetitions; ++x) {
      // Clamping maps the border to the nearest edge pixel. With a width of 10 and 2 repetitions,
      // x runs from -2 to 11, and the columns -2 and 11 read from 0 and 9.
      At(at.x + x, at.y + y) = picture.At(std::clamp(x, 0, width - 1), std::clamp(y, 0, height - 1));
    }
  }
}

std::string Picture::ToPng() const {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = static_cast<png_uint_32>(size_.width);
  image.height = static_cast<png_uint_32>(size_.height);
  image.format = PNG_FORMAT_RGBA;
  image.flags = PNG_IMAGE_FLAG_FAST;
  // This is an upper limit computed from the width, height and format set above, so the buffer is
  // large enough for any content.
  std::string bytes(PNG_IMAGE_PNG_SIZE_MAX(image), '\0');
  // On input, this is the size of the buffer. libpng replaces it with the number of bytes written,
  // to which the string is then cut.
  png_alloc_size_t length = bytes.size();
  if (!png_image_write_to_memory(&image, bytes.data(), &length, 0, pixels_.data(), 0, nullptr)) {
    throw std::runtime_error(image.message);
  }
  bytes.resize(length);
  return bytes;
}

}  // namespace ContentBuilder
