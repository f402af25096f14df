#pragma once

#include "scenes/Artwork.h"
#include "scenes/Dice.h"

namespace ContentBuilder {

// A thing in the pose and at the angle that it has in one picture.
class PosedThing {
 public:
  // Chooses a pose and an angle at random. `concealment` is the difficulty from 0 to 1: the higher it is, the
  // further a thing can be turned, and the more often it lies instead of standing. `groundSlant` and
  // `viewSlope` are the perspective of the ground (see Camera), which distorts a thing that lies flat.
  PosedThing(const Artwork& artwork, float concealment, float groundSlant, float viewSlope, Dice& dice);

  const Thing& GetThing() const { return artwork_->thing; }
  vec3 Colour() const { return artwork_->colour; }
  Pose GetPose() const { return pose_; }
  bool LiesFlat() const { return pose_ == Pose::Lies && artwork_->thing.pose != Pose::Stands; }
  float GroundSlant() const { return groundSlant_; }
  float Slope() const { return viewSlope_; }
  bool IsOnWall() const { return pose_ == Pose::Hangs || pose_ == Pose::Clings; }
  // Width and height, relative to the longer side of the thing in its original picture.
  vec2 Proportions() const { return (high_ - low_) / artwork_->length; }
  // The area that the thing covers, relative to the square of that side.
  float Area() const { return area_; }
  // Evenly distributed points that the thing covers, from 0 to 1 across its rectangle.
  const std::vector<vec2>& Points() const { return points_; }
  vec2 Axis() const { return axis_; }

  // Draws the thing in the given size, with an empty margin around it.
  LinearPicture Draw(Size size, int margin) const;

 private:
  float ChooseAngle(float concealment, Dice& dice) const;

  const Artwork* artwork_;
  Pose pose_;
  float groundSlant_, viewSlope_;
  glm::mat2 toPicture_;
  vec2 low_{1e6f}, high_{-1e6f}, axis_{};
  float area_ = 0;
  std::vector<vec2> points_;
};

}  // namespace ContentBuilder
