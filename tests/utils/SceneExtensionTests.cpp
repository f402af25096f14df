/*
 * Checks the helpers that fit a camera view around points or boxes, switch lists of components,
 * pick random elements and destroy nodes after a delay. The camera cases compare numbers only,
 * while the others build nodes in a test world.
 */
#include "support/TestWorld.h"
#include "utils/BehaviourExtensions.h"
#include "utils/CameraExtensions.h"
#include "utils/CollectionExtensions.h"

using namespace Engine;
using namespace Zelbrook::Utils;

// The view has 200 x 100 pixels and shows a height of 10 units.
TEST(CameraExtensionsTest, TheViewGrowsUntilEverythingFits) {
  const Rect view{0, 0, 200, 100};
  const struct {
    const char* name;
    std::vector<Vec2> points;
    // One pixel is 0.1 units, and the size is half the visible height. "tall" spans 200 pixels or
    // 20 units, which gives 10, and 11 with the radius. "wide" has a half width of 20 units, which
    // is divided by the aspect of 2: 10, or 21 / 2 = 10.5 with the radius.
    float box, withRadiusOne;
  } cases[] = {
      {"as the view", {{0, 0}, {200, 100}}, 5, 6}, {"tall", {{10, 0}, {20, 200}}, 10, 11},
      {"wide", {{0, 10}, {400, 20}}, 10, 10.5f},   {"flat", {{0, 50}, {400, 50}}, 10, 10.5f},
      {"in one place", {{7, 7}, {7, 7}}, 0, 1},
  };
  for (const auto& [name, points, box, withRadiusOne] : cases) {
    EXPECT_FLOAT_EQ(CameraExtensions::BoundsToOrthographicSize(5, view, points), box) << name;
    EXPECT_FLOAT_EQ(CameraExtensions::PointCollectionToOrthographicSize(5, view.Size(), points, 1),
                    withRadiusOne)
        << name;
  }
  EXPECT_EQ(CameraExtensions::PointCollectionToOrthographicSize(3, view.Size(), {}, 1), 0);
  // A single point gives 5 whatever the current size, unlike two equal points, which give just the
  // radius.
  EXPECT_EQ(CameraExtensions::PointCollectionToOrthographicSize(3, view.Size(), std::vector{Vec2(1)}, 1), 5);
}

TEST(CameraExtensionsTest, TheViewSizeDependsOnTheDirectionOfTheCamera) {
  TestWorld stage;
  auto& camera = stage.world.Scene().AddChild<SpaceNode>("Camera").Add<Camera>();
  // Turned by 90 degrees, the camera looks along x, so depth on that axis must not matter. The
  // points below span 6 units in y: half of that plus the radius 1 gives 4.
  camera.Self().SetLocalRotation(FromYaw(90));
  EXPECT_NEAR(CameraExtensions::BoundsToOrthographicSize(camera, Box::Around({9, 9, 9}, {50, 2, 12})), 3,
              1e-4);
  Vec3 centre;
  const std::vector<Vec3> points{{7, 0, 2}, {30, 6, 4}};
  EXPECT_NEAR(CameraExtensions::PointCollectionToOrthographicSize(camera, points, centre, 1), 4, 1e-4);
  EXPECT_NEAR(glm::distance(centre, Vec3(0, 3, 3)), 0, 1e-4);
}

TEST(CollectionExtensionsTest, ListsCanBeSwitchedTogetherAndNullsAreSkipped) {
  TestWorld stage;
  Node &first = stage.Canvas().AddChild("a"), &second = stage.Canvas().AddChild("b");
  const std::vector<Ref<Component>> components{first.Add<Component>(), second.Add<Component>(), nullptr};
  AllSetEnabled(components, false);
  EXPECT_FALSE(components[1]->IsEnabled());
  AllSetActive(components, false);
  EXPECT_FALSE(second.IsActive());
  AllSetActive(std::vector{&first}, true);
  EXPECT_TRUE(first.IsActive());

  std::set<std::string> chosen;
  const std::vector<std::string> names{"a", "b", "c"};
  // With 200 draws from three names, the chance of missing one is negligible.
  for (int i = 0; i < 200; ++i) chosen.insert(RandomElement(names));
  EXPECT_EQ(chosen.size(), names.size());
  EXPECT_THROW(RandomIndex(0), std::out_of_range);
}

TEST(BehaviourExtensionsTest, NodesAreDestroyedAfterADelay) {
  TestWorld stage;
  const Ref<Node> node = stage.Canvas().AddChild("a");
  const Ref<Component> keeper = node->Add<Component>(), goner = node->Add<Component>();
  DestroyObjectInSeconds(keeper.Get(), 0.3);
  DestroyBehaviourInSeconds(goner.Get(), 0.1);
  EXPECT_FALSE(DestroyObjectInSeconds(nullptr, 1).IsRunning());
  // After 0.2 seconds only the component is gone. At 0.3 the whole node follows, because the other
  // call destroys the node of its component.
  stage.Step(0.1, 2);
  EXPECT_FALSE(goner);
  EXPECT_TRUE(keeper);
  stage.Step(0.1, 2);
  EXPECT_FALSE(node);
}
