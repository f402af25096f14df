/*
 * Builds widgets from JSON definitions, operates them with simulated fingers or direct calls, and
 * compares rectangles, events and states with the expected ones. Events are written to one list in
 * the order in which they arrive, so a missing, repeated or misplaced event makes a comparison
 * fail. Time passes only in the steps that a test asks for, which makes drags, holds and motions
 * repeatable. Positions are measured from the lower left corner with y pointing up, so the top of
 * a list has the larger y.
 */
#include "engine/canvas/CanvasMotions.h"
#include "engine/canvas/DropDown.h"
#include "engine/canvas/LongPressButton.h"
#include "engine/canvas/ScrollView.h"
#include "engine/canvas/Slider.h"
#include "engine/canvas/Tabs.h"
#include "engine/files/Content.h"
#include "engine/input/Input.h"
#include "support/TestWorld.h"

using namespace Engine;
using testing::Contains;
using testing::ElementsAre;
using testing::Not;

namespace {

struct WidgetTest : testing::Test {
  TestWorld stage;
  Notes notes;

  template <class T>
  T& Make(const std::string& definition) {
    return *stage.Make(definition).Get<T>();
  }
  // Adds a line with the given name and the arguments of the event, each after a space, for
  // example "slider 10". An event without arguments gives only the name.
  template <class... Args>
  void Note(Object& owner, Event<Args...>& event, const std::string& what) {
    event.Subscribe(owner,
                    [this, what](Args... args) { notes.push_back((what + ... + fmt::format(" {}", args))); });
  }
  // Drags over several frames and stops before the release, so that the list doesn't continue to scroll.
  void Drag(Vec2 from, Vec2 to) {
    stage.world.Get<Input>().Press(from);
    stage.world.Get<Input>().Move(Mix(from, to, 0.5f));
    stage.Step(0.02);
    stage.world.Get<Input>().Move(to);
    stage.Step(0.02, 30);
  }
  // The two seconds after the release give a list time to spring back before its position is
  // checked.
  void Release(Vec2 at) {
    stage.world.Get<Input>().Release(at);
    stage.Step(0.02, 100);
  }
};

// Writes the lower left corner and then the size. The format drops trailing zeros and keeps six
// digits, so tiny rounding errors don't spoil a comparison of texts.
std::string RectText(const Rect& rect) {
  return fmt::format("{:g},{:g} {:g}x{:g}", rect.x, rect.y, rect.width, rect.height);
}

// A list with a height of 500 in a view with a height of 200. It contains only one row, at the top.
constexpr const char* kList = R"({
  "rect": {"anchor": [0, 0], "pivot": [0, 0], "size": [300, 200]},
  "components": [{"type": "Image"}, {"type": "ScrollView", "content": "Content"}],
  "children": [{"name": "Content", "rect": {"anchor": [0, 1, 1, 1], "pivot": [0, 1], "size": [0, 500]},
    "children": [{"name": "Row", "rect": {"anchor": [0, 1, 1, 1], "pivot": [0, 1], "size": [0, 50]},
      "components": [{"type": "Image"}, {"type": "Button"}]}]}]})";

}  // namespace

