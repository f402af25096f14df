/*
 * Drives a VtUserInterface in a test world and checks which screens and covers are visible and in
 * which order the screens are told. The fixture builds a root with a canvas and the interface, and
 * AddScreen registers definitions that share one panel template. Its TestScreen writes callbacks
 * into a global list, which the fixture empties for each test. Tests act on the interface, advance
 * time with stage.Step and then compare the results.
 */
#include "engine/canvas/Canvases.h"
#include "engine/canvas/Image.h"
#include "engine/input/Input.h"
#include "support/TestWorld.h"
#include "ui/Components.h"
#include "ui/UiComponentId.h"
#include "ui/UiIntentFactory.h"
#include "ui/VtUserInterface.h"

using namespace Engine;
using namespace Zelbrook::Vtui;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

Notes recordedCallbacks;

// Records each callback as a text that names the screen and the callback, for example "Menu closed".
class TestScreen : public UiElementInstance {
 public:
  FIELDS_OF(UiElementInstance)

 private:
  void Note(const char* what) {
    recordedCallbacks.push_back(fmt::format("{} {}", Element()->Address(), what));
  }
  void HandleDestroy() override { Note("destroy"); }
  // Notes the intent before reacting to it, so a screen that closes itself or throws has still
  // recorded the call.
  void HandleIntent(const UiIntentRef& intent) override {
    Note(intent->IsUiUpdate ? "update" : "intent");
    const auto* text = intent->As<UiStringIntent>();
    if (text && text->Data == "close") Close();
    if (text && text->Data == "throw") throw std::runtime_error("broken");
  }
  void OnOpenAnimationBegin() override { Note("opening"); }
  void OnOpenAnimationComplete() override { Note("opened"); }
  void OnCloseAnimationBegin() override { Note("closing"); }
  void OnCloseAnimationComplete() override { Note("closed"); }
};

const auto kPanel = Template::FromText(R"({"name": "Panel", "rect": {"anchor": [0, 0, 1, 1], "inset": 0},
  "components": [{"type": "Image"}, {"type": "TestScreen"}]})",
                                       "panel");
// ShownCovers recognises covers by this node name. Without a TestScreen, covers add nothing to the
// recorded callbacks.
const auto kCover = Template::FromText(
    R"({"name": "Cover", "rect": {"anchor": [0, 0, 1, 1], "inset": 0}, "components": [{"type": "Image"}]})",
    "cover");

struct UserInterfaceTest : testing::Test {
  UserInterfaceTest() {
    RegisterUiComponents();
    REGISTER_COMPONENTS(TestScreen)
    Node& root = stage.world.Scene().AddChild<RectNode>("Root");
    root.Add<Canvas>();
    ui = &root.Add<VtUserInterface>();
    ui->CoverPrefab = kCover;
    // Panels fade for 0.3 seconds and covers for 0.2. Four steps of 0.1 therefore outlast either
    // fade, while one or two steps leave a panel in the middle of its own.
    ui->DefaultPopupShowAnimation = ui->DefaultPopupHideAnimation = Fade(0.3f);
    ui->CoverShowAnimation = ui->CoverHideAnimation = Fade(0.2f);
    recordedCallbacks.clear();
  }

  static UiAnimationRef Fade(float seconds) {
    auto fade = std::make_shared<UiAnimation>();
    fade->CanvasGroupFade = true;
    fade->EndAlpha = 1;
    fade->Duration = seconds;
    return fade;
  }

  // Adds a screen with one panel and returns its definition. TriggerOpen finds the screen by its name.
  UiElementRef AddScreen(std::string name, const std::function<void(UiElement&)>& change = [](auto&) {}) {
    auto element = std::make_shared<UiElement>();
    element->Name = std::move(name);
    element->PanelPrefab = kPanel;
    element->Singleton = true;
    element->NeedsCover = false;
    // The change runs after the defaults, so it can override them, and before the registration, so
    // the interface registers the finished definition.
    change(*element);
    ui->Elements.push_back(element);
    ui->EnsureElementsAreRegistered();
    return element;
  }
  static void Popup(UiElement& element) { element.Dismissible = true; }
  static void Covering(UiElement& element) { element.NeedsCover = true; }
  static void Distraction(UiElement& element) { element.IsUiDistraction = true; }
  static void FullScreen(UiElement& element) { element.RemoveDistractions = true; }
  static void Several(UiElement& element) { element.Singleton = false; }

