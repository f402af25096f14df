#pragma once

#include "scenes/Lighting.h"

namespace ContentBuilder {

// The painted picture of a room, without the hidden things.
class Painting {
 public:
  explicit Painting(Room room);
  Painting(const Painting&) = delete;

  const Room& GetRoom() const { return room_; }
  const RayTracer& GetTracer() const { return tracer_; }
  const Picture& GetPicture() const { return picture_; }
  float DepthAt(int x, int y) const { return depths_.Nearest(x, y); }

  // Converts the light from an object at the distance `depth` to a colour in the picture. It adds fog,
  // sunbeams and the glow of bright areas.
  vec3 ToPictureColour(vec3 light, int x, int y, float depth) const;

 private:
  struct TracedPixel {
    vec3 light{};
    float depth = 100;
  };

  TracedPixel TracePixel(vec2 pixel) const;
  Grid<vec3> AntialiasEdges(const Grid<vec3>& rough) const;
  void MeasureGlow(const Grid<vec3>& lights);
  vec3 Sunbeams(int x, int y) const;
  float OutlineAt(int x, int y) const;

  Room room_;
  RayTracer tracer_;
  Lighting lighting_;
  Grid<float> depths_;
  Grid<vec3> glow_;  // light of the sunbeams and the glow around bright areas
  Picture picture_;
};

}  // namespace ContentBuilder
