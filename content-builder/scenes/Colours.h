#pragma once

#include <string>

#include "scenes/Grid.h"

namespace ContentBuilder {

// Amounts of light, which may be added and multiplied, with premultiplied alpha.
using Paint = Grid<vec4>;

inline float Luminance(vec3 colour) {
  return glm::dot(colour, vec3(0.25f, 0.65f, 0.1f));
}

// From "#rrggbb".
vec3 ReadColour(const std::string& text);
Paint ToPaint(const Picture& picture);

// How an amount of light looks on the screen, from 0 to 1; strong light fades softly into white.
vec3 Develop(vec3 light);

Pixel ToPixel(vec3 developed, float alpha = 1);
vec3 ColourOf(Pixel pixel);

// Smooth random hills from 0 to 1, about one for each unit.
float Noise(vec2 at);
// The same with finer hills on them.
float Clouds(vec2 at);

}  // namespace ContentBuilder
