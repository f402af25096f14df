// Small squares that are all there from the middle of the mesh on, and ever fewer towards its left edge.
const float kSquaresPerUnit = 6.0;

vec4 surface() {
  highp vec2 square = floor(uv * kSquaresPerUnit);
  highp float chance = fract(sin(dot(square, vec2(12.9898, 78.233))) * 43758.5453);
  return vec4(step(chance, (square.x + 0.5) * 2.0 / kSquaresPerUnit));
}
