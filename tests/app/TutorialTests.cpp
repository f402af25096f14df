/*
 * Plays the game's tutorials with a simulated player and compares the steps that appear with a
 * table of expected ones. Enter sets up a level and stops at its start panel; CompleteTutorials
 * then follows the tutorials before, during and, on level 0, after play. A callback runs at each
 * step and decides whether to go on, so the same walk serves for recording steps, taking
 * screenshots, resizing the screen or stopping halfway. Other tests stop at one named step and
 * check a single behaviour there. The state they check lives in shared singletons such as
 * TutorialSO, GameSO and TutorialStage.
 */
#include "app/LevelTest.h"
#include "app/MuseumTest.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Canvases.h"
#include "engine/canvas/Text.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/economy/stores/StoreLaunchers.h"
#include "hidden-object/level/boosters/Boosters.h"
#include "hidden-object/level/tray/GuessItemPreview.h"
#include "hidden-object/level/tray/GuessItemsPanel.h"
#include "hidden-object/level/tutorials/Tutorial.h"
#include "hidden-object/presentation/host/Armature.h"
#include "hidden-object/presentation/tutorial/TutorialStage.h"

using namespace Engine;
using namespace HiddenObject;
using namespace testing;
using metagame::Api;

namespace {

using Steps = std::vector<std::string>;

// The tutorial steps that a new player sees in a level, from the start panel on.
struct TutorialCase {
  // Also the suffix of the generated test names and the key by which the museum test finds a case,
  // so it must be unique and, for GoogleTest, contain no spaces or punctuation.
  const char* name;
  int level;
  // The order matters: the recorded steps must equal this list. InterruptAtEveryStep also uses
  // each entry as a stopping point, so a step that never appears fails there too.
  Steps steps;
  // If set, the "GreatJob" praise must follow once the tutorials are over.
  bool isPraised = false;
  // These create the shortage that the tutorial is about: Enter gives the player little energy,
  // and CompleteTutorials takes the hints away and then asks for one.
  bool lacksEnergy = false, lacksHints = false;
};

// One test plays these cases in this order within a single game, so the levels ascend and what one
// case leaves in the player's record carries over to the next.
const TutorialCase kTutorials[] = {
    {"Basics",
     0,
     {"find all objects", "tap on item", "zoom in", "try zooming on the bee", "tap on zoomed item",
      "pan around", "zoom out", "preview", "find the rest", "double stars", "go home"}},
    {"Hint", 1, {"press the booster"}, true},
    {"BonusBar", 2, {"enlarge", "read"}},
    {"MaxBonus", 5, {"MAX_BONUS", "enlarge"}},
    {"DoubleRewards", 6, {"WATCH_AD", "read"}},
    {.name = "BoosterStore",
     .level = 8,
     .steps = {"meet the booster store", "take the booster"},
     .lacksHints = true},
    {.name = "EnergyAndKeys",
     .level = 10,
     .steps = {"open the energy store", "await the energy store", "take the energy", "await the bolt",
               "play on", "press the booster"},
     .isPraised = true,
     .lacksEnergy = true},
    {"Flashlight", 15, {"meet the booster", "press the booster"}, true},
    {"Scanner", 20, {"press the booster"}, true},
    {"Picker", 22, {"hold a booster", "meet the picker"}}};

constexpr int kLowEnergy = 10;

// Helpers for walking through tutorials. A BeforeStep receives the name of the step that is about
// to be followed; true lets the tutorial go on, false stops the walk and leaves that step on the
// screen.
struct Tutorials : LevelTest {
  using BeforeStep = std::function<bool(const std::string&)>;

  // Level and energy are set before the level is loaded. Both routes end at the start panel, which
  // CompleteTutorials expects.
  void Enter(const TutorialCase& tutorial) {
    Api::SetLevel(tutorial.level);
    Api::SetEnergy(tutorial.lacksEnergy ? kLowEnergy : 100);
    AssetsManager::Instance().forcedPlayMode = PlayMode::NORMAL;
    // Without a running level the game is launched by its button. If a level is still open, as
    // after the previous case, it loads the next one directly.
    HOGGame::Instance() ? Level().loadNextLevel() : player->Press("Launch");
    player->WaitForStartPanel();
  }

