#include "scenes/HiddenItem.h"

namespace ContentBuilder {

namespace {

constexpr size_t pointsOnItemCount = 90;
// The length of ItemPicture::mainAxis tells how elongated an item is, from 0 to 1. Above this value, the item
// is clearly longer than wide.
constexpr float axisLengthOfLongItem = 0.45f;
// Up to this size, an item that usually stands can also lie or lean, and one that usually hangs can also lie.
constexpr int largestCentimetresToChangePose = 36;
// The sampled pixels of an ItemPicture are two pixels apart, so the item can extend this far beyond the
// outermost ones.
constexpr float marginForUnsampledPixels = 1.5f;

bool IsTallAndThin(const ItemPicture& itemPicture) {
  // `mainAxis` is stored with twice its angle (see WithDoubledAngle). For a vertical item, the doubled
  // angle is 180 degrees, so x is negative.
  return itemPicture.mainAxis.x <= -axisLengthOfLongItem / 2;
}

Pose ChoosePose(const ItemPicture& itemPicture, float howWellHidden, RandomNumbers& random) {
  const HideableItem& item = itemPicture.item;
  const float roll = random.Between(0, 1);
  const bool isSmallEnoughToChangePose = item.cm <= largestCentimetresToChangePose;
  switch (item.pose) {
    case Pose::Stands: {
      if (!isSmallEnoughToChangePose || !IsTallAndThin(itemPicture)) return Pose::Stands;
      const float chanceToLie = 0.2f + 0.25f * howWellHidden, chanceToLieOrLean = 0.6f;
      if (roll < chanceToLie) return Pose::Lies;
      return roll < chanceToLieOrLean ? Pose::Leans : Pose::Stands;
    }
    case Pose::Leans:
      return roll < 0.7f ? Pose::Leans : Pose::HangsFromNail;
    case Pose::HangsFromNail:
      return isSmallEnoughToChangePose && roll < 0.6f ? Pose::Lies : Pose::HangsFromNail;
    default:
      return item.pose;
  }
}

// Returns the factor by which the picture of a lying item is flattened. A correct perspective would flatten
// it more, but then the item would be hard to recognise.
float HeightFactorOfLyingItem(float downwardViewSlope) {
  return std::clamp(0.35f + downwardViewSlope, 0.5f, 0.7f);
}

// Returns the angle of an axis in radians. The axis is stored as a vector with twice this angle (see
// WithDoubledAngle).
float AngleOfAxis(vec2 axis) {
  return std::atan2(axis.y, axis.x) / 2;
}

bool IsElongated(const ItemPicture& itemPicture) {
  return glm::length(itemPicture.mainAxis) > axisLengthOfLongItem;
}

// Returns by how many degrees the picture must be rotated, so that the item is longest in the horizontal
// direction.
float RotationToHorizontal(const ItemPicture& itemPicture) {
  return -glm::degrees(AngleOfAxis(itemPicture.mainAxis));
}

// Returns the axis after a transformation. Its length stays the same.
vec2 TransformAxis(vec2 axis, const glm::mat2& transform) {
  const float angle = AngleOfAxis(axis);
  const vec2 newDirection = glm::normalize(transform * vec2(std::cos(angle), std::sin(angle)));
  return WithDoubledAngle(newDirection) * glm::length(axis);
}

// Returns `count` of the points, taken from the list at regular intervals.
std::vector<vec2> SelectEvenly(const std::vector<vec2>& points, size_t count) {
  std::vector<vec2> selected;
  for (size_t i = 0; i < count; ++i) selected.push_back(points[(i * 2 + 1) * points.size() / (count * 2)]);
  return selected;
}

}  // namespace

HiddenItem::HiddenItem(const ItemPicture& itemPicture, float howWellHidden, float groundSlant,
                       float downwardViewSlope, RandomNumbers& random)
    : itemPicture_(&itemPicture),
      poseInRoom_(ChoosePose(itemPicture, howWellHidden, random)),
      groundSlant_(groundSlant),
      downwardViewSlope_(downwardViewSlope) {
  const float angle = glm::radians(ChooseRandomRotationInDegrees(howWellHidden, random));
  const glm::mat2 rotation(std::cos(angle), std::sin(angle), -std::sin(angle), std::cos(angle));
  const bool isMirrored = random.IndexBelow(2) == 0 && itemPicture.item.mirror;
  const float widthFactor = isMirrored ? -1 : 1;
  const float heightFactor = HeightFactorOfLyingItem(downwardViewSlope);
  const glm::mat2 projection = LiesFlat()
                                   ? glm::mat2(widthFactor, 0, groundSlant * heightFactor, heightFactor)
                                   : glm::mat2(widthFactor, 0, 0, 1);
  const glm::mat2 transform = projection * rotation;
  transformedToOriginal_ = glm::inverse(transform);
  MeasureTransformedItem(transform);
}

void HiddenItem::FindCornersOfTransformedItem(const glm::mat2& transform) {
  for (const vec2 pixel : itemPicture_->sampledOpaquePixels) {
    const vec2 transformedPixel = transform * pixel;
    upperLeftOfTransformedItem_ =
        glm::min(upperLeftOfTransformedItem_, transformedPixel - marginForUnsampledPixels);
    lowerRightOfTransformedItem_ =
        glm::max(lowerRightOfTransformedItem_, transformedPixel + marginForUnsampledPixels);
  }
}

void HiddenItem::MeasureTransformedItem(const glm::mat2& transform) {
  FindCornersOfTransformedItem(transform);
  const vec2 transformedSize = lowerRightOfTransformedItem_ - upperLeftOfTransformedItem_;
  for (const vec2 pixel : SelectEvenly(itemPicture_->sampledOpaquePixels, pointsOnItemCount))
    samplePointsOnItem_.push_back((transform * pixel - upperLeftOfTransformedItem_) / transformedSize);
  const float transformedArea = itemPicture_->area * std::abs(glm::determinant(transform));
  const float areaOfSquareAroundOriginal = itemPicture_->length * itemPicture_->length;
  areaRelativeToSquaredLength_ = transformedArea / areaOfSquareAroundOriginal;
  mainAxis_ = TransformAxis(itemPicture_->mainAxis, transform);
}

float HiddenItem::ChooseRandomRotationInDegrees(float howWellHidden, RandomNumbers& random) const {
  const Pose usualPose = itemPicture_->item.pose;
  const int usualRotation = itemPicture_->item.turn;
  const float variation = random.Between(-1, 1);
  switch (poseInRoom_) {
    case Pose::Lies:
      if (usualPose == Pose::Stands) return RotationToHorizontal(*itemPicture_) + variation * 12;
      if (IsElongated(*itemPicture_))
        return RotationToHorizontal(*itemPicture_) + variation * (15 + 20 * howWellHidden);
      return usualRotation + variation * (10 + 60 * howWellHidden);
    case Pose::Leans: {
      const float leastLeaningAngle = std::copysign(7.f, variation);
      return usualRotation + leastLeaningAngle + variation * (6 + 7 * howWellHidden);
    }
    case Pose::HangsFromNail:
      return usualRotation + variation * (3 + 7 * howWellHidden);
    case Pose::ClingsToWall:
      return usualRotation + variation * (25 + 75 * howWellHidden);
    default:
      return usualRotation;
  }
}

bool HiddenItem::FitsPerspectiveAt(vec3 pointOnGround, const Camera& camera) const {
  if (!LiesFlat()) return true;
  return std::abs(groundSlant_ - camera.SlantOfRecedingLineAt(pointOnGround)) <= 0.2f &&
         std::abs(downwardViewSlope_ - camera.DownwardViewSlope(pointOnGround)) <= 0.08f;
}

float HiddenItem::LengthForArea(float areaInPixels) const {
  const vec2 proportions = Proportions();
  const float longerSide = std::max(proportions.x, proportions.y);
  return std::sqrt(areaInPixels / areaRelativeToSquaredLength_) * longerSide;
}

LinearColourPicture HiddenItem::Paint(Size sizeWithoutMargin, int margin) const {
  const LinearColourPicture& original = itemPicture_->picture;
  const auto [width, height] = sizeWithoutMargin;
  LinearColourPicture doubleSizePicture({(width + 2 * margin) * 2, (height + 2 * margin) * 2});
  doubleSizePicture.ForEach([&](int x, int y, vec4& colour) {
    const vec2 fractionOfSize = ((vec2(x, y) + 0.5f) / 2.f - vec2(margin)) / vec2(width, height);
    const vec2 pointOnTransformedItem =
        glm::mix(upperLeftOfTransformedItem_, lowerRightOfTransformedItem_, fractionOfSize);
    const vec2 originalPixel = transformedToOriginal_ * pointOnTransformedItem;
    if (original.Contains(std::floor(originalPixel.x), std::floor(originalPixel.y)))
      colour = original.Sample(originalPixel);
  });
  return doubleSizePicture.Shrunk(2);
}

}  // namespace ContentBuilder
