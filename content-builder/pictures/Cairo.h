#pragma once

#include <cairo.h>

#include <memory>

#include "pictures/Picture.h"

namespace ContentBuilder {

template <auto release>
struct Releaser {
  void operator()(auto* thing) const { release(thing); }
};
using Surface = std::unique_ptr<cairo_surface_t, Releaser<cairo_surface_destroy>>;
using Painter = std::unique_ptr<cairo_t, Releaser<cairo_destroy>>;

Surface EmptySurface(Size size);
Surface SurfaceOf(const Picture& picture);
Picture PictureOf(const Surface& surface);

}  // namespace ContentBuilder
