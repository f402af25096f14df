#pragma once

#include <cairo.h>

#include <memory>

#include "pictures/Picture.h"

namespace ContentBuilder {

template <auto release>
struct Deleter;

using CairoSurface = std::unique_ptr<cairo_surface_t, Deleter<cairo_surface_destroy>>;
using CairoContext = std::unique_ptr<cairo_t, Deleter<cairo_destroy>>;

CairoSurface CreateCairoSurface(Size size);
CairoSurface ToCairoSurface(const Picture& picture);
Picture ToPicture(const CairoSurface& surface);

// Lets a std::unique_ptr call the function `release` of a C library.
template <auto release>
struct Deleter {
  void operator()(auto* object) const { release(object); }
};

}  // namespace ContentBuilder
