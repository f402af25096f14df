#include "scenes/Figure.h"

namespace ContentBuilder {

namespace {

constexpr size_t pointCount = 90;
// A thing with a longer main axis than this (see Artwork::grain) is clearly longer than wide.
constexpr float slender = 0.45f;
// In centimetres. Things that stand or hang and are larger than this always keep this pose.
constexpr int largestLoose = 36;

Pose ChoosePose(const Artwork& artwork, float cunning, Dice& dice) {
  const Thing& thing = artwork.thing;
  const float whim = dice.Between(0, 1);
  const bool isLoose = thing.cm <= largestLoose;
  switch (thing.pose) {
    case Pose::Stands:
      if (!isLoose || artwork.grain.x > -slender / 2) return Pose::Stands;
      return whim < 0.2f + 0.25f * cunning ? Pose::Lies : whim < 0.6f ? Pose::Leans : Pose::Stands;
    case Pose::Leans:
      return whim < 0.7f ? Pose::Leans : Pose::Hangs;
    case Pose::Hangs:
      return isLoose && whim < 0.6f ? Pose::Lies : Pose::Hangs;
    default:
      return thing.pose;
  }
}

// Returns the factor by which the picture of a lying thing is flattened. A correct perspective would flatten
// it more, but then the thing would be hard to recognise.
float LyingHeight(float slope) {
  return std::clamp(0.35f + slope, 0.5f, 0.7f);
}

float AngleOf(vec2 grain) {
  return std::atan2(grain.y, grain.x) / 2;
}

}  // namespace

Figure::Figure(const Artwork& artwork, float cunning, float recession, float slope, Dice& dice)
    : artwork_(&artwork), pose_(ChoosePose(artwork, cunning, dice)), recession_(recession), slope_(slope) {
  const float angle = glm::radians(ChooseAngle(cunning, dice));
  const float side = dice.Below(2) == 0 && artwork.thing.mirror ? -1 : 1;
  const float height = LyingHeight(slope);
  const glm::mat2 ground =
      LiesFlat() ? glm::mat2(side, 0, recession * height, height) : glm::mat2(side, 0, 0, 1);
  const glm::mat2 posture =
      ground * glm::mat2(std::cos(angle), std::sin(angle), -std::sin(angle), std::cos(angle));
  toPicture_ = glm::inverse(posture);
  for (const vec2 point : artwork.points) {
    low_ = glm::min(low_, posture * point - 1.5f), high_ = glm::max(high_, posture * point + 1.5f);
  }
  for (size_t i = 0; i < pointCount; ++i) {
    const vec2 point = artwork.points[(i * 2 + 1) * artwork.points.size() / (pointCount * 2)];
    points_.push_back((posture * point - low_) / (high_ - low_));
  }
  area_ = artwork.area * std::abs(glm::determinant(posture)) / (artwork.length * artwork.length);
  const float along = AngleOf(artwork.grain);
  grain_ =
      GrainOf(glm::normalize(posture * vec2(std::cos(along), std::sin(along)))) * glm::length(artwork.grain);
}

// Returns the angle by which the thing is turned, in degrees clockwise.
float Figure::ChooseAngle(float cunning, Dice& dice) const {
  const Thing& thing = artwork_->thing;
  const float sway = dice.Between(-1, 1), level = -glm::degrees(AngleOf(artwork_->grain));
  switch (pose_) {
    case Pose::Lies:
      if (thing.pose == Pose::Stands) return level + sway * 12;
      if (glm::length(artwork_->grain) > slender) return level + sway * (15 + 20 * cunning);
      return thing.turn + sway * (10 + 60 * cunning);
    case Pose::Leans:
      return thing.turn + std::copysign(7.f, sway) + sway * (6 + 7 * cunning);
    case Pose::Hangs:
      return thing.turn + sway * (3 + 7 * cunning);
    case Pose::Clings:
      return thing.turn + sway * (25 + 75 * cunning);
    default:
      return thing.turn;
  }
}

Paint Figure::Draw(Size size, int margin) const {
  const Paint& picture = artwork_->picture;
  Paint fine({(size.width + 2 * margin) * 2, (size.height + 2 * margin) * 2});
  fine.Each([&](int x, int y, vec4& value) {
    const vec2 share = ((vec2(x, y) + 0.5f) / 2.f - vec2(margin)) / vec2(size.width, size.height);
    const vec2 at = toPicture_ * glm::mix(low_, high_, share);
    if (picture.Has(std::floor(at.x), std::floor(at.y))) value = picture.Sample(at);
  });
  return fine.Shrunk(2);
}

}  // namespace ContentBuilder