  // Follows the tutorials of the level until they have ended, or until `beforeStep` returns false. Returns
  // whether all of them have ended.
  bool CompleteTutorials(const TutorialCase& tutorial, const BeforeStep& beforeStep) {
    // Steps may be shown on the start panel already, so they are followed before Play is pressed.
    // If no tutorial is on afterwards, the walk simply continues.
    if (!CompleteNextTutorial(beforeStep)) return false;
    player->Press("PlayModePanel/Panel/Play");
    player->WaitForPhase(Phase::Playing);
    // This must come after play has begun and before the next tutorial is followed, because the
    // request for a missing hint is what brings up the dialogue.
    if (tutorial.lacksHints) AskForHintWithoutAny();
    if (!CompleteNextTutorial(beforeStep)) return false;
    // A picker that is still open is closed first, since ExpectPlayable goes on to find an object
    // in the scene.
    if (player->Find("BoosterPicker")) player->Press("BoosterPicker/Panel/Close");
    ExpectPlayable();
    const bool isFirstLevel = tutorial.level == 0;
    // Other levels are finished here and return true at once. Level 0 continues with the steps
    // after its end, "double stars" and "go home", and returns whether those have ended.
    return !isFirstLevel || CompleteTutorialAfterFirstLevel(beforeStep);
  }

  bool CompleteTutorialAfterFirstLevel(const BeforeStep& beforeStep) {
    player->FindAllObjects();
    player->WaitFor("DoubleStars/Gift");
    return CompleteNextTutorial(beforeStep);
  }

  // Follows the next tutorial until it has ended, or until `beforeStep` returns false. Returns whether the
  // tutorial has ended.
  bool CompleteNextTutorial(const BeforeStep& beforeStep) {
    player->FollowTutorial(beforeStep);
    // FollowTutorial returns both at the end of a tutorial and when the callback stops it. The
    // flag tells these apart: it is still set after a stop.
    const bool isTutorialStillRunning = Shared<TutorialSO>().tutorialOn;
    return !isTutorialStillRunning;
  }

  void AskForHintWithoutAny() {
    Api::SaveBoosterCount(PowerUpType::HINT, 0);
    player->Press("Hint");
    player->WaitFor("DialogBox");
  }

  // Checks that the tutorial has given control back: nothing is paused, an object can be found,
  // and, except on level 0, the clock moves on from the value read after that find.
  void ExpectPlayable() {
    player->WaitUntil("the scene to be free", [] {
      return !Shared<GameSO>().IsLevelPaused() && !Level().boosters->keysPowerUpActive();
    });
    EXPECT_FALSE(Shared<TutorialSO>().tutorialOn);
    player->FindOneObject();
    const int seconds = Shared<GameSO>().seconds();
    if (Level().currentLevel() == 0) return;
    player->WaitUntil("the clock to run", [&] { return Shared<GameSO>().seconds() > seconds; }, 2);
  }

  void LookIntoSettingsByBackKey() {
    player->PressBack();
    player->WaitFor("SettingsPanel", 1);
    player->Wait(0.7);
    player->PressBack();
    player->WaitUntilHidden("SettingsPanel");
  }

  // Checks that no part of a tutorial is left, neither its pictures nor the host's canvas, and
  // that neither the tutorial flag nor the level's pause is still set.
  void ExpectEmptyStage() {
    for (const char* part : {"LessonBackdrop", "DialogBox", "Front/Arrow", "Pinch", "SkipLesson",
                             "EnergyTutorial", "PanGizmo"}) {
      EXPECT_FALSE(player->Find(part)) << part;
    }
    EXPECT_FALSE(AvatarControler::Instance().arm().Self().Get<Canvas>()->IsShown());
    EXPECT_FALSE(Shared<TutorialSO>().tutorialOn || Shared<GameSO>().IsLevelPaused());
  }

  void SaveScreenshot(const std::string& name) {
    if (!std::getenv("QUORVANE_PICTURES")) return;
    // Steps named "await..." pass by themselves, so a pause could miss them. The others get time
    // to settle before the picture is taken.
    if (!name.starts_with("await")) player->Wait(0.6);
    player->TakePicture(fmt::format("lesson-{:02}-{}", pictures++, name));
  }

