/*
 * Brings the game straight to the moments that panel tests need. OpenStartPanel comes first, since
 * the two other steps work on the level that it loads.
 */
#include "app/PanelTest.h"

#include "engine/scene/World.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/level/HOGGame.h"

using namespace Engine;
using namespace HiddenObject;

void FakeAdServices::ShowRewardedAd(RewardGranted granted, std::function<void()> declined,
                                    std::function<void()> unavailable) {
  // An unavailable advertisement isn't counted as shown, but a declined one is.
  if (outcome == Outcome::NotReady) return unavailable();
  ++rewardedShown;
  if (outcome == Outcome::Declined) return declined();
  granted(this, "reward");
}

void PanelTest::OpenStartPanel(int levelNumber) {
  settings.level = levelNumber;
  Start();
  player->WaitUntil("the level", [] { return HOGGame::Instance() != nullptr; }, 30);
  Node& root = World::Current().Root();
  // The real service is removed so that a search of the scene finds only the fake.
  if (auto* real = root.GetInChildren<Vantorel::RenovationGame::IAdServices>()) real->Destroy();
  ads = root.AddChild("Advertisements").Add<FakeAdServices>();
  player->WaitForStartPanel();
}

void PanelTest::FinishLevelWithScore(int score) {
  Shared<TotalAndFoundSO>().found = Shared<TotalAndFoundSO>().total;
  // Earlier points are dropped first, so the level ends with exactly this score.
  Shared<GameSO>().ForfeitPoints();
  Shared<GameSO>().AddPoints(score);
  Shared<GameSO>().SetElapsedSeconds(0);
  HOGGame::Instance()->showLevelComplete();
}

void PanelTest::RunOutOfTime() {
  // Sets the clock to 899 seconds, one short of 15 minutes, and lets the game itself pass the
  // limit.
  Shared<GameSO>().SetElapsedSeconds(15 * 60 - 1);
  player->WaitUntil("the time to run out", [] { return HOGGame::Instance()->isTimeOut(); });
}
