#include "scenes/Figure.h"

#include <fmt/format.h>

#include <stdexcept>

namespace ContentBuilder {

namespace {

constexpr int pointsAcross = 18;
constexpr float lyingHeight = 0.66f;  // what lies is seen at a slant

// The weight of a pixel at a distance, by which enlarged pictures stay crisp.
float Cubic(float distance) {
  const float x = std::abs(distance);
  return x < 1 ? (1.4f * x - 2.4f) * x * x + 1 : -0.6f * (((x - 5) * x + 8) * x - 4);
}

}  // namespace

Figure::Figure(const Thing& thing, Paint picture, Dice& dice) : thing_(&thing), picture_(std::move(picture)) {
  const float sway = thing.pose == Pose::Stands  ? 0
                     : thing.pose == Pose::Hangs ? 4
                     : thing.pose == Pose::Lies  ? 9
                                                 : 30;
  const float angle = glm::radians(thing.turn + dice.Between(-sway, sway));
  const float side = dice.Below(2) == 0 && thing.mirror ? -1 : 1;
  const glm::mat2 posture = glm::mat2(side, 0, 0, thing.pose == Pose::Lies ? lyingHeight : 1) *
                            glm::mat2(std::cos(angle), std::sin(angle), -std::sin(angle), std::cos(angle));
  toPicture_ = glm::inverse(posture);

  vec2 ownLow = low_, ownHigh = high_;
  vec4 sum{};
  picture_.Each([&](int x, int y, vec4 value) {
    if (value.a < 0.1f) return;
    const vec2 own = vec2(x, y) + 0.5f;
    ownLow = glm::min(ownLow, own), ownHigh = glm::max(ownHigh, own);
    low_ = glm::min(low_, posture * own - 0.5f), high_ = glm::max(high_, posture * own + 0.5f);
    sum += value;
  });
  longerSide_ = std::max(ownHigh.x - ownLow.x, ownHigh.y - ownLow.y);
  area_ = sum.a * std::abs(glm::determinant(posture)) / (longerSide_ * longerSide_);
  colour_ = glm::sqrt(vec3(sum) / sum.a);
  for (int i = 0; i < pointsAcross * pointsAcross && sum.a > 0; ++i) {
    const vec2 share = (vec2(i % pointsAcross, i / pointsAcross) + 0.5f) / float{pointsAcross};
    if (At(share).a > 0.5f) points_.push_back(share);
  }
  if (points_.empty()) throw std::runtime_error(fmt::format("the picture of \"{}\" is empty", thing.name));
}

vec4 Figure::At(vec2 share) const {
  const vec2 at = toPicture_ * glm::mix(low_, high_, share) - 0.5f, corner = glm::floor(at);
  vec4 sum{};
  for (int i = 0; i < 16; ++i) {
    const vec2 pixel = corner + vec2(i % 4 - 1, i / 4 - 1);
    if (picture_.Has(pixel.x, pixel.y))
      sum += picture_.At(pixel.x, pixel.y) * Cubic(pixel.x - at.x) * Cubic(pixel.y - at.y);
  }
  return glm::clamp(sum, 0.f, std::clamp(sum.a, 0.f, 1.f));
}

Paint Figure::Draw(Size size, int margin) const {
  Paint fine({(size.width + 2 * margin) * 2, (size.height + 2 * margin) * 2});
  fine.Each([&](int x, int y, vec4& value) {
    value = At(((vec2(x, y) + 0.5f) / 2.f - vec2(margin)) / vec2(size.width, size.height));
  });
  return fine.Shrunk(2);
}

}  // namespace ContentBuilder
