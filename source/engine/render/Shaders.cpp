#include "engine/render/Shaders.h"

#include <array>
#include <map>

namespace Engine {
namespace {

// What all of them begin with. Colours leave premultiplied, so one way of blending serves every look.
constexpr const char* kFragmentStart = R"(#version 300 es
precision mediump float;
in highp vec2 uv;
in highp vec2 place;
in vec4 tint;
out vec4 result;
uniform sampler2D picture;
uniform sampler2D extra;
uniform sampler2D effectPicture;
uniform highp vec4 values[3];
uniform highp vec4 effects[10];
vec4 premultiplied(vec4 c) { return vec4(c.rgb * c.a, c.a); }
)";

// The body of main for each look, by the name that materials use.
const std::map<std::string, const char*> kLooks = {
    {"", "result = premultiplied(texture(picture, uv) * tint);"},
    // Adds light to what is behind.
    {"additive", "result = premultiplied(texture(picture, uv) * tint);"},
    // Spreads a picture along one direction, a step of which is in the first value.
    {"blur", R"(
  highp vec2 near = values[0].xy * 1.3846, far = values[0].xy * 3.2308;
  result = texture(picture, uv) * 0.227 + (texture(picture, uv + near) + texture(picture, uv - near)) * 0.3162 +
           (texture(picture, uv + far) + texture(picture, uv - far)) * 0.0703;)"},
    // Makes an ordinary picture of one that was drawn here, whose colours are premultiplied.
    {"unpremultiplied", R"(
  vec4 drawn = texture(picture, uv);
  result = vec4(drawn.rgb / max(drawn.a, 0.001), drawn.a);)"},
};

// The steps that may follow, in the order of PixelStep. They change premultiplied colours, and find their
// numbers in the order of PixelValues; `place` is 0..1 across the graphic.
constexpr std::array<const char*, 4> kSteps = {
    R"(
  result.rgb = max(vec3(dot(effects[0].rgb, result.rgb), dot(effects[1].rgb, result.rgb),
                        dot(effects[2].rgb, result.rgb)), 0.0);)",
    R"(
  result.rgb = mix(result.rgb, effects[3].rgb * result.a, effects[3].a);)",
    // effects[4]: the direction of the sweep, where the band is and how wide; [5]: softness, brightness,
    // gloss.
    R"(
  float off = abs(dot(place - 0.5, effects[4].xy) - effects[4].z) / effects[4].w;
  float light = smoothstep(0.0, effects[5].x, 1.0 - off) * effects[5].y;
  result.rgb += light * mix(vec3(result.a), result.rgb * 1.5, effects[5].z);)",
    // effects[6]: amount and width of the edge; [7]: its colour; [8]: scale and offset of the noise; [9]: its
    // frame.
    R"(
  highp vec2 spot = effects[9].xy + fract(place * effects[8].xy + effects[8].zw) * effects[9].zw;
  float width = effects[6].y;
  float left = texture(effectPicture, spot).r + width - effects[6].x * (1.0 + width);
  float edge = 1.0 - smoothstep(0.4 * width, width, left);
  result.rgb = mix(result.rgb, effects[7].rgb * result.a, edge * effects[7].a);
  result *= smoothstep(0.0, 0.2 * width, left);)",
};

}  // namespace

const char* const kVertexShader = R"(#version 300 es
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 textureUv;
layout(location = 2) in vec4 color;
uniform vec4 view;
uniform mat3x2 toGraphic;
out vec2 uv;
out vec2 place;
out vec4 tint;
void main() {
  uv = textureUv;
  place = toGraphic * vec3(position, 1.0);
  tint = color;
  gl_Position = vec4(position * view.xy + view.zw, 0.0, 1.0);
})";

std::string FragmentShader(const std::string& name, unsigned pixelSteps) {
  const auto look = kLooks.find(name);
  if (look == kLooks.end()) return {};
  std::string source = std::string(kFragmentStart) + "void main() {\n" + look->second;
  for (size_t i = 0; i < kSteps.size(); ++i) {
    if (pixelSteps >> i & 1) source += std::string("\n  {") + kSteps[i] + "\n  }";
  }
  if (name == "additive") source += "\n  result.a = 0.0;";
  return source + "\n}";
}

}  // namespace Engine
