#include "hidden-object/level/panels/complete/Interstitial.h"

#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/FA.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/levels/AssetsManager.h"

namespace HiddenObject {

void ShowInterstitialAd(const PlayContext& played) {
  if (AssetsManager::Instance().UserData().RemoveAds) return;
  const ConfApi& conf = ConfApi::Instance();
  const bool show = conf.Get(Conf::intAdShow);
  const int afterLevel = conf.Get(Conf::intAdShowAtLevel), frequency = conf.Get(Conf::intAdShowFrequency);
  Engine::ReportInformation("{} ShowInterstitialAd | show: {} after lev#: {} freq: {}", conf.selectedBranchID,
                            show, afterLevel, frequency);
  if (!show || (played.IsMainTrack() && played.Level() <= afterLevel) || played.Level() % frequency != 0)
    return;

  auto& services = Vantorel::RenovationGame::RenovationGameApi::Services();
  if (!services.IsInterstitialReady()) return FA::InterstitialAdNotReady();
  FA::InterstitialAdPlayed();
  Engine::ReportInformation("Showing intersitial ad1");
  services.ShowInterstitialAd();
}

}  // namespace HiddenObject
