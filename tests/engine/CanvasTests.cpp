/*
 * Builds small trees of rectangles on a simulated screen and checks where they end up, which one
 * gets a touch and how many draw calls they need. Touches and wheel turns go into Input, and their
 * effects on listeners and pointers are checked after a step, while layout results such as
 * ScreenRect are read right after a change. The expected rectangles follow from a screen of 1000 x
 * 500.
 */
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Canvases.h"
#include "engine/canvas/Image.h"
#include "engine/input/Input.h"
#include "support/TestWorld.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

struct CanvasTest : testing::Test {
  TestWorld stage;

  // The position marks the middle of the image, measured from the parent's corner: an image at
  // {150, 100} with size {100, 100} spans x from 100 to 200.
  RectNode& AddImage(RectNode& parent, Vec2 position, Vec2 size) {
    auto& node = static_cast<RectNode&>(parent.AddChild("image"));
    node.SetAnchor({0, 0});
    node.SetPosition(position);
    node.SetSize(size);
    node.Add<Image>();
    return node;
  }
  size_t DrawCallCount() {
    // The step comes first so that the draw list includes the images added since the last one.
    stage.Step();
    return stage.world.Get<Canvases>().GetDrawList().Calls().size();
  }
};

class Tapped : public Component, public PressListener, public DragListener {
 public:
  Notes notes;

 private:
  void OnPress(const Pointer&) override { notes.push_back("press"); }
  void OnRelease(const Pointer&) override { notes.push_back("release"); }
  void OnTap(const Pointer&) override { notes.push_back("tap"); }
  void OnDragBegin(const Pointer&) override { notes.push_back("drag"); }
  void OnDragEnd(const Pointer&) override { notes.push_back("drop"); }
};

}  // namespace

TEST_F(CanvasTest, RectanglesFollowTheirAnchorsPivotAndScale) {
  auto& panel =
      static_cast<RectNode&>(stage.Make(R"({"rect": {"anchor": [0, 0, 1, 0.5], "inset": [10, 0, 20, 0]}})"));
  // The width is 1000 - 10 - 20 = 970, and the height is half of 500.
  EXPECT_EQ(panel.ScreenRect(), (Rect{10, 0, 970, 250}));

  auto& child = static_cast<RectNode&>(panel.AddChild("child"));
  child.SetAnchor({1, 1});
  child.SetPivot({1, 1});
  child.SetSize({100, 50});
  child.SetScale(2);
  // Pivot and anchor meet at the panel's far corner, (980, 250). The scaled size is 200 x 100, so
  // the rectangle starts at (780, 150).
  EXPECT_EQ(child.ScreenRect(), (Rect{780, 150, 200, 100}));

  child.SetPivot({0, 0.5f});
  child.SetTurn(90);
  child.SetScreenPosition({300, 100});
  // The quarter turn makes the rectangle 100 wide, with the pivot in the middle of that width: 300
  // - 50 = 250.
  EXPECT_NEAR(child.ScreenRect().x, 250, 1e-3);

  const Rect before = child.ScreenRect();
  child.SetParentKeepingPlace(stage.Canvas());
  EXPECT_NEAR(child.ScreenRect().x, before.x, 1e-3);
  EXPECT_NEAR(child.ScreenRect().height, before.height, 1e-3);
}

TEST_F(CanvasTest, AReferenceSizeScalesTheWholeScreen) {
  auto& root = stage.world.Scene().AddChild<RectNode>("root");
  auto& canvas = root.Add<Canvas>();
  canvas.referenceSize = {2000, 1000};
  stage.world.Get<Canvases>().SetScreenSize({500, 250});
  // Size stays in reference units, while ScreenRect applies the factor 500 / 2000 = 0.25.
  EXPECT_EQ(root.Size(), Vec2(2000, 1000));
  EXPECT_EQ(root.ScreenRect(), (Rect{0, 0, 500, 250}));
}

TEST_F(CanvasTest, TapsGoToTheTopmostListenerAndADragCancelsThem) {
  auto& back = AddImage(stage.Canvas(), {100, 100}, {100, 100}).Add<Tapped>();
  auto& front = AddImage(stage.Canvas(), {150, 100}, {100, 100}).Add<Tapped>();
  // x = 140 lies in both images, 50 to 150 and 100 to 200, and the later sibling is on top.
  stage.Tap({140, 100});
  EXPECT_THAT(front.notes, ElementsAre("press", "release", "tap"));
  EXPECT_TRUE(back.notes.empty());

  front.notes.clear();
  stage.world.Get<Input>().Press({140, 100});
  stage.world.Get<Input>().Move({190, 100});
  stage.world.Get<Input>().Release({190, 100});
  stage.Step();
  // The start of the drag ends the press, so release comes before drag, and no tap follows.
  EXPECT_THAT(front.notes, ElementsAre("press", "release", "drag", "drop"));

  static_cast<RectNode&>(front.Self()).SetInteractable(false);
  stage.Tap({140, 100});
  EXPECT_TRUE(back.notes.empty()) << "a disabled button still blocks taps";
}

