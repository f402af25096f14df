#pragma once

#include "engine/navigation/NavMesh.h"
#include "engine/space/SpaceNode.h"

namespace Engine {

enum class ObstacleShape { Box, Capsule };
ENUM_NAMES(ObstacleShape, Box, Capsule)

// Makes walkers go round its node for as long as it is active. It stands upright, follows the node and its
// own fields late in each frame, and counts in the node's units. Unless a template gives it a size, it fits
// itself to the mesh that the node shows when it is added, or is one unit across.
class NavObstacle : public SpaceComponent {
 public:
  ObstacleShape shape = ObstacleShape::Box;
  Vec3 centre{0}, size{0};  // of the size, a capsule heeds only the height
  float radius = 0;         // of a capsule; by default half of the longer side
  bool isFixed = false;     // nothing of it changes while it is active, so that no frame has to look
  FIELDS(shape, centre, size, radius, isFixed)

 private:
  void OnCreate() override;
  void OnEnable() override;
  void OnLateFrame() override;
  void OnDisable() override;

  void Carve();
  Obstacle InWorld() const;

  // All that it is worked out from.
  struct Form {
    Mat4 place{1};
    Vec3 centre{0}, size{0};
    float radius = 0;
    ObstacleShape shape = ObstacleShape::Box;
    friend bool operator==(const Form&, const Form&) = default;
  };

  std::optional<NavMesh::ObstacleId> id_;
  Form carved_;
};

}  // namespace Engine
