#pragma once

#include "scenes/Grid.h"

namespace ContentBuilder {

constexpr Size levelPictureSize{2640, 1200};

// A camera that looks horizontally into a room, so that vertical lines stay vertical in the picture.
struct Camera {
  vec3 eye{0, 1.7f, 5};
  vec3 forward{0, 0, -1};
  float widthAtOneMetre = 1;  // width in metres that the picture shows at a distance of one metre
  float horizon = 0.4f;       // fraction of the picture's height that is above the horizon

  vec3 Right() const { return {-forward.z, 0, forward.x}; }
  float DepthOf(vec3 point) const { return glm::dot(point - eye, forward); }
  float PixelsPerMetre(float depth) const { return levelPictureSize.width / (widthAtOneMetre * depth); }

  // Returns a vector that points from the eye through a pixel. Its component along `forward` is one metre
  // long.
  vec3 ViewRayThroughPixel(vec2 pixel) const {
    const vec2 offset = (pixel - VanishingPoint()) / PixelsPerMetre(1);
    return forward + Right() * offset.x - vec3(0, offset.y, 0);
  }

  // Returns the point that is visible at a pixel if the nearest surface there has this depth.
  vec3 PointAt(vec2 pixel, float depth) const { return eye + ViewRayThroughPixel(pixel) * depth; }

  // Returns how slanted a line on the ground looks in the picture: how many pixels it runs to the right for
  // each pixel down. The line goes through `pointOnGround` and is parallel to `forward`.
  float SlantOfRecedingLineAt(vec3 pointOnGround) const {
    const vec2 lineInPicture = PixelOf(pointOnGround + forward * 0.05f) - PixelOf(pointOnGround);
    return std::clamp(lineInPicture.x / std::min(lineInPicture.y, -1e-3f), -0.8f, 0.8f);
  }

  // Returns how steeply the camera looks down on a point: the height difference divided by the distance.
  float DownwardViewSlope(vec3 seenPoint) const { return (eye.y - seenPoint.y) / DepthOf(seenPoint); }

  vec2 PixelOf(vec3 point) const {
    const vec2 metresRightAndDown = {glm::dot(point - eye, Right()), eye.y - point.y};
    return VanishingPoint() + metresRightAndDown * PixelsPerMetre(DepthOf(point));
  }

 private:
  // Lines that lead straight away from the viewer meet at this pixel.
  vec2 VanishingPoint() const { return {levelPictureSize.width / 2.f, levelPictureSize.height * horizon}; }
};

}  // namespace ContentBuilder
