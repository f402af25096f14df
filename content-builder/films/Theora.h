#pragma once

#include <functional>
#include <string>

#include "pictures/Picture.h"

namespace ContentBuilder {

struct FilmFormat {
  Size size;
  int framesPerSecond = 24;
  int quality = 48;  // 0 to 63
};

// The bytes of an Ogg Theora file. Frames are asked for in order; their opacity counts for nothing.
std::string ToTheora(const FilmFormat& format, int frameCount,
                     const std::function<Picture(int index)>& paintFrame);

}  // namespace ContentBuilder
