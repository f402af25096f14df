#pragma once

#include "scenes/Lighting.h"

namespace ContentBuilder {

// The picture of a room without the things that are hidden in it.
class Painting {
 public:
  explicit Painting(Room room);
  Painting(const Painting&) = delete;

  const Room& GetRoom() const { return room_; }
  const Tracer& GetTracer() const { return tracer_; }
  const Picture& GetPicture() const { return picture_; }
  float DepthAt(int x, int y) const { return depths_.Nearest(x, y); }

  // How the light that leaves something at a depth looks in this picture, after its way through the air.
  vec3 Finish(vec3 light, int x, int y, float depth) const;

 private:
  struct Look {
    vec3 light{};
    float depth = 100;
  };

  Look LookThrough(vec2 pixel) const;
  Grid<vec3> SmoothEdges(const Grid<vec3>& rough) const;
  void AddVeil(const Grid<vec3>& lights);
  vec3 Sunbeams(int x, int y) const;
  float InkAt(int x, int y) const;

  Room room_;
  Tracer tracer_;
  Lighting lighting_;
  Grid<float> depths_;
  Grid<vec3> veil_;  // sunbeams, and the glow around what is bright
  Picture picture_;
};

}  // namespace ContentBuilder