  // Climbs from the node through its parents. A node counts as part of itself, so a target button
  // and the label inside it both match the target.
  static bool IsPartOf(const Node& node, const Node& whole) {
    return &node == &whole || (node.Parent() && IsPartOf(*node.Parent(), whole));
  }

  // The opacity is a total, but canvases have to be checked one by one: a single hidden canvas on
  // the node or above it hides the node. Ancestors without a canvas don't matter.
  static bool IsVisible(const RectNode& node) {
    if (!node.IsActive() || node.TotalOpacity() <= 0) return false;
    for (const Node* ancestor = &node; ancestor; ancestor = ancestor->Parent()) {
      const Canvas* canvas = ancestor->Get<Canvas>();
      if (canvas && !canvas->IsShown()) return false;
    }
    return true;
  }

  // Leaves out a fifth of the arrow's picture on each side, because these parts are partly transparent.
  static Rect WithoutPartlyTransparentEdges(const Rect& arrow) {
    // An arrow at x = 50 with a width of 100 is reduced to x = 70 and a width of 60, so it covers
    // 70 to 130 and keeps its centre at 100.
    return {arrow.x + arrow.width / 5, arrow.y + arrow.height / 5, arrow.width * 0.6f, arrow.height * 0.6f};
  }

  // Returns null if the tutorial shows no arrow.
  const RectNode* FindTutorialArrow() { return player->Find("Front/Arrow/Picture"); }

  // Returns the buttons and texts that the tutorial's arrow covers.
  std::vector<std::string> PathsOfNodesUnderArrow() {
    const RectNode* arrow = FindTutorialArrow();
    const Node* target = TutorialStage::Instance()->animatedArrow->Target();
    // Steps without an arrow or target yield an empty list, so a test that expects nothing to be
    // covered passes for them.
    if (!arrow || !target) return {};
    const Rect opaquePart = WithoutPartlyTransparentEdges(arrow->ScreenRect());
    std::vector<std::string> covered;
    for (const RectNode* node : FindNodesToKeepVisible(*target)) {
      if (node->ScreenRect().Overlaps(opaquePart)) covered.push_back(node->Path());
    }
    return covered;
  }

  // Returns the nodes that the tutorial's arrow must not cover: the texts of the tutorial, and the buttons
  // and texts of the panel that contains the arrow's target. The target itself isn't among them.
  static std::vector<const RectNode*> FindNodesToKeepVisible(const Node& targetOfArrow) {
    // The panel is taken to be the target's grandparent, so the target must lie at least two
    // levels deep. A deeper nesting of the target would narrow the search to a smaller part of the
    // panel.
    const Node& panel = *targetOfArrow.Parent()->Parent();
    const Node& tutorial = TutorialStage::Instance()->front->Self();
    std::vector<const RectNode*> nodes;
    AddButtons(panel, nodes);
    AddTexts(panel, nodes);
    AddTexts(tutorial, nodes);
    // The arrow may touch its own target, including a label inside it, and hidden nodes can't be
    // covered. Both are dropped after all nodes have been gathered.
    std::erase_if(nodes, [&](auto* node) { return IsPartOf(*node, targetOfArrow) || !IsVisible(*node); });
    return nodes;
  }

  static void AddButtons(const Node& parent, std::vector<const RectNode*>& nodes) {
    std::vector<Button*> buttons;
    parent.GetAllInChildren(buttons);
    for (const Button* button : buttons) nodes.push_back(&button->Self());
  }

  static void AddTexts(const Node& parent, std::vector<const RectNode*>& nodes) {
    std::vector<Text*> texts;
    parent.GetAllInChildren(texts);
    for (const Text* text : texts) {
      if (!text->text.empty()) nodes.push_back(&text->Self());
    }
  }

  int pictures = 0;
};

// Runs each test once per case of kTutorials. SetUp has already started the game, so these tests
// begin with EnterAsNewPlayer.
struct EachTutorial : Tutorials, WithParamInterface<TutorialCase> {
  void SetUp() override { Start(); }

  // Enters the level as a player who hasn't seen its tutorials yet.
  void EnterAsNewPlayer() {
    // The flags are cleared in the loaded record, so loading has to be over first. This matters
    // again after each restart in CanBeKilledAtAnyStep.
    player->WaitUntil("the player's record", [] { return PlayerRecord::Instance().IsLoaded(); });
    PlayerRecord::Instance().Change([](UserDataVO& record) {
      // A completed tutorial sets its flag, and without this reset a later run in the same test
      // would not show those steps again.
      record.EnergyTutorialSeen = record.BoosterStoreTutorialSeen = record.LevelCompleteTutorialSeen = false;
    });
    Enter(GetParam());
  }

