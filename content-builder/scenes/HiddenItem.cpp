#include "scenes/HiddenItem.h"

namespace ContentBuilder {

namespace {

constexpr size_t pointsOnItemCount = 90;
// An item whose main axis is longer than this (see ItemPicture::mainAxis) is clearly longer than wide.
constexpr float axisLengthOfLongItem = 0.45f;
// Items that stand or hang and are larger than this always keep this pose.
constexpr int largestMovableCentimetres = 36;

bool IsTallAndThin(const ItemPicture& itemPicture) {
  // The x of an axis is negative if the axis is nearly vertical.
  return itemPicture.mainAxis.x <= -axisLengthOfLongItem / 2;
}

Pose ChoosePose(const ItemPicture& itemPicture, float howWellHidden, RandomNumbers& random) {
  const HideableItem& item = itemPicture.item;
  const float roll = random.Between(0, 1);
  const bool isMovable = item.cm <= largestMovableCentimetres;
  switch (item.pose) {
    case Pose::Stands: {
      if (!isMovable || !IsTallAndThin(itemPicture)) return Pose::Stands;
      const float chanceToLie = 0.2f + 0.25f * howWellHidden, chanceToLieOrLean = 0.6f;
      if (roll < chanceToLie) return Pose::Lies;
      return roll < chanceToLieOrLean ? Pose::Leans : Pose::Stands;
    }
    case Pose::Leans:
      return roll < 0.7f ? Pose::Leans : Pose::HangsFromNail;
    case Pose::HangsFromNail:
      return isMovable && roll < 0.6f ? Pose::Lies : Pose::HangsFromNail;
    default:
      return item.pose;
  }
}

// Returns the factor by which the picture of a lying item is flattened. A correct perspective would flatten
// it more, but then the item would be hard to recognise.
float HeightFactorOfLyingItem(float downwardViewSlope) {
  return std::clamp(0.35f + downwardViewSlope, 0.5f, 0.7f);
}

// Returns the angle of an axis (see AxisWithDoubledAngle) in radians.
float AngleOfAxis(vec2 axis) {
  return std::atan2(axis.y, axis.x) / 2;
}

}  // namespace

HiddenItem::HiddenItem(const ItemPicture& itemPicture, float howWellHidden, float slantOfLinesAwayFromCamera,
                       float downwardViewSlope, RandomNumbers& random)
    : itemPicture_(&itemPicture),
      poseInRoom_(ChoosePose(itemPicture, howWellHidden, random)),
      slantOfLinesAwayFromCamera_(slantOfLinesAwayFromCamera),
      downwardViewSlope_(downwardViewSlope) {
  const float angle = glm::radians(ChooseRandomClockwiseDegrees(howWellHidden, random));
  const glm::mat2 rotation(std::cos(angle), std::sin(angle), -std::sin(angle), std::cos(angle));
  const bool isMirrored = random.IndexBelow(2) == 0 && itemPicture.item.mirror;
  const float widthFactor = isMirrored ? -1 : 1;
  const float heightFactor = HeightFactorOfLyingItem(downwardViewSlope);
  const glm::mat2 projection =
      LiesFlat() ? glm::mat2(widthFactor, 0, slantOfLinesAwayFromCamera * heightFactor, heightFactor)
                 : glm::mat2(widthFactor, 0, 0, 1);
  const glm::mat2 fromOriginalPicture = projection * rotation;
  toOriginalPicture_ = glm::inverse(fromOriginalPicture);
  for (const vec2 point : itemPicture.opaquePoints) {
    upperLeftOfPosedItem_ = glm::min(upperLeftOfPosedItem_, fromOriginalPicture * point - 1.5f);
    lowerRightOfPosedItem_ = glm::max(lowerRightOfPosedItem_, fromOriginalPicture * point + 1.5f);
  }
  for (size_t i = 0; i < pointsOnItemCount; ++i) {
    const size_t evenlyDistributedIndex =
        (i * 2 + 1) * itemPicture.opaquePoints.size() / (pointsOnItemCount * 2);
    const vec2 point = itemPicture.opaquePoints[evenlyDistributedIndex];
    pointsOnItem_.push_back((fromOriginalPicture * point - upperLeftOfPosedItem_) /
                            (lowerRightOfPosedItem_ - upperLeftOfPosedItem_));
  }
  relativeArea_ = itemPicture.area * std::abs(glm::determinant(fromOriginalPicture)) /
                  (itemPicture.length * itemPicture.length);
  const float axisAngle = AngleOfAxis(itemPicture.mainAxis);
  const vec2 axisDirection =
      glm::normalize(fromOriginalPicture * vec2(std::cos(axisAngle), std::sin(axisAngle)));
  mainAxis_ = AxisWithDoubledAngle(axisDirection) * glm::length(itemPicture.mainAxis);
}

float HiddenItem::ChooseRandomClockwiseDegrees(float howWellHidden, RandomNumbers& random) const {
  const Pose usualPose = itemPicture_->item.pose;
  const int usualDegrees = itemPicture_->item.turn;
  const float variation = random.Between(-1, 1);
  const float clockwiseDegreesOfAxis = glm::degrees(AngleOfAxis(itemPicture_->mainAxis));
  const float degreesUntilHorizontal = -clockwiseDegreesOfAxis;
  const bool isClearlyLong = glm::length(itemPicture_->mainAxis) > axisLengthOfLongItem;
  switch (poseInRoom_) {
    case Pose::Lies:
      if (usualPose == Pose::Stands) return degreesUntilHorizontal + variation * 12;
      if (isClearlyLong) return degreesUntilHorizontal + variation * (15 + 20 * howWellHidden);
      return usualDegrees + variation * (10 + 60 * howWellHidden);
    case Pose::Leans: {
      const float leastLeaningAngle = std::copysign(7.f, variation);
      return usualDegrees + leastLeaningAngle + variation * (6 + 7 * howWellHidden);
    }
    case Pose::HangsFromNail:
      return usualDegrees + variation * (3 + 7 * howWellHidden);
    case Pose::ClingsToWall:
      return usualDegrees + variation * (25 + 75 * howWellHidden);
    default:
      return usualDegrees;
  }
}

bool HiddenItem::LooksRightOnGroundAt(vec3 pointOnGround, const Camera& camera) const {
  if (!LiesFlat()) return true;
  return std::abs(slantOfLinesAwayFromCamera_ - camera.SlantOfLinesAwayFromCamera(pointOnGround)) <= 0.2f &&
         std::abs(downwardViewSlope_ - camera.DownwardViewSlope(pointOnGround)) <= 0.08f;
}

LinearColourPicture HiddenItem::Paint(Size sizeWithoutMargin, int margin) const {
  const LinearColourPicture& original = itemPicture_->picture;
  const auto [width, height] = sizeWithoutMargin;
  LinearColourPicture doubled({(width + 2 * margin) * 2, (height + 2 * margin) * 2});
  doubled.ForEach([&](int x, int y, vec4& colour) {
    const vec2 fraction = ((vec2(x, y) + 0.5f) / 2.f - vec2(margin)) / vec2(width, height);
    const vec2 pointOnPosedItem = glm::mix(upperLeftOfPosedItem_, lowerRightOfPosedItem_, fraction);
    const vec2 originalPixel = toOriginalPicture_ * pointOnPosedItem;
    if (original.Contains(std::floor(originalPixel.x), std::floor(originalPixel.y)))
      colour = original.Sample(originalPixel);
  });
  return doubled.Shrunk(2);
}

}  // namespace ContentBuilder