TEST_F(WidgetTest, LayoutsArrangeTheirActiveChildren) {
  struct Case {
    const char* layout;
    // In the fillsRoom case two cells of 150 with a gap of 20 fit into 400, and a third doesn't.
    // They grow to (400 - 20) / 2 = 190, and the two rows to (200 - 40) / 2 = 80. In the last case
    // three children share the width: (400 - 2 * 20) / 3 = 120.
    std::vector<const char*> places;
  };
  // The layout has 400 x 200 pixels. Its three visible children have the sizes 60 x 40, 100 x 20 and 60 x 40.
  // A fourth child is hidden, and the layout must ignore it.
  const std::vector<Case> cases{
      {R"("GridLayout", "cellSize": [100, 50], "spacing": [10, 20], "columns": 2)",
       {"0,150 100x50", "110,150 100x50", "0,80 100x50"}},
      {R"("GridLayout", "cellSize": [100, 50], "rows": 1, "margins": [7, 0, 0, 5])",
       {"7,145 100x50", "107,145 100x50", "207,145 100x50"}},
      {R"("GridLayout", "cellSize": [150, 50], "alignment": [0.5, 0.5])",
       {"50,100 150x50", "200,100 150x50", "50,50 150x50"}},
      {R"("GridLayout", "cellSize": [150, 50], "spacing": [20, 40], "fillsRoom": true)",
       {"0,120 190x80", "210,120 190x80", "0,0 190x80"}},
      {R"("LineLayout", "spacing": 10)", {"0,160 60x40", "70,180 100x20", "180,160 60x40"}},
      {R"("LineLayout", "vertical": true, "alignment": [1, 0], "margins": 5)",
       {"335,65 60x40", "295,45 100x20", "335,5 60x40"}},
      {R"("LineLayout", "sharesLength": true, "fillsWidth": true, "spacing": 20)",
       {"0,0 120x200", "140,0 120x200", "280,0 120x200"}},
  };
  for (const Case& expected : cases) {
    SCOPED_TRACE(expected.layout);
    // The text of a case follows "type": directly, so it must begin with the quoted name of the
    // layout, and its other fields come after that. Doubled braces stand for single ones in the
    // format string.
    Node& line = stage.Make(fmt::format(R"({{
      "rect": {{"anchor": [0, 0], "pivot": [0, 0], "size": [400, 200]}}, "components": [{{"type": {}}}],
      "children": [{{"rect": {{"size": [60, 40]}}}}, {{"rect": {{"size": [100, 20], "pivot": [0, 1]}}}},
                   {{"active": false}}, {{"rect": {{"size": [60, 40]}}}}]}})",
                                        expected.layout));
    std::vector<std::string> places;
    for (Node* child : line.Children()) {
      if (child->IsActive()) places.push_back(RectText(static_cast<RectNode*>(child)->ScreenRect()));
    }
    EXPECT_THAT(places, testing::ElementsAreArray(expected.places));
  }
}

TEST_F(WidgetTest, OuterLayoutsFollowTheSizeOfTheirContentAtOnce) {
  Node& outer = stage.Make(R"({
    "rect": {"anchor": [0, 0], "pivot": [0, 0], "size": [500, 100]}, "components": [{"type": "LineLayout"}],
    "children": [
      {"name": "Group", "components": [{"type": "LineLayout", "margins": 10}, {"type": "FitToContent"}],
       "children": [{"name": "Inner", "rect": {"size": [50, 50]}}]},
      {"name": "Next", "rect": {"size": [20, 20]}}]})");
  auto& next = static_cast<RectNode&>(*outer.Find("Next"));
  // No step comes between a change and the next check, so reading a rectangle must bring outdated
  // layouts up to date. Next starts where the group ends: 10 + 50 + 10 = 70, and 100 once the
  // inner node is 80 wide.
  EXPECT_EQ(RectText(next.ScreenRect()), "70,80 20x20");
  static_cast<RectNode&>(*outer.Find("Group/Inner")).SetSize({80, 30});
  EXPECT_EQ(RectText(next.ScreenRect()), "100,80 20x20");
  outer.Find("Group")->AddChild("More");
  EXPECT_EQ(RectText(next.ScreenRect()), "200,80 20x20");
  // A hidden group takes no room at all, so Next moves to the left edge.
  outer.Find("Group")->SetActive(false);
  EXPECT_EQ(RectText(next.ScreenRect()), "0,80 20x20");
}

TEST_F(WidgetTest, TheAspectRatioIsKeptAtAnyParentSize) {
  auto& parent = static_cast<RectNode&>(stage.Make(R"({
    "rect": {"anchor": [0, 0], "pivot": [0, 0], "size": [400, 100]}, "components": [],
    "children": [{"components": [{"type": "KeepAspect", "aspect": 2}]},
                 {"components": [{"type": "KeepAspect", "aspect": 2, "covers": true}]}]})"));
  const auto places = [&] {
    std::vector<std::string> texts;
    for (Node* child : parent.Children())
      texts.push_back(RectText(static_cast<RectNode*>(child)->ScreenRect()));
    return texts;
  };
  // The first child is the largest 2:1 rectangle inside the parent, and the second the smallest
  // that covers it. Both are centred, so the second sticks out by (200 - 100) / 2 = 50 at the
  // bottom and at the top.
  EXPECT_THAT(places(), ElementsAre("100,0 200x100", "0,-50 400x200"));
  parent.SetSize({100, 100});
  EXPECT_THAT(places(), ElementsAre("0,25 100x50", "-50,0 200x100"));
}

