// Shows the second texture above the height `sweep` and the first one below it, with a bright line between
// them.
const float kSeam = 0.04;
const vec3 kGleam = vec3(0.45, 0.4, 0.25);

vec4 surface() {
  // The line starts completely above the mesh and ends completely below it.
  float above = (secondUv.z - mix(-kSeam, 1.0 + kSeam, sweep)) / kSeam;
  vec4 shown = mix(pictureAt(uv), texture(secondPicture, secondUv.xy, kSharpness),
                   clamp(above * 2.0 + 0.5, 0.0, 1.0));
  shown.rgb += kGleam * max(1.0 - abs(above), 0.0);
  return shown;
}
