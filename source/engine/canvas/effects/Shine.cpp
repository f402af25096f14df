/*
 * Animates the place of a band of light and converts it to shader parameters.
 */
#include "engine/canvas/effects/Shine.h"

namespace Engine {

void Shine::OnStart() {
  if (loop) Play();
}

void Shine::Play() {
  Stop();
  // With the duration 0.8 and the pause 2, a loop takes 2.8 seconds and t runs to 3.5. The place
  // reaches 1 after 0.8 seconds and stays there during the pause.
  const float seconds = std::max(duration, 0.01f), whole = loop ? seconds + std::max(pause, 0.f) : seconds;
  sweep_ = Animate(*this, 0.f, whole / seconds, whole, [this](float t) { place = std::min(t, 1.f); })
               .Eased(Ease::Linear)
               .Loops(loop ? -1 : 1);
}

void Shine::Stop() {
  sweep_.Kill();
  place = 0;
}

void Shine::Write(PixelEffectParameters& parameters, Vec2 size) const {
  const float angle = glm::radians(rotation);
  const Vec2 direction = Vec2(std::cos(angle), std::sin(angle)) * size;
  // Scaled so that the outermost corners of the graphic have the coordinate 0.5 or -0.5 along this axis.
  const Vec2 axis = direction / std::max(std::abs(direction.x) + std::abs(direction.y), 1e-6f);
  const float half = std::max(width, 0.001f) / 2;
  // With the width 0.3, the centre moves from -0.65 to 0.65, so the band starts and ends just
  // outside the corners.
  parameters.shine[0] = {axis.x, axis.y, (place - 0.5f) * (1 + 2 * half), half};
  parameters.shine[1] = {std::clamp(softness, 0.01f, 1.f), brightness, gloss, 0};
}

}  // namespace Engine
