#pragma once

#include "museum/world/Axes.h"
#include "museum/world/characters/acting/Acts.h"

namespace Vantorel::Museum {

// How somebody comes up to furniture to work on it. It depends on the shape of the thing and on the kind of
// work.
struct Approach {
  static constexpr float kSpeed = 1.3f;

  Engine::Ref<Engine::SpaceNode> thing;
  Engine::Vec3 step{0};              // from where she stands to where she works
  Engine::Vec3 towards{0};           // the direction from there to the thing
  std::optional<Engine::Vec3> hold;  // where her hands meet the thing
  float seconds = 0;                 // that the step takes

  // Whether we would see her back while she works.
  bool FromBehind() const { return glm::dot(towards, Engine::DirectionOf(Horizontal(kViewAxis))) > 0.5f; }

  // There is none if no furniture is at that place, or if it is out of her reach.
  static std::optional<Approach> To(Engine::Vec3 thing, const Work& work, Engine::Vec3 here);

 private:
  static std::optional<Approach> ToRepair(Engine::SpaceNode& thing, const Work& work, Engine::Vec3 here);
};

// The part of a thing round which people have to walk. The picture of furniture also has some floor with its
// shadow, which this leaves out.
Engine::Box BoxOf(const Engine::SpaceNode& thing);
// What is lower than this can be stood on, like a rug.
inline constexpr float kFlat = 0.1f;
// The point of a thing that is nearest to somebody, among those where the thing is at least that high. If it
// is that high nowhere, all that isn't flat counts.
Engine::Vec3 EdgeOf(const Engine::SpaceNode& thing, Engine::Vec3 here, float height = kFlat);
// The way to where a thing belongs; zero unless it stands elsewhere.
Engine::Vec3 WayToItsPlace(const Engine::SpaceNode& thing);
// Whether this look of a thing could appear without touching whoever stands there.
bool IsClearOf(const Engine::SpaceNode& look, Engine::Vec3 place);

}  // namespace Vantorel::Museum
