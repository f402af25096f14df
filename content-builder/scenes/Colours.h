#pragma once

#include <string>

#include "scenes/Grid.h"

namespace ContentBuilder {

// A picture in linear light with premultiplied alpha, so that its values can be added and multiplied.
using LinearColourPicture = Grid<vec4>;

inline float Luminance(vec3 colour) {
  return glm::dot(colour, vec3(0.25f, 0.65f, 0.1f));
}

// Converts "#rrggbb" to linear light.
vec3 ReadColour(const std::string& text);
LinearColourPicture ToLinearColours(const Picture& picture);

// Converts linear light to a screen colour from 0 to 1. Strong light fades smoothly into white.
vec3 ToScreenColour(vec3 light);

Pixel ToPixel(vec3 screenColour, float alpha = 1);
vec3 ColourOf(Pixel pixel);

// Returns smooth random noise from 0 to 1, with about one hill per unit.
float Noise(vec2 at);
// Returns noise from 0 to 1 like `Noise`, with smaller hills added.
float FractalNoise(vec2 at);

}  // namespace ContentBuilder
