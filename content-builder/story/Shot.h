#pragma once

#include "engine/base/Geometry.h"

namespace ContentBuilder::Story {

// What the camera shows while people talk, with the words and portraits before it.
class Shot {
 public:
  // Whose feet are there, with so much room around them.
  Shot(std::vector<Engine::Vec3> people, float padding);

  // How much of a thing is seen, from 0 to 1.
  float ShareSeen(const Engine::Box& thing) const;

 private:
  bool Shows(Engine::Vec3 point) const;

  std::vector<Engine::Vec3> people_;
  Engine::Vec2 centre_{0}, reach_{0};  // in tiles on the picture
};

}  // namespace ContentBuilder::Story
