#pragma once

#include "app/GameTest.h"
#include "game-bridge/IAdServices.h"

// Advertisements that end at once, with the result that the test has chosen.
class FakeAdServices : public Vantorel::RenovationGame::IAdServices {
 public:
  enum class Outcome { Granted, Declined, NotReady };

  Outcome outcome = Outcome::Granted;
  int rewardedShown = 0, interstitialsShown = 0;

  bool IsInterstitialAdReady() override { return true; }
  void ShowInterstitialAd() override { ++interstitialsShown; }
  bool IsRewardedAdReady() override { return outcome != Outcome::NotReady; }
  void ShowRewardedAd(RewardGranted granted, std::function<void()> declined,
                      std::function<void()> unavailable) override;
  bool RequiresDataConsentOptIn() override { return false; }
  void ServicesTermsOptIn() override {}
  void ServicesTermsOptOut() override {}
  void OpenDebugPanel() override {}
};

// Tests the panels before and after a level, and skips the search for objects.
class PanelTest : public GameTest {
 public:
  // Ends the level as if the last object had just been found.
  static void FinishLevelWithScore(int score);

 protected:
  // Starts the game and waits for the start panel of this level.
  void OpenStartPanel(int levelNumber);
  void RunOutOfTime();

  Engine::Ref<FakeAdServices> ads;
};