  std::vector<Canvas*> ShownCovers() {
    std::vector<Canvas*> covers;
    ui->Self().GetAllInChildren(covers);
    std::erase_if(covers, [](auto* canvas) { return canvas->Self().name != "Cover" || !canvas->IsShown(); });
    return covers;
  }
  // The result follows the order in which the definitions were added, not the order of opening,
  // and lists a screen once even if several of its panels are visible.
  std::vector<std::string> VisibleScreens() {
    std::vector<std::string> addresses;
    for (const auto& element : ui->Elements) {
      if (ui->IsVisible(element)) addresses.push_back(element->Address());
    }
    return addresses;
  }

  TestWorld stage;
  VtUserInterface* ui;
};

}  // namespace

TEST_F(UserInterfaceTest, ScreenCallbacksAreCalledInOrder) {
  const auto element = AddScreen("A");
  const auto awaited = std::make_shared<UiAwaitCloseIntent>();
  UiElementInstance& panel = *ui->Open(element, awaited);
  const Subscription closing = panel.OnClose.Subscribe([&] { recordedCallbacks.push_back("OnClose"); });
  EXPECT_THAT(recordedCallbacks, ElementsAre("A opening", "A intent"));
  // The singleton is already open, so this call reaches it as an update and starts no second
  // opening.
  ui->Open(element, awaited);
  stage.Step(0.1, 4);
  EXPECT_TRUE(ui->IsIdle(element));
  ui->Close(element);
  panel.Close();
  // After 0.2 of the 0.3 seconds the panel is still fading, so the intent must still wait. "A
  // closed" and OnClose follow when the fade has ended.
  stage.Step(0.1, 2);
  EXPECT_TRUE(awaited->Yield->Waiting());
  stage.Step(0.1, 2);
  EXPECT_THAT(recordedCallbacks, ElementsAre("A opening", "A intent", "A update", "A opened", "A closing",
                                             "A closed", "OnClose"));
  EXPECT_FALSE(awaited->Yield->Waiting());
  EXPECT_FALSE(panel.Canvas()->IsShown());
  EXPECT_EQ(ui->TryGetInstance("A"), &panel) << "the panel is kept for its next use";
}

TEST_F(UserInterfaceTest, AScreenCanHideBeforeItCloses) {
  UiElementInstance& panel = *ui->Open(AddScreen("A", Covering));
  // Panel and cover are gone after one step, but the closing itself goes on: "A closed" is still
  // missing. Reopening at this point must bring back both.
  panel.HideImmediatelyAndClose();
  stage.Step(0.1, 1);
  EXPECT_THAT(VisibleScreens(), IsEmpty());
  EXPECT_THAT(ShownCovers(), IsEmpty());
  EXPECT_THAT(recordedCallbacks, ElementsAre("A opening", "A intent", "A closing"));
  panel.OpenItself();
  EXPECT_THAT(VisibleScreens(), ElementsAre("A"));
  EXPECT_EQ(ShownCovers().size(), 1);
}

TEST_F(UserInterfaceTest, AScreenCanCloseItselfAndItsErrorsAreReported) {
  const auto element = AddScreen("A", Popup);
  // The screen closes itself inside HandleIntent, while TriggerOpen is still running, so the panel
  // must not show up even for a moment.
  ui->TriggerOpen("A", "close");
  EXPECT_FALSE(ui->HasPanelsOpen());
  EXPECT_FALSE(ui->IsVisible(element)) << "the panel must never be visible";
  stage.Step(0.1, 4);
  EXPECT_FALSE(ui->IsVisible(element));
  ui->TriggerOpen("A", "throw");
  EXPECT_TRUE(ui->IsVisible(element));
  EXPECT_THAT(stage.reports, ElementsAre("The screen \"A\" failed: broken"));
}

