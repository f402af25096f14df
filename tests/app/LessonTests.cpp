/*
 * Plays the tutorials as a new player would, by taps, and checks which steps are shown, in which
 * order, and that the level can be played normally afterwards. Follow() adds the name of each step
 * to a list, and the tests take that list out with std::exchange, so that every comparison covers
 * only the steps since the last one. Pictures are taken on the way if the environment asks for
 * them.
 */
#include "app/LevelTest.h"
#include "engine/scene/World.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/level/lessons/Tutorial.h"
#include "hidden-object/presentation/tutorial/TutorialStage.h"

using namespace Engine;
using namespace HiddenObject;
using namespace testing;
using metagame::Api;

namespace {

using Steps = std::vector<std::string>;

struct Lessons : LevelTest {
  // Follows the lesson that is showing, if any, up to the step of that name.
  void Follow(const std::string& until = "") {
    driver->FollowLesson([&](const std::string& step) {
      // The step is noted before it is compared, so the one at which the walk stops is part of the
      // list too.
      taught.push_back(step);
      Picture(step);
      return step != until;
    });
  }

  void Picture(const std::string& name) {
    // Without the variable the wait is skipped as well, so less game time passes than in a run
    // that takes pictures.
    if (!std::getenv("QUORVANE_PICTURES")) return;
    driver->Wait(0.7);
    driver->TakePicture(fmt::format("{:02}-{}", pictures++, name));
  }

  void StartPlaying() {
    driver->Press("PlayModePanel/Panel/Play");
    driver->AwaitPhase(Phase::Playing);
  }

  void JumpTo(int level) {
    Api::SetLevel(level);
    // Level and mode are both set before the load, so that the lesson does not depend on the mode
    // the level would otherwise have.
    AssetsManager::Instance().forcedPlayMode = PlayMode::NORMAL;
    Level().loadNextLevel();
    driver->AwaitStartPanel();
  }

  void ExpectPlayable() {
    // The lesson about hints is let through with its booster still active, as a hint also ends
    // with a find, which follows below.
    driver->WaitUntil(
        "the booster to end",
        [] { return !Shared<GameSO>().powerupActive || Shared<TutorialSO>().tutLevel == TutLevel::HINT; },
        20);
    EXPECT_FALSE(Shared<TutorialSO>().tutorialOn);
    EXPECT_EQ(Shared<TutorialSO>().zoomState, ZoomState::ENABLED);
    driver->FindOne();
    const int seconds = Shared<GameSO>().seconds();
    // The first level has no running clock, so waiting for it there would fail.
    if (Level().currentLevel() > 0)
      driver->WaitUntil(
          "the clock", [&] { return Shared<GameSO>().seconds() > seconds; }, 2);
  }

  Steps taught;
  int pictures = 0;
};

}  // namespace

TEST_F(Lessons, ANewPlayerIsLedThroughAllOfThemByTaps) {
  Open(PlayMode::NORMAL, 0);
  StartPlaying();
  Follow();
  driver->FindAll();
  driver->WaitFor("DoubleStars/Gift");
  Follow();
  driver->AwaitHome();
  EXPECT_THAT(std::exchange(taught, {}),
              ElementsAre("find all objects", "tap on item", "zoom in", "try zooming on the bee",
                          "tap on zoomed item", "pan around", "zoom out", "preview", "find the rest",
                          "double stars", "go home"));
  EXPECT_EQ(Api::GetStars(), 6);
  EXPECT_TRUE(Api::LoadUserData()->LevelCompleteTutorialSeen);

  driver->Press("Launch");
  driver->AwaitStartPanel();
  Picture("play-arrow");
  // A copy of the whole record. The comparison at the end would show any booster that a lesson
  // took from the player's own stock.
  const UserDataVO owned = PlayerRecord::Instance().Get();
  const struct {
    int level;
    Steps steps;
    bool isPraised = false;
  } lessons[] = {{1, {"press the booster"}, true},
                 {2, {"enlarge", "read"}},
                 {5, {"MAX_BONUS", "enlarge"}},
                 {6, {"WATCH_AD", "read"}},
                 {8, {}},
                 {10, {"press the booster"}, true},
                 {15, {"meet the booster", "press the booster"}, true},
                 {20, {"press the booster"}, true}};
  for (const auto& [level, steps, isPraised] : lessons) {
    SCOPED_TRACE(level);
    JumpTo(level);
    // A lesson may appear on the start panel, in the level or in both, so it is followed before
    // and after the start, and the steps end up in one list. An empty list, as for level 8,
    // demands that neither call meets a step.
    Follow();
    StartPlaying();
    Follow();
    EXPECT_EQ(std::exchange(taught, {}), steps);
    Picture("afterwards");
    ExpectPlayable();
    if (isPraised) driver->WaitFor("GreatJob");
    if (isPraised) Picture("praise");
  }
  EXPECT_EQ(PlayerRecord::Instance().Get(), owned) << "what is taught is free";
}
