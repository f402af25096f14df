#pragma once

#include "engine/base/Maths.h"

namespace HiddenObject {

// The curved path on which a reward icon flies across the screen, from one rectangle to the centre of
// another.
class FlightPath {
 public:
  FlightPath() = default;
  // An energy bolt starts lower than the icons of coins and stars, by the height of the source rectangle.
  FlightPath(const Engine::Rect& source, const Engine::Rect& target, bool isEnergyBolt);

  // Returns the point at a fraction (0 to 1) of the path's length.
  Engine::Vec2 PointAt(float fraction) const;
  bool IsDownward() const { return isDownward_; }

 private:
  Engine::Vec2 MiddlePointOfCurve(Engine::Vec2 start, Engine::Vec2 end) const;
  void MeasureSegments();

  std::vector<Engine::Vec2> points_;
  std::vector<float> lengthsFromStart_;  // length of the path from its start to each subdivision
  bool isDownward_ = false;
};

}  // namespace HiddenObject
