#pragma once

#include "scenes/Catalogue.h"
#include "scenes/Dice.h"

namespace ContentBuilder {

// The picture of a thing in the posture that it has in one scene.
class Figure {
 public:
  Figure(const Thing& thing, Paint picture, Dice& dice);

  const Thing& GetThing() const { return *thing_; }
  // Width and height, as shares of the longer side of the thing's own picture.
  vec2 Proportions() const { return (high_ - low_) / longerSide_; }
  // How much it covers, in the square of that unit.
  float Area() const { return area_; }
  // An even sprinkling of the points that it covers, from 0 to 1 across its rectangle.
  const std::vector<vec2>& Points() const { return points_; }
  // Its mean colour, as it looks on the screen.
  vec3 Colour() const { return colour_; }

  // Filling a size, with an empty margin around it.
  Paint Draw(Size size, int margin) const;

 private:
  vec4 At(vec2 share) const;

  const Thing* thing_;
  Paint picture_;
  glm::mat2 toPicture_;
  vec2 low_{1e6f}, high_{-1e6f};
  float longerSide_ = 1, area_ = 0;
  std::vector<vec2> points_;
  vec3 colour_{};
};

}  // namespace ContentBuilder
