/*
 * Plays the game with random but repeatable input and checks after each action that the player's
 * progress and possessions are still plausible. One seed feeds both the game and the test's own
 * choices. After 1000 actions, a more purposeful player takes over and must complete a level,
 * which proves that the chaos left no dead end.
 */
#include "app/GameTest.h"
#include "engine/base/Random.h"
#include "engine/canvas/Canvases.h"
#include "engine/input/Input.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/player/Boosters.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/presentation/tutorial/TutorialStage.h"

using namespace Engine;
using namespace HiddenObject;
using metagame::Api;
using Phase = HOGGame::Phase;

namespace {

// Plays at random: taps any button at any moment and in any order.
struct MonkeyTest : GameTest, testing::WithParamInterface<int> {
  // The roll gives each action its share in percent: 35 for buttons, 35 for items, 10 for taps
  // anywhere, 5 each for drags and the wheel, and 1 for Back. Rolls 91 and 92 advance the clock
  // during play and then, like 93 to 99, wait for up to two seconds.
  void DoSomethingRandom() {
    const Vec2 screenSize = World::Current().Get<Canvases>().ScreenSize();
    const auto randomPoint = [&] { return screenSize * Vec2(random.Fraction(), random.Fraction()); };
    const int roll = random.Below(100);
    if (roll < 35) return TapAButton();
    if (roll < 70) return TapSomethingToFind();
    if (roll < 80) return player->TapAt(randomPoint());
    if (roll < 85) return player->Drag(randomPoint(), randomPoint(), 0.1);
    if (roll < 90) return World::Current().Get<Input>().Wheel(random.Between(-3.f, 3.f));
    if (roll < 91) return player->PressBack();
    if (roll < 93 && IsIn(Phase::Playing)) AdvanceLevelClock(400);
    player->Wait(random.Fraction() * 2);
  }

  // Brings the end of the level's time limit nearer.
  static void AdvanceLevelClock(int seconds) {
    auto& level = Shared<GameSO>();
    level.SetElapsedSeconds(level.seconds() + seconds);
  }

  void TapAButton() {
    std::vector<Button*> buttons;
    World::Current().Root().GetAllInChildren(buttons);
    std::erase_if(buttons, [](Button* button) { return !button->IsActiveAndEnabled(); });
    if (buttons.empty()) return player->Frame();
    // The place is worked out once, before the first tap, because that tap may remove the button.
    // One time in four a second tap follows at once.
    const Vec2 place = random.Pick(buttons)->Self().ScreenRect().Centre();
    for (int taps = random.Below(4) == 0 ? 2 : 1; taps > 0; --taps) player->TapAt(place);
  }

  void TapSomethingToFind() {
    const auto items = IsIn(Phase::Playing) ? player->Level().ItemsToFind() : Findables();
    if (items.empty()) return player->Wait(0.2);
    player->TapAt(random.Pick(items)->HitRect().Centre());
  }

  void ZoomOut() {
    constexpr float kRatioOfFingerDistances = 0.3f;
    player->Pinch(World::Current().Get<Canvases>().ScreenSize() / 2.f, kRatioOfFingerDistances);
  }

  // Checks that the player can still finish a level after all the random actions.
  void FinishALevel() {
    const int level = Api::GetLevel();
    // Ends when the level number changes. The limit of 1500 steps, each with a wait of 0.3
    // seconds, allows at least 450 seconds of game time. Energy is refilled in every step, so a
    // lack of it can't block the way.
    for (int step = 0; Api::GetLevel() == level; ++step) {
      ASSERT_LT(step, 1500) << player->TakePicture("stuck");
      Api::SetEnergy(100);
      const TutorialStage& tutorial = *TutorialStage::Instance();
      // Even steps ignore the tutorial and odd steps follow it once its text is complete, so
      // neither way of playing can hang the test alone.
      const bool ignoresTutorialThisTime = step % 2 == 0;
      if (tutorial.IsTextComplete() && !ignoresTutorialThisTime) {
        player->DoTutorialStep(TutStep(*tutorial.step()));
      } else if (IsLevelRunning()) {
        ZoomOut();
        TapSomethingToFind();
      } else {
        TapAButton();
      }
      player->Wait(0.3);
    }
  }

  static bool IsIn(Phase phase) {
    // There may be no level at the moment, so the instance is checked before its phase is read.
    return HOGGame::Instance() && HOGGame::Instance()->CurrentPhase() == phase;
  }

  static bool IsLevelRunning() { return IsIn(Phase::Playing) && !Shared<GameSO>().IsLevelPaused(); }

  // The parameter runs from 0 to 3, so a run seed of 7 gives the seeds 700 to 703. This field must
  // stay above random, which is initialised from it.
  const uint32_t seed = RandomSeedOfTestRun() * 100 + GetParam();
  Random random{seed};
};

}  // namespace

TEST_P(MonkeyTest, RandomPlayBreaksNothingAndTheGameCanContinue) {
  settings.seed = seed;
  playerAddsRandomTaps = true;
  settings.level = random.Below(40);
  Start();
  player->WaitForPhase(Phase::Loading);
  for (int step = 0; step < 1000; ++step) {
    // The mode is drawn anew before each action, from the values 0 to 12, so levels can begin in
    // changing modes.
    AssetsManager::Instance().forcedPlayMode = static_cast<PlayMode>(random.Below(13));
    // Both numbers are taken just before the action. A single action may therefore add no stars or
    // exactly three, and may advance by one level at most.
    const int stars = Api::GetStars(), level = Api::GetLevel();
    DoSomethingRandom();
    ASSERT_THAT(Api::GetStars() - stars, testing::AnyOf(0, 3));
    ASSERT_THAT(Api::GetLevel() - level, testing::AnyOf(0, 1));
    ASSERT_GE(std::min(Api::GetCoins(), Api::GetEnergy()), 0);
    ASSERT_LE(player->CountFoundObjects(), Shared<TotalAndFoundSO>().total);
    for (const Booster& booster : kBoosters) ASSERT_GE(Api::GetBoosterCount(booster.type), 0);
  }
  FinishALevel();
  // The random player cancels purchases and buys products that it already owns.
  RemoveWarningsContaining("Purchase failed");
}

INSTANTIATE_TEST_SUITE_P(Monkeys, MonkeyTest, testing::Range(0, 4));
