/*
 * Checks path finding on a floor of 20 by 20 units to which tests add walls, stairs and obstacles.
 * Boxes go into a GroundPlan, a Ground is made from it, and the NavMesh then answers questions
 * about nearest points and paths. Obstacles can come and go later without new ground. Walkable
 * areas end about 0.25 before an edge or obstacle, which explains many of the expected numbers.
 */
#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/Simplify.h"
#include "engine/space/MeshRenderer.h"
#include "support/TestWorld.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

Mat4 Block(Vec3 least, Vec3 most) {
  // Turns two corners into a centre and a scale for the cube. The floor of Hall gets the centre
  // (0, -0.5, 0) and the size (20, 1, 20), so its top lies at height 0.
  return MakeTransform((least + most) / 2.f, kNoRotation, most - least);
}

// A square floor whose coordinates go from -10 to 10.
GroundPlan Hall() {
  GroundPlan plan;
  plan.AddFloor(MeshShape::Cube(), Block({-10, -1, -10}, {10, 0, 10}));
  return plan;
}

float LengthOf(const std::vector<Vec3>& path) {
  float length = 0;
  // Starts at the second point, so an empty path or a single point has length 0.
  for (size_t i = 1; i < path.size(); ++i) length += glm::distance(path[i - 1], path[i]);
  return length;
}

}  // namespace

TEST(NavMesh, FindsTheNearestWalkablePointWithinADistance) {
  NavMesh mesh;
  EXPECT_FALSE(mesh.NearestPoint({0, 0, 0}, 10));
  mesh.SetGround(Ground(Hall()));
  EXPECT_EQ(mesh.NearestPoint({3, 5, -4}, 10), Vec3(3, 0, -4));
  // The nearest walkable point is about 1.75 away sideways and 1.5 in height. Each is less than 2,
  // but together they make 2.3.
  EXPECT_FALSE(mesh.NearestPoint({11.5, 1.5, 0}, 2));
  EXPECT_NEAR(mesh.NearestPoint({11, 0, 0}, 2)->x, 9.75, 0.13);
  // With no width of its own, the obstacle is a circle of radius 1; with the margin, the nearest
  // free point is 1.25 away.
  mesh.AddObstacle({.centre = {3, 1, -4}, .size = {0, 2, 0}, .radius = 1});
  EXPECT_NEAR(glm::distance(*mesh.NearestPoint({3, 0, -4}, 2), Vec3(3, 0, -4)), 1.25, 0.2);
}

TEST(NavMesh, PathsAreStraightUnlessAnObstacleIsInTheWay) {
  NavMesh mesh;
  mesh.SetGround(Ground(Hall()));
  for (float x = -9; x < 9; x += 1.7f)
    EXPECT_THAT(mesh.FindPath({x, 0, -9}, {7, 0, 8}), ElementsAre(Vec3(x, 0, -9), Vec3(7, 0, 8)));
  EXPECT_TRUE(mesh.FindPath({0, 0, 0}, {30, 0, 0}).empty());

  // The straight way is 8 long. Going round a wall that reaches 3 to each side takes about 10.5,
  // and the third wall hangs high enough to walk below. The last one divides the hall, so the path
  // stops in front of it: 4 - 0.1 - 0.25 = 3.65.
  const std::pair<Obstacle, float> lengths[] = {
      {{.centre = {0, 0.5, 0}, .size = {0.2, 1, 6}}, 10.5},
      {{.centre = {0, 0.5, 0}, .size = {6, 1, 0.2}, .yaw = 90}, 10.5},
      {{.centre = {0, 2.5, 0}, .size = {0.2, 1, 6}}, 8},
      {{.centre = {0, 0.5, 0}, .size = {0.2, 1, 40}}, 3.65}};
  for (const auto& [obstacle, length] : lengths) {
    const auto id = mesh.AddObstacle(obstacle);
    EXPECT_NEAR(LengthOf(mesh.FindPath({-4, 0, 0}, {4, 0, 0})), length, 0.3);
    mesh.RemoveObstacle(id);
  }
}

