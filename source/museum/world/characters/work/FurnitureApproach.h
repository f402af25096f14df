#pragma once

#include "museum/world/Axes.h"
#include "museum/world/characters/acting/Acts.h"

namespace Vantorel::Museum {

// The way in which a character steps up to a piece of furniture to work on it. The place where the character
// stands and the point that the hands touch depend on the furniture's shape and on the kind of work.
struct FurnitureApproach {
  static constexpr float kSpeed = 1.3f;

  Engine::Ref<Engine::SpaceNode> furniture;
  Engine::Vec3 step{0};                  // from the character's position to the place where it works
  Engine::Vec3 direction{0};             // direction from that place to the furniture
  std::optional<Engine::Vec3> handhold;  // where the hands touch the furniture
  float seconds = 0;                     // duration of the step

  // Returns whether the camera shows the character's back during the work.
  bool IsCharacterSeenFromBehind() const {
    return glm::dot(direction, Engine::DirectionOf(Horizontal(kViewAxis))) > 0.5f;
  }

  // Plans how a character gets to the furniture. Returns nullopt if there is no furniture at
  // `furniturePlace`, or if the furniture is too far away from the character.
  static std::optional<FurnitureApproach> Plan(Engine::Vec3 furniturePlace, const Work& work,
                                               Engine::Vec3 characterPosition);

 private:
  static std::optional<FurnitureApproach> PlanForRestoring(Engine::SpaceNode& furniture, const Work& work,
                                                           Engine::Vec3 characterPosition);
};

// Returns the bounding box of the part of the furniture that blocks the way. The furniture's picture also
// contains some floor with a shadow, which isn't part of the box.
Engine::Box BlockingBox(const Engine::SpaceNode& furniture);
// Characters can stand on furniture that is lower than this, such as a rug.
inline constexpr float kMaxWalkableHeight = 0.1f;
// Returns the point of the furniture that is nearest to `here`. Parts of the furniture that are lower than
// `height` are ignored. If the whole furniture is lower, the default value of `height` is used instead.
Engine::Vec3 NearestEdge(const Engine::SpaceNode& furniture, Engine::Vec3 here,
                         float height = kMaxWalkableHeight);
// Returns the offset by which the furniture has to be pushed to reach its final position, or zero if it is
// already there.
Engine::Vec3 OffsetFromCurrentToFinalPosition(const Engine::SpaceNode& furniture);
// Returns whether the furniture could become visible without touching a character at this position.
bool IsPlaceClearOfFurniture(const Engine::SpaceNode& furniture, Engine::Vec3 characterPosition);

}  // namespace Vantorel::Museum
