/*
 * Converts colours between hex text, 8-bit pixels, linear light and screen values, and makes
 * smooth random noise. Squaring a screen value from 0 to 1 serves as the decoding to linear light,
 * for text and pictures alike. On the way back, ToScreenColour compresses the light before it
 * takes the root, and ToPixel rounds the result to bytes.
 */
#include "scenes/Colours.h"

#include <fmt/format.h>

#include <stdexcept>

#include "scenes/RandomNumbers.h"

namespace ContentBuilder {

vec3 ReadColour(const std::string& text) {
  if (text.size() != 7 || text[0] != '#' || text.find_first_not_of("0123456789abcdef", 1) != text.npos)
    throw std::runtime_error(fmt::format("\"{}\" is not a colour such as #b5844e", text));
  // The check above leaves exactly six hex digits, so this conversion can't fail or overflow. For
  // #b5844e the shifts below give 181, 132 and 78.
  const int bits = std::stoi(text.substr(1), nullptr, 16);
  const vec3 shown = vec3(bits >> 16, bits >> 8 & 255, bits & 255) / 255.f;
  return shown * shown;
}

LinearColourPicture ToLinearColours(const Picture& picture) {
  LinearColourPicture paint(picture.GetSize());
  paint.ForEach([&](int x, int y, vec4& value) {
    const vec3 shown = ColourOf(picture.At(x, y));
    value = vec4(shown * shown, 1) * (picture.At(x, y).alpha / 255.f);
  });
  return paint;
}

vec3 ToScreenColour(vec3 light) {
  const vec3 x = glm::max(light, 0.f);
  // Light of 1 becomes 2.82 / 3.54, whose root is about 0.89, so there is still room for brighter
  // light.
  const vec3 lifted = x * (0.72f + 2.1f * x);
  return glm::sqrt(lifted / (lifted + 0.72f));
}

Pixel ToPixel(vec3 screenColour, float alpha) {
  const auto byte = [](float value) {
    return static_cast<uint8_t>(std::clamp(value, 0.f, 1.f) * 255 + 0.5f);
  };
  return {byte(screenColour.r), byte(screenColour.g), byte(screenColour.b), byte(alpha)};
}

vec3 ColourOf(Pixel pixel) {
  return vec3(pixel.red, pixel.green, pixel.blue) / 255.f;
}

float Noise(vec2 at) {
  // The conversion to int rounds towards zero, and would round negative coordinates up. The offset makes them
  // positive, so that all are rounded down.
  const int x = static_cast<int>(at.x + 8192.0) - 8192, y = static_cast<int>(at.y + 8192.0) - 8192;
  // The smoothed fraction has slope 0 at whole coordinates, which avoids creases between cells.
  const vec2 rest = at - vec2(x, y), fraction = rest * rest * (3.f - 2.f * rest);
  return glm::mix(glm::mix(RandomNumberAt(x, y), RandomNumberAt(x + 1, y), fraction.x),
                  glm::mix(RandomNumberAt(x, y + 1), RandomNumberAt(x + 1, y + 1), fraction.x), fraction.y);
}

float FractalNoise(vec2 at) {
  // The weights add up to 1, so the sum keeps the range of Noise.
  return 0.5f * Noise(at) + 0.3f * Noise(at * 2.3f + 17.f) + 0.2f * Noise(at * 5.1f + 41.f);
}

}  // namespace ContentBuilder