  // Starts the tutorial again for each of its steps, and interrupts it at that step. The last run isn't
  // interrupted.
  void InterruptAtEveryStep(const std::function<void()>& interrupt) {
    // "Basics" has 11 steps and is therefore entered 12 times: 11 runs that stop at one step each,
    // and a final one that must reach the end despite all the interruptions before.
    for (const std::string& stop : GetParam().steps) {
      SCOPED_TRACE(stop);
      EnterAsNewPlayer();
      // The result is false only if the walk was stopped. If the step never appears, the walk
      // completes, and this assertion ends the loop instead of interrupting at the wrong place.
      ASSERT_FALSE(CompleteTutorials(GetParam(), [&](const std::string& step) { return step != stop; }));
      interrupt();
    }
    EnterAsNewPlayer();
    EXPECT_TRUE(CompleteTutorials(GetParam(), {}));
  }
};
INSTANTIATE_TEST_SUITE_P(Courses, EachTutorial, ValuesIn(kTutorials),
                         [](const auto& info) { return info.param.name; });

using MuseumTutorials = MuseumTest;

}  // namespace

TEST_F(Tutorials, ANewPlayerCanFollowAllTutorialsByTaps) {
  Start();
  player->WaitUntil("the player's record", [] { return PlayerRecord::Instance().IsLoaded(); });
  // A copy made before the first tutorial. At the end it is adjusted in the few fields that may
  // differ, so any other change to the player's record makes the comparison fail.
  UserDataVO expected = PlayerRecord::Instance().Get();
  for (const TutorialCase& tutorial : kTutorials) {
    SCOPED_TRACE(tutorial.name);
    Enter(tutorial);
    Steps taught;
    CompleteTutorials(tutorial, [&](const std::string& step) {
      taught.push_back(step);
      SaveScreenshot(step);
      const bool passesByItself = step.starts_with("await");
      // Opening and closing the settings in the middle of a step must not disturb the tutorial.
      // Steps that pass by themselves are left out, as is the panel after the level.
      if (!passesByItself && !player->Find("LevelCompletePanel")) LookIntoSettingsByBackKey();
      return true;
    });
    EXPECT_EQ(taught, tutorial.steps);
    // Enter chooses its route by whether a level instance exists, so the first level has to be
    // gone before the next case is entered.
    if (tutorial.level == 0) player->WaitUntilLevelIsLeft();
    if (tutorial.lacksEnergy) EXPECT_GE(Api::GetEnergy(), ConfApi::Instance().Get(Conf::energyPay_M));
    if (!tutorial.isPraised) continue;
    player->WaitFor("GreatJob", 15);
    SaveScreenshot("praise");
  }
  EXPECT_EQ(Api::GetStars(), 6);
  // The "BoosterStore" case sets the hints to zero and then has the player take a booster, so one
  // hint is expected whatever the record held at first.
  expected.NumHints = 1;
  expected.LevelCompleteTutorialSeen = expected.BoosterStoreTutorialSeen = expected.EnergyTutorialSeen = true;
  EXPECT_EQ(Api::LoadUserData(), expected) << "boosters and energy are free in tutorials";
}

