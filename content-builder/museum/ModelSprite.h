#pragma once

#include "scenes/Room.h"

namespace ContentBuilder {

// The axes of the game's camera, which looks to the north-east and down. They are in the game's coordinates,
// where z points to the north.
inline const vec3 viewForward = glm::normalize(vec3(1, -1, 1)), viewRight = glm::normalize(vec3(1, 0, -1)),
                  viewUp = glm::normalize(vec3(1, 2, 1));

// Projects a point onto the picture that the camera sees. Returns how many metres the point is to the right
// of the origin (0, 0, 0) in this picture, and how many metres above it.
inline vec2 ProjectOntoPicture(vec3 point) {
  return {glm::dot(point, viewRight), glm::dot(point, viewUp)};
}

// The bounding box of a model in the game, relative to the position of the object.
struct ModelBounds {
  vec3 low{}, high{};

  bool IsAboveFloor() const { return low.y > 0.3f; }
};

struct ModelSpriteMeasures {
  ModelBounds bounds;
  // Centre and size of the picture in metres. The centre is measured to the right and up from the model's
  // origin.
  vec2 centre{}, size{};
};

// The painted picture of a model, as the game's camera sees it. It contains the model and its shadow on a
// transparent background, without empty borders.
struct ModelSprite {
  ModelSpriteMeasures measures;
  Picture picture{{}};

  // Paints a model as the game's camera sees it. `resolutionFactor` multiplies the usual number of pixels in
  // each direction: above 1 for objects that the player sees from near, and below 1 for distant ones.
  static ModelSprite Render(Room roomWithModelAndLights, float resolutionFactor = 1);

  // Returns the position of a pixel's middle in the picture, in metres to the right of the model's origin and
  // above it.
  vec2 PixelCentreInMetres(int column, int row) const;

  // ToBytes and FromBytes convert the picture for the file in which it is kept until the next build.
  std::string ToBytes() const;
  static ModelSprite FromBytes(const std::string& bytes);
};

}  // namespace ContentBuilder
