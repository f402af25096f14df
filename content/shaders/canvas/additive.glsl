// Adds light to what is behind.
void main() {
  result = vec4(withEffects(premultiplied(texture(picture, uv) * tint)).rgb, 0.0);
}