TEST(NavMesh, PathsLeadThroughDoorsAndUpStairs) {
  GroundPlan plan = Hall();
  // This wall is just 0.35 high but must still block the way, while the steps of 0.25 below can be
  // climbed. The door is the gap from 2.5 to 3.5, with a beam above it.
  plan.AddWall(MeshShape::Cube(), Block({-10, 0, -5.1}, {2.5, 0.35, -4.9}));
  plan.AddWall(MeshShape::Cube(), Block({3.5, 0, -5.1}, {10, 3, -4.9}));
  plan.AddWall(MeshShape::Cube(), Block({2.5, 2, -5.1}, {3.5, 3, -4.9}));
  for (float step = 1; step <= 10; ++step)
    plan.AddFloor(MeshShape::Cube(), Block({step * 0.4f, 0, 3}, {4.4, step * 0.25f, 5}));
  plan.AddFloor(MeshShape::Cube(), Block({4.4, 2.4, -2}, {9, 2.5, 5}));
  NavMesh mesh;
  mesh.SetGround(Ground(plan));

  const std::vector<Vec3> path = mesh.FindPath({-3, 0, -8}, {7, 2.5, 0});
  ASSERT_GT(path.size(), 3);
  EXPECT_LT(glm::distance(path[1], Vec3(3, 0, -5)), 0.7);
  EXPECT_LT(glm::distance(path.back(), Vec3(7, 2.5, 0)), 1e-3);
  // The target is right above the start, so the path has to go back to the foot of the stairs, up,
  // and across the balcony.
  EXPECT_NEAR(LengthOf(mesh.FindPath({7, 0, 0}, {7, 2.5, 0})), 18, 2) << "the path starts below the balcony";
  for (float step = 1; step <= 10; ++step)
    EXPECT_NEAR(mesh.NearestPoint({step * 0.4f + 0.2f, step * 0.25f, 4}, 2)->y, step * 0.25f, 1e-3);
}

TEST(NavObstacle, AnActiveObstacleBlocksTheAreaOfItsMesh) {
  TestWorld stage;
  auto& navigation = stage.world.Get<Navigation>();
  const auto isFree = [&](float x, float z) {
    // The step lets the navigation take over changes to the node. The tiny distance then makes the
    // answer count for this point alone.
    stage.Step();
    return navigation.NearestPoint({x, 0, z}, 0.01f).has_value();
  };
  auto& bench = stage.world.Scene().AddChild<SpaceNode>("bench");
  bench.SetLocalScale({4, 1, 1});
  bench.Add<MeshRenderer>().mesh = Mesh::Basic("cube");
  auto& obstacle = bench.Add<NavObstacle>();
  stage.Step();
  navigation.SetGround(Ground(Hall()));
  EXPECT_TRUE(!isFree(1.8f, 0) && isFree(0, 1.8f));
  // The bench reaches 2 along its length and 0.5 across. The point (1.3, -1.3) is 1.84 from the
  // centre, so it is covered when it lies along the turned bench and free when it lies across.
  bench.SetLocalRotation(FromYaw(45));
  EXPECT_TRUE(!isFree(1.3f, -1.3f) && isFree(1.3f, 1.3f));
  // A capsule is round, so it reaches 1.84 across the bench as well.
  obstacle.shape = ObstacleShape::Capsule;
  EXPECT_FALSE(isFree(1.3f, 1.3f));
  for (const bool isFixed : {false, true}) {
    obstacle.isFixed = isFixed;
    EXPECT_FALSE(isFree(0, 0));
    bench.SetActive(false);
    EXPECT_TRUE(isFree(0, 0));
    bench.SetActive(true);
    EXPECT_FALSE(isFree(0, 0));
  }
  bench.Destroy();
  stage.Step();
  EXPECT_TRUE(isFree(0, 0));
}

TEST(SimplifyLine, KeepsTheEndPointsAndCorners) {
  // The second point is 0.05 off the line, within the tolerance of 0.1, and the fourth lies
  // exactly between its neighbours. The line also ends where it starts, so its two end points
  // alone give no direction.
  const std::vector<Vec3> line{{0, 0, 0}, {1, 0.05, 0}, {2, 0, 0}, {2, 0, 1}, {2, 0, 2}, {0, 0, 0}};
  EXPECT_THAT(SimplifyLine(line, 0.1f), ElementsAre(line[0], line[2], line[4], line[5]));
  // A single point is both start and end but must appear once.
  EXPECT_THAT(SimplifyLine(std::span(line).first(1), 0.1f), ElementsAre(line[0]));
}
