#pragma once

#include <optional>
#include <span>

#include "hidden-object/core/analytics/IAnalyticsHandler.h"
#include "services/reports/Parameters.h"

namespace HiddenObject {

// A purchase that is reported to the attribution service.
struct ProductInstance {
  ProductInstance(Services::Transaction transaction, const Services::Product& product);

  const std::string& Receipt() const { return Transaction.receipt; }
  bool HasReceipt() const { return !Receipt().empty(); }
  bool IsRestored() const { return Transaction.state == Services::TransactionState::Restored; }

  Services::Transaction Transaction;
  // The product that was passed to the constructor, or nullopt if the transaction is for a different product.
  std::optional<Services::Product> Data;
};

// Sends events to the attribution service, which shows the value of each advertising campaign. The functions
// of the class GameAnalytics that begin with AF_ call this class.
class AttributionAnalyticsHandler : public IAnalyticsHandler {
 public:
  using Attributes = Services::Parameters;

  void AF_Rate() override { AF_Event("sng_rate"); }
  void AF_AcceptGDPR() override;
  void AF_DeclineGDPR() override;
  void AF_Tutorial_Finished() override { AF_Event("sng_tutorial_complete"); }
  void AF_LevelAchieved() override { AF_Event("sng_level_achieved"); }
  void AF_FB_Login(bool success) override;
  void AF_PushNotificationSuccess(const std::string& tappedNotificationNumber) override;
  void AF_FeedbackSubmit() override { AF_Event("submit_feedback"); }
  void AF_IAP(const Services::Transaction& transaction, const Services::Product& product) override;
  void AF_REWARDED_AD_GRANTED(const EventValues& placeOfGrantedReward) override {
    SendEvent("rewarded_ad_granted", placeOfGrantedReward);
  }
  void AF_AD_WATCH(const EventValues& adType) override { SendEvent("ad_view", adType); }
  void AF_AD_USER(const EventValues& lastAdType) override { SendEvent("AD_User", lastAdType); }
  void AF_INTERSTITIAL_ADD_WATCH(const EventValues& adType) override {
    SendEvent("interstitial_ad_view", adType);
  }
  void AF_ADD_CLICK(const EventValues& adType) override { SendEvent("ad_click", adType); }
  void AF_LogAppOpen() override { AF_Event("app_open"); }
  void AF_Event(const std::string& attributionEventName) override;

  // The functions named InAppPurchase report purchases. They do nothing while AssetsManager::onPC is true,
  // which means that a developer has turned on cheats.
  static void InAppPurchase(const ProductInstance& reportedProduct, const Attributes& eventAttributes);
  static void InAppPurchase(const std::string& eventName, const ProductInstance& reportedProduct,
                            const Attributes& eventAttributes);
  static void InAppPurchase(std::span<const ProductInstance> reportedProducts,
                            const Attributes& eventAttributes);
  static void InAppPurchase(const std::string& eventName, std::span<const ProductInstance> reportedProducts,
                            const Attributes& eventAttributes);
  static Attributes BuildAndroidPurchaseAttributes(const ProductInstance& product, Attributes attributes);

 private:
  static void SendEvent(const std::string& eventName, const EventValues& values);
};

}  // namespace HiddenObject