TEST_F(UserInterfaceTest, ClosingAPopupClosesTheOnesAboveIt) {
  AddScreen("A", Popup), AddScreen("B", Popup), AddScreen("C", Popup);
  int changes = 0, unhandled = 0;
  const Subscription counting = ui->HasPanelsOpenChanged.Subscribe([&] { ++changes; });
  const Subscription leaving = ui->OnUnhandledBackButton.Subscribe([&] { ++unhandled; });
  for (const char* address : {"A", "B", "C"}) ui->TriggerOpen(address);
  ui->Close("B");
  stage.Step(0.1, 4);
  EXPECT_THAT(VisibleScreens(), ElementsAre("A"));
  EXPECT_TRUE(ui->HasPanelsOpen());

  ui->TriggerOpen("B");
  // Lets the pause pass, presses and releases the key, then runs a frame of zero length so that
  // the press is handled without time moving on.
  const auto pressBack = [&](double pause) {
    stage.Step(pause);
    stage.world.Get<Input>().PressKey(Key::Back);
    stage.world.Get<Input>().ReleaseKey(Key::Back);
    stage.Step(0);
  };
  pressBack(0);
  // The first press closes B. This one, 0.3 seconds later, is ignored, and the next, 0.6 seconds
  // after the first, closes A. An ignored press thus neither restarts the waiting time nor counts
  // as unhandled.
  pressBack(0.3);
  EXPECT_TRUE(ui->HasPanelsOpen()) << "the second press came too soon";
  pressBack(0.3);
  EXPECT_FALSE(ui->HasPanelsOpen());
  pressBack(0.6);
  EXPECT_EQ(unhandled, 1);
  // One change came with the first popup and one with the closing of the last. In between,
  // HasPanelsOpen stayed true.
  EXPECT_EQ(changes, 2);

  AddScreen("Coins", Covering), ui->TriggerOpen("Coins");
  pressBack(0.6);
  EXPECT_EQ(unhandled, 1) << "the open panel blocks the back key";
}

TEST_F(UserInterfaceTest, AReopenedPanelHasOneCover) {
  const auto element = AddScreen("A", Covering);
  ui->Open(element);
  stage.Step(0.1, 4);
  ui->Close(element);
  // Only 0.1 of the 0.3 seconds of closing have passed, so the next call interrupts it. Panel and
  // cover must return to full opacity without "A closed" being recorded.
  stage.Step(0.1);
  ui->Open(element);
  stage.Step(0.1, 4);
  ASSERT_EQ(ShownCovers().size(), 1u);
  EXPECT_EQ(ShownCovers()[0]->Self().Opacity(), 1);
  EXPECT_EQ(ui->TryGetInstance(element)->Self().Opacity(), 1);
  EXPECT_THAT(recordedCallbacks, testing::Not(testing::Contains("A closed")));

  ui->Close(element);
  ui->Close(element);
  stage.Step(0.1, 4);
  EXPECT_THAT(ShownCovers(), IsEmpty());
  EXPECT_THAT(VisibleScreens(), IsEmpty());
}

TEST_F(UserInterfaceTest, APanelCanReopenItselfWhenItCloses) {
  // With a fade of zero seconds the closing ends inside the Close call, so the handler opens the
  // panel again before Close returns.
  ui->DefaultPopupHideAnimation = Fade(0);
  const auto element = AddScreen("A", Covering);
  const Subscription again = ui->Open(element)->OnClose.Subscribe([&] { ui->Open(element); });
  constexpr int kBeforeItIsVisible = 0, kWhenItIsVisible = 4;
  for (const int framesBeforeClosing : {kBeforeItIsVisible, kWhenItIsVisible}) {
    // The first round runs no frame here, so the panel is closed in the frame of its opening. In
    // the second it is fully shown.
    stage.Step(0.1, framesBeforeClosing);
    ui->Close(element);
    EXPECT_THAT(VisibleScreens(), ElementsAre("A"));
    EXPECT_EQ(ShownCovers().size(), 1u);
    EXPECT_FALSE(ui->IsIdle(element)) << "the panel is opening again";
  }
}

