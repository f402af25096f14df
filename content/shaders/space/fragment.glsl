// The common part of all fragment shaders for surfaces in 3D. The material's own shader is appended to this
// file and defines surface(). The resulting colours have premultiplied alpha.

// High precision everywhere, because a software renderer would convert between precisions at each step, which
// takes a quarter of its time.
precision highp float;
precision highp sampler2D;

in vec2 uv;
in vec2 inFrame;
in vec3 secondUv;
in vec4 tint;
flat in vec3 state;  // darkness, index of the texture, and 0 for additive blending or else 1
#ifdef SOFT
in vec3 lamplight;
#endif
#ifdef TORCHLIT
in vec3 place;
in vec2 facesTorch;
// Three vectors for each torch: its position and range; its direction and spread; the position of the
// character in its light, and roughly the radius of the character's body.
uniform vec4 torches[6];
#endif
#ifdef PER_PIXEL
in vec3 facing;
// Passed by the vertex shader, because a software renderer would load uniforms again for each pixel.
flat in vec3 ambient, direct, toSun;
#endif
out vec4 result;

uniform sampler2D pictures[4];
uniform sampler2D secondPicture;
uniform float cutoff;
uniform float sweep;

// A negative bias selects the larger one of two mipmaps, which keeps the picture sharp. Only one mipmap is
// read, which is fast.
const float kSharpness = -0.4;
const vec3 kBrightness = vec3(0.3, 0.59, 0.11);
// The blue light that bright colours get in a dark room, and below, how much the colours lose there.
const vec3 kNight = vec3(0.16, 0.2, 0.44);
#ifdef SOFT
// Characters lose less than objects, so that their faces stay visible.
const vec3 kLostAtNight = vec3(0.9, 0.82, 0.68);
const vec3 kLostAtDusk = vec3(-0.46, -0.36, -0.18);  // characters stand out from the floor at dusk
#else
const float kLostAtNight = 0.86;
// Added at dusk, because otherwise half-dark rooms would look grey.
const vec3 kLostAtDusk = vec3(0.45, 0.15, -0.2);
#endif

// Reads the triangle's own texture.
vec4 pictureAt(vec2 place) {
#ifndef BLENDS
  return texture(pictures[0], place, kSharpness);
#elif defined(SOFTWARE)
  // Without a switch, because a software renderer would evaluate all its cases.
  return texture(pictures[int(state.y + 0.5)], place, kSharpness);
#else
  switch (int(state.y + 0.5)) {
    case 0: return texture(pictures[0], place, kSharpness);
    case 1: return texture(pictures[1], place, kSharpness);
    case 2: return texture(pictures[2], place, kSharpness);
  }
  return texture(pictures[3], place, kSharpness);
#endif
}

vec4 surface();

#ifdef TORCHLIT
#ifdef SOFT
const vec3 kTorchlight = vec3(0.25, 0.21, 0.12);
// Brighter colours are dimmed in a torch's light, because otherwise white hair and faces lose their shape.
const float kGlare = 0.76;
#else
const vec3 kTorchlight = vec3(0.14, 0.1, 0.02);
#endif
// Shine of dark cloth that faces the torch; bright colours get none.
const vec3 kSheen = vec3(0.6, 0.46, 0.27);
const float kHeight = 5.0;  // height of a character, as a multiple of the radius of its body

// Returns the brightness of one torch's light, from 0 to 1.
float torchlight(int i) {
  vec4 lens = torches[i * 3], beam = torches[i * 3 + 1], body = torches[i * 3 + 2];
  vec3 way = place - lens.xyz;
  float far = dot(way, beam.xyz), off = length(way - far * beam.xyz) / max(far * beam.w, 1e-3);
  float light = (1.0 - smoothstep(0.3, 1.0, off)) * (1.0 - smoothstep(0.5, 1.0, far / max(lens.w, 1e-3)));
#ifndef SOFT
  // The shadow of the character between the torch and this surface.
  vec2 toBody = body.xz - lens.xz;
  float share = dot(toBody, way.xz) / max(dot(way.xz, way.xz), 1e-3);
  vec2 miss = vec2(length(toBody - way.xz * share), lens.y + way.y * share - body.y) / max(body.w, 1e-3);
  vec2 hit = 1.0 - smoothstep(vec2(0.6, 0.88 * kHeight), vec2(1.2, kHeight), miss);
  light *= 1.0 - step(share, 1.0) * hit.x * hit.y;
#endif
  return light * facesTorch[i];
}
#endif

void main() {
  vec4 shown = surface();
#ifdef CLIPS
  vec2 off = abs(inFrame - 0.5);
  shown.a *= step(max(off.x, off.y), 0.5001);
#endif
#ifdef CUTS
  if (shown.a < cutoff) discard;
#endif
  shown *= tint;
#ifdef PER_PIXEL
  shown.rgb *= ambient + direct * (max(dot(facing, toSun), 0.0) / max(length(facing), 1e-20));
#endif
  float darkness = state.x;
#ifdef TORCHLIT
  float torch = min(torchlight(0) + torchlight(1), 1.0);
  darkness *= 1.0 - torch;
#endif
  vec3 lost = kLostAtNight + kLostAtDusk * (1.0 - darkness);
  vec3 change = (dot(shown.rgb, kBrightness) * kNight - shown.rgb * lost) * darkness;
#ifdef TORCHLIT
  change += shown.rgb * kTorchlight * torch * state.x;
#ifdef SOFT
  float black = 1.0 - max(shown.r, max(shown.g, shown.b));
  change += kSheen * (black * black * torch * torch * state.x);
#endif
#endif
#ifdef SOFT
  change += shown.rgb * lamplight;
#endif
  shown.rgb += change;
#if defined(TORCHLIT) && defined(SOFT)
  vec3 glare = max(shown.rgb - kGlare, 0.0) * torch * state.x;
  shown.rgb -= glare * glare / (glare + 1.0 - kGlare);
#endif
#ifdef BLENDS
  result = vec4(shown.rgb * shown.a, shown.a * state.z);
#else
  result = vec4(shown.rgb, 1.0);
#endif
}
