#pragma once

#include <recastnavigation/DetourNavMeshQuery.h>

#include "engine/navigation/Ground.h"

namespace Engine {

// The navigation mesh of the library Detour, and the searches in it that NavMesh needs.
class NavQueries {
 public:
  // At first the mesh has no polygons; BuildPatchMesh adds them. The ground must exist as long as this
  // object.
  explicit NavQueries(const Ground& ground);

  dtNavMesh& Mesh() { return mesh_; }

  std::optional<Vec3> NearestPoint(Vec3 point, float maxDistance) const;
  std::vector<Vec3> FindPath(Vec3 start, Vec3 goal);

 private:
  struct Spot;

  std::optional<Spot> FindNearestSpot(Vec3 point, float maxDistance) const;
  std::optional<Spot> FindSpotWherePathCanEnd(Vec3 point) const;
  Vec3 ProjectToFloor(const Spot& spot) const;
  std::vector<Spot> FindCorners(const Spot& start, const Spot& goal);
  bool IsStraightLineFree(const Spot& from, const Spot& to);

  struct Spot {
    dtPolyRef polygon = 0;
    Vec3 position{0};
  };

  const Ground& ground_;
  dtNavMesh mesh_;
  dtNavMeshQuery query_;
  dtQueryFilter filter_;
  std::vector<dtPolyRef> corridor_;
};

}  // namespace Engine
