// Makes an ordinary picture of one that was drawn here, whose colours are premultiplied.
void main() {
  vec4 drawn = texture(picture, uv);
  result = vec4(drawn.rgb / max(drawn.a, 0.001), drawn.a);
}
