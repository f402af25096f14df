/*
 * Decides whether an interstitial follows the level just played, and requests it from the game's
 * services. A purchased ad removal ends the matter first, then the configured rules, then whether
 * an advertisement is ready.
 */
#include "hidden-object/level/panels/complete/Interstitial.h"

#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/level/rules/AfterLevel.h"

namespace HiddenObject {

void ShowInterstitialAd(const PlayContext& playedLevel) {
  const bool hasBoughtAdRemoval = AssetsManager::Instance().UserData().RemoveAds;
  if (hasBoughtAdRemoval) return;
  const ConfApi& conf = ConfApi::Instance();
  // Logged before the rules are checked, so the log also explains why nothing was shown.
  Engine::ReportInformation("{} ShowInterstitialAd | show: {} after lev#: {} freq: {}", conf.selectedBranchID,
                            conf.Get(Conf::intAdShow), conf.Get(Conf::intAdShowAtLevel),
                            conf.Get(Conf::intAdShowFrequency));
  if (!IsAdvertisementDue(playedLevel, conf)) return;

  auto& services = Vantorel::RenovationGame::RenovationGameApi::Services();
  // A due advertisement that isn't ready is only reported to analytics; nothing here waits or
  // tries again.
  if (!services.IsInterstitialReady()) return GameAnalytics::InterstitialAdNotReady();
  GameAnalytics::InterstitialAdPlayed();
  Engine::ReportInformation("Showing intersitial ad1");
  services.ShowInterstitialAd();
}

}  // namespace HiddenObject
