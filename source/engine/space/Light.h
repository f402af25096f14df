#pragma once

#include "engine/render/MeshList.h"
#include "engine/space/OnRoster.h"
#include "engine/space/SpaceNode.h"

namespace Engine {

// Sunlight along its node's forward axis, for materials that are lit; it casts no shadows. The strongest one
// counts. Without any, lit materials look like unlit ones.
class Light : public OnRoster<Light, SpaceComponent> {
 public:
  Color color;
  float intensity = 0.45f;
  // What reaches every side, whatever the intensity.
  Color ambient{0.62f, 0.62f, 0.68f, 1};
  enum class Mode {
    Automatic,  // for each pixel where that costs little
    PerVertex,
  };
  Mode mode = Mode::Automatic;
  FIELDS(color, intensity, ambient, mode)

  static Lighting InWorld();
};
ENUM_NAMES(Light::Mode, Automatic, PerVertex)

// A lamp or a fire, which shines on people nearby. Of many, those count that are nearest to the middle of the
// picture.
class Lamp : public OnRoster<Lamp, SpaceComponent> {
 public:
  float reach = 3;
  FIELDS(reach)

  static decltype(Lighting::lamps) InView(const Mat4& toView);
};

// Shines along its node's forward axis, on all that is dark there. Of many, those count that are nearest to
// the middle of the picture.
class Torch : public OnRoster<Torch, SpaceComponent> {
 public:
  float reach = 5.4f;
  float spread = 0.6f;  // half of how wide it is, as a share of how far
  FIELDS(reach, spread)

  // Who stands in its light and throws a shadow.
  Vec3 foot{0};
  float girth = 0;

  static decltype(Lighting::torches) InView(const Mat4& toView);
};

}  // namespace Engine
