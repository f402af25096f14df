/*
 * Gives a drawn thing a random pose and turn, and paints it that way at a requested size. The
 * constructor makes the random choices and combines turn, mirroring and perspective into one
 * matrix, from which the bounds, area, main axis and sample points of the posed thing follow.
 * Painting goes the opposite way: the inverse matrix tells which point of the original picture
 * each output pixel shows.
 */
#include "scenes/HiddenThing.h"

namespace ContentBuilder {

namespace {

constexpr size_t coveredPointCount = 90;
// A thing whose main axis is longer than this (see DrawnThing::mainAxis) is clearly longer than wide.
constexpr float axisLengthOfLongThing = 0.45f;
// Things that stand or hang and are larger than this always keep this pose.
constexpr int largestMovableCentimetres = 36;

// A vertical axis has a doubled angle of 180 degrees, so its x is minus its length. An axis of
// length 0.45 at 60 degrees to the horizontal has x = 0.45 * cos(120 degrees) = -0.225, which is
// the limit.
bool IsTallAndThin(const DrawnThing& drawnThing) {
  // The x of an axis is negative if the axis is nearly vertical.
  return drawnThing.mainAxis.x <= -axisLengthOfLongThing / 2;
}

Pose ChoosePose(const DrawnThing& drawnThing, float howWellHidden, RandomNumbers& random) {
  const Thing& thing = drawnThing.thing;
  const float roll = random.Between(0, 1);
  const bool isMovable = thing.cm <= largestMovableCentimetres;
  switch (thing.pose) {
    case Pose::Stands: {
      if (!isMovable || !IsTallAndThin(drawnThing)) return Pose::Stands;
      // If howWellHidden is 0, the thing lies in 20% of the cases, leans in 40% and stands in 40%.
      // If it is 1, these are 45%, 15% and 40%.
      const float chanceToLie = 0.2f + 0.25f * howWellHidden, chanceToLieOrLean = 0.6f;
      if (roll < chanceToLie) return Pose::Lies;
      return roll < chanceToLieOrLean ? Pose::Leans : Pose::Stands;
    }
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
float HeightFactorOfLyingThing(float downwardViewSlope) {
  return std::clamp(0.35f + downwardViewSlope, 0.5f, 0.7f);
}

// Returns the angle of an axis (see AxisWithDoubledAngle) in radians.
float AngleOfAxis(vec2 axis) {
  return std::atan2(axis.y, axis.x) / 2;
}

}  // namespace

HiddenThing::HiddenThing(const DrawnThing& drawnThing, float howWellHidden, float slantOfRecedingLines,
                         float downwardViewSlope, RandomNumbers& random)
    : drawnThing_(&drawnThing),
      poseInRoom_(ChoosePose(drawnThing, howWellHidden, random)),
      slantOfRecedingLines_(slantOfRecedingLines),
      downwardViewSlope_(downwardViewSlope) {
  const float angle = glm::radians(ChooseDegreesClockwise(howWellHidden, random));
  const glm::mat2 rotation(std::cos(angle), std::sin(angle), -std::sin(angle), std::cos(angle));
  const bool isMirrored = random.IndexBelow(2) == 0 && drawnThing.thing.mirror;
  const float widthFactor = isMirrored ? -1 : 1;
  const float heightFactor = HeightFactorOfLyingThing(downwardViewSlope);
  // The second column flattens the height and shifts points sideways along the receding lines.
  // Mirroring follows the rotation, so a mirrored thing appears turned the other way.
  const glm::mat2 projection =
      LiesFlat() ? glm::mat2(widthFactor, 0, slantOfRecedingLines * heightFactor, heightFactor)
                 : glm::mat2(widthFactor, 0, 0, 1);
  const glm::mat2 fromOriginalPicture = projection * rotation;
  toOriginalPicture_ = glm::inverse(fromOriginalPicture);
  for (const vec2 point : drawnThing.coveredPoints) {
    // The extra 1.5 pixels also keep the box at least 3 pixels wide and high, so the division by
    // its size below can't be by zero.
    upperLeftOfPosedThing_ = glm::min(upperLeftOfPosedThing_, fromOriginalPicture * point - 1.5f);
    lowerRightOfPosedThing_ = glm::max(lowerRightOfPosedThing_, fromOriginalPicture * point + 1.5f);
  }
  for (size_t i = 0; i < coveredPointCount; ++i) {
    // Takes the middle of each of 90 equal sections of the list. With 900 points, the indices are
    // 5, 15 and so on up to 895. With fewer than 90 points, some are used repeatedly.
    const size_t evenlyDistributedIndex =
        (i * 2 + 1) * drawnThing.coveredPoints.size() / (coveredPointCount * 2);
    const vec2 point = drawnThing.coveredPoints[evenlyDistributedIndex];
    coveredPoints_.push_back((fromOriginalPicture * point - upperLeftOfPosedThing_) /
                             (lowerRightOfPosedThing_ - upperLeftOfPosedThing_));
  }
  // Mirroring makes the determinant negative, hence the absolute value. An area of 2000 and a
  // length of 100 give 0.2, or 0.12 if the thing is flattened by 0.6.
  relativeArea_ = drawnThing.area * std::abs(glm::determinant(fromOriginalPicture)) /
                  (drawnThing.length * drawnThing.length);
  const float axisAngle = AngleOfAxis(drawnThing.mainAxis);
  const vec2 axisDirection =
      glm::normalize(fromOriginalPicture * vec2(std::cos(axisAngle), std::sin(axisAngle)));
  mainAxis_ = AxisWithDoubledAngle(axisDirection) * glm::length(drawnThing.mainAxis);
}

float HiddenThing::ChooseDegreesClockwise(float howWellHidden, RandomNumbers& random) const {
  const Pose usualPose = drawnThing_->thing.pose;
  const int usualDegrees = drawnThing_->thing.turn;
  const float variation = random.Between(-1, 1);
  const float degreesUntilHorizontal = -glm::degrees(AngleOfAxis(drawnThing_->mainAxis));
  const bool isClearlyLong = glm::length(drawnThing_->mainAxis) > axisLengthOfLongThing;
  switch (poseInRoom_) {
    case Pose::Lies:
      if (usualPose == Pose::Stands) return degreesUntilHorizontal + variation * 12;
      if (isClearlyLong) return degreesUntilHorizontal + variation * (15 + 20 * howWellHidden);
      return usualDegrees + variation * (10 + 60 * howWellHidden);
    case Pose::Leans: {
      // Keeps the thing from looking upright: it is turned by at least 7 degrees to either side. A
      // variation of -0.5 with howWellHidden at 1 gives -7 - 6.5 = -13.5 degrees.
      const float leastLeaningAngle = std::copysign(7.f, variation);
      return usualDegrees + leastLeaningAngle + variation * (6 + 7 * howWellHidden);
    }
    case Pose::Hangs:
      return usualDegrees + variation * (3 + 7 * howWellHidden);
    case Pose::Clings:
      return usualDegrees + variation * (25 + 75 * howWellHidden);
    default:
      return usualDegrees;
  }
}

bool HiddenThing::LooksRightOnGroundAt(vec3 pointOnGround, const Camera& camera) const {
  if (!LiesFlat()) return true;
  // The shape was flattened and slanted for one spot when the thing was made, so it only suits
  // ground with nearly the same perspective.
  return std::abs(slantOfRecedingLines_ - camera.SlantOfRecedingLines(pointOnGround)) <= 0.2f &&
         std::abs(downwardViewSlope_ - camera.DownwardViewSlope(pointOnGround)) <= 0.08f;
}

LinearColourPicture HiddenThing::Paint(Size sizeWithoutMargin, int margin) const {
  const LinearColourPicture& original = drawnThing_->picture;
  const auto [width, height] = sizeWithoutMargin;
  LinearColourPicture doubled({(width + 2 * margin) * 2, (height + 2 * margin) * 2});
  doubled.ForEach([&](int x, int y, vec4& colour) {
    // Each output pixel is the mean of 2 x 2 samples, which smooths the edges. In the margin, the
    // fraction is below 0 or above 1.
    const vec2 fraction = ((vec2(x, y) + 0.5f) / 2.f - vec2(margin)) / vec2(width, height);
    const vec2 pointOnPosedThing = glm::mix(upperLeftOfPosedThing_, lowerRightOfPosedThing_, fraction);
    const vec2 originalPixel = toOriginalPicture_ * pointOnPosedThing;
    // Rounding down matters left of and above the picture: -0.4 becomes -1, whereas a plain
    // conversion to an integer would give 0, a pixel inside.
    if (original.Contains(std::floor(originalPixel.x), std::floor(originalPixel.y)))
      colour = original.Sample(originalPixel);
  });
  return doubled.Shrunk(2);
}

}  // namespace ContentBuilder
