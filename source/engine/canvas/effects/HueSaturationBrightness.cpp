#include "engine/canvas/effects/HueSaturationBrightness.h"

#include <numbers>

namespace Engine {

// Combines all three changes in one colour matrix: a rotation around the grey axis for the hue, a blend with
// the luminance for the saturation, and a factor for the brightness.
void HueSaturationBrightness::Write(PixelEffectParameters& parameters, Vec2 /*graphicSize*/) const {
  const float angle = hue * 2 * std::numbers::pi_v<float>;
  const float cosine = std::cos(angle), common = (1 - cosine) / 3, sine = std::sin(angle) / std::sqrt(3.f);
  const glm::mat3 hueRotation(cosine + common, common + sine, common - sine,  //
                              common - sine, cosine + common, common + sine,  //
                              common + sine, common - sine, cosine + common);
  const Vec3 luminance = Vec3(0.299f, 0.587f, 0.114f) * (1 - saturation);
  const glm::mat3 matrix =
      (glm::mat3(saturation) + glm::outerProduct(Vec3(1), luminance)) * hueRotation * brightness;
  const glm::mat3 rows = glm::transpose(matrix);
  for (int i = 0; i < 3; ++i) parameters.colorMatrix[i] = Vec4(rows[i], 0);
}

}  // namespace Engine
