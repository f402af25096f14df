/*
 * Checks that the game stands still behind an advertisement. interstitialSeconds is 60 and the
 * tests wait a few seconds at most, so they close the advertisement themselves, one with Back and
 * one with CloseAd.
 */
#include "app/LevelTest.h"
#include "engine/audio/Audio.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/state/GameSO.h"
#include "services/local/LocalSettings.h"

using namespace Engine;
using namespace HiddenObject;
using Vantorel::RenovationGame::RenovationGameApi;

namespace {

struct AdBreakTest : LevelTest {
  void ShowInterstitial() {
    Services::LocalSettings::Current().interstitialSeconds = 60;
    RenovationGameApi::Services().ShowInterstitialAd();
  }
};

TEST_F(AdBreakTest, ALevelIsPausedDuringAnAdvertisement) {
  Play();
  const int seconds = Shared<GameSO>().seconds();
  ShowInterstitial();
  player->Wait(3);
  // One tap hits an item and one misses, so a tap that got through would raise one of the two
  // counts below.
  player->TapAt(Level().ItemsToFind().front()->HitRect().Centre());
  player->TapAt(NthPointWithoutItem());
  player->Wait(1);
  EXPECT_EQ(Shared<GameSO>().seconds(), seconds);
  EXPECT_EQ(CountFoundObjects(), 0);
  EXPECT_EQ(Level().wrongClicksCount(), 0);
  EXPECT_EQ(Audio::GetVolume(SoundGroup::All), 0);
  EXPECT_FALSE(RenovationGameApi::Services().IsRewardedAdReady());

  player->PressBack();
  player->Wait(1.5);
  EXPECT_NE(Shared<GameSO>().seconds(), seconds);
  EXPECT_EQ(Audio::GetVolume(SoundGroup::All), 1);
  player->FindOneObject();
}

TEST_F(AdBreakTest, ALevelThatLoadsDuringAnAdvertisementWaitsForItsEnd) {
  OpenStartPanel();
  ShowInterstitial();
  RenovationGameApi::Gameplay().RequestGameplayLevel(kPlainLevel);
  player->Wait(0.2);
  // The clock is read after the request has had 0.2 seconds, and must show the same time 2 seconds
  // later.
  const double now = GameClock().now;
  player->Wait(2);
  EXPECT_EQ(GameClock().now, now);

  player->Tap("CloseAd");
  player->WaitForStartPanel();
  player->StartLevel();
  player->FindOneObject();
}

}  // namespace
