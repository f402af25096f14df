#pragma once

#include <array>
#include <set>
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

enum class Ground { Floor, Top, Wall };

// A rectangle on which things may be put or hung.
struct Ledge {
  Ground ground = Ground::Top;
  vec3 centre{}, across{}, along{};
};

struct Lamp {
  vec3 position{}, colour{};
  float radius = 0;
};

// A place as it is built, in metres: x to the right, y upwards and z towards the viewer.
struct Room {
  Camera camera;
  std::vector<Material> materials;
  std::vector<Face> faces;
  std::vector<Ledge> ledges;

  std::vector<Lamp> lamps;
  vec3 toSun{0, 1, 0}, sun{}, ambient{}, fog{};
  float haze = 0;  // how strongly sunbeams show in the air
  float fogPerMetre = 0;

  std::set<std::string> parts;      // the names of all that it is furnished with
  std::vector<std::string> things;  // what may be hidden in it
  int crowd = 60;                   // how many of them one scene shows at most
};

}  // namespace ContentBuilder
