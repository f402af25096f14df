/*
 * Converts between Picture, whose colours are independent of alpha, and Cairo's image surfaces,
 * whose colours are premultiplied by it.
 */
#include "pictures/Cairo.h"

namespace ContentBuilder {

CairoSurface CreateCairoSurface(Size size) {
  return CairoSurface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, size.width, size.height));
}

CairoSurface ToCairoSurface(const Picture& picture) {
  const Size size = picture.GetSize();
  CairoSurface surface = CreateCairoSurface(size);
  uint8_t* rows = cairo_image_surface_get_data(surface.get());
  // Rows advance by Cairo's stride, which may be larger than four bytes per pixel times the width.
  for (int y = 0; y < size.height; ++y, rows += cairo_image_surface_get_stride(surface.get())) {
    for (int x = 0; x < size.width; ++x) {
      const Pixel pixel = picture.At(x, y);
      // Adding 127 rounds to the nearest integer: colour 200 at alpha 128 gives 25727 / 255, so
      // 100.
      const auto premultiplied = [&](uint32_t colour) { return (colour * pixel.alpha + 127) / 255; };
      reinterpret_cast<uint32_t*>(rows)[x] = uint32_t{pixel.alpha} << 24 | premultiplied(pixel.red) << 16 |
                                             premultiplied(pixel.green) << 8 | premultiplied(pixel.blue);
    }
  }
  // Cairo must be told that its pixels were changed directly.
  cairo_surface_mark_dirty(surface.get());
  return surface;
}

Picture ToPicture(const CairoSurface& surface) {
  cairo_surface_t* painted = surface.get();
  // Completes pending drawing before the pixels are read.
  cairo_surface_flush(painted);
  return Picture::FromPremultiplied(
      {cairo_image_surface_get_width(painted), cairo_image_surface_get_height(painted)},
      cairo_image_surface_get_data(painted), cairo_image_surface_get_stride(painted));
}

}  // namespace ContentBuilder
