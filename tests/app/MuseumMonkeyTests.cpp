#include <fmt/ranges.h>

#include "app/MuseumTest.h"
#include "engine/base/Random.h"
#include "engine/canvas/Canvases.h"
#include "engine/input/Input.h"
#include "engine/scene/Calendar.h"
#include "hidden-object/core/player/Api.h"
#include "museum/data/tasks/TaskManager.h"
#include "services/local/LocalSettings.h"

namespace Vantorel::Museum {
namespace {

using namespace Engine;
using namespace HiddenObject;
using namespace std::chrono_literals;
using metagame::Api;
using Services::LocalSettings;

struct StartingPoint {
  const char* name;
  const char* task;  // the task that is available at the start; null for a new game
  int level;
};

constexpr StartingPoint kStartingPoints[]{{"NewGame", nullptr, 0},
                                          {"MidTask", "Let there be light", 11},
                                          {"Night", "Keep watch at night", 18},
                                          {"DayEnd", "End the Day", 24},
                                          {"Download", "Unseal the Egyptian hall", 40},
                                          {"TheEnd", "Open the museum", 69}};

// Plays at random in the museum and its stores: does anything that a player can do, at any moment and in any
// order.
class MuseumMonkey : public MuseumTest, public testing::WithParamInterface<int> {
 protected:
  MuseumMonkey() {
    withPictures = false;
    settings.seed = seed;
    playerAddsRandomTaps = true;
  }

  void TearDown() override {
    Quit();
    // Ignore the warnings that the random player causes by cancelling purchases, breaking the online
    // services, signing in, playing without downloaded pictures, paying for a task while a level begins, and
    // selecting languages.
    for (const char* expected : {"Purchase failed", "can't make payments", Services::kOffline,
                                 "Failed to load asset packs", "no e-mail address", "it is not built in",
                                 "Tried to start task from coregame", "Please restart the app"})
      RemoveWarningsContaining(expected);
    if (HasFailure() || !reports.empty()) fmt::print("{}\n", fmt::join(actions, "\n"));
  }

  void DoSomethingRandom() {
    const Vec2 screenSize = World::Current().Get<Canvases>().ScreenSize();
    // The developers' debug panel opens at the lower edge of the screen.
    constexpr float kTopOfDebugPanel = 0.2f;
    const auto randomPointAboveDebugPanel = [&] {
      return screenSize * Vec2(random.Fraction(), random.Between(kTopOfDebugPanel, 1.f));
    };
    const int roll = random.Below(100);
    const bool isInLevel = HOGGame::Instance() != nullptr;
    if (isInLevel && random.Below(5) > 0) return PlaySensiblyForFrames(10);
    if (roll < 45) return TapOneOrTwoButtons();
    if (roll < 55) return PlaySensiblyForFrames(15);
    if (roll < 62) return player->TapAt(randomPointAboveDebugPanel());
    if (roll < 66) return player->Hold(randomPointAboveDebugPanel(), 1.5);
    if (roll < 69) return player->Drag(randomPointAboveDebugPanel(), randomPointAboveDebugPanel(), 0.1);
    if (roll < 70) return player->Pinch(screenSize / 2.f, random.Between(0.3f, 2.f));
    if (roll < 71) return player->Type("{x} <b>&%");
    if (roll < 78) return PressBack();
    if (roll < 79) return LeaveAndReturn();
    if (roll < 80 && random.Below(3) == 0) return Restart();
    if (roll < 81) return BreakOrRepairOnlineServices();
    if (roll < 84 && player->IsIdle()) return OpenATask();
    player->Wait(random.Fraction() * random.Fraction() * 2);
  }

  void TapOneOrTwoButtons() {
    std::vector<Button*> buttons;
    World::Current().Root().GetAllInChildren(buttons);
    std::erase_if(buttons, [](Button* button) {
      const bool changesLanguage = button->Self().Path().find("LanguagePicker/") != std::string::npos;
      return changesLanguage || !button->IsActiveAndEnabled() ||
             !App::SimulatedPlayer::CanBeTapped(&button->Self());
    });
    if (buttons.empty()) return player->Wait(0.2);
    // Sometimes taps two buttons in quick succession, as a hasty player does.
    const int buttonsToTap = random.Below(4) == 0 ? 2 : 1;
    std::vector<Vec2> tapPositions;
    for (int i = 0; i < buttonsToTap; ++i) {
      const RectNode& button = PickRarelyTapped(buttons);
      ++tapCounts[button.Path()];
      actions.push_back(button.Path());
      tapPositions.push_back(button.ScreenRect().Centre());
    }
    for (const Vec2 position : tapPositions) player->TapAt(position);
    player->Wait(random.Fraction() * 0.4);
  }

  // Returns the one of three random buttons that was tapped least often. Otherwise the random player would
  // tap the buttons of the HUD most of the time.
  const RectNode& PickRarelyTapped(const std::vector<Button*>& buttons) {
    const std::array some{random.Pick(buttons), random.Pick(buttons), random.Pick(buttons)};
    return std::ranges::min(some, {}, [&](Button* it) { return tapCounts[it->Self().Path()]; })->Self();
  }

