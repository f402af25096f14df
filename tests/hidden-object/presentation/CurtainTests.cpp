/*
 * Checks when the sliding doors of the loading screen, the stage curtain and the transition
 * overlay cover the screen, uncover it and call back. Callbacks add their name and the world's
 * time to `notes`, and tests compare that list with exact times, so the length of a Wait is often
 * part of the expected result. The state of the doors is kept twice: the loader's own flag changes
 * as soon as a move is requested, while the shared LoaderSO tells whether the doors have really
 * met.
 */
#include "engine/canvas/Canvases.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/presentation/UiTest.h"
#include "hidden-object/presentation/transition/Loader.h"
#include "hidden-object/presentation/transition/LoaderComponentWrapper.h"
#include "hidden-object/presentation/transition/MetagameTransitionOverlay.h"

namespace HiddenObject {
namespace {

using namespace Engine;

class CurtainTest : public UiTest {
 protected:
  // The loading screen, which is also called curtain, consists of two sliding doors.
  void CloseDoors(Action whenClosed = {}) {
    loadingScreen.SlideCurtainsIn(std::move(whenClosed));
    EXPECT_TRUE(loadingScreen.curtainClosed);
  }
  void OpenDoors() {
    loadingScreen.SlideDoorsOut();
    EXPECT_FALSE(loadingScreen.curtainClosed);
  }
  // Returns false while the doors are moving.
  static bool AreDoorsClosed() { return Shared<LoaderSO>().curtainClosed; }

  // Closes the doors and opens them again. If they show a tip, they stay closed for a few seconds, so this
  // function waits long enough for that.
  void CloseAndOpenDoors() {
    CloseDoorsAndReadTip();
    OpenDoors();
    // Without a tip the doors start to part at once, so the shared flag must already be false
    // here.
    const bool showsTip = !tip.empty();
    EXPECT_EQ(AreDoorsClosed(), showsTip) << "the curtain stays closed while the player reads the tip";
    LoaderSlidingDoors::OnOpened().Subscribe(loadingScreen, RecordWhenCalled("opened"));
    // This starts at 1.25 seconds. With a tip the doors are open at 4.45, which is 3.2 seconds
    // later, so 7 seconds cover both cases.
    Wait(7);
    EXPECT_FALSE(AreDoorsClosed());
    EXPECT_TRUE(loadingScreen.Self().Children().empty());
  }
  void CloseDoorsAndReadTip() {
    LoaderSlidingDoors::OnClosed().Subscribe(loadingScreen, RecordWhenCalled("closed"));
    // The callback reads the shared flag itself, so the note "doors met" also proves that the flag
    // is set before the callback runs.
    CloseDoors([this] { RecordEvent(AreDoorsClosed() ? "doors met" : "doors met too early"); });
    EXPECT_FALSE(AreDoorsClosed());
    Wait(1.25);
    tip = loadingScreen.anim->tipWrapper->GetInChildren<Text>()->text;
  }

  // Sets the random seed so that the loading screen shows a tip if `tip` is true, and no tip if it is false.
  // The first random number decides whether there is a tip.
  static void SeedFor(bool tip) {
    // Tries the seeds 0, 1, 2 and so on with a temporary generator until its first Below(4) is 2
    // for a tip, or another number for no tip. The shared generator then starts afresh from that
    // seed, so this must run before the doors close and draw the number.
    uint32_t seed = 0;
    while ((Random(seed).Below(4) == 2) != tip) ++seed;
    CreateSharedObject<Random>(seed);
  }

