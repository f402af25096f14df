#include "scenes/PosedThing.h"

namespace ContentBuilder {

namespace {

constexpr size_t pointCount = 90;
// A thing with a longer main axis than this (see Artwork::axis) is clearly longer than wide.
constexpr float clearlyLong = 0.45f;
// In centimetres. Things that stand or hang and are larger than this always keep this pose.
constexpr int largestMovable = 36;

Pose ChoosePose(const Artwork& artwork, float concealment, Dice& dice) {
  const Thing& thing = artwork.thing;
  const float roll = dice.Between(0, 1);
  const bool isMovable = thing.cm <= largestMovable;
  switch (thing.pose) {
    case Pose::Stands:
      if (!isMovable || artwork.axis.x > -clearlyLong / 2) return Pose::Stands;
      return roll < 0.2f + 0.25f * concealment ? Pose::Lies : roll < 0.6f ? Pose::Leans : Pose::Stands;
    case Pose::Leans:
      return roll < 0.7f ? Pose::Leans : Pose::Hangs;
    case Pose::Hangs:
      return isMovable && roll < 0.6f ? Pose::Lies : Pose::Hangs;
    default:
      return thing.pose;
  }
}

// Returns the factor by which the picture of a lying thing is flattened. A correct perspective would flatten
// it more, but then the thing would be hard to recognise.
float LyingFlattening(float viewSlope) {
  return std::clamp(0.35f + viewSlope, 0.5f, 0.7f);
}

float AngleOf(vec2 axis) {
  return std::atan2(axis.y, axis.x) / 2;
}

}  // namespace

PosedThing::PosedThing(const Artwork& artwork, float concealment, float groundSlant, float viewSlope,
                       Dice& dice)
    : artwork_(&artwork),
      pose_(ChoosePose(artwork, concealment, dice)),
      groundSlant_(groundSlant),
      viewSlope_(viewSlope) {
  const float angle = glm::radians(ChooseAngle(concealment, dice));
  const float side = dice.Below(2) == 0 && artwork.thing.mirror ? -1 : 1;
  const float height = LyingFlattening(viewSlope);
  const glm::mat2 projection =
      LiesFlat() ? glm::mat2(side, 0, groundSlant * height, height) : glm::mat2(side, 0, 0, 1);
  const glm::mat2 posture =
      projection * glm::mat2(std::cos(angle), std::sin(angle), -std::sin(angle), std::cos(angle));
  toPicture_ = glm::inverse(posture);
  for (const vec2 point : artwork.points) {
    low_ = glm::min(low_, posture * point - 1.5f), high_ = glm::max(high_, posture * point + 1.5f);
  }
  for (size_t i = 0; i < pointCount; ++i) {
    const vec2 point = artwork.points[(i * 2 + 1) * artwork.points.size() / (pointCount * 2)];
    points_.push_back((posture * point - low_) / (high_ - low_));
  }
  area_ = artwork.area * std::abs(glm::determinant(posture)) / (artwork.length * artwork.length);
  const float along = AngleOf(artwork.axis);
  axis_ =
      AxisOf(glm::normalize(posture * vec2(std::cos(along), std::sin(along)))) * glm::length(artwork.axis);
}

// Returns the angle by which the thing is turned, in degrees clockwise.
float PosedThing::ChooseAngle(float concealment, Dice& dice) const {
  const Thing& thing = artwork_->thing;
  const float variation = dice.Between(-1, 1), level = -glm::degrees(AngleOf(artwork_->axis));
  switch (pose_) {
    case Pose::Lies:
      if (thing.pose == Pose::Stands) return level + variation * 12;
      if (glm::length(artwork_->axis) > clearlyLong) return level + variation * (15 + 20 * concealment);
      return thing.turn + variation * (10 + 60 * concealment);
    case Pose::Leans:
      return thing.turn + std::copysign(7.f, variation) + variation * (6 + 7 * concealment);
    case Pose::Hangs:
      return thing.turn + variation * (3 + 7 * concealment);
    case Pose::Clings:
      return thing.turn + variation * (25 + 75 * concealment);
    default:
      return thing.turn;
  }
}

LinearPicture PosedThing::Draw(Size size, int margin) const {
  const LinearPicture& picture = artwork_->picture;
  LinearPicture doubled({(size.width + 2 * margin) * 2, (size.height + 2 * margin) * 2});
  doubled.ForEach([&](int x, int y, vec4& value) {
    const vec2 fraction = ((vec2(x, y) + 0.5f) / 2.f - vec2(margin)) / vec2(size.width, size.height);
    const vec2 at = toPicture_ * glm::mix(low_, high_, fraction);
    if (picture.Contains(std::floor(at.x), std::floor(at.y))) value = picture.Sample(at);
  });
  return doubled.Shrunk(2);
}

}  // namespace ContentBuilder
