#pragma once

#include "engine/base/Maths.h"

namespace HiddenObject {

// The bent line from one rectangle to the middle of another.
class FlightPath {
 public:
  FlightPath() = default;
  // A bolt starts lower than the others, by the height of its source.
  FlightPath(const Engine::Rect& source, const Engine::Rect& target, bool isBolt);

  // By the share of its length.
  Engine::Vec2 At(float share) const;
  bool GoesDown() const { return goesDown_; }

 private:
  std::vector<Engine::Vec2> points_;
  std::vector<float> lengths_;  // from the start to each subdivision
  bool goesDown_ = false;
};

}  // namespace HiddenObject