TEST_F(CanvasTest, CanvasesAreDrawnAndTouchedInTheirOwnOrder) {
  auto& first = AddImage(stage.Canvas(), {100, 100}, {100, 100});
  auto& second = AddImage(stage.Canvas(), {100, 100}, {100, 100});
  EXPECT_EQ(stage.world.Get<Canvases>().TopmostAt({100, 100}), &second);
  auto& raised = first.Add<Canvas>();
  // This order lifts first over its later sibling. Once its canvas takes no touches or is hidden,
  // second is found again.
  raised.SetOrder(5);
  EXPECT_EQ(stage.world.Get<Canvases>().TopmostAt({100, 100}), &first);
  raised.SetReceivesTouches(false);
  EXPECT_EQ(stage.world.Get<Canvases>().TopmostAt({100, 100}), &second);
  raised.SetReceivesTouches(true);
  raised.SetShown(false);
  EXPECT_EQ(stage.world.Get<Canvases>().TopmostAt({100, 100}), &second);
}

TEST_F(CanvasTest, GraphicsWithTheSameMaterialShareADrawCall) {
  const auto other = SpriteFromTexture(std::make_shared<Texture>(Picture(4, 4)));
  const auto addPair = [&](float x) {
    AddImage(stage.Canvas(), {x, 100}, {50, 50});
    AddImage(stage.Canvas(), {x, 100}, {40, 40}).Get<Image>()->SetSprite(other);
  };
  // The pairs are far apart, so their images can be grouped by material without changing what
  // covers what. The image added later lies over one with the other material, so it can't join the
  // first group and needs a third call.
  addPair(100);
  addPair(400);
  addPair(700);
  EXPECT_EQ(DrawCallCount(), 2u);
  AddImage(stage.Canvas(), {100, 100}, {30, 30});
  EXPECT_EQ(DrawCallCount(), 3u);
}

TEST_F(CanvasTest, ANewParentKeepsPositionSizeAndRotationOnTheScreen) {
  auto& oldParent = AddImage(stage.Canvas(), {300, 200}, {200, 100});
  oldParent.SetTurn(90);
  oldParent.SetScale(2);
  auto& child = AddImage(oldParent, {50, 20}, {40, 20});
  child.SetExtraScale(1.5f);  // temporary effects, such as the press of a button, use this additional scale
  auto& newParent = AddImage(stage.Canvas(), {600, 100}, {50, 50});
  newParent.SetTurn(30);

  const Affine before = child.ToScreen();
  child.SetParentKeepingPlace(newParent);
  const Affine& after = child.ToScreen();
  EXPECT_LT(glm::distance(after.offset, before.offset), 0.01f);
  EXPECT_LT(glm::distance(after.xAxis, before.xAxis), 0.001f);
  EXPECT_LT(glm::distance(after.yAxis, before.yAxis), 0.001f);
}

TEST_F(CanvasTest, TheFirstTouchBecomesThePrimaryPointer) {
  Input& input = stage.world.Get<Input>();
  input.Move({10, 10});  // a mouse that moves but isn't pressed
  // The touch with id 7 must take over from the mouse, although the mouse reported a position
  // first.
  input.Press({200, 100}, 7);
  stage.Step();
  EXPECT_TRUE(input.Primary().wentDown);
  EXPECT_EQ(input.Primary().position, Vec2(200, 100));
  input.Release({210, 100}, 7);
  stage.Step();
  EXPECT_TRUE(input.Primary().wentUp);
  stage.Step();
  EXPECT_FALSE(input.Primary().wentUp);
  EXPECT_FALSE(input.Primary().isDown);
}

TEST_F(CanvasTest, AFailingWheelHandlerIsReported) {
  struct Broken : Component, WheelListener {
    void OnWheel(float, const Pointer&) override { throw std::runtime_error("broken"); }
  };
  AddImage(stage.Canvas(), {100, 100}, {100, 100}).Add<Broken>();
  // The move puts the pointer over the image, as Wheel takes no position of its own.
  stage.world.Get<Input>().Move({100, 100});
  stage.world.Get<Input>().Wheel(1);
  EXPECT_NO_THROW(stage.Step());
  EXPECT_THAT(stage.reports, ElementsAre("A touch could not be handled: broken"));
}
