#include "engine/canvas/effects/HueSaturationBrightness.h"

#include <numbers>

namespace Engine {
namespace {

// The rotation around the axis (1, 1, 1), on which all grey colours lie. It moves red towards green, green
// towards blue, and blue towards red.
glm::mat3 RotationAroundGreyAxis(float angle) {
  const float cosine = std::cos(angle), third = (1 - cosine) / 3, sinePart = std::sin(angle) / std::sqrt(3.f);
  const float toSameColor = cosine + third, toNextColor = third + sinePart,
              toPreviousColor = third - sinePart;
  return {toSameColor,     toNextColor,     toPreviousColor,  //
          toPreviousColor, toSameColor,     toNextColor,      //
          toNextColor,     toPreviousColor, toSameColor};
}

}  // namespace

// Combines all three changes in one colour matrix: a rotation around the grey axis for the hue, a blend with
// the luminance for the saturation, and a factor for the brightness.
void HueSaturationBrightness::Write(PixelEffectParameters& parameters, Vec2 /*graphicSize*/) const {
  const glm::mat3 hueRotation = RotationAroundGreyAxis(hue * 2 * std::numbers::pi_v<float>);
  const Vec3 luminance = Vec3(0.299f, 0.587f, 0.114f) * (1 - saturation);
  const glm::mat3 saturationBlend = glm::mat3(saturation) + glm::outerProduct(Vec3(1), luminance);
  const glm::mat3 rows = glm::transpose(saturationBlend * hueRotation * brightness);
  for (int i = 0; i < 3; ++i) parameters.colorMatrix[i] = Vec4(rows[i], 0);
}

}  // namespace Engine
