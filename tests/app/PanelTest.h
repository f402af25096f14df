#pragma once

#include "app/GameTest.h"
#include "game-bridge/IAdServices.h"

// Advertisements that end at once, in the way that the test asks for.
class ScriptedAds : public Vantorel::RenovationGame::IAdServices {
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

// Goes from panel to panel, and leaves out the search between them.
class PanelTest : public GameTest {
 public:
  // As if the last item had just been found.
  static void Finish(int score);

 protected:
  // Starts the game on that level's start panel.
  void Open(int level);
  void RunOutOfTime();

  Engine::Ref<ScriptedAds> ads;
};
