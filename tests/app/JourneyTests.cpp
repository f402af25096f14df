/*
 * Plays levels through the simulated player to check that progress survives a restart and that
 * scenes can be finished. The tests pick the next level or its mode through AssetsManager and Api,
 * then wait for the start panel before they start the level.
 */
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
    player->WaitForStartPanel();
    EXPECT_EQ(player->Level().origPlayMode(), expected);
    player->StartLevel();
    player->FindAllObjects();
    player->WaitForPhase(App::SimulatedPlayer::Phase::Ended);
  }
};

}  // namespace

TEST_F(JourneyTest, ANewPlayersProgressIsKeptAfterARestart) {
  Start();
  EXPECT_EQ(TextOf("Level/Label"), "Level 1");
  player->Press("Launch");
  PlayThrough(PlayMode::NORMAL);
  player->LeaveResultPanel();

  AssetsManager::Instance().forcedPlayMode = PlayMode::ANAGRAM;
  player->Press("Launch");
  player->WaitForStartPanel();
  player->StartLevel();
  player->FindOneObject();  // the object that the tutorial's free hint shows
  player->Wait(10);
  // Counted just before the single press of Hint, so the check after the restart can expect
  // exactly one hint fewer.
  const int hints = Api::GetBoosterCount(PowerUpType::HINT);
  player->Press("Hint");
  player->FindAllObjects();

  AssetsManager::Instance().forcedPlayMode = PlayMode::HUNT;
  player->Press("Continue");
  PlayThrough(PlayMode::HUNT);
  const int coins = Api::GetCoins(), energy = Api::GetEnergy();

  Start();
  player->WaitUntil("the launch", [] { return HOGGameWrapper::Instance()->HasLaunchFinished(); });
  // Three finished levels lead from Level 1 to Level 4.
  EXPECT_EQ(TextOf("Level/Label"), "Level 4");
  EXPECT_EQ(Api::GetStars(), 12);
  EXPECT_EQ(Api::GetCoins(), coins);
  EXPECT_EQ(Api::GetEnergy(), energy);
  EXPECT_EQ(Api::GetBoosterCount(PowerUpType::HINT), hints - 1);
}

TEST_F(JourneyTest, EverySceneCanBePlayedToItsEnd) {
  settings.level = 1;
  Start();
  player->WaitForStartPanel();
  const int energy = Api::GetEnergy();  // restored before each level, because levels use up energy
  std::set<std::pair<std::string, int>> played;
  const auto levels = AssetsManager::Instance().levels;
  for (int level = 1; level < std::ssize(levels); ++level) {
    // The insertion fails for a pair that is already in the set, so a scene shared by several
    // levels is played only at the first of them.
    if (!played.emplace(levels[level].artset, levels[level].sceneIDX).second) continue;
    SCOPED_TRACE(levels[level].id);
    Api::SetLevel(level);
    Api::SetEnergy(energy);
    player->Level().loadNextLevel();
    player->WaitForStartPanel();
    player->StartLevel();
    player->FindAllObjects();
    player->WaitFor("LevelCompletePanel");
  }
  // Without this check, a short or empty list of levels would pass with hardly anything played.
  EXPECT_GE(played.size(), 8u);
}
