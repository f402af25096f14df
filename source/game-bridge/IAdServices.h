#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

namespace Vantorel::RenovationGame {

// The interface of a component that shows advertisements. Only ServicesApi calls it. Other code uses
// RenovationGameApi::Services() instead.
class IAdServices : public Engine::Component {
 public:
  using RewardGranted = std::function<void(Engine::Object* sender, const std::string& type)>;

  virtual bool IsInterstitialAdReady() = 0;
  virtual void ShowInterstitialAd() = 0;

  virtual bool IsRewardedAdReady() = 0;
  // Calls exactly one of the three callbacks.
  virtual void ShowRewardedAd(RewardGranted onRewardGrantedCallback,
                              std::function<void()> onRewardDeclinedCallback,
                              std::function<void()> onRewUnavailableCallback) = 0;

  virtual bool RequiresDataConsentOptIn() = 0;
  virtual void ServicesTermsOptIn() = 0;
  virtual void ServicesTermsOptOut() = 0;

  virtual void OpenDebugPanel() = 0;

  Engine::Event<const std::string&> OnAdDidRecordImpression;  // "interstitial" or "rewarded"
  Engine::Event<const std::string&> AdUnavailable;            // with a message for the player
};

}  // namespace Vantorel::RenovationGame
