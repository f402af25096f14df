#pragma once

#include <cairo.h>

#include <memory>

#include "pictures/Picture.h"

namespace ContentBuilder {

template <auto release>
struct Deleter {
  void operator()(auto* thing) const { release(thing); }
};
using CairoSurface = std::unique_ptr<cairo_surface_t, Deleter<cairo_surface_destroy>>;
using CairoContext = std::unique_ptr<cairo_t, Deleter<cairo_destroy>>;

CairoSurface CreateSurface(Size size);
CairoSurface ToSurface(const Picture& picture);
Picture ToPicture(const CairoSurface& surface);

}  // namespace ContentBuilder
