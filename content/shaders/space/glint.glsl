// Shows only a band of light that moves over the texture from the upper left. `sweep` is its progress from 0
// to 1.
const float kBand = 0.12, kLean = 0.35;

vec4 surface() {
  vec4 shown = pictureAt(uv);
  float place = mix(inFrame.x, 1.0 - inFrame.y, kLean), off = (place - mix(-2.0 * kBand, 1.0 + 2.0 * kBand, sweep)) / kBand;
  // Leaves out the shadow in the texture, which is black.
  float solid = smoothstep(0.0, 0.2, max(shown.r, max(shown.g, shown.b)));
  return vec4(0.5 + 0.3 * shown.rgb, shown.a * solid * exp(-off * off));
}