  void PressBack() {
    actions.push_back("back");
    player->PressBack();
  }

  void OpenATask() {
    player->TapAt(player->WaitFor("TaskListButton/Tasks").ScreenRect().Centre());
    player->Wait(0.6);
    if (const RectNode* button = player->Find("Task/Do")) player->TapAt(button->ScreenRect().Centre());
  }

  void PlaySensiblyForFrames(int frames) {
    for (; frames > 0 && !World::Current().IsGameQuitting(); --frames) {
      player->ReactToScreen();
      player->Frame();
    }
  }

  void LeaveAndReturn() {
    World& world = World::Current();
    world.FocusChanged.Raise(false);
    world.Leaving.Raise();
    world.LowMemory.Raise();
    LetTimePass();
    world.FocusChanged.Raise(true);
  }

  void BreakOrRepairOnlineServices() {
    auto& outside = LocalSettings::Current();
    outside.online = random.Below(3) > 0;
    outside.adTrouble = static_cast<LocalSettings::AdTrouble>(random.Below(3));
    outside.billingTrouble = static_cast<LocalSettings::BillingTrouble>(random.Below(4));
  }

  void LetTimePass() {
    constexpr std::chrono::minutes kAbsences[]{1min, 1min, 3h, 24h, 24h, 72h};
    Shared<Calendar>().offset += random.Pick(kAbsences);
  }

  void Restart() {
    actions.push_back("restart");
    LetTimePass();
    const Calendar calendar = Shared<Calendar>();
    offersWheel = true;
    StartAtMenu();
    Shared<Calendar>() = calendar;
    UseShortAdvertisements();
    player->WaitFor("MainMenu", 60);
  }

  static void UseShortAdvertisements() {
    auto& outside = LocalSettings::Current();
    outside.rewardedAdSeconds = outside.interstitialSeconds = 0.5;
  }

  // Plays until the game is back in the museum and waits for the player. Restarts the game only if the player
  // has quit it. Any other restart would hide that the game was stuck.
  void ReturnToMuseum() {
    LocalSettings::Current().online = true;
    for (int step = 0, idleSteps = 0; idleSteps < 5; ++step) {
      ASSERT_LT(step, 1500) << player->TakePicture("stuck");
      if (World::Current().IsGameQuitting()) Restart();
      PlaySensiblyForFrames(10);
      idleSteps = player->IsIdle() ? idleSteps + 1 : 0;
      if (idleSteps == 0 && step % 20 == 19) random.Below(2) ? TapOneOrTwoButtons() : PressBack();
    }
  }

  const uint32_t seed = RandomSeedOfTestRun() * 100 + GetParam();
  Random random{seed};
  // A log that is printed if the test fails. It contains "restart", "back" for the back key, and the paths of
  // the tapped buttons.
  std::vector<std::string> actions;
  std::map<std::string, int> tapCounts;  // the number of taps on each button, by the path of its node
};

TEST_P(MuseumMonkey, RandomPlayBreaksNothingAndTheGameCanContinue) {
  const StartingPoint& start = kStartingPoints[GetParam()];
  if (start.task) {
    StartAtTask(start.task, start.level, 20);
    UseShortAdvertisements();
    BeginTask(start.task);
  } else {
    StartAtMenu();
    UseShortAdvertisements();
    player->WaitFor("MainMenu", 60);
  }
  for (int step = 0; step < 300; ++step) {
    World::Current().IsGameQuitting() ? Restart() : DoSomethingRandom();
    ASSERT_GE(std::min({Balance("coin"), Balance("star"), Balance("energy")}), 0);
    if (step % 150 == 149) ASSERT_NO_FATAL_FAILURE(ReturnToMuseum());
  }
  for (const char* part : {"HUD/Coins", "TaskListButton/Tasks", "MuseumSettings"})
    EXPECT_TRUE(player->Find(part)) << part << player->TakePicture("missing");

  // Many attempts, because ImpatientSimulatedPlayer often presses the back key. On the start panel of a
  // level, this key leaves the level.
  constexpr int kAttempts = 30;
  const int level = Api::GetLevel();
  for (int attempt = 0; attempt < kAttempts && Api::GetLevel() == level; ++attempt) player->PlayNextLevel();
  EXPECT_GT(Api::GetLevel(), level) << player->TakePicture("unplayed");
  Api::SetStars(10);
  bool isDone = TaskManager::GetAvailableTaskCount() == 0;
  for (int attempt = 0; attempt < kAttempts && !isDone; ++attempt) isDone = player->DoNextTask();
  EXPECT_TRUE(isDone) << player->TakePicture("undone");
}

INSTANTIATE_TEST_SUITE_P(Monkeys, MuseumMonkey, testing::Range<int>(0, std::size(kStartingPoints)),
                         [](const auto& test) { return kStartingPoints[test.param].name; });

}  // namespace
}  // namespace Vantorel::Museum