TEST_F(WidgetTest, AScrollViewTakesDragsAndLeavesTapsToItsButtons) {
  auto& view = Make<ScrollView>(kList);
  Note(view, view.Self().GetInChildren<Button>()->onClick, "click");
  stage.Tap({100, 175});
  EXPECT_THAT(notes, ElementsAre("click"));

  Drag({100, 175}, {100, 275});
  Release({100, 275});
  EXPECT_THAT(notes, ElementsAre("click"));
  // The top starts at 200 and the finger moves up by 100, but the distance that turns a press into
  // a drag is not passed on to the content. The release ends a drag, so the button reports no
  // second click.
  EXPECT_NEAR(view.ContentRect().Top(), 300 - stage.world.Get<Input>().dragThreshold, 0.1);
}

TEST_F(WidgetTest, TheMovementTypeDecidesHowFarContentCanBeDragged) {
  struct Case {
    ScrollView::Movement movement;
    float held, released;  // the top edge of the content during and after the drag; the view's height is 200
  };
  using enum ScrollView::Movement;
  // The content already stands at its upper limit and is pulled down by 100, of which the drag
  // threshold takes 12. Unrestricted content follows by the other 88 to 112 and stays there.
  // Elastic content gives way by only 39 and returns to 200 after the release.
  for (const Case& expected :
       {Case{Unrestricted, 112, 112}, Case{Clamped, 200, 200}, Case{Elastic, 161, 200}}) {
    SCOPED_TRACE(EnumText(expected.movement));
    auto& view = Make<ScrollView>(kList);
    view.movement = expected.movement;
    Drag({100, 150}, {100, 50});
    EXPECT_NEAR(view.ContentRect().Top(), expected.held, 0.1);
    Release({100, 50});
    EXPECT_NEAR(view.ContentRect().Top(), expected.released, 0.1);
    // Without this, the list of the next case would share its place with this one, and both could
    // receive the drag.
    view.Self().Destroy();
  }
}

TEST_F(WidgetTest, AListKeepsScrollingAfterAFlickUntilItsEnd) {
  auto& view = Make<ScrollView>(kList);
  stage.world.Get<Input>().Press({100, 20});
  // The finger is still moving shortly before the release, unlike in Drag, which rests first. Only
  // then does the list have speed left to scroll on.
  for (float y = 20; y < 120; y += 20) {
    stage.world.Get<Input>().Move({100, y});
    stage.Step(0.016);
  }
  stage.world.Get<Input>().Release({100, 100});
  stage.Step(0.016);
  const float atRelease = view.Progress().y;
  stage.Step(0.016, 10);
  EXPECT_LT(view.Progress().y, atRelease - 0.1f);
  stage.Step(0.016, 300);
  // Progress falls as the list scrolls down, and 0 is its end. The list must stop there and not
  // run past it.
  EXPECT_NEAR(view.Progress().y, 0, 1e-3);
}

TEST_F(WidgetTest, OnlyAShortPressOfALongPressButtonIsAClick) {
  auto& button = Make<LongPressButton>(R"({"rect": {"anchor": [0, 0], "position": [100, 100]},
    "components": [{"type": "Image"}, {"type": "LongPressButton", "holdSeconds": 0.5}]})");
  Note(button, button.onHoldBegin, "begin");
  Note(button, button.onHoldComplete, "complete");
  Note(button, button.onHoldCancel, "cancel");
  Note(button, button.onLetGo, "let go");
  Note(button, button.onClick, "click");
  const auto hold = [&](int frames) {
    notes.clear();
    stage.world.Get<Input>().Press({100, 100});
    stage.Step(0.1, frames);
    stage.world.Get<Input>().Release({100, 100});
    stage.Step();
  };
  // Three frames are 0.3 seconds and stay below the 0.5 of the button, so the press is cancelled
  // and counts as a click. Eight frames complete the hold, and then the release must not click as
  // well.
  hold(3);
  EXPECT_THAT(notes, ElementsAre("begin", "cancel", "click"));
  hold(8);
  EXPECT_THAT(notes, ElementsAre("begin", "complete", "let go"));
  // A second finger goes down first and stays until after the other one is released. If the button
  // went on counting after both were gone, the 0.8 seconds that follow would complete the hold.
  stage.world.Get<Input>().Press({100, 100}, 1);
  hold(3);
  stage.world.Get<Input>().Release({100, 100}, 1);
  stage.Step(0.1, 8);
  EXPECT_THAT(notes, Not(Contains("complete"))) << "no finger was down for long enough";
  notes.clear();
  stage.world.Get<Input>().Press({100, 100});
  stage.Step();
  // Disabling the button under a finger cancels the hold at once, and the later release is no
  // click.
  button.SetInteractable(false);
  stage.Step(0.1, 8);
  stage.world.Get<Input>().Release({100, 100});
  stage.Step();
  EXPECT_THAT(notes, ElementsAre("begin", "cancel"));
  button.SetInteractable(false);
  hold(8);
  EXPECT_THAT(notes, ElementsAre());
}

