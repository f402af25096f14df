/*
 * Runs three small scene components in a TestWorld, with simulated taps and frames. Components are
 * built by hand, their fields filled, and time is advanced with Step before the results are read.
 */
#include "engine/canvas/Image.h"
#include "hidden-object/level/scene/SceneImgItem.h"
#include "hidden-object/level/spare/ClickDetector.h"
#include "hidden-object/level/spare/CobwebOld.h"
#include "support/TestWorld.h"

using namespace Engine;
using namespace HiddenObject;

TEST(CobwebOld, ATapRemovesTheCobweb) {
  TestWorld stage;
  auto& node = stage.Canvas().AddChild<RectNode>("Cobweb");
  const Ref<CobwebOld> cobweb = node.Add<CobwebOld>();
  for (int i = 0; i < 3; ++i) cobweb->webs.emplace_back(node.AddChild("Web").Add<Image>());
  cobweb->btn = node.Add<Button>();
  cobweb->webRT = node;
  std::vector<Vec2> wiped;
  cobweb->onItemClicked = [&](Vec2 place) { wiped.push_back(place); };
  stage.Step();
  // Three webs were added, but just one of them remains active after the first frame.
  EXPECT_EQ(std::ranges::count_if(node.Children(), &Node::IsActive), 1);
  stage.Tap({510, 260});
  stage.Step(0.1, 11);
  // The callback gets the centre of the cobweb, not the tapped point (510, 260). By now the
  // component is gone, which clears the reference.
  EXPECT_THAT(wiped, testing::ElementsAre(Vec2(500, 250)));
  EXPECT_FALSE(cobweb);
}

TEST(SceneImgItem, AGhostFadesInAndOutUntilItIsFound) {
  TestWorld stage;
  auto& ghost = stage.Canvas().AddChild("Ghost").Add<SceneImgItem>();
  ghost.Show({.type = "ghost"}, {});
  // Each round of 35 steps of 0.1 ends at the opposite extreme of the fade.
  for (const float opacity : {0.1f, 1.f, 0.1f}) {
    stage.Step(0.1, 35);
    EXPECT_NEAR(ghost.Self().TotalOpacity(), opacity, 0.01f);
  }
  ghost.DisableClick();
  stage.Step();
  EXPECT_EQ(ghost.Self().TotalOpacity(), 1);
}

TEST(ClickDetector, LogsTheItemsWhoseEnlargedAreasWereTapped) {
  TestWorld stage;
  auto& scene = stage.Canvas().AddChild<RectNode>("Scene");
  scene.FillParent();
  scene.Add<Image>();
  scene.AddChild("Pen").Add<SceneImgItem>().Show(
      {.name = "pen", .x = 100, .y = 100, .width = 40, .height = 120}, {});
  auto& detector = scene.Add<ClickDetector>();
  detector.bgImage = scene;
  detector.initialise();

  Notes lines;
  // The sink refers to the local `lines`, so the previous one must be put back before the test
  // ends.
  const ReportSink before = SetReportSink([&](Severity, const std::string& line) { lines.push_back(line); });
  // Item positions and screen positions count y in opposite directions, hence 500 minus y on a
  // screen 500 high.
  stage.Tap({165, 500 - 160});
  stage.Tap({120, 500 - 105});
  SetReportSink(before);
  EXPECT_EQ(std::ranges::count(lines, "Clicked on pen"), 1);
  // Two other lines come first, and just one of the two taps counts as a click on the pen.
  EXPECT_EQ(lines[2], "Clicked on pen");
}
