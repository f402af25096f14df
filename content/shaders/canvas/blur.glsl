// Spreads a picture along one direction, a step of which is in the first value.
void main() {
  vec2 near = values[0].xy * 1.3846, far = values[0].xy * 3.2308;
  result = texture(picture, uv) * 0.227 + (texture(picture, uv + near) + texture(picture, uv - near)) * 0.3162 +
           (texture(picture, uv + far) + texture(picture, uv - far)) * 0.0703;
}
