/*
 * Starts the mediation service, loads advertisements in advance, shows them on request and passes
 * the result to the caller. The service answers through events. Their handlers share request_,
 * which holds the callbacks of a rewarded request, and adBreak_, which pauses the game from
 * Displayed until Hidden or DisplayFailed. Those two closing events also load the next
 * advertisement. Three timeouts cover a service that starts late, an advertisement that doesn't
 * appear and a closing that isn't reported.
 */
#include "hidden-object/economy/ads/MediationAdServices.h"

#include "engine/files/Preferences.h"
#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/economy/ads/AdSessionController.h"
#include "services/reports/Analytics.h"
#include "services/reports/Attribution.h"

namespace HiddenObject {

using namespace Engine;
using namespace Services;

namespace {

constexpr char kTermsConsentOptInKey[] = "termsOptInKey";
constexpr int kLongestWaitExponent = 6;

AdMediation& Mediation() {
  return Shared<AdMediation>();
}

}  // namespace

void MediationAdServices::OnStart() {
  serviceTimeout_ = AfterRealTime(kSecondsToWaitForService, [] {
    ReportWarning("The advertisement service has not started in time; going on without it");
    GameAnalytics::Instance().init();
  });
  // The timeout and this subscription come before Initialise(), so that an event raised during
  // that call is received and finds a timeout to kill.
  Mediation().Initialised.Subscribe(*this, &MediationAdServices::CompleteInitialization);
  // If the player has not chosen yet, no consent value is passed on, neither yes nor no.
  if (Preferences::Has(kTermsConsentOptInKey))
    Mediation().SetConsent(Preferences::GetInt(kTermsConsentOptInKey) == 1);
  Mediation().Initialise({.sdkKey = sdkKey, .ageRestricted = false, .doNotSell = false});
}

// Some advertisements don't report that they have closed. If that report is missing for
// kSecondsToWaitForHidden, this function raises the event Hidden itself.
void MediationAdServices::OnLateFrame() {
  adBreak_.KeepGamePaused();
  const bool isReportMissing = adBreak_.IsActive() && !Mediation().IsShowing();
  // Killing the timer here means that the report must be missing for the whole wait without a
  // break. The next wait starts from zero.
  if (!isReportMissing) return hiddenTimeout_.Kill();
  // Starting a running timer again in each frame would put off its end forever.
  if (hiddenTimeout_.IsActive()) return;
  // The raised event runs the same handlers as a real one: the break ends, the next advertisement
  // loads, and a rewarded request that is still open is declined.
  hiddenTimeout_ =
      AfterRealTime(kSecondsToWaitForHidden, [this] { Mediation().EventsOf(displayed_).Hidden.Raise(); });
}

void MediationAdServices::CompleteInitialization() {
  // A second pass would subscribe the handlers again, and each event would then be handled twice.
  if (initialized_) return;
  initialized_ = true;
  serviceTimeout_.Kill();

  StartLoading(AdFormat::Interstitial);
  StartLoading(AdFormat::Rewarded);
  AdEvents& rewardedAd = Mediation().EventsOf(AdFormat::Rewarded);
  rewardedAd.Displayed.Subscribe(*this, [this] { displayTimeout_.Kill(); });
  rewardedAd.RewardReceived.Subscribe(*this, &MediationAdServices::OnRewardReceived);
  rewardedAd.Hidden.Subscribe(*this, &MediationAdServices::OnRewardedAdHidden);
  rewardedAd.DisplayFailed.Subscribe(*this, &MediationAdServices::OnRewardedAdDisplayFailed);

  StartAnalyticsInNextFrame();
}

// Starts the class GameAnalytics a moment later, at the latest in the next frame. So objects that are just
// starting can subscribe to GameAnalytics::onRemoteConfigLoaded before it is raised.
void MediationAdServices::StartAnalyticsInNextFrame() {
  AfterRealTime(0, [] { GameAnalytics::Instance().init(); });
}

void MediationAdServices::StartLoading(AdFormat format) {
  AdEvents& adEvents = Mediation().EventsOf(format);
  adEvents.Loaded.Subscribe(*this, [=, this] { LoadAttempts(format) = 0; });
  adEvents.LoadFailed.Subscribe(*this, [=, this] { RetryLoadLater(format); });
  adEvents.Displayed.Subscribe(*this, [=, this] {
    // OnLateFrame() needs the format to raise Hidden for the right advertisement.
    displayed_ = format;
    adBreak_.Begin();
    OnAdDidRecordImpression.Raise(format == AdFormat::Rewarded ? "rewarded" : "interstitial");
  });
  for (Event<>* closingEvent : {&adEvents.Hidden, &adEvents.DisplayFailed}) {
    closingEvent->Subscribe(*this, [=, this] {
      // If the display failed before Displayed was raised, no break is on and End() does nothing.
      adBreak_.End();
      Load(format);
    });
  }
  adEvents.RevenuePaid.Subscribe(*this, &MediationAdServices::OnAdRevenuePaidEvent);
  Load(format);
}

void MediationAdServices::Load(AdFormat format) {
  Mediation().Load(format, format == AdFormat::Rewarded ? rewardedAdUnitId : interstitialAdUnitId);
}

void MediationAdServices::RetryLoadLater(AdFormat format) {
  // The wait doubles with each failure, from 2 up to 64 seconds.
  const int attempt = ++LoadAttempts(format);
  // The first failure gives 1 << 1 = 2 seconds, the third 8, and the sixth 64. The counter goes on
  // rising, but the exponent stays at 6. After a successful load, the wait begins at 2 again.
  const int seconds = 1 << std::min(kLongestWaitExponent, attempt);
  After(seconds, [=, this] { Load(format); });
}

int& MediationAdServices::LoadAttempts(AdFormat format) {
  return format == AdFormat::Rewarded ? rewardedRetryAttempt_ : interstitialRetryAttempt_;
}

bool MediationAdServices::IsInterstitialAdReady() {
  // A loaded interstitial also counts as not ready while a rewarded request is open, so the two
  // can't overlap.
  return !IsAdRequestedOrVisible() && Mediation().IsReady(interstitialAdUnitId);
}

void MediationAdServices::ShowInterstitialAd() {
  if (IsInterstitialAdReady()) Mediation().Show(AdFormat::Interstitial, interstitialAdUnitId);
}

bool MediationAdServices::IsRewardedAdReady() {
  return !IsAdRequestedOrVisible() && Mediation().IsReady(rewardedAdUnitId);
}

void MediationAdServices::ShowRewardedAd(RewardGranted onRewardGrantedCallback,
                                         std::function<void()> onRewardDeclinedCallback,
                                         std::function<void()> onRewUnavailableCallback) {
  // This path leaves request_ alone, so a request that is still open keeps its callbacks.
  if (!IsRewardedAdReady()) {
    onRewUnavailableCallback();
    return AdUnavailable.Raise("Ad could not be loaded, please try again later.");
  }
  // Stored before Show(), so that events raised during that call find the callbacks. While
  // request_ is set, both readiness checks return false.
  request_ = {std::move(onRewardGrantedCallback), std::move(onRewardDeclinedCallback),
              std::move(onRewUnavailableCallback)};
  // DisplayFailed doesn't stop this timer, so one from an earlier request may still be running and
  // would end the new request too soon.
  displayTimeout_.Kill();
  displayTimeout_ = AfterRealTime(kSecondsToWaitForDisplay, [this] {
    if (!request_) return;
    ReportWarning("The advertisement has not appeared in time");
    OnRewardedAdDisplayFailed();
    Load(AdFormat::Rewarded);
  });
  Mediation().Show(AdFormat::Rewarded, rewardedAdUnitId);
}

void MediationAdServices::OnRewardReceived(const std::string& label) {
  // The request is removed before its callback runs. Clearing it afterwards could erase a new
  // request that the callback has made.
  if (const auto request = std::exchange(request_, std::nullopt)) request->granted(nullptr, label);
}

void MediationAdServices::OnRewardedAdHidden() {
  // After a reward, request_ is already empty and the closing calls nothing. Closing without a
  // reward counts as declined.
  if (const auto request = std::exchange(request_, std::nullopt)) request->declined();
}

void MediationAdServices::OnRewardedAdDisplayFailed() {
  if (const auto request = std::exchange(request_, std::nullopt)) {
    request->unavailable();
    AdUnavailable.Raise("Sorry something went wrong, please try again later.");
  }
}

void MediationAdServices::OnAdRevenuePaidEvent(const AdInfo& ad) {
  // Without a session controller, the events are still sent, with an empty id and an uptime of 0.
  const AdSessionController* session = AdSessionController::Instance();
  const std::string platform = Mediation().AdPlatformName();
  Shared<Attribution>().ReportAdRevenue(platform, "USD", ad);

  const Parameters parameters{{"ad_platform", platform},
                              {"ad_source", ad.networkName},
                              {"ad_unit_name", ad.adUnitId},
                              {"ad_format", ad.format},
                              {"value", ad.revenue},
                              {"currency", "USD"},
                              {"session_id", session ? session->SessionId() : ""},
                              {"session_uptime", session ? session->SessionUptime() : 0}};
  for (const char* name : {"custom_ad_impression", "ad_impression_rev"})
    Shared<Analytics>().LogEvent(name, parameters);
}

bool MediationAdServices::RequiresDataConsentOptIn() {
  // A refusal is stored too, as 0, so the player isn't asked again after either answer.
  return Mediation().NeedsConsent() && !Preferences::Has(kTermsConsentOptInKey);
}

void MediationAdServices::ServicesTermsOptIn() {
  SetConsent(true);
}

void MediationAdServices::ServicesTermsOptOut() {
  SetConsent(false);
}

void MediationAdServices::SetConsent(bool isConsentGiven) {
  Preferences::SetInt(kTermsConsentOptInKey, isConsentGiven);
  Mediation().SetConsent(isConsentGiven);
}

void MediationAdServices::OpenDebugPanel() {
  Mediation().ShowDebugger();
}

}  // namespace HiddenObject
