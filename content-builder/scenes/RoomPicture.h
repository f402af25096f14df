#pragma once

#include "scenes/Lighting.h"

namespace ContentBuilder {

// The light and the distance of the surface that is visible at a pixel.
struct TracedPixel {
  vec3 light{};
  float depth = 100;  // distance from the camera in metres
};

// The painted picture of a room without hidden items. They are added later.
class RoomPicture {
 public:
  explicit RoomPicture(Room room);
  RoomPicture(const RoomPicture&) = delete;

  const Room& GetRoom() const { return room_; }
  const RayTracer& GetRayTracer() const { return rayTracer_; }
  const Picture& GetPicture() const { return picture_; }
  float DepthAt(int x, int y) const { return depths_.AtClamped(x, y); }

  // Converts the light from an object at the distance `depth` to a colour in the picture. It adds fog,
  // sunbeams and the glow of bright areas.
  vec3 ColourWithFogAndGlow(vec3 light, int x, int y, float depth) const;

 private:
  TracedPixel TraceRayThroughPixel(vec2 pixel) const;
  // Returns the light from the surface at each pixel, and saves its distance in depths_.
  Grid<vec3> TraceAllPixels();
  void PaintPicture(const Grid<vec3>& lightOfPixels);
  Grid<vec3> AntialiasEdges(const Grid<vec3>& lightOfPixels) const;
  vec3 AntialiasedLight(vec3 lightAtPixelCentre, int x, int y) const;
  // Both functions return one value for each cell of glow_.
  Grid<vec3> ComputeGlowAndSunbeams(const Grid<vec3>& lightOfPixels) const;
  Grid<vec3> ComputeSunbeams(Size gridSize) const;
  // Returns the light of sunbeams in the air between the camera and the surface that is visible at a pixel.
  // The air is measured at several points in equal steps. `jitter` shifts them by a fraction of a step.
  vec3 SunbeamLightInAir(vec2 pixel, float jitter) const;
  float OutlineStrengthAt(int x, int y) const;

  Room room_;
  RayTracer rayTracer_;
  Lighting lighting_;
  Grid<float> depths_;
  Grid<vec3> glow_;  // light of the sunbeams and the glow around bright areas, with one cell for 5 x 5 pixels
  Picture picture_;
};

}  // namespace ContentBuilder
