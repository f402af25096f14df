#pragma once

#include "museum/world/Axes.h"
#include "museum/world/characters/acting/Acts.h"

namespace Vantorel::Museum {

// How somebody comes up to furniture to work on it, as its shape and her work have it.
struct Approach {
  static constexpr float kSpeed = 1.3f;

  Engine::Ref<Engine::SpaceNode> thing;
  Engine::Vec3 step{0};              // from her place
  Engine::Vec3 towards{0};           // from there to the thing
  std::optional<Engine::Vec3> hold;  // where her hands meet it
  float seconds = 0;

  // Her back would be to us.
  bool FromBehind() const { return glm::dot(towards, Engine::DirectionOf(Level(kViewAxis))) > 0.5f; }

  // To the furniture at that place; none if she doesn't stand at it.
  static std::optional<Approach> To(Engine::Vec3 thing, const Work& work, Engine::Vec3 here);

 private:
  static std::optional<Approach> ToRepair(Engine::SpaceNode& thing, const Work& work, Engine::Vec3 here);
};

// The thing without the floor around it, on which its shadow lies. One walks under what hangs on a wall.
Engine::Box BoxOf(const Engine::SpaceNode& thing);
// The nearest that there is of it which is so high, or else no flatter than a rug.
inline constexpr float kFlat = 0.1f;
Engine::Vec3 EdgeOf(const Engine::SpaceNode& thing, Engine::Vec3 here, float height = kFlat);
// None for what stands where it belongs.
Engine::Vec3 WayToItsPlace(const Engine::SpaceNode& thing);
// Whether that look of a thing could come without touching whoever stands there.
bool IsClearOf(const Engine::SpaceNode& look, Engine::Vec3 place);

}  // namespace Vantorel::Museum
