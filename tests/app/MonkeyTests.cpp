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
  void DoSomethingRandom() {
    const Vec2 screenSize = World::Current().Get<Canvases>().ScreenSize();
    const auto randomPoint = [&] { return screenSize * Vec2(random.Fraction(), random.Fraction()); };
    const int roll = random.Below(100);
    if (roll < 35) return TapAButton();
    if (roll < 70) return TapSomethingToFind();
    if (roll < 80) return driver->TapAt(randomPoint());
    if (roll < 85) return driver->Drag(randomPoint(), randomPoint(), 0.1);
    if (roll < 90) return World::Current().Get<Input>().Wheel(random.Between(-3.f, 3.f));
    if (roll < 91) return driver->PressBack();
    if (roll < 93 && IsIn(Phase::Playing)) AdvanceLevelClock(400);
    driver->Wait(random.Fraction() * 2);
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
    if (buttons.empty()) return driver->Frame();
    const Vec2 place = random.Pick(buttons)->Self().ScreenRect().Centre();
    for (int taps = random.Below(4) == 0 ? 2 : 1; taps > 0; --taps) driver->TapAt(place);
  }

  void TapSomethingToFind() {
    const auto items = IsIn(Phase::Playing) ? driver->Level().ItemsToFind() : Findables();
    if (items.empty()) return driver->Wait(0.2);
    driver->TapAt(random.Pick(items)->HitRect().Centre());
  }

  void ZoomOut() {
    constexpr float kRatioOfFingerDistances = 0.3f;
    driver->Pinch(World::Current().Get<Canvases>().ScreenSize() / 2.f, kRatioOfFingerDistances);
  }

  // Checks that the player can still finish a level after all the random actions.
  void FinishALevel() {
    const int level = Api::GetLevel();
    for (int step = 0; Api::GetLevel() == level; ++step) {
      ASSERT_LT(step, 1500) << driver->TakePicture("stuck");
      Api::SetEnergy(100);
      const TutorialStage& tutorial = *TutorialStage::Instance();
      // Does the tutorial in every other step only, and plays on in between.
      const bool ignoresTutorial = step % 2 == 0;
      if (tutorial.IsTextComplete() && !ignoresTutorial) {
        driver->DoTutorialStep(TutStep(*tutorial.step()));
      } else if (IsIn(Phase::Playing) && !Shared<GameSO>().IsLevelPaused()) {
        ZoomOut();
        TapSomethingToFind();
      } else {
        TapAButton();
      }
      driver->Wait(0.3);
    }
  }

  static bool IsIn(Phase phase) {
    return HOGGame::Instance() && HOGGame::Instance()->CurrentPhase() == phase;
  }

  const uint32_t seed = SeedOfRun() * 100 + GetParam();
  Random random{seed};
};

}  // namespace

TEST_P(MonkeyTest, RandomPlayBreaksNothingAndTheGameCanContinue) {
  settings.seed = seed;
  isPlayerImpatient = true;
  settings.level = random.Below(40);
  Start();
  driver->WaitForPhase(Phase::Loading);
  for (int step = 0; step < 1000; ++step) {
    AssetsManager::Instance().forcedPlayMode = static_cast<PlayMode>(random.Below(13));
    const int stars = Api::GetStars(), level = Api::GetLevel();
    DoSomethingRandom();
    ASSERT_THAT(Api::GetStars() - stars, testing::AnyOf(0, 3));
    ASSERT_THAT(Api::GetLevel() - level, testing::AnyOf(0, 1));
    ASSERT_GE(std::min(Api::GetCoins(), Api::GetEnergy()), 0);
    ASSERT_LE(driver->CountFoundObjects(), Shared<TotalAndFoundSO>().total);
    for (const Booster& booster : kBoosters) ASSERT_GE(Api::GetBoosterCount(booster.type), 0);
  }
  FinishALevel();
  // The random player cancels purchases and buys products that it already owns.
  RemoveWarningsContaining("Purchase failed");
}

INSTANTIATE_TEST_SUITE_P(Monkeys, MonkeyTest, testing::Range(0, 4));
