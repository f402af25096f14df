// The material's texture, over which a wave of light runs from the left to the right, tile by tile. `sweep` is where it
// is, in tiles.
const float kBefore = 2.0, kBehind = 6.0, kEdge = 0.12;
const vec3 kLight = vec3(0.34, 0.28, 0.2);

vec4 surface() {
  vec4 shown = pictureAt(uv);
  vec2 tile = floor(secondUv.xy), within = secondUv.xy - tile;
  float passed = sweep - dot(tile + 0.5, vec2(1.0));
  float light = smoothstep(-kBefore, 0.0, passed) * (1.0 - smoothstep(0.0, kBehind, passed));
  // It seems to rise: its far edges catch the light, its near ones lose it.
  vec2 edge = smoothstep(1.0 - kEdge, 1.0, within) - smoothstep(1.0 - kEdge, 1.0, 1.0 - within);
  shown.rgb += kLight * light * (0.7 + 0.4 * shown.rgb) * (1.0 + 0.8 * (edge.x - edge.y));
  return shown;
}
