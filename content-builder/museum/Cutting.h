#pragma once

#include "scenes/Room.h"

namespace ContentBuilder {

// The game's camera looks north-east and down. These are its axes in the game, where z runs north.
inline const vec3 viewForward = glm::normalize(vec3(1, -1, 1)), viewRight = glm::normalize(vec3(1, 0, -1)),
                  viewUp = glm::normalize(vec3(1, 2, 1));

inline vec2 OnScreen(vec3 point) {
  return {glm::dot(point, viewRight), glm::dot(point, viewUp)};
}

// How far a shadow reaches beyond what casts it.
constexpr float shadowReach = 0.5f;

// A box in the game, around the place of a thing.
struct Extent {
  vec3 low{}, high{};

  bool Hangs() const { return low.y > 0.3f; }
};

// A model as the game's camera sees it, on nothing but its own shadow, and without empty borders.
struct Cutting {
  struct Measures {
    Extent extent;
    vec2 centre{}, size{};  // of the picture, along the camera's axes
  };

  Measures measures;
  Picture picture{{}};

  // With more pixels for what is seen close, and fewer for what never is.
  static Cutting Paint(Room model, float detail = 1);

  // Where the middle of that pixel lies along the camera's axes.
  vec2 PlaceOf(int x, int y) const;

  // For keeping it from one build to the next.
  std::string ToBytes() const;
  static Cutting FromBytes(const std::string& bytes);
};

}  // namespace ContentBuilder