TEST_F(WidgetTest, SettingAValueWithoutEventRaisesNoEvent) {
  auto& slider = Make<Slider>(R"({"components": [{"type": "Slider", "max": 10, "wholeNumbers": true}]})");
  auto& light = Make<Switch>(R"({"components": [{"type": "Switch"}]})");
  Note(slider, slider.onChange, "slider");
  Note(light, light.onChange, "switch");
  slider.SetWithoutEvent(3);
  light.SetWithoutEvent(true);
  EXPECT_THAT(notes, ElementsAre());
  slider.SetValue(3.2f);  // rounded to 3, so no change is reported
  // The value is limited to the maximum of 10, and the event carries the limited value.
  slider.SetValue(20);
  // The switch was turned on without an event above, so this click turns it off.
  light.Click();
  EXPECT_THAT(notes, ElementsAre("slider 10", "switch false"));
}

TEST_F(WidgetTest, OneTabIsAlwaysOn) {
  auto& tabs = Make<Tabs>(R"({
    "components": [{"type": "Tabs", "tabs": ["A", "B"], "pages": ["PageA", "PageB"]}],
    "children": [{"name": "A", "components": [{"type": "Switch"}]}, {"name": "B", "components": [{"type": "Switch"}]},
                 {"name": "PageA"}, {"name": "PageB"}]})");
  Note(tabs, tabs.onChange, "tab");
  tabs.tabs[1]->Click();
  // A click on the tab that is already on must neither turn it off nor raise a second event.
  tabs.tabs[1]->Click();
  EXPECT_THAT(notes, ElementsAre("tab 1"));
  EXPECT_TRUE(tabs.tabs[1]->on && !tabs.tabs[0]->on);
  EXPECT_TRUE(tabs.pages[1]->IsActive() && !tabs.pages[0]->IsActive());
}

TEST_F(WidgetTest, NodeMotionsEndAtTheirTargets) {
  auto& node = static_cast<RectNode&>(stage.Make("{}"));
  MoveTo(node, {100, 0}, 1).Delay(0.1);
  // The node moves away during the delay, but the motion must still end at its own target.
  node.SetPosition({0, 50});
  stage.Step(0.1, 20);
  EXPECT_EQ(node.Position(), Vec2(100, 0));

  FadeTo(node, 1, 1).From(0);
  // The starting value applies at once, before the first step, so the node doesn't flash at its
  // old opacity.
  EXPECT_EQ(node.Opacity(), 0);

  // The shake has no strength in y, so y must stay exactly 0. It doesn't fade, so the node returns
  // to 100 only if the end of the motion puts it back.
  ShakePosition(node, 1, {.strength = {10, 0}, .fades = false});
  PunchScale(node, 0.5f, 1);
  stage.Step(0.05, 3);
  EXPECT_NE(node.Position().x, 100);
  EXPECT_EQ(node.Position().y, 0);
  EXPECT_NE(node.ExtraScale(), 1);
  stage.Step(0.1, 20);
  EXPECT_EQ(node.Position(), Vec2(100, 0));
  EXPECT_EQ(node.ExtraScale(), 1);

  // The path starts at the current position of (100, 0). Both halves are equally long, so after
  // 0.5 of 1 second the node is at the middle point with y at 100.
  AlongPath(node, {{200, 100}, {300, 0}}, 1).Eased(Ease::Linear);
  stage.Step(0.1, 5);
  EXPECT_NEAR(node.Position().y, 100, 1);
  stage.Step(0.1, 6);
  EXPECT_EQ(node.Position(), Vec2(300, 0));
}

