// Shows the texture, multiplied by the colour.
void main() {
  result = withEffects(premultiplied(texture(picture, uv) * tint));
}
