/*
 * Uses the engine wrongly or at awkward moments, and checks that it refuses the call or that the
 * trouble stays with the object concerned. Some tests expect an exception, others a report or an
 * unchanged value. Those about destruction add nodes, components, timers or subscriptions while
 * the engine is removing others, and count what is left. The counters of Counting are static, so
 * their values carry over from test to test within one run.
 */
#include <SDL_hints.h>

#include "engine/application/Application.h"
#include "engine/audio/Audio.h"
#include "engine/canvas/Canvases.h"
#include "engine/canvas/Image.h"
#include "support/TestWorld.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

TEST(Misuse, ComponentsAndParentsOfTheWrongKindAreRefused) {
  TestWorld stage;
  Node& plain = stage.world.Scene().AddChild("Plain");
  // An Image needs a RectNode, and this is a plain Node.
  EXPECT_THROW(plain.Add<Image>(), std::logic_error);
  EXPECT_THROW(plain.As<RectNode>(), std::logic_error);
  EXPECT_THROW(plain.SetParent(stage.Canvas()), std::logic_error);

  // In a template the same kinds of mistake don't throw. The misspelt field and the unsuitable
  // component are each reported and left out, and the rest is still copied.
  const auto source =
      Template::FromText(R"({"name": "A", "childs": [], "components": [{"type": "Image"}]})", "t");
  EXPECT_TRUE(source->Copy(plain).Components().empty());
  EXPECT_THAT(stage.reports,
              ElementsAre(HasSubstr("no field \"childs\""), HasSubstr("\"Image\" needs another kind")));
}

// A graphic that throws an exception in its layout or while it is drawn, as the test selects.
class FailingGraphic : public Graphic {
 public:
  bool failsInLayout = false, failsInDrawing = false;
  int layouts = 0;

 private:
  void OnCreate() override {
    Graphic::OnCreate();
    SubscribeToLayoutChanges();
  }
  void OnLayout() override {
    // Counted before the exception, so failed layouts are included.
    ++layouts;
    if (failsInLayout) throw std::runtime_error("layout");
  }
  void BuildQuads(QuadList&) override {
    if (failsInDrawing) throw std::runtime_error("drawing");
  }
};

TEST(Misuse, AGraphicThatThrowsDoesNotAffectOthers) {
  TestWorld stage;
  auto& failing = stage.Canvas().AddChild("Clumsy").Add<FailingGraphic>();
  auto& next = stage.Canvas().AddChild("Next").Add<Image>();
  failing.failsInLayout = failing.failsInDrawing = true;
  stage.Step();
  EXPECT_THAT(stage.reports, ElementsAre(HasSubstr("layout"), HasSubstr("drawing")));
  // Just one quad, from the Image: the failing graphic adds none, and its two exceptions don't end
  // the frame.
  EXPECT_EQ(stage.world.Get<Canvases>().GetDrawList().Quads().size(), 1u) << "the next one is drawn";

  failing.failsInLayout = failing.failsInDrawing = false;
  // A graphic that has failed isn't shut out for good. A new child causes another layout, and the
  // number of reports stays at two.
  const int before = failing.layouts;
  failing.Self().AddChild("Child");
  next.MarkChanged();
  stage.Step();
  EXPECT_GT(failing.layouts, before);
  EXPECT_EQ(stage.reports.size(), 2u);
}

class Counting : public Component {
 public:
  static inline int created = 0, alive = 0;
  std::function<void(Node&)> onDestroy;

 private:
  void OnCreate() override { ++created, ++alive; }
  void OnFrame() override {}
  void OnDestroy() override {
    --alive;
    // Runs when this component is already counted as gone but can still reach its node.
    if (onDestroy) onDestroy(Self());
  }
};

TEST(Misuse, ObjectsAddedToADestroyedNodeAreDestroyed) {
  TestWorld stage;
  Node& gone = stage.world.Scene().AddChild("Gone");
  Node& moved = stage.world.Scene().AddChild("Moved");
  moved.Add<Counting>();
  // Adds three more components in the middle of the destruction: one on the node, one on a new
  // child, and one that is destroyed at once.
  gone.Add<Counting>().onDestroy = [](Node& self) {
    self.Add<Counting>();
    self.AddChild("Last").Add<Counting>();
    self.AddChild("Brief").Add<Counting>().Destroy();
  };
  stage.Step();
  gone.Destroy();
  // The node is still used after Destroy, so the object itself has to last until a later step.
  // Whatever is added or moved to it from here on must go with it.
  gone.Add<Counting>();
  const Ref added = gone.AddChild("Late").Add<Counting>();
  moved.SetParent(gone);
  stage.Step(0.1, 2);
  EXPECT_FALSE(added);
  EXPECT_EQ(Counting::alive, 0);
}

// Moves its node to another parent while the node is being created.
class MovesToOtherParent : public Component {
  void OnCreate() override { Self().SurviveSceneLoads(); }
};

struct WorldWithMovingNodes : TestWorld {
  // Templates find component classes by name, so both must be registered before the text below is
  // copied.
  WorldWithMovingNodes() { REGISTER_COMPONENTS(MovesToOtherParent, Counting) }
};

TEST(Misuse, AChildThatMovesAwayDuringItsCreationSkipsNoSibling) {
  WorldWithMovingNodes stage;
  Counting::created = 0;
  // The first child leaves the list as it is created. In a loop over positions, its sibling would
  // slide from 1 to 0 and be skipped when the loop goes on to 1.
  Template::FromText(R"({"children": [{"components": [{"type": "MovesToOtherParent"}]},
                                      {"components": [{"type": "Counting"}]}]})",
                     "test")
      ->Copy(stage.world.Scene());
  EXPECT_EQ(Counting::created, 1);
}

