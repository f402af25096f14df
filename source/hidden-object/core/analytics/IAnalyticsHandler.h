/*
 * Declares a pure interface, so that the code that raises business events depends on these calls
 * and not on the service that receives them. Details of varying content travel as EventValues, a
 * map from text to text in which a name occurs once.
 */
#pragma once

#include <map>
#include <string>

#include "services/store/Billing.h"

namespace HiddenObject {

using EventValues = std::map<std::string, std::string>;

// Receives events that show how valuable a player is for the business, such as purchases and watched
// advertisements.
class IAnalyticsHandler {
 public:
  // Virtual, so that deleting a handler through a pointer to this interface also runs the
  // destructor of the implementing class.
  virtual ~IAnalyticsHandler() = default;

  virtual void AF_Rate() = 0;
  virtual void AF_AcceptGDPR() = 0;
  virtual void AF_DeclineGDPR() = 0;
  virtual void AF_Tutorial_Finished() = 0;
  virtual void AF_LevelAchieved() = 0;
  virtual void AF_FB_Login(bool success) = 0;
  virtual void AF_PushNotificationSuccess(const std::string& tappedNotificationNumber) = 0;
  virtual void AF_FeedbackSubmit() = 0;
  virtual void AF_IAP(const Services::Transaction& transaction, const Services::Product& product) = 0;
  virtual void AF_REWARDED_AD_GRANTED(const EventValues& placeOfGrantedReward) = 0;
  virtual void AF_AD_WATCH(const EventValues& adType) = 0;
  virtual void AF_AD_USER(const EventValues& lastAdType) = 0;
  virtual void AF_INTERSTITIAL_ADD_WATCH(const EventValues& adType) = 0;
  virtual void AF_ADD_CLICK(const EventValues& adType) = 0;
  virtual void AF_LogAppOpen() = 0;
  virtual void AF_Event(const std::string& attributionEventName) = 0;
};

}  // namespace HiddenObject
