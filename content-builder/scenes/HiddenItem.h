#pragma once

#include "scenes/Camera.h"
#include "scenes/ItemPicture.h"
#include "scenes/RandomNumbers.h"

namespace ContentBuilder {

// A hidden item in the pose and at the angle that it has in one picture.
class HiddenItem {
 public:
  // Chooses a pose and an angle at random. `howWellHidden` is the difficulty from 0 to 1: the higher it is,
  // the further an item can be turned, and the more often it lies instead of standing. The picture of an item
  // that lies flat is distorted to match the perspective of the ground. Lines on the ground that lead away
  // from the camera look slanted in the picture, and `groundSlant` tells how much. `downwardViewSlope` tells
  // how steeply the camera looks down on the ground (see Camera).
  HiddenItem(const ItemPicture& itemPicture, float howWellHidden, float groundSlant, float downwardViewSlope,
             RandomNumbers& random);

  const HideableItem& CatalogueEntry() const { return itemPicture_->item; }
  vec3 MeanScreenColour() const { return itemPicture_->meanScreenColour; }
  Pose GetPose() const { return poseInRoom_; }
  bool LiesFlat() const { return poseInRoom_ == Pose::Lies && itemPicture_->item.pose != Pose::Stands; }
  bool IsOnWall() const { return poseInRoom_ == Pose::HangsFromNail || poseInRoom_ == Pose::ClingsToWall; }
  // Returns whether the item looks right on the ground at this point. The picture of an item that lies flat
  // was distorted for the perspective at one place, so it fits only where the perspective is similar.
  bool FitsPerspectiveAt(vec3 pointOnGround, const Camera& camera) const;

  // Width and height of the item as it appears in the level, for example turned or lying flat. The unit is
  // the longer side of the item in its original picture.
  vec2 Proportions() const {
    return (lowerRightOfTransformedItem_ - upperLeftOfTransformedItem_) / itemPicture_->length;
  }
  // Returns how long the item must be in the level, in pixels, to have this area.
  float LengthForArea(float areaInPixels) const;
  // Evenly distributed points on the item. (0, 0) is the upper left corner of the rectangle around it, and
  // (1, 1) the lower right corner.
  const std::vector<vec2>& SamplePointsOnItem() const { return samplePointsOnItem_; }
  // The direction in which the item is longest. It is stored with twice its angle, so that opposite
  // directions are equal (see WithDoubledAngle).
  vec2 MainAxis() const { return mainAxis_; }

  // Paints the item in the given size, with an empty margin around it.
  LinearColourPicture Paint(Size sizeWithoutMargin, int margin) const;

 private:
  void FindCornersOfTransformedItem(const glm::mat2& transform);
  void MeasureTransformedItem(const glm::mat2& transform);
  float ChooseRandomRotationInDegrees(float howWellHidden, RandomNumbers& random) const;

  const ItemPicture* itemPicture_;
  Pose poseInRoom_;
  float groundSlant_, downwardViewSlope_;
  glm::mat2 transformedToOriginal_;  // converts pixels of the transformed item to pixels of its picture
  // Corners of the rectangle around the item after it was turned, mirrored and flattened.
  vec2 upperLeftOfTransformedItem_{1e6f}, lowerRightOfTransformedItem_{-1e6f};
  vec2 mainAxis_{};
  // The area of the turned and flattened item, as a fraction of a square. The sides of the square are as long
  // as the longer side of the item in its original picture.
  float areaRelativeToSquaredLength_ = 0;
  std::vector<vec2> samplePointsOnItem_;
};

}  // namespace ContentBuilder
