#pragma once

#include <array>
#include <set>
#include <span>
#include <string>

#include "scenes/Camera.h"
#include "scenes/Material.h"

namespace ContentBuilder {

struct Corner {
  vec3 position{}, normal{};
  vec2 share{}, metres{};
};

// A triangle of a solid's skin.
struct Face {
  std::array<Corner, 3> corners;
  vec2 extent{};
  int material = 0;
  float seed = 0;      // the same all over one solid
  bool edged = false;  // its side has edges, which are worn light
};

// The lowest and the highest corner of the box around faces.
inline std::pair<vec3, vec3> BoundsOf(std::span<const Face> faces) {
  vec3 low(1e9f), high(-1e9f);
  for (const Face& face : faces) {
    for (const Corner& corner : face.corners)
      low = glm::min(low, corner.position), high = glm::max(high, corner.position);
  }
  return {low, high};
}

struct Lamp {
  vec3 position{}, colour{};
  float radius = 0;
};

// A place as it is built, in metres: x to the right, y upwards and z towards the viewer.
struct Room {
  Camera camera;
  std::vector<Material> materials;
  std::vector<Face> faces;

  std::vector<Lamp> lamps;
  vec3 toSun{0, 1, 0}, sun{}, ambient{}, fog{};
  float haze = 0;  // how strongly sunbeams show in the air
  float fogPerMetre = 0;

  std::set<std::string> parts;  // the names of all that it is furnished with, and that is painted in it
};

}  // namespace ContentBuilder
