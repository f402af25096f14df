// Shows the material's texture. A wave of light moves over it from left to right, tile by tile. `sweep` is
// the position of the wave in tiles.
const float kBefore = 2.0, kBehind = 6.0, kEdge = 0.12;
const vec3 kLight = vec3(0.34, 0.28, 0.2);

vec4 surface() {
  vec4 shown = pictureAt(uv);
  vec2 tile = floor(secondUv.xy), within = secondUv.xy - tile;
  float passed = sweep - dot(tile + 0.5, vec2(1.0));
  float light = smoothstep(-kBefore, 0.0, passed) * (1.0 - smoothstep(0.0, kBehind, passed));
  // Lights the far edges of a tile and darkens its near ones, so that the tile seems to rise.
  vec2 edge = smoothstep(1.0 - kEdge, 1.0, within) - smoothstep(1.0 - kEdge, 1.0, 1.0 - within);
  shown.rgb += kLight * light * (0.7 + 0.4 * shown.rgb) * (1.0 + 0.8 * (edge.x - edge.y));
  return shown;
}
