// The common part of all fragment shaders for canvases. The material's own shader is appended to this file
// and defines main(). The resulting colours have premultiplied alpha, so all materials use the same blend
// mode.

// High precision everywhere, because a software renderer would convert between precisions at each step.
precision highp float;

in vec2 uv;
in vec2 place;  // position within the graphic, from 0 to 1
in vec4 tint;
out vec4 result;

uniform sampler2D picture;
uniform sampler2D extra;
uniform sampler2D effectPicture;
uniform vec4 values[3];
uniform vec4 effects[10];  // in the order of PixelEffectParameters

vec4 premultiplied(vec4 c) { return vec4(c.rgb * c.a, c.a); }

// Applies the enabled effects, in the order of PixelEffectType.
vec4 withEffects(vec4 c) {
#ifdef COLOR_MATRIX
  c.rgb = max(vec3(dot(effects[0].rgb, c.rgb), dot(effects[1].rgb, c.rgb), dot(effects[2].rgb, c.rgb)), 0.0);
#endif
#ifdef OVERLAY
  c.rgb = mix(c.rgb, effects[3].rgb * c.a, effects[3].a);
#endif
#ifdef SHINE
  // effects[4]: direction of the sweep, position and half the width of the light band; [5]: softness,
  // brightness, gloss.
  float off = abs(dot(place - 0.5, effects[4].xy) - effects[4].z) / effects[4].w;
  float light = smoothstep(0.0, effects[5].x, 1.0 - off) * effects[5].y;
  // Keeps the details of the picture visible.
  c.rgb += light * (c.a - c.rgb) * mix(vec3(1.0), c.rgb * 1.5, effects[5].z);
#endif
#ifdef DISSOLVE
  // effects[6]: amount and width of the edge; [7]: its colour; [8]: scale and offset of the noise; [9]: its frame.
  vec2 spot = effects[9].xy + fract(place * effects[8].xy + effects[8].zw) * effects[9].zw;
  float width = effects[6].y;
  float left = texture(effectPicture, spot).r + width - effects[6].x * (1.0 + width);
  float edge = 1.0 - smoothstep(0.4 * width, width, left);
  c.rgb = mix(c.rgb, effects[7].rgb * c.a, edge * effects[7].a);
  c *= smoothstep(0.0, 0.2 * width, left);
#endif
  return c;
}