TEST_F(UserInterfaceTest, ACoverDisappearsWithItsPanel) {
  const auto first = AddScreen("A", Covering), second = AddScreen("B", Covering);
  ui->Open(first);
  ui->Open(second);
  stage.Step();
  EXPECT_EQ(stage.world.Get<Canvases>().TopmostAt({10, 10}), &ui->TryGetInstance("B")->Self());
  EXPECT_EQ(ui->TryGetInstance("B")->Cover()->order + 1, ui->TryGetInstance("B")->Canvas()->order);
  ui->Close(second);
  stage.Step(0.1, 4);
  EXPECT_THAT(ShownCovers(), ElementsAre(ui->TryGetInstance("A")->Cover()));
  ui->Open(second);
  EXPECT_EQ(ShownCovers().size(), 2u);

  // This bypasses Close, so the interface has to notice that the panel is gone and remove the
  // cover itself.
  ui->TryGetInstance("B")->Self().Destroy();
  stage.Step();
  EXPECT_EQ(ShownCovers().size(), 1u) << "the cover of a destroyed panel must disappear";
}

TEST_F(UserInterfaceTest, DistractionsReappearWhenTheLastFullScreenPanelCloses) {
  AddScreen("Bar", Distraction), AddScreen("Map", FullScreen), AddScreen("Shop", FullScreen);
  for (const char* address : {"Bar", "Map", "Shop"}) ui->TriggerOpen(address);
  stage.Step(0.1, 4);
  EXPECT_THAT(VisibleScreens(), ElementsAre("Map", "Shop"));
  // Two full-screen panels hide Bar. If the second call counted too, Bar would come back while
  // Shop is still open.
  ui->Close("Map");
  ui->Close("Map");
  stage.Step(0.1, 4);
  EXPECT_THAT(VisibleScreens(), ElementsAre("Shop")) << "closing twice counts once";
  ui->Close("Shop");
  // No step has run since the close, so Shop is still fading out while Bar is already back.
  EXPECT_THAT(VisibleScreens(), ElementsAre("Bar", "Shop"));

  ui->TriggerOpen("Map");
  stage.Step(0.1, 4);
  // Closing Map alone would bring Bar back, so CloseAll has to close Bar as well.
  ui->CloseAll();
  stage.Step(0.1, 4);
  EXPECT_THAT(VisibleScreens(), IsEmpty()) << "closing all panels must not open another one";
  ui->TriggerOpen("Map");
  ui->TriggerOpen("Bar");
  ui->Close("Map");
  stage.Step(0.1, 4);
  EXPECT_THAT(VisibleScreens(), ElementsAre("Bar"));
}

TEST_F(UserInterfaceTest, SeveralPanelsOfOneScreenCloseFromTheLast) {
  const auto element = AddScreen("Note", Several);
  UiElementInstance* first = ui->Open(element);
  // A Ref becomes empty when its object is destroyed. It shows that the extra panel is destroyed
  // after closing, while the first one stays.
  const Ref<UiElementInstance> second = ui->Open(element);
  ASSERT_NE(first, second.Get());
  ui->Close(element);
  stage.Step(0.1, 4);
  EXPECT_FALSE(second);
  EXPECT_EQ(ui->TryGetInstance(element), first);
  ui->Open(element);
  ui->Close(element);
  ui->Close(element);
  stage.Step(0.1, 4);
  EXPECT_FALSE(ui->IsVisible(element));
}

TEST_F(UserInterfaceTest, PanelsAreSortedByLayerAndThenByTheirOpening) {
  const auto low = std::make_shared<UiLayer>("low"), high = std::make_shared<UiLayer>("high");
  ui->LayerOrder = {low, std::make_shared<UiLayer>("middle"), high};
  ui->GlobalSortModifier = 100;
  const auto inLayer = [](UiLayerRef layer) {
    return [layer](UiElement& element) { element.Layer = layer; };
  };
  AddScreen("High", inLayer(high)), AddScreen("Low", inLayer(low));
  AddScreen("Custom", [&](UiElement& element) {
    element.Layer = low;
    element.CustomSort = true;
    element.CustomSortAdjustment = 5;
  });
  for (const char* address : {"High", "Low", "Custom"}) ui->TriggerOpen(address);
  const auto order = [&](const char* address) { return ui->TryGetInstance(address)->Canvas()->order; };
  // The expected orders fit a sum of the global modifier 100, 200 for each lower layer, the place
  // in the opening order counted from 0, and the custom adjustment: High 100 + 400 + 0, Low 100 +
  // 0 + 1, Custom 100 + 0 + 2 + 5.
  EXPECT_EQ(order("High"), 500);
  EXPECT_EQ(order("Low"), 101);
  EXPECT_EQ(order("Custom"), 107);
}

