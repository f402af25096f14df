#include "app/GameTest.h"
#include "engine/canvas/Text.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/start/HOGGameWrapper.h"

using namespace Engine;
using namespace HiddenObject;
using metagame::Api;

namespace {

struct JourneyTest : GameTest {
  void PlayThrough(PlayMode expected) {
    driver->WaitForStartPanel();
    EXPECT_EQ(driver->Level().origPlayMode(), expected);
    driver->StartLevel();
    driver->FindAllObjects();
    driver->WaitForPhase(App::SimulatedPlayer::Phase::Ended);
  }
};

}  // namespace

TEST_F(JourneyTest, ANewcomerPlaysThreeLevelsQuitsAndFindsItAllAgain) {
  Start();
  EXPECT_EQ(TextOf("Level/Label"), "Level 1");
  driver->Press("Launch");
  PlayThrough(PlayMode::NORMAL);
  driver->LeaveResultPanel();

  AssetsManager::Instance().forcedPlayMode = PlayMode::ANAGRAM;
  driver->Press("Launch");
  driver->WaitForStartPanel();
  driver->StartLevel();
  driver->FindObject();  // the object that the tutorial's free hint shows
  driver->Wait(10);
  const int hints = Api::GetBoosterCount(PowerUpType::HINT);
  driver->Press("Hint");
  driver->FindAllObjects();

  AssetsManager::Instance().forcedPlayMode = PlayMode::HUNT;
  driver->Press("Continue");
  PlayThrough(PlayMode::HUNT);
  const int coins = Api::GetCoins(), energy = Api::GetEnergy();

  Start();
  driver->WaitUntil("the launch", [] { return HOGGameWrapper::Instance()->IsReady(); });
  EXPECT_EQ(TextOf("Level/Label"), "Level 4");
  EXPECT_EQ(Api::GetStars(), 12);
  EXPECT_EQ(Api::GetCoins(), coins);
  EXPECT_EQ(Api::GetEnergy(), energy);
  EXPECT_EQ(Api::GetBoosterCount(PowerUpType::HINT), hints - 1);
}

TEST_F(JourneyTest, EverySceneOfTheListCanBePlayedToItsEnd) {
  settings.level = 1;
  Start();
  driver->WaitForStartPanel();
  const int energy = Api::GetEnergy();  // full energy isn't enough for all levels
  std::set<std::pair<std::string, int>> played;
  const auto levels = AssetsManager::Instance().levels;
  for (int level = 1; level < std::ssize(levels); ++level) {
    if (!played.emplace(levels[level].artset, levels[level].sceneIDX).second) continue;
    SCOPED_TRACE(levels[level].id);
    Api::SetLevel(level);
    Api::SetEnergy(energy);
    driver->Level().loadNextLevel();
    driver->WaitForStartPanel();
    driver->StartLevel();
    driver->FindAllObjects();
    driver->WaitFor("LevelCompletePanel");
  }
  EXPECT_GE(played.size(), 8u);
}