TEST_F(MuseumTutorials, TutorialsStartAtTheirLevelsAndLeaveNothingOnTheScreen) {
  withPictures = false;
  StartAtTask("Lay a new floor", 15, 0);
  for (const std::string_view name : {"MaxBonus", "EnergyAndKeys", "Picker"}) {
    SCOPED_TRACE(name);
    // Comparing with a string_view compares the characters, not the pointers. The result is
    // dereferenced directly, so each name in the loop must exist in kTutorials.
    const TutorialCase& tutorial = *std::ranges::find(kTutorials, name, &TutorialCase::name);
    Api::SetLevel(tutorial.level);
    Api::SetEnergy(tutorial.lacksEnergy ? kLowEnergy : 100);
    Steps taught;
    // Set again in each round, because it writes to that round's `taught`. Screens other than the
    // host's are ignored.
    player->callbackBeforeReaction = [&](const std::string& screen) {
      if (screen != "host") return;
      const TutStep& step = *TutorialStage::Instance()->step();
      taught.push_back(step.name);
      const bool isHostThere = AvatarControler::Instance().arm().Self().Get<Canvas>()->IsShown();
      EXPECT_TRUE(isHostThere || step.txt.empty()) << step.name;
    };
    player->PlayNextLevel();
    // Some steps can end by themselves before the simulated player reacts, and are then missing in `taught`.
    // So only the first and the last step are checked.
    EXPECT_THAT(taught, AllOf(Contains(tutorial.steps.front()), Contains(tutorial.steps.back())));
    EXPECT_FALSE(TutorialStage::Instance()->IsPlayingTutorial() || Shared<TutorialSO>().tutorialOn);
    EXPECT_FALSE(AvatarControler::Instance().arm().Self().Get<Canvas>()->IsShown());
  }
}

TEST_F(MuseumTutorials, TheBackKeyAsksWhetherToQuitWhileTheMuseumIsLocked) {
  withPictures = false;
  StartAtTask("Lay a new floor", 0, 0);
  // Makes the "double stars" tutorial appear again after the level. The walk below stops at it, so
  // the back key is pressed while that step is showing.
  PlayerRecord::Instance().Change([](UserDataVO& record) { record.LevelCompleteTutorialSeen = false; });
  player->Press("NextLevel");
  player->WaitForStartPanel();
  player->StartLevel();
  player->FindAllObjects();
  player->WaitFor("DoubleStars/Gift");
  player->FollowTutorial([](const std::string& step) { return step != "double stars"; });
  player->PressBack();
  player->WaitFor("ConfirmBox");
}

TEST_P(EachTutorial, CanBeLeftAtAnyStep) {
  InterruptAtEveryStep([this] {
    Level().GO_HOME();
    player->WaitUntilLevelIsLeft();
    // A tap in the corner and three seconds of waiting give anything that is delayed or left over
    // the chance to appear before the stage is checked.
    player->TapAt({5, 5});
    player->Wait(3);
    ExpectEmptyStage();
  });
}

TEST_P(EachTutorial, CanBeKilledAtAnyStep) {
  // Starts the game again without leaving the level first, so the next run enters from a fresh
  // start.
  InterruptAtEveryStep([this] { Start(); });
}

TEST_P(EachTutorial, StaysOnTheScreenWhenItsSizeChangesAtAnyStep) {
  const Vec2 sizes[] = {{1024, 768}, {2400, 1080}, {640, 360}};
  EnterAsNewPlayer();
  size_t changes = 0;
  const auto changeScreenSize = [&](const std::string& step) {
    // The counter runs on across the tutorials of a level, so the fourth step gets the first size
    // again and neighbouring steps get different sizes.
    const Vec2 size = sizes[changes++ % std::size(sizes)];
    World::Current().Get<Canvases>().SetScreenSize(size);
    player->Wait(0.2);
    for (const char* part : {"DialogBox", "Arrow/Picture", "Pinch"}) {
      const RectNode* shown = player->Find(part);
      // A part that isn't shown passes. For the others just the centre has to be on the screen, so
      // an edge may stick out.
      EXPECT_TRUE(!shown || (Rect{0, 0, size.x, size.y}.Contains(shown->ScreenRect().Centre())))
          << part << " at " << step;
    }
    EXPECT_THAT(PathsOfNodesUnderArrow(), IsEmpty()) << step << " at " << size.x;
    return true;
  };
  EXPECT_TRUE(CompleteTutorials(GetParam(), changeScreenSize));
}

