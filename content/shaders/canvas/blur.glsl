// Blurs a picture along one direction. values[0].xy is one pixel in this direction, in texture coordinates.
void main() {
  vec2 near = values[0].xy * 1.3846, far = values[0].xy * 3.2308;
  result = texture(picture, uv) * 0.227 + (texture(picture, uv + near) + texture(picture, uv - near)) * 0.3162 +
           (texture(picture, uv + far) + texture(picture, uv - far)) * 0.0703;
}
