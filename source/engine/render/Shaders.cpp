#include "engine/render/Shaders.h"

#include <map>

namespace Engine {
namespace {

// What all of them begin with. Colours leave premultiplied, so one way of blending serves every look.
constexpr const char* kFragmentStart = R"(#version 300 es
precision mediump float;
in vec2 uv;
in vec4 tint;
out vec4 result;
uniform sampler2D picture;
uniform sampler2D extra;
uniform highp vec4 values[3];
uniform highp float time;
vec4 premultiplied(vec4 c) { return vec4(c.rgb * c.a, c.a); }
)";

// The body of main for each look, by the name that materials use.
const std::map<std::string, const char*> kLooks = {
    {"", "result = premultiplied(texture(picture, uv) * tint);"},
    // Adds light to what is behind.
    {"additive", "result = vec4(premultiplied(texture(picture, uv) * tint).rgb, 0.0);"},
};

}  // namespace

const char* const kVertexShader = R"(#version 300 es
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 textureUv;
layout(location = 2) in vec4 color;
uniform vec2 screen;
out vec2 uv;
out vec4 tint;
void main() {
  uv = textureUv;
  tint = color;
  gl_Position = vec4(position / screen * 2.0 - 1.0, 0.0, 1.0);
})";

std::string FragmentShader(const std::string& name) {
  const auto look = kLooks.find(name);
  if (look == kLooks.end()) return {};
  return std::string(kFragmentStart) + "void main() {\n" + look->second + "\n}";
}

}  // namespace Engine
