#pragma once

#include "scenes/Artwork.h"
#include "scenes/Dice.h"

namespace ContentBuilder {

// The picture of a thing in the posture that it has in one scene.
class Figure {
 public:
  // The more cunning, from 0 to 1, the further it may be turned, tipped over or taken off its nail.
  // Something flat that lies follows the lines of its ground, which go this far sideways, and looks the
  // flatter the less one looks down on it.
  Figure(const Artwork& artwork, float cunning, float recession, float slope, Dice& dice);

  const Thing& GetThing() const { return artwork_->thing; }
  vec3 Colour() const { return artwork_->colour; }
  Pose GetPose() const { return pose_; }
  bool LiesFlat() const { return pose_ == Pose::Lies && artwork_->thing.pose != Pose::Stands; }
  float Recession() const { return recession_; }
  float Slope() const { return slope_; }
  bool IsOnWall() const { return pose_ == Pose::Hangs || pose_ == Pose::Clings; }
  // Width and height, as shares of the longer side of the thing's own picture.
  vec2 Proportions() const { return (high_ - low_) / artwork_->length; }
  // How much it covers, in the square of that unit.
  float Area() const { return area_; }
  // An even sprinkling of the points that it covers, from 0 to 1 across its rectangle.
  const std::vector<vec2>& Points() const { return points_; }
  vec2 Grain() const { return grain_; }

  // Filling a size, with an empty margin around it.
  Paint Draw(Size size, int margin) const;

 private:
  float ChooseAngle(float cunning, Dice& dice) const;

  const Artwork* artwork_;
  Pose pose_;
  float recession_, slope_;
  glm::mat2 toPicture_;
  vec2 low_{1e6f}, high_{-1e6f}, grain_{};
  float area_ = 0;
  std::vector<vec2> points_;
};

}  // namespace ContentBuilder
