// Texture times colour.
void main() {
  result = withEffects(premultiplied(texture(picture, uv) * tint));
}
