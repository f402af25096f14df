// Shows the material's texture.
vec4 surface() {
  return pictureAt(uv);
}
