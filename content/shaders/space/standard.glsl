// The material's texture.
vec4 surface() {
#ifdef TEXTURED
  return texture(picture, uv, kSharpness);
#else
  return vec4(1.0);
#endif
}
