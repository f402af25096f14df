// Vertex shader for the quads of a canvas.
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
}
