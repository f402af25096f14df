/*
 * Tests three interface components on nodes built in code: one that picks a part of a texture, one
 * that sorts a canvas into a layer, and one that starts an animation after a delay. The last two
 * depend on time, so their tests count frames of 0.1 seconds.
 */
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "support/TestWorld.h"
#include "ui/UvRawImage.h"
#include "ui/VtUserInterface.h"
#include "ui/spare/SetVtuiLayer.h"
#include "ui/spare/UiAnimationDirector.h"

using namespace Engine;
using namespace Zelbrook::Vtui;
using testing::ElementsAre;
using Zelbrook::Utils::UvRawImage;

TEST(ToolTest, AnImageShowsAnyPartOfItsTexture) {
  TestWorld stage;
  auto& image = stage.Canvas().AddChild("image").Add<UvRawImage>();
  image.UpdateUvs(false, 0.5f, 0.25f, 0, 0);  // shows the top left part of the texture
  // Half the width gives x from 0 to 0.5, and a quarter of the height, measured from the top,
  // gives y from 1 - 0.25 = 0.75 to 1. The corners start at the bottom left.
  EXPECT_THAT(image.Uvs(), ElementsAre(Vec2(0, 0.75f), Vec2(0, 1), Vec2(0.5f, 1), Vec2(0.5f, 0.75f)));
  image.UpdateUvs(true, 0.5f, 0.25f, 0.5f, 0);
  // With the flag set, the corners start at the top left, which turns the picture by a quarter.
  EXPECT_THAT(image.Uvs(), ElementsAre(Vec2(0.5f, 1), Vec2(1, 1), Vec2(1, 0.75f), Vec2(0.5f, 0.75f)));
  image.ResetUvs();
  EXPECT_THAT(image.Uvs(), ElementsAre(Vec2(0, 0), Vec2(0, 1), Vec2(1, 1), Vec2(1, 0)));
}

TEST(ToolTest, ACanvasIsSortedIntoItsLayer) {
  TestWorld stage;
  const auto layer = std::make_shared<UiLayer>("hud");
  Node& node = stage.Canvas().AddChild("badge");
  auto& canvas = node.Add<Canvas>();
  auto& setter = node.Add<SetVtuiLayer>();
  setter.VtUiLayer = layer;
  setter.SortModifier = 7;
  // No user interface exists yet, so the setter has to leave the canvas alone even after 2.5
  // seconds.
  stage.Step(0.1, 25);
  EXPECT_FALSE(canvas.sortsItself);

  Node& root = stage.world.Scene().AddChild<RectNode>("Root");
  root.Add<Canvas>();
  auto& ui = root.Add<VtUserInterface>();
  ui.LayerOrder = {layer};
  ui.GlobalSortModifier = 100;
  ui.EnsureElementsAreRegistered();
  stage.Step(0.1, 20);
  // 100 from the interface plus 7 from the setter; the sole layer adds nothing. The setter then
  // switches itself off.
  EXPECT_EQ(canvas.order, 107);
  EXPECT_FALSE(setter.IsEnabled());
}

TEST(ToolTest, AnAnimationDirectorDisablesComponentsUntilItPlays) {
  TestWorld stage;
  auto fade = std::make_shared<UiAnimation>();
  fade->CanvasGroupFade = true;
  fade->EndAlpha = 1;
  fade->Duration = 0.2f;
  auto& card = stage.Canvas().AddChild<RectNode>("card");
  auto& picture = card.Add<Image>();
  Node& node = stage.Canvas().AddChild("director");
  // Keeps the director inactive until all its fields are set, because PlayOnEnable takes effect on
  // activation.
  node.SetActive(false);
  auto& director = node.Add<UiAnimationDirector>();
  director.Target = card;
  director.Animation = fade;
  director.Delay = 0.3;
  director.PlayOnEnable = true;
  director.DisableUntilPlay = {Ref<Component>(picture)};
  node.SetActive(true);
  EXPECT_EQ(card.Opacity(), 0);
  // Three frames make up the delay of 0.3 seconds. The fourth starts the fade at opacity 0, and
  // two more complete its 0.2 seconds.
  stage.Step(0.1, 3);
  EXPECT_FALSE(picture.IsEnabled());
  stage.Step(0.1, 1);
  EXPECT_TRUE(picture.IsEnabled());
  EXPECT_EQ(card.Opacity(), 0);
  stage.Step(0.1, 2);
  EXPECT_EQ(card.Opacity(), 1);
}
