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

// Returns the content of an Ogg Theora file. Calls `paintFrame` for one frame after the other, and ignores
// the alpha of the frames.
std::string EncodeTheora(const FilmFormat& format, int frameCount,
                         const std::function<Picture(int index)>& paintFrame);

}  // namespace ContentBuilder