TEST_F(Tutorials, TheFirstTutorialCanBeSkipped) {
  // The first round skips the tutorial at "tap on item", before anything is found. The second
  // follows it to the end with fewer zoom items, which finds one object. The setting isn't put
  // back, so this round has to come last.
  for (const bool lacksZoomItem : {false, true}) {
    OpenStartPanel(PlayMode::NORMAL, 0);
    if (lacksZoomItem) ConfApi::Instance().Set(Conf::numOfIMGGameItems, 3);
    player->Press("PlayModePanel/Panel/Play");
    player->WaitForPhase(Phase::Playing);
    player->FollowTutorial([&](const std::string& step) { return lacksZoomItem || step != "tap on item"; });
    if (!lacksZoomItem) {
      LookIntoSettingsByBackKey();
      player->Press("SkipLesson");
    }
    player->Wait(1);
    EXPECT_EQ(CountFoundObjects(), lacksZoomItem ? 1 : 0);
    ExpectEmptyStage();
    EXPECT_EQ(Shared<TutorialSO>().zoomState, ZoomState::ENABLED);
    // Proves that taps work again: the count rises from 0 to 1 after skipping, and from 1 to 2 in
    // the other round.
    player->TapAt(Level().ItemsToFind().back()->HitRect().Centre());
    EXPECT_EQ(CountFoundObjects(), lacksZoomItem ? 2 : 1);
  }
}

TEST_F(Tutorials, AFindDoesNotMoveTheSpeechBubble) {
  OpenStartPanel(PlayMode::NORMAL, 0);
  player->Press("PlayModePanel/Panel/Play");
  player->WaitForPhase(Phase::Playing);
  player->FollowTutorial([](const std::string& step) { return step != "tap on item"; });
  player->Wait(0.7);
  const TutorialStage& stage = *TutorialStage::Instance();
  const float height = stage.dialogBox->Self().Position().y;
  player->TapAt(stage.animatedArrow->Target()->ScreenRect().Centre());
  player->WaitUntil("the next step", [&] {
    // Checked at every poll, so that a brief jump is noticed too. The first failure ends the wait,
    // and step() may be null between two steps.
    EXPECT_EQ(stage.dialogBox->Self().Position().y, height);
    return HasFailure() || (stage.step() && stage.step()->name == "zoom in");
  });
}

TEST_F(Tutorials, ATapInsteadOfAPinchRepeatsTheGestureAndZooms) {
  OpenStartPanel(PlayMode::NORMAL, 0);
  player->Press("PlayModePanel/Panel/Play");
  player->WaitForPhase(Phase::Playing);
  player->FollowTutorial([](const std::string& step) { return step != "try zooming on the bee"; });
  const RectNode& pinch = TutorialStage::Instance()->pinchGFX->Self();
  const float width = pinch.ScreenRect().width;
  player->TapAt(Level().ItemsToFind().back()->HitRect().Centre());
  player->Wait(0.1);
  // Shortly after the tap the picture must be over a tenth wider than before, which shows that the
  // gesture has begun anew.
  EXPECT_GT(pinch.ScreenRect().width, 1.1f * width);

  const auto awaitStep = [&](const char* name) {
    player->WaitUntil(name, [&] {
      const TutStep* step = TutorialStage::Instance()->step();
      return step && step->name == name;
    });
  };
  awaitStep("tap on zoomed item");
  player->FollowTutorial([](const std::string& step) { return step != "zoom out"; });
  player->TapAt(ScreenSize() / 2.f);
  awaitStep("preview");
}

TEST_F(Tutorials, TheBubbleRisesAboveThePreviewOfAnySlot) {
  OpenStartPanel(PlayMode::NORMAL, 0);
  player->Press("PlayModePanel/Panel/Play");
  player->WaitForPhase(Phase::Playing);
  player->FollowTutorial([](const std::string& step) { return step != "preview"; });
  const RectNode& preview = Level().tray->guessItemPreview->Self();
  const Rect tray = Level().tray->Self().ScreenRect();
  // Presses a quarter of the way along the tray, away from its middle. The press isn't followed by
  // a release here, as the preview must still be active two seconds later.
  World::Current().Get<Input>().Press({tray.x + 0.25f * tray.width, tray.Centre().y});
  player->Wait(2);
  SaveScreenshot("lesson-preview");
  EXPECT_TRUE(preview.IsActive());
  EXPECT_FALSE(TutorialStage::Instance()->dialogBox->Self().ScreenRect().Overlaps(preview.ScreenRect()));
}

