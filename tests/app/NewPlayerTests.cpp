#include "app/Demo.h"
#include "app/MuseumTest.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/tasks/TaskManager.h"

namespace Vantorel::Museum {
namespace {

using NewPlayer = MuseumTest;

TEST_F(NewPlayer, IsLedFromTheMenuThroughTwoLevelsAndATask) {
  Start();
  std::vector<std::string> met;
  driver->beforeAnswering = [&](const std::string& screen) {
    if (!met.empty() && met.back() == screen && screen != "first-lesson") return;
    met.push_back(screen);
    if (std::getenv("QUORVANE_PICTURES")) driver->TakePicture(fmt::format("new-{:02}-{}", met.size(), screen));
  };
  driver->AwaitRest();
  driver->TakePicture("new-at-rest");

  EXPECT_THAT(met, testing::IsEmpty());
  EXPECT_EQ(Balance("currentlevel"), 2);
  EXPECT_EQ(BalanceManager::PlayerName(), "Robin");
  EXPECT_FALSE(RenovationGame::RenovationGameApi::Metagame().TutorialRunning);
  EXPECT_TRUE(driver->DoTask());
}

}  // namespace
}  // namespace Vantorel::Museum
