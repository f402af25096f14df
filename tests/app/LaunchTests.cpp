/*
 * Runs the launch of the whole game under different conditions and checks what it has settled:
 * configuration, tutorial levels, data folder, rewards and prompts. Start() brings the game up and
 * WaitForLaunch() lets it run until the wrapper reports the end. Whatever should influence the
 * launch, such as a replaced shared service or a flag, is put in place between the two calls;
 * after the wait it would come too late.
 */
#include "app/GameTest.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Calendar.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/presentation/museum-side/DailyWheel.h"
#include "hidden-object/start/HOGGameWrapper.h"
#include "services/cloud/CloudBackend.h"
#include "services/local/SimulatedSignIn.h"

using namespace Engine;
using namespace HiddenObject;
using namespace Vantorel::RenovationGame;
using metagame::Api;

namespace {

struct LaunchTest : GameTest {
  void WaitForLaunch(double seconds = 2) {
    player->WaitUntil("the launch", [] { return HOGGameWrapper::Instance()->HasLaunchFinished(); }, seconds);
  }
};

struct SilentCloud : Services::CloudBackend {
  Services::FutureAnswer<Services::DependencyStatus> CheckAndFixCloudDependencies() override {
    return Services::MakeUnfinishedAnswer<Services::DependencyStatus>();
  }
};

struct SignedIn : Services::SimulatedSocialNetwork {
  std::optional<Services::SocialUser> CurrentUser() const override {
    return Services::SocialUser{.id = "17"};
  }
};

}  // namespace

TEST_F(LaunchTest, UsesTheBuiltInConfigurationWhenNoServerAnswers) {
  settings.contentAddress = "file:///nowhere/";
  Start();
  CreateSharedObject<Services::CloudBackend, SilentCloud>();
  // The cloud's answer about its dependencies never arrives, so the launch has to go on without
  // it. The limit is raised from 2 to 15 seconds to leave time for that.
  WaitForLaunch(15);
  EXPECT_TRUE(RenovationGameApi::Timeline().isInitialised);
  EXPECT_EQ(Api::GetEnergy(), Conf::energyAtStart.fallback);
  EXPECT_EQ(Api::GetBoosterCount(PowerUpType::HINT), Conf::numHints.fallback);
  // Something must have been reported. The exchange also empties the list, so that nothing which
  // looks at it later finds these expected entries.
  EXPECT_FALSE(std::exchange(reports, {}).empty());
}

TEST_F(LaunchTest, ChristmasMovesThreeTutorialsToOtherLevels) {
  for (const bool isXmas : {true, false}) {
    Start();
    AssetsManager::Instance().isXmas = isXmas;
    WaitForLaunch();
    const TimelineAPI& timeline = RenovationGameApi::Timeline();
    EXPECT_EQ(timeline.scannerTutorial, isXmas ? 20 : ConfApi::Instance().Get(Conf::scannerTutorial));
    EXPECT_EQ(timeline.maxBonusTutorial, ConfApi::Instance().Get(Conf::maxBonusTutorial));
  }
}

TEST_F(LaunchTest, ASecondGameWithTheSameDataFolderIsRefused) {
  Start();
  EXPECT_THAT([&] { App::Game second(settings); },
              testing::ThrowsMessage<std::runtime_error>("The game is already running"));
  // The refusal must not disturb the first game, which still completes its launch.
  WaitForLaunch();
}

TEST_F(LaunchTest, ADataFolderThatCannotBeWrittenIsRefused) {
  settings.data = ProgramFolder() / "app-tests/data";  // an invalid path, because app-tests is a file
  EXPECT_THAT([&] { App::Game game(settings); },
              testing::ThrowsMessage<std::runtime_error>(testing::EndsWith("Not a directory")));
  settings.data = folder;  // restore a valid path, because the fixture's destructor deletes this folder
}

TEST_F(LaunchTest, SigningInIsRewardedOnce) {
  // The second round starts with the data of the first. A reward paid again would put the balance
  // one reward above the expected sum.
  for (int start = 0; start < 2; ++start) {
    Start();
    CreateSharedObject<Services::SocialNetwork, SignedIn>();
    Shared<Services::SignIn>().SignInWith({"local", "17"});
    WaitForLaunch();
    const ConfApi& conf = ConfApi::Instance();
    EXPECT_EQ(Api::GetCoins(), conf.Get(Conf::coinBalanceAtStart) + conf.Get(Conf::facebookLoginCoinReward));
  }
}

TEST_F(LaunchTest, ARoomQuestUsesTheRecordOfTheMuseum) {
  Start();
  WaitForLaunch();
  UI_UserData written = AssetsManager::Instance().UserData();
  // The record says that a challenge is on, so the request below has to clear this flag as well as
  // set the one for room quests, while it keeps the id.
  written.ch_IsOn = true;
  written.rq_id = "front-garden";
  written.rq_Level = 1;
  RenovationGameApi::Metagame().SaveGameData(written);

  RenovationGameApi::Gameplay().RequestRoomQuestLevelPlay();
  player->WaitForStartPanel();
  const UserDataVO& record = AssetsManager::Instance().UserData();
  EXPECT_TRUE(record.rq_IsOn && !record.q_IsOn && !record.ch_IsOn);
  EXPECT_EQ(record.rq_id, "front-garden");
  EXPECT_EQ(player->Level().origPlayMode(), PlayMode::TEXT);
}

TEST_F(LaunchTest, TheWheelComesOnceADayFromTheEleventhLevelOn) {
  Start();
  player->WaitUntil("an advertisement", [] { return RenovationGameApi::Services().IsRewardedAdReady(); });
  WaitForLaunch();
  DailyWheel::ResetWheelSavedTime();
  const auto isShownAt = [this](int level) {
    Api::SetLevel(level);
    const RoutineHandle offer = World::Current().routines.Start(DailyWheel::OfferDailyPrizeWheel());
    // A routine that has nothing to offer ends within its first step, so it is already over when
    // Start returns.
    if (!offer.IsRunning()) return false;
    player->Wait(2);
    player->Press("RewardWheel/Close");
    player->WaitUntil("the launch to go on", [&] { return !offer.IsRunning(); });
    return true;
  };
  // Levels count from 0, so 10 is the eleventh level and 9 is still too early.
  EXPECT_FALSE(isShownAt(9));
  EXPECT_TRUE(isShownAt(10));
  EXPECT_FALSE(isShownAt(10));
  // 26 hours reach the next date from any time of day, even when a change of the clocks makes the
  // day 25 hours long.
  Shared<Calendar>().offset += std::chrono::hours(26);
  EXPECT_TRUE(isShownAt(10));
}