TEST_F(UserInterfaceTest, WindowsThatOpenLaterCoverThePanel) {
  const auto element = AddScreen("A", [](UiElement& element) {
    element.Dismissible = element.CustomSort = true;
    element.CustomSortAdjustment = 300;
  });
  // Returns the order that the panel takes while a window of the given order is open. The window
  // is destroyed again so that the cases don't affect each other.
  const auto orderBehind = [&](int order) {
    Node& window = stage.Canvas().AddChild("Window");
    auto& canvas = window.Add<Canvas>();
    canvas.SetOrder(order);
    PlayerActivityStack::Current().Begin(canvas, PlayerActivity::PopUp);
    stage.Step();
    const int behind = ui->TryGetInstance(element)->Canvas()->order;
    window.Destroy();
    stage.Step();
    return behind;
  };
  ui->Open(element);
  // The panel's own order is 300. A window at 890 lies above it and changes nothing, while windows
  // at 50 and 10 push it down to 49 and 9. The repeated 890 shows that the panel returns to 300.
  for (const auto& [window, panel] : {std::pair(890, 300), {50, 49}, {10, 9}, {890, 300}})
    EXPECT_EQ(orderBehind(window), panel);
}

TEST_F(UserInterfaceTest, AutomaticWindowsWaitForThePlayerAndOpenInOrder) {
  // A coroutine made from a lambda refers to the lambda object, and static storage keeps that
  // object valid for as long as a routine may run.
  static const auto come = [](PlayerActivity activity) -> Routine {
    ScopedActivity window;
    co_await window.BeginWhenAllowed(activity);
    recordedCallbacks.emplace_back(EnumText(activity));
    co_await Seconds{1};
  };
  std::optional<ScopedActivity> story(std::in_place, PlayerActivity::Story);
  for (const PlayerActivity activity : {PlayerActivity::Offer, PlayerActivity::News, PlayerActivity::Gift})
    stage.world.routines.Start(come(activity));
  stage.Step(0.1, 2);
  story.reset();
  // Even 3 seconds after the story ended nothing may have opened. Within the next 4 seconds all
  // three come, although their routines were started in the opposite order.
  stage.Step(0.1, 30);
  EXPECT_THAT(recordedCallbacks, IsEmpty());
  stage.Step(0.1, 40);
  EXPECT_THAT(recordedCallbacks, ElementsAre("Gift", "News", "Offer"));
}

TEST_F(UserInterfaceTest, WaitingForAPanelEndsWhenItIsDestroyed) {
  const auto element = AddScreen("A");
  const auto awaited = std::make_shared<UiAwaitCloseIntent>(),
             awaitedToo = std::make_shared<UiAwaitCloseIntent>();
  // The first panel is destroyed without a close, and Clear removes the second in the middle of
  // its closing. Neither may leave an intent waiting.
  ui->Open(element, awaited)->Self().Destroy();
  ui->Open(element, awaitedToo);
  ui->Close(element);
  ui->Clear();
  stage.Step();
  EXPECT_FALSE(awaited->Yield->Waiting());
  EXPECT_FALSE(awaitedToo->Yield->Waiting());
}

TEST_F(UserInterfaceTest, LockedScreensStayAndComeBackAfterClearing) {
  const auto bar = AddScreen("Bar", Distraction), other = AddScreen("Other", Several),
             map = AddScreen("Map", FullScreen);
  // The last argument locks the screen: the Close call below doesn't remove it, and Clear destroys
  // the panel but opens the screen anew. Bar is then visible although Map had hidden it.
  const Ref<UiElementInstance> before = ui->Open(bar, nullptr, true);
  ui->Close(bar);
  ui->Open(other);
  ui->Open(map);
  ui->Clear();
  stage.Step(0.1, 4);
  EXPECT_FALSE(before);
  EXPECT_THAT(VisibleScreens(), ElementsAre("Bar"));
  ui->BlockUIOpen = true;
  EXPECT_EQ(ui->Open(other), nullptr);
  EXPECT_THAT(stage.reports, ElementsAre("tried to open UI while blocked: Other"));
}

