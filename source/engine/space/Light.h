#pragma once

#include "engine/render/MeshList.h"
#include "engine/space/ListedComponent.h"
#include "engine/space/SpaceNode.h"

namespace Engine {

// Sunlight that shines along the forward axis of its node, on materials with the field `lit`. It casts no
// shadows. If there are several lights, only the strongest one is used. If there is none, lit materials look
// like unlit ones. Only materials for skin and cloth (with the field `soft`) are still shaded.
class Light : public ListedComponent<Light, SpaceComponent> {
 public:
  Color color;
  float intensity = 0.45f;
  // The light on all sides of an object. It doesn't depend on `intensity`.
  Color ambient{0.62f, 0.62f, 0.68f, 1};
  enum class Mode {
    Automatic,  // per pixel, or per vertex where that would be too slow
    PerVertex,
  };
  Mode mode = Mode::Automatic;
  FIELDS(color, intensity, ambient, mode)

  static Lighting CurrentLighting();
};
ENUM_NAMES(Light::Mode, Automatic, PerVertex)

// A lamp or a fire, which lights characters nearby. If there are more lamps than the shaders support, those
// nearest to the middle of the screen are used.
class Lamp : public ListedComponent<Lamp, SpaceComponent> {
 public:
  float reach = 3;
  FIELDS(reach)

  static decltype(Lighting::lamps) SelectLampsForShader(const Mat4& worldToClipSpace);
};

// A torch, whose beam shines along the forward axis of its node and lights dark objects. If there are more
// torches than the shaders support, those nearest to the middle of the screen are used.
class Torch : public ListedComponent<Torch, SpaceComponent> {
 public:
  float reach = 5.4f;
  float spread = 0.6f;  // half the width of the beam, divided by the distance from the torch
  FIELDS(reach, spread)

  // The position of a character who stands in the beam and throws a shadow, and roughly the radius of its
  // body.
  Vec3 foot{0};
  float girth = 0;

  static decltype(Lighting::torches) SelectTorchesForShader(const Mat4& worldToClipSpace);
};

}  // namespace Engine
