// Additive blending: adds the picture's colours to the background.
void main() {
  result = vec4(withEffects(premultiplied(texture(picture, uv) * tint)).rgb, 0.0);
}
