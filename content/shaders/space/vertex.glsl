// Shows triangles that lie in space already, and lights them unless each pixel does that for itself.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 textureUv;
layout(location = 3) in vec2 placeInFrame;
layout(location = 4) in vec4 color;
layout(location = 5) in vec4 marks;  // how dark it is, which picture it shows, and whether it covers

uniform mat4 toView;
uniform vec4 secondTiling;  // scale and offset
uniform vec3 light[3];      // ambient, direct, and the way to the sun
uniform vec4 lamps[4];      // where they are, and how far they reach
uniform vec4 torches[6];

out vec2 uv;
out vec2 inFrame;   // 0..1 across what may be shown
out vec3 secondUv;  // z is the mesh's own v
out vec4 tint;
flat out vec3 state;  // how dark it is, the number of its picture, and whether it covers
#ifdef SOFT
out vec3 lamplight;
#endif
#ifdef TORCHLIT
out vec3 place;
out vec2 facesTorch;
#endif
#ifdef PER_PIXEL
out vec3 facing;
flat out vec3 ambient, direct, toSun;
#endif

// Of the light from all round, on the side that turns from the sun.
const vec3 kShade = vec3(0.84, 0.66, 0.68);
const vec3 kRim = vec3(0.66, 0.6, 0.5);
const vec3 kEdge = vec3(0.42, 0.6, 0.54);  // what turns away below is darker
const vec3 kLamplight = vec3(1.02, 0.92, 0.78);  // any warmer, and brown skin turns orange
const float kLamplightByDay = 0.12;

void main() {
  gl_Position = toView * vec4(position, 1.0);
  uv = textureUv;
  inFrame = placeInFrame;
  // The rows of textures come from the top.
  vec2 meshUv = placeInFrame, second = meshUv * secondTiling.xy + secondTiling.zw;
  secondUv = vec3(second.x, 1.0 - second.y, meshUv.y);

#ifdef TORCHLIT
  place = position;
  facesTorch = vec2(1.0);
#endif

  tint = color;
  state = marks.xyz * vec3(1.0, 255.0, 1.0);
#ifdef LIT
  vec3 outwards = normal / max(length(normal), 1e-20);
#ifdef PER_PIXEL
  facing = outwards;
  ambient = light[0];
  direct = light[1];
  toSun = light[2];
#elif defined(SOFT)
  float sun = dot(outwards, light[2]) * 0.5 + 0.5;
  // What comes from behind makes a rim that sets them off from the floor.
  vec3 away = normalize(vec3(toView[0].z, toView[1].z, toView[2].z));
  float rim = min(1.0 + dot(outwards, away), 1.0);  // or slivers that lead round to the far side would be black
  tint.rgb *= mix(light[0] * kShade, light[0] + light[1], sun) + kRim * (rim * rim * max(outwards.y + 0.3, 0.0));
  tint.rgb *= 1.0 - kEdge * (rim * rim * clamp(0.7 - outwards.y, 0.0, 0.9));
#ifdef BLENDS
  tint.a *= clamp((0.88 - rim) * 7.0, 0.0, 1.0);  // what is painted on a face mustn't stand out beyond it
#endif
  float lit = 0.0;
  for (int i = 0; i < 4; ++i) {
    vec3 way = lamps[i].xyz - position;
    float far = dot(way, way) / max(lamps[i].w * lamps[i].w, 1e-6);
    lit += max(1.0 - far, 0.0) * max(dot(outwards, way) * inversesqrt(max(dot(way, way), 1e-6)) * 0.5 + 0.5, 0.0);
  }
  lit /= 1.0 + 0.6 * lit;  // many lamps, or one that is near, leave faces their colours
  lamplight = kLamplight * lit * mix(kLamplightByDay, 1.0, marks.x);
#ifdef TORCHLIT
  for (int i = 0; i < 2; ++i)
    facesTorch[i] = smoothstep(-1.2, 0.9, dot(outwards, normalize(torches[i * 3].xyz - position)));
#endif
#else
  tint.rgb *= light[0] + light[1] * max(dot(outwards, light[2]), 0.0);
#endif
#endif
}