  Loader& loadingScreen = MakeFromTemplate<Loader>("transition/loader");
  std::string tip;
};

TEST_F(CurtainTest, OpensWhenAsked) {
  SeedFor(false);
  CloseAndOpenDoors();
  EXPECT_EQ(notes, (Notes{"doors met 0.25", "closed 0.25", "opened 1.45"}));
}

TEST_F(CurtainTest, ATipKeepsTheCurtainClosedForFourSeconds) {
  SeedFor(true);
  CloseAndOpenDoors();
  EXPECT_THAT(tip, testing::StartsWith("Tip\n"));
  // The doors meet at 0.25, stay closed for 4 seconds and need 0.2 seconds to open: 4.45.
  EXPECT_EQ(notes, (Notes{"doors met 0.25", "closed 0.25", "opened 4.45"}));
}

TEST_F(CurtainTest, WithoutAMuseumNoTipMentionsFurniture) {
  for (int i = 0; i < 20; ++i)
    EXPECT_THAT(LoadingTip::ComposeText(), testing::Not(testing::HasSubstr("furniture")));
}

TEST_F(CurtainTest, ClosingTwiceLeavesOnlyOneCurtain) {
  SeedFor(false);
  CloseDoors();
  Wait(0.3);
  // The first closing was over after 0.25 seconds, so this request meets doors that are already
  // closed. Together with the new screen size it must neither add a second curtain nor leave a gap
  // between the doors.
  CloseDoors();
  stage.world.Get<Canvases>().SetScreenSize({2400, 1000});
  Wait(0.3);
  EXPECT_EQ(loadingScreen.Self().Children().size(), 1);
  EXPECT_NEAR(loadingScreen.anim->doorLeft->ScreenRect().Right(),
              loadingScreen.anim->doorRight->ScreenRect().x, 0.01);
}

TEST_F(CurtainTest, NoGlyphShowsTwiceOnADoor) {
  CloseDoors();
  Wait(1);
  const auto& door = *loadingScreen.anim->glyphsLeft;
  std::set<std::string> seen;
  for (int i = 0; i < 300; ++i) {
    stage.Step(0.2);
    const std::set<std::string> shown{door.A1_txt->text, door.A2_txt->text, door.A3_txt->text,
                                      door.A4_txt->text};
    // A set drops duplicates, so four entries mean that the four texts differ.
    ASSERT_EQ(shown.size(), 4);
    seen.insert(shown.begin(), shown.end());
  }
  EXPECT_GT(seen.size(), 15);
}

TEST_F(CurtainTest, TheStageCurtainCallsBackAndIsDestroyed) {
  const Ref<LoaderComponentWrapper> curtain =
      MakeFromTemplate<LoaderComponentWrapper>("transition/stage-curtain");
  LoaderComponentWrapper::OnOpened().Subscribe(loadingScreen, RecordWhenCalled("opened"));
  curtain->AnimateIn(RecordWhenCalled("in"));
  Wait(3);
  curtain->AnimateOut(RecordWhenCalled("out"));
  Wait(2);
  EXPECT_EQ(notes, (Notes{"in 1.90", "out 3.76", "opened 4.40"}));
  EXPECT_FALSE(curtain);
}

TEST_F(CurtainTest, TheOverlayAnswersOnlyItsLatestRequest) {
  auto& overlay = MakeFromTemplate<MetagameTransitionOverlay>("transition/overlay");
  const Node& cover = *overlay.Self().Find("Cover");
  int covered = 0, uncovered = 0;
  overlay.AnimateOut([&] { ++uncovered; });
  Wait(0.05);
  EXPECT_EQ(uncovered, 1) << "reported although nothing was covered";

  overlay.AnimateIn([&] { ++covered; });
  Wait(0.2);
  overlay.AnimateOut();
  Wait(1);
  EXPECT_EQ(std::tuple(covered, uncovered, cover.IsActive()), std::tuple(0, 1, false));

  // No callback is passed, yet `covered` becomes 1: the callback of the interrupted AnimateIn was
  // kept and runs now that the cover is complete.
  overlay.AnimateIn();
  Wait(3);
  EXPECT_EQ(std::tuple(covered, uncovered, cover.IsActive()), std::tuple(1, 1, true));
}

}  // namespace
}  // namespace HiddenObject