TEST_F(UserInterfaceTest, WhileTheRootIsInactivePanelsCloseAtOnce) {
  const auto element =
      AddScreen("A", [](UiElement& element) { element.DestroyableSingleton = element.NeedsCover = true; });
  ui->Open(element);
  // No step follows, so the closing has to be complete when Close returns, with the panel
  // destroyed and its cover gone.
  ui->Self().SetActive(false);
  ui->Close(element);
  EXPECT_EQ(ui->TryGetInstance(element), nullptr);
  EXPECT_THAT(ShownCovers(), IsEmpty());
}

TEST_F(UserInterfaceTest, ANonPersistentScreenIsCreatedAgainEachTime) {
  const auto element = AddScreen("A", [](UiElement& element) { element.DestroyableSingleton = true; });
  const Ref<UiElementInstance> left = ui->Open(element);
  ui->Close(element);
  stage.Step(0.1);
  const Ref<UiElementInstance> anew = ui->Open(element);  // while the old one is still closing
  // A singleton that is kept gets revived during its closing. A destroyable one gets a new panel
  // while the old one finishes.
  EXPECT_NE(anew.Get(), left.Get());
  EXPECT_EQ(ui->TryGetInstance(element), anew.Get());
  stage.Step(0.1, 4);
  EXPECT_FALSE(left);
  EXPECT_TRUE(anew);
  ui->CloseAll();
  stage.Step(0.1, 4);
  EXPECT_FALSE(anew);
}

TEST_F(UserInterfaceTest, ControlsAreFoundByTheirId) {
  const auto element = AddScreen("A");
  UiElementInstance& panel = *ui->Open(element);
  panel.Self().AddChild("Yes").Add<UiComponentId>();
  auto& later = panel.Self().AddChild("also yes").Add<UiComponentId>();
  later.Id = "Yes";
  auto& stray = ui->Self().AddChild("stray").Add<UiComponentId>();
  const Ref<UiComponentId> strayRef = stray;
  // Ids aren't known until a frame has run. Then the control whose Id was set to "Yes" is found,
  // not the one whose node has that name, and the one outside a panel is gone.
  EXPECT_EQ(panel.TryGetComponent("Yes"), nullptr);
  stage.Step();
  EXPECT_EQ(panel.TryGetComponent("Yes"), &later);
  EXPECT_FALSE(strayRef);
}

TEST_F(UserInterfaceTest, AnAnimationStartsAfterItsDelayAndCanPlayBackwards) {
  UiAnimation animation;
  animation.Delay = 0.5f;
  animation.Duration = 0.3f;
  animation.Scale = animation.RotateZ = animation.CanvasGroupFade = true;
  animation.StartScale = Vec2(0.5f);
  animation.EndScale = Vec2(1);
  animation.EndAlpha = 1;
  animation.RotationCurve = KeyCurve::Straight(0, 0, 1, 15);
  auto& card = stage.Canvas().AddChild<RectNode>("card");
  card.SetRotation({10, 20, 0});
  bool ended = false;
  stage.world.routines.Start(animation.Play(card, false, [&] { ended = true; }));
  // The start opacity is applied at once, so the card is invisible during the delay, while the
  // scale waits.
  EXPECT_EQ(card.Opacity(), 0);
  EXPECT_EQ(card.Scale(), Vec2(1)) << "the scale must not change before the delay has ended";
  // Delay and duration add up to 0.8 seconds, so the animation still runs after seven steps and
  // ends with the eighth.
  stage.Step(0.1, 7);
  EXPECT_FALSE(ended);
  stage.Step(0.1);
  EXPECT_TRUE(ended);
  EXPECT_EQ(card.Rotation(), Vec3(10, 20, 15));

  stage.world.routines.Start(animation.Play(card, true));
  stage.Step(0.1, 8);
  EXPECT_EQ(card.Scale(), Vec2(0.5f));
  EXPECT_EQ(card.Turn(), 0);
  EXPECT_EQ(card.Opacity(), 0);
}
