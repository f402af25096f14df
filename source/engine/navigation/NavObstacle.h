#pragma once

#include "engine/navigation/NavMesh.h"
#include "engine/space/SpaceNode.h"

namespace Engine {

enum class ObstacleShape { Box, Capsule };
ENUM_NAMES(ObstacleShape, Box, Capsule)

// An obstacle around which characters walk, as long as this component is active. It is always upright. Its
// position and size are in the node's local units. If the node or the fields change, the obstacle follows at
// the end of the frame. If the template doesn't set a size, the obstacle is as large as the mesh of its node.
// Without a mesh, it is one unit wide, high and deep.
class NavObstacle : public SpaceComponent {
 public:
  ObstacleShape shape = ObstacleShape::Box;
  Vec3 centre{0}, size{0};
  // The radius of a capsule, whose height is size.y. The default is half of size.x or of size.z, whichever is
  // larger.
  float radius = 0;
  // True if the obstacle doesn't change while it is active; it is then not checked in each frame.
  bool isFixed = false;
  FIELDS(shape, centre, size, radius, isFixed)

 private:
  void OnCreate() override;
  void OnEnable() override;
  void OnLateFrame() override;
  void OnDisable() override;

  void UpdateObstacle();
  Obstacle ToWorldObstacle() const;

  // All values that determine the obstacle. They are compared to notice changes.
  struct Settings {
    Mat4 toWorld{1};
    Vec3 centre{0}, size{0};
    float radius = 0;
    ObstacleShape shape = ObstacleShape::Box;
    friend bool operator==(const Settings&, const Settings&) = default;
  };

  std::optional<NavMesh::ObstacleId> id_;
  Settings current_;
};

}  // namespace Engine
