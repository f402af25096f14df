#pragma once

#include <recastnavigation/DetourNavMesh.h>

#include "engine/navigation/Ground.h"
#include "engine/navigation/Obstacle.h"

namespace Engine {

// Where the feet of a walker can't be because of an obstacle.
class Footprint {
 public:
  Footprint(const Obstacle& obstacle, const Walker& walker);

  const Box& Bounds() const { return bounds_; }
  bool Covers(Vec3 feet) const;

 private:
  Vec3 centre_, halfSize_;
  Quat unturn_;
  float reach_;
  Box bounds_;
};

// Puts the polygons of what the footprints leave of a patch into the mesh, in place of its old ones. The tile
// keeps the patch's index as its user id. False when they could not be made.
//
// These are the steps of Detour's tile cache. Its own class is not used: that loses changes when many come at
// once, and parts of large obstacles.
bool BuildPatchMesh(dtNavMesh& mesh, const Ground& ground, size_t index,
                    std::span<const Footprint> footprints);

}  // namespace Engine
