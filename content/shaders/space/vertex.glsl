// Vertex shader for surfaces in 3D. The positions are already in world space. Calculates the light here,
// unless PER_PIXEL is defined. The fragment shader adds the light of torches.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 textureUv;
layout(location = 3) in vec2 placeInFrame;
layout(location = 4) in vec4 color;
layout(location = 5) in vec4 marks;  // darkness, index of the texture, and 0 for additive blending or else 1

uniform mat4 toView;
uniform vec4 secondTiling;  // scale and offset
uniform vec3 light[3];  // ambient light, sunlight, direction to the sun
uniform vec4 lamps[4];  // position and range of each lamp
uniform vec4 torches[6];

out vec2 uv;
out vec2 inFrame;  // position within the frame that may be visible, from 0 to 1
out vec3 secondUv;  // z is the v coordinate of the mesh
out vec4 tint;
flat out vec3 state;  // darkness, index of the texture, and 0 for additive blending or else 1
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

// Factor for the ambient light on the side that faces away from the sun.
const vec3 kShade = vec3(0.84, 0.66, 0.68);
const vec3 kRim = vec3(0.66, 0.6, 0.5);
const vec3 kEdge = vec3(0.42, 0.6, 0.54);  // darkens edges that face sideways or downwards
const vec3 kLamplight = vec3(1.02, 0.92, 0.78);  // a warmer light would make brown skin look orange
const float kLamplightByDay = 0.12;

void main() {
  gl_Position = toView * vec4(position, 1.0);
  uv = textureUv;
  inFrame = placeInFrame;
  // Textures are stored from top to bottom, so v is inverted.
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
  // Light from behind creates a bright rim, so that characters stand out from the floor.
  vec3 away = normalize(vec3(toView[0].z, toView[1].z, toView[2].z));
  // Limited, because otherwise narrow triangles at the silhouette would be black.
  float rim = min(1.0 + dot(outwards, away), 1.0);
  tint.rgb *= mix(light[0] * kShade, light[0] + light[1], sun) + kRim * (rim * rim * max(outwards.y + 0.3, 0.0));
  tint.rgb *= 1.0 - kEdge * (rim * rim * clamp(0.7 - outwards.y, 0.0, 0.9));
#ifdef BLENDS
  // Fades out details that are painted on a face before they reach its silhouette.
  tint.a *= clamp((0.88 - rim) * 7.0, 0.0, 1.0);
#endif
  float lit = 0.0;
  for (int i = 0; i < 4; ++i) {
    vec3 way = lamps[i].xyz - position;
    float far = dot(way, way) / max(lamps[i].w * lamps[i].w, 1e-6);
    lit += max(1.0 - far, 0.0) * max(dot(outwards, way) * inversesqrt(max(dot(way, way), 1e-6)) * 0.5 + 0.5, 0.0);
  }
  lit /= 1.0 + 0.6 * lit;  // limits the light of many or near lamps, so that faces keep their colours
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
