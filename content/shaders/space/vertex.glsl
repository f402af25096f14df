// Places the copies of a mesh, and lights it unless each pixel does that for itself.
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 meshUv;
layout(location = 3) in vec4 meshColor;
// Of each copy, in the order of MeshList::Instance.
layout(location = 4) in mat3x4 placeRows;
layout(location = 7) in vec4 atlasAxes;
layout(location = 8) in vec2 atlasOffset;
layout(location = 9) in vec4 content;
layout(location = 10) in vec4 color;
layout(location = 11) in float copyDarkness;

uniform mat4 toView;
uniform vec4 tilings[2];  // scale and offset
uniform vec3 light[3];    // ambient, direct, and the way to the sun

out vec2 uv;
out vec2 inFrame;   // 0..1 across what may be shown
out vec3 secondUv;  // z is the mesh's own v
out vec4 tint;
flat out float darkness;
#ifdef PER_PIXEL
out vec3 facing;
#endif

// The rows of textures come from the top.
vec2 fromTop(vec2 at) { return vec2(at.x, 1.0 - at.y); }

void main() {
  gl_Position = toView * vec4(vec4(position, 1.0) * placeRows, 1.0);

  vec2 tiled = meshUv * tilings[0].xy + tilings[0].zw;
  uv = fromTop(mat2(atlasAxes) * tiled + atlasOffset);
  inFrame = (tiled - content.xy) / content.zw;
  secondUv = vec3(fromTop(meshUv * tilings[1].xy + tilings[1].zw), meshUv.y);

  tint = color * meshColor;
  darkness = copyDarkness;
#ifdef LIT
  // Crossed rows turn a normal rightly however the mesh is stretched.
  vec3 x = placeRows[0].xyz, y = placeRows[1].xyz, z = placeRows[2].xyz;
  vec3 outwards = normal * mat3(cross(y, z), cross(z, x), cross(x, y)) * sign(dot(x, cross(y, z)));
  outwards /= max(length(outwards), 1e-20);
#ifdef PER_PIXEL
  facing = outwards;
#else
  tint.rgb *= light[0] + light[1] * max(dot(outwards, light[2]), 0.0);
#endif
#endif
}