TEST_F(Tutorials, ATimeOutWaitsForTheEndOfATutorial) {
  OpenStartPanel(PlayMode::RACE, 10);
  player->Press("PlayModePanel/Panel/Play");
  player->WaitForPhase(Phase::Playing);
  // Five more seconds pass from here, yet the tutorial must still be up. The time-out panel is
  // awaited only after the tutorial has been followed to its end.
  Shared<GameSO>().SetElapsedSeconds(119);
  player->Wait(5);
  EXPECT_TRUE(player->Find("LessonBackdrop"));
  player->FollowTutorial();
  player->WaitFor("TimeOutPanel");

  // Leaves a level that has a tutorial right after play begins. Nothing of it may turn up in the
  // nine seconds that follow.
  Play(PlayMode::NORMAL, 20);
  Level().GO_HOME();
  player->Wait(9);
  ExpectEmptyStage();
}

TEST_F(Tutorials, AllOtherHelpTextsAreClosedByTaps) {
  using enum Tutorial::HelpType;
  Play();
  for (const auto type : {TIME_DISPLAY, ENERGY_HUD, WATCH_AD_MAX_BONUS, ENERGY_HUD_DEBUG}) {
    RectNode& clock = player->WaitFor("Header/Clock");
    const Rect place = clock.ScreenRect();
    int closed = 0;
    // The callback must run exactly once per help text, and the highlighted clock must be back in
    // its place afterwards. It refers to a local counter, so the text has to be closed within this
    // round.
    Tutorial::Instance().ShowHelp(type, clock, [&] { ++closed; }, player->WaitFor("BonusBar"));
    player->FollowTutorial();
    EXPECT_EQ(closed, 1);
    EXPECT_EQ(clock.ScreenRect(), place);
    // Only the debug type may cause this warning; for the other three, finding one is a failure.
    EXPECT_EQ(RemoveWarningsContaining("BAD TYPE") > 0, type == ENERGY_HUD_DEBUG);
  }
  ExpectEmptyStage();
}

TEST_F(Tutorials, TheLevelIntroAndTheHomePromptDoNotBlockThePlayer) {
  OpenStartPanel(PlayMode::NORMAL, 4);
  player->WaitFor("DialogBox/Words");
  EXPECT_THAT(TextOf("DialogBox/Words"), StartsWith("Don't touch anything!"));
  SaveScreenshot("intro");
  player->Press("Panel/Play");
  player->WaitForPhase(Phase::Playing);
  ExpectEmptyStage();

  player->FindAllObjects();
  Tutorial::Instance().ShowLevelCompleteHomePrompt(5, player->WaitFor("Left/Home"));
  EXPECT_THAT(TextOf("DialogBox/Words"), StartsWith("Nice! You've now earned 5 stars"));
  SaveScreenshot("home-prompt");
  player->LeaveResultPanel();
  ExpectEmptyStage();
}

TEST_F(Tutorials, TheSpeechBubbleDoesNotCoverTheResults) {
  Play(PlayMode::NORMAL, 4);
  player->FindAllObjects();
  Tutorial::Instance().ShowLevelCompleteHelp(player->WaitFor("Left/Home"), true, {}, {});
  for (const Vec2 size : {Vec2(1024, 768), Vec2(2400, 1080), Vec2(1280, 720)}) {
    World::Current().Get<Canvases>().SetScreenSize(size);
    player->Wait(1.5);
    const Rect words = player->WaitFor("DialogBox/Words").ScreenRect();
    for (const char* part : {"Result/Star", "Result/Points", "Result/Coins", "Left/Home"})
      EXPECT_FALSE(words.Overlaps(player->WaitFor(part).ScreenRect())) << part << " at " << size.x;
  }

  const Canvas& front = *TutorialStage::Instance()->front;
  StoreLaunchers::ShowCoinStore();
  player->Wait(1);
  // The bubble's canvas has to give way to the store and come back by itself once the store is
  // closed.
  EXPECT_FALSE(front.IsShown());
  player->PressBack();
  player->WaitUntilHidden("CoinStore");
  player->WaitUntil("the bubble to be back", [&] { return front.IsShown(); });
}

TEST_F(Tutorials, AHintIsNotSpentWhileEverySlotAwaitsItsRefill) {
  Play();
  const int hints = Api::GetBoosterCount(PowerUpType::HINT);
  // Taps all the items without waiting in between, so no slot has been refilled when the hint is
  // requested. The count was read beforehand and must stay the same.
  for (const auto& item : Level().ItemsToFind()) item->HandleTap();
  player->Tap("Hint");
  EXPECT_EQ(Api::GetBoosterCount(PowerUpType::HINT), hints);
}
