#pragma once

#include <optional>

#include "engine/motion/Motion.h"
#include "engine/scene/Shared.h"
#include "game-bridge/IAdServices.h"
#include "hidden-object/economy/ads/AdBreak.h"
#include "services/ads/AdMediation.h"

namespace HiddenObject {

// Loads advertisements from the mediation service in advance, one of each format, and shows one at a time. It
// also starts the class GameAnalytics when the service is ready, or after kSecondsToWaitForService if the
// service takes longer.
class MediationAdServices : public Vantorel::RenovationGame::IAdServices,
                            public Engine::Single<MediationAdServices> {
 public:
  static constexpr double kSecondsToWaitForService = 3;
  static constexpr double kSecondsToWaitForDisplay = 10;
  static constexpr double kSecondsToWaitForHidden = 2;

  std::string sdkKey, interstitialAdUnitId = "interstitial", rewardedAdUnitId = "rewarded";
  FIELDS(sdkKey, interstitialAdUnitId, rewardedAdUnitId)

  bool IsInterstitialAdReady() override;
  void ShowInterstitialAd() override;

  bool IsRewardedAdReady() override;
  void ShowRewardedAd(RewardGranted onRewardGrantedCallback, std::function<void()> onRewardDeclinedCallback,
                      std::function<void()> onRewUnavailableCallback) override;

  bool RequiresDataConsentOptIn() override;
  void ServicesTermsOptIn() override;
  void ServicesTermsOptOut() override;

  void OpenDebugPanel() override;

 private:
  using AdFormat = Services::AdFormat;

  void OnStart() override;
  void OnLateFrame() override;
  void CompleteInitialization();
  void StartAnalyticsInNextFrame();
  void StartLoading(AdFormat format);
  void Load(AdFormat format);
  void RetryLoadLater(AdFormat format);
  int& LoadAttempts(AdFormat format);
  void SetConsent(bool isConsentGiven);
  bool IsAdRequestedOrVisible() const { return request_ || adBreak_.IsActive(); }

  void OnRewardReceived(const std::string& label);
  void OnRewardedAdHidden();
  void OnRewardedAdDisplayFailed();
  void OnAdRevenuePaidEvent(const Services::AdInfo& ad);

  // The callbacks of the current rewarded advertisement. They are removed when the first result arrives, so
  // at most one of them is called.
  struct Request {
    RewardGranted granted;
    std::function<void()> declined, unavailable;
  };

  std::optional<Request> request_;
  AdBreak adBreak_;
  AdFormat displayed_ = AdFormat::Interstitial;
  Engine::Motion serviceTimeout_, displayTimeout_, hiddenTimeout_;
  int interstitialRetryAttempt_ = 0, rewardedRetryAttempt_ = 0;
  bool initialized_ = false;
};

}  // namespace HiddenObject
