// Shows the right half of the mesh completely. Towards the left edge, the surface dissolves into soft patches
// with fine grain.
const float kPatchesPerUnit = 3.0, kGrain = 0.22;

highp float chance(highp vec2 place) {
  return fract(sin(dot(place, vec2(12.9898, 78.233))) * 43758.5453);
}

vec4 surface() {
  highp vec2 place = uv * kPatchesPerUnit, corner = floor(place), share = smoothstep(0.0, 1.0, place - corner);
  highp float patches =
      mix(mix(chance(corner), chance(corner + vec2(1.0, 0.0)), share.x),
          mix(chance(corner + vec2(0.0, 1.0)), chance(corner + vec2(1.0)), share.x), share.y);
  highp float least = mix(patches, chance(floor(gl_FragCoord.xy)), kGrain);
  return vec4(step(least, uv.x * 2.0));
}
