#pragma once

#include <recastnavigation/DetourNavMesh.h>

#include "engine/navigation/Ground.h"
#include "engine/navigation/Obstacle.h"

namespace Engine {

// The area in which an obstacle leaves no space for a character's feet.
class Footprint {
 public:
  Footprint(const Obstacle& obstacle, const Walker& walker);

  const Box& Bounds() const { return bounds_; }
  bool Covers(Vec3 feet) const;

 private:
  Vec3 centre_, halfSize_;
  Quat inverseRotation_;
  float radius_;
  Box bounds_;
};

// Creates the polygons for a patch, without the areas that the footprints cover, and replaces the patch's old
// polygons in the mesh. Detour stores the polygons of a patch as a tile. The user id of this tile is the
// index of the patch. Returns false if the polygons couldn't be created.
//
// Detour's own class for this, dtTileCache, isn't used: it loses some changes if many obstacles change at the
// same time, and it ignores parts of large obstacles.
bool BuildPatchMesh(dtNavMesh& mesh, const Ground& ground, size_t index,
                    std::span<const Footprint> footprints);

}  // namespace Engine
