/*
 * Checks zooming of a scene picture by buttons and by pinching. The fixture builds a view with a
 * MultiTouchScrollRect, a picture and two buttons, then hands them to SceneZoomView. The tests
 * send taps or finger movements through the TestWorld, advance frames and compare the picture's
 * place on the screen.
 */
#include "engine/canvas/Image.h"
#include "hidden-object/level/scene/SceneZoomView.h"
#include "support/TestWorld.h"

using namespace Engine;
using namespace HiddenObject;

namespace {

// A picture that is twice as wide and high as the screen, so it fills the screen at a scale of 0.5. There are
// two zoom buttons on the left.
class ZoomView : public testing::Test {
 protected:
  ZoomView() {
    auto& view = stage.Canvas().AddChild<RectNode>("View");
    view.FillParent();
    auto& picture = view.AddChild<RectNode>("Picture");
    const Vec2 twiceTheScreenSize(2000, 1000);
    picture.SetSize(twiceTheScreenSize);
    picture.Add<Image>();
    auto& pan = view.Add<MultiTouchScrollRect>();
    pan.content = picture;
    pan.horizontal = true;
    zoom = view.Add<SceneZoomView>();
    zoom->zoomIn = AddButton({0, 0, 50, 50});
    zoom->zoomOut = AddButton({0, 50, 50, 50});
    constexpr float kScaleThatFillsScreen = 0.5f;
    // Comes after the content and the buttons have been assigned.
    zoom->Setup(kScaleThatFillsScreen);
    stage.Step();
  }

  Button& AddButton(const Rect& place) {
    auto& node = stage.Canvas().AddChild<RectNode>("Button");
    node.SetRect(place);
    node.Add<Image>();
    return node.Add<Button>();
  }

  // Declared before `zoom`, so the reference is destroyed before the world it points into.
  TestWorld stage;
  Ref<SceneZoomView> zoom;
};

}  // namespace

TEST_F(ZoomView, ButtonsZoomByChangingTheScaleOrTheSize) {
  // The point that stays in place while zooming, as a fraction of the view.
  zoom->zoomInPosition = zoom->zoomOutPosition = {0.25f, 1};
  for (const auto mode : {SceneZoomView::ZoomMode::Scale, SceneZoomView::ZoomMode::Size}) {
    zoom->zoomMode = mode;
    for (int tap = 0; tap < 2; ++tap) {
      stage.Tap({25, 25});
      stage.Step(0.1, 2);
    }
    // Two taps double the picture from 1000 x 500. The fixed point is x = 0.25 * 1000 = 250, so
    // the left edge is 250 - 0.25 * 2000 = -250, and y is 500 - 1000 = -500.
    EXPECT_EQ(zoom->Content().ScreenRect(), (Rect{-250, -500, 2000, 1000}));
    EXPECT_EQ(zoom->Content().Size().x, mode == SceneZoomView::ZoomMode::Size ? 4000 : 2000);
    // One tap more than was used for zooming in, so the last one must stop at the lower limit. It
    // also restores the start for the next mode.
    for (int tap = 0; tap < 3; ++tap) {
      stage.Tap({25, 75});
      stage.Step(0.1, 2);
    }
    EXPECT_EQ(zoom->Content().ScreenRect(), (Rect{0, 0, 1000, 500}));
  }
}

TEST_F(ZoomView, AnElasticZoomReturnsToItsLimit) {
  zoom->zoomType = SceneZoomView::ZoomType::Elastic;
  Input& input = stage.world.Get<Input>();
  input.Press({450, 250}, 1);
  input.Press({550, 250}, 2);
  // A frame must pass with both fingers down, so that the pinch starts from their distance of 100.
  stage.Step();
  input.Move({950, 250}, 2);
  stage.Step();
  // The fingers are now 500 apart, five times as far. Beyond the limit of 3 the zoom follows them
  // only partly, and it springs back after a release.
  EXPECT_NEAR(zoom->CurrentZoom(), 3.397f, 0.001f);
  input.Release({950, 250}, 2);
  stage.Step(0.1, 2);
  EXPECT_EQ(zoom->CurrentZoom(), 3);
}