// An object that calls a function when it is destroyed. A lambda can capture it.
struct CallOnDestruction {
  // Must be set before the object goes: the destructor calls it unchecked, and an empty function
  // would throw there.
  std::function<void()> call;
  ~CallOnDestruction() { call(); }
};
std::shared_ptr<CallOnDestruction> MakeCallOnDestruction(std::function<void()> call) {
  // Shared ownership makes the call happen once, when the last copy of the pointer goes. Copies of
  // the object itself would each call it.
  auto guard = std::make_shared<CallOnDestruction>();
  guard->call = std::move(call);
  return guard;
}

TEST(Misuse, ADestroyedCallbackMayChangeTheListThatContainedIt) {
  TestWorld stage;
  auto& component = stage.world.Scene().AddChild("Node").Add<Counting>();
  int later = 0, heard = 0;
  for (int i = 0; i < 20; ++i) {
    // After the loop's round, the timer's callback is the sole owner of the guard. Letting go of
    // the callback therefore adds ten timers while the engine is busy with its list: 20 x 10 =
    // 200.
    const auto guard = MakeCallOnDestruction([&] {
      for (int j = 0; j < 10; ++j) component.After(0.1, [&] { ++later; });
    });
    component.After(0.1, [guard] {});
  }
  stage.Step(0.1, 4);
  EXPECT_EQ(later, 200);

  Event<> event;
  std::vector<Subscription> ended, kept;
  for (int i = 0; i < 20; ++i) {
    const auto guard = MakeCallOnDestruction([&] { kept.push_back(event.Subscribe([&] { ++heard; })); });
    ended.push_back(event.Subscribe([guard] {}));
  }
  // The old callbacks are let go during the first Raise, not here. Subscriptions made in a Raise
  // are heard from the next one on, which gives 20 calls; had they been made here, two raises
  // would give 40.
  ended.clear();
  event.Raise();
  event.Raise();
  EXPECT_EQ(heard, 20);
}

// The routine keeps its parameter, though it has no name, until it is destroyed; the wait is far
// longer than the test.
Routine Hold(std::shared_ptr<CallOnDestruction>) {
  co_await Seconds{1e9};
}

TEST(Misuse, DestructorsMayAddToADestroyedNode) {
  TestWorld stage;
  Counting::alive = 0;
  Node& node = stage.world.Scene().AddChild("Node");
  auto& child = node.AddChild("Child").Add<Counting>();
  // Each of the two routines adds 200 components to the node as it is destroyed, one from the node
  // itself and one from its child, and a single step has to remove them all.
  const auto addMore = [&] {
    for (int i = 0; i < 100; ++i) {
      node.Add<Counting>();
      node.AddChild("Late").Add<Counting>();
    }
  };
  node.Add<Counting>().StartRoutine(Hold(MakeCallOnDestruction(addMore)));
  child.StartRoutine(Hold(MakeCallOnDestruction(addMore)));
  node.Destroy();
  stage.Step();
  EXPECT_EQ(Counting::alive, 0);
}

TEST(Misuse, AWindowWithoutSizeKeepsItsLayout) {
  TestWorld stage;
  // A zero on either side is enough to ignore the size, even if the other side matches the present
  // one.
  for (const Vec2 size : {Vec2(0, 0), Vec2(0, 500), Vec2(1000, 0)}) {
    stage.world.Get<Canvases>().SetScreenSize(size);
    EXPECT_EQ(stage.Canvas().Size(), Vec2(1000, 500));
  }
}

TEST(Misuse, AVisibleWindowWithoutADisplayIsRefused) {
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");  // as SDL does by itself where there is no display
  EXPECT_THROW(Application(WindowOptions{}), std::runtime_error);
}

TEST(Misuse, TwoComponentClassesCannotShareAName) {
  TestWorld stage;
  EXPECT_THROW(ComponentTypes::Register<Text>("Image"), std::logic_error);
}

TEST(Misuse, AbsurdJsonIsRejected) {
  TestWorld stage;
  const std::string deep = std::string(200'000, '[') + std::string(200'000, ']');
  // Parsing that calls itself for each bracket would run out of stack on 200,000 levels. The quote
  // mark in the comment must not make the brackets after it look like part of a string. 1e999 is
  // too large for a double, and 3000000000 for an int.
  for (const std::string& text :
       {deep, "/* \" */" + deep, std::string("[1e999]"), std::string("[3000000000]")}) {
    std::vector<int> numbers;
    EXPECT_FALSE(FromJsonText(text, numbers, "test")) << text.substr(0, 20);
  }
  // 4294967296 is 2 to the power of 32 and would turn into a valid 0 if it were cut to 32 bits
  // before the check.
  for (const char* number : {"99", "-1", "4294967296"}) {
    SoundGroup group = SoundGroup::Music;
    EXPECT_FALSE(FromJsonText(number, group, "test")) << number;
    EXPECT_EQ(group, SoundGroup::Music);
  }
  Vec2 place;
  // 1e300 fits into a double but not into a float.
  EXPECT_FALSE(FromJsonText("[1e300, 0]", place, "test"));
  // Brackets in a string or a comment don't count as depth. The escaped quote before them must not
  // end the string.
  EXPECT_TRUE(TryParseJson("[\"\\\"" + std::string(500, '[') + "\"] // " + std::string(500, '{')));
}

}  // namespace