TEST_F(WidgetTest, WidgetTemplatesLoadWithoutWarnings) {
  // The folder itself supplies the list, so a new template is covered without a change here.
  for (const std::string& file : ListContent("templates/widgets")) {
    Template::Load("widgets/" + std::filesystem::path(file).stem().string())->Copy(stage.Canvas());
  }
  stage.Step();
  // Keep only the reports about templates. The others can be about missing pictures, because the content
  // builder makes the pictures and may not have run.
  std::erase_if(stage.reports, [](const std::string& line) { return !line.starts_with("templates/"); });
  EXPECT_THAT(stage.reports, ElementsAre());
}

TEST_F(WidgetTest, ADropDownOpensAListAndTakesTheChoice) {
  auto& menu =
      Make<DropDown>(R"({"use": "widgets/drop-down", "rect": {"anchor": [0, 0], "position": [300, 400]}})");
  menu.SetOptions({{"One", 1}, {"Two", 2}, {"Three", 3}}, 2);
  Note(menu, menu.onChange, "chosen");
  stage.Tap({300, 400});
  stage.Step();
  const Rect second = static_cast<RectNode&>(*stage.Canvas().FindDeep("Content")->Children()[1]).ScreenRect();
  EXPECT_LT(second.Top(), 400) << "the list opens below the button, where there is more space";
  stage.Tap(second.Centre());
  // The event carries the index, which counts from zero, while the data of the same option is 2.
  EXPECT_THAT(notes, ElementsAre("chosen 1"));
  EXPECT_EQ(*menu.SelectedData<int>(), 2);
  EXPECT_EQ(stage.Canvas().FindDeep("ChoiceList"), nullptr);
}

TEST_F(WidgetTest, ALongListOfChoicesOpensAtTheSelectedOne) {
  auto& menu =
      Make<DropDown>(R"({"use": "widgets/drop-down", "rect": {"anchor": [0, 0], "position": [300, 400]}})");
  menu.SetOptions(std::vector<DropDown::Option>(40, {"One of many"}), 20);
  stage.Tap({300, 400});
  stage.Step();
  const Node& rows = *stage.Canvas().FindDeep("Content");
  const auto view = static_cast<RectNode&>(*rows.Parent()).ScreenRect();
  // All rows have the same text, so the selected one is found by its index. Its centre must lie
  // inside the visible part, which is the parent of the rows.
  EXPECT_TRUE(view.Contains(static_cast<RectNode&>(*rows.Children()[20]).ScreenRect().Centre()));
}

TEST_F(WidgetTest, AScrollViewKeepsItsPositionWhenScaledToZero) {
  auto& view = Make<ScrollView>(kList);
  view.SetProgress({0, 0.5f});
  stage.Step();
  // A scale of zero can't be inverted, and a scale of 0.0001 enlarges errors ten thousand times on
  // the way back to local coordinates. Neither may leave a trace in the progress once the scale is
  // 1 again.
  for (const float scale : {0.f, 0.0001f, 1.f}) {
    view.Self().SetScale(scale);
    stage.Step(0.1, 3);
  }
  EXPECT_NEAR(view.Progress().y, 0.5f, 1e-3);
}

TEST_F(WidgetTest, AButtonGetsItsSpriteBackWhenEnabledAgain) {
  auto& button = Make<Button>(R"({"components": [{"type": "Image"}, {"type": "Button"}]})");
  auto& image = *button.Self().Get<Image>();
  const SpriteRef gift = SpriteFromTexture(Texture::White()), dull = SpriteFromTexture(Texture::White());
  button.disabledSprite = dull;
  // This sprite is set after the button was made, so the button must bring back the one shown
  // before it was disabled and not the one it started with.
  image.SetSprite(gift);
  button.SetInteractable(false);
  EXPECT_EQ(image.sprite, dull);
  button.SetInteractable(true);
  EXPECT_EQ(image.sprite, gift);
}
