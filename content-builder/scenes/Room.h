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
  vec2 uv{}, uvInMetres{};  // see SurfacePoint
};

// A triangle on the surface of a 3D shape.
struct Face {
  std::array<Corner, 3> corners;
  vec2 surfaceSize{};  // width and height in metres of the side to which the triangle belongs
  int material = 0;
  float shapeSeed = 0;        // random number of the shape, the same for all its faces
  bool hasWornEdges = false;  // true if the edges of this side are painted lighter
};

// Returns the lowest and the highest corner of the bounding box of the faces.
inline std::pair<vec3, vec3> BoundsOf(std::span<const Face> faces) {
  vec3 low{1e9f}, high{-1e9f};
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

// The 3D model of a room with its camera and lights. Positions are in metres: x to the right, y up and z
// towards the viewer.
struct Room {
  Camera camera;
  std::vector<Material> materials;
  std::vector<Face> faces;

  std::vector<Lamp> lamps;
  vec3 toSun{0, 1, 0}, sunColour{}, ambient{}, fog{};
  float haze = 0;  // how visible sunbeams are in the air
  float fogPerMetre = 0;

  // Names of all objects that the room contains or that are visible on its paintings.
  std::set<std::string> parts;
};

}  // namespace ContentBuilder
