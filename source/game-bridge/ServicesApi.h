#pragma once

#include "game-bridge/AnalyticsParameter.h"
#include "game-bridge/MetagameApi.h"

namespace Vantorel::RenovationGame {

enum class SurveyFailure { NotAvailable, NotEligible, Rejected, AlreadyOpen, UnclearedCallbacks };

// What both halves need of the outside world: advertisements, analytics, signing in and consent.
class ServicesApi {
 public:
  using NoArgsRequest = Engine::Event<>;
  using PlayerLoginStateChange = Engine::Event<const PlayerServiceLoginState&>;
  using ServiceLoginRequest = Engine::Event<LoginService>;
  using AnalyticsEvent = Engine::Event<const std::string&, const AnalyticsParameters&>;
  using AdCallback = std::function<void(const std::string&, const std::string& adType, const std::string&)>;

  // Advertisements. Without a service none is ever ready.

  bool IsRewardedAdReady();
  // Calls exactly one of the three, which may be empty; perhaps at once, and perhaps when the caller is gone,
  // so they hold Refs. A request made while another is under way is unavailable.
  void ShowRewardedAd(Callback onRewardGrantedCallback, Callback onRewardDeclinedCallback,
                      Callback onRewardUnavailableCallback);
  // Awaited before every rewarded advertisement, and between its end and the callback.
  std::vector<RoutineFactory> PreRewardedAdsRoutines, ReturnFromRewardedAdsRoutines;

  bool IsInterstitialReady();
  void ShowInterstitialAd();

  // These are called for as long as the service lives.
  void SetOnShowingCallback(AdCallback onShowing);
  // No service reports clicks.
  void SetOnClickedCallback(const AdCallback&) {}

  void OpenDebugPanel();
  std::vector<std::string> GetAdServices();
  void SetAdServices(std::string_view usedAdService);

  // Consent

  void RequiresDataConsentOptIn(const Callback& onRequired, const Callback& onNotRequired);
  void ServiceTermsOptIn();
  void ServiceTermsOptOut();

  // Analytics: each half hears what the other one logs.

  void LogEventWithParameters(const std::string& eventType, AnalyticsParameters parameters);
  void LogEventWithParameters(AnalyticsSender sender, const std::string& eventType,
                              AnalyticsParameters parameters);
  AnalyticsEvent HandleEventFromMetagame, HandleEventFromCoreGame;
  // Events in these forms are not passed on.
  void LogEvent(const std::string&) {}
  void LogEvent(const std::string&, const std::string&, const std::string&) {}

  // Signing in

  void RequestServiceLogin(LoginService service) { ServiceLoginRequested.Raise(service); }
  ServiceLoginRequest ServiceLoginRequested;

  void SetPlayerLoginState(PlayerServiceLoginState state);
  PlayerServiceLoginState PlayerLoginState;
  PlayerLoginStateChange PlayerLoginStateChanged;

  // The cloud has started: time for the museum to begin saving to it. It may never come.
  NoArgsRequest CloudBackendStarted;

  // The rest

  NoArgsRequest AppRatingPromptRequested;

  // Ends with a slash; set at start-up.
  std::string CDN_LEVELS_URL;
  Zelbrook::Utils::Boxed<bool> NotificationsEnabled{true};
  std::function<void(Callback onCompleted, std::function<void(SurveyFailure)> onFailed)> ShowSurveyOffer;

  // Spare: nothing calls these at present.
  void SetAdUnavailableCallback(std::function<void(const std::string& message)> callback);
  void RequestAppRatingPrompt() { AppRatingPromptRequested.Raise(); }
  bool UsedRewardLink() const;

 private:
  // Whoever is at work on the advertisement keeps it; when all have gone, another may come.
  using AdVisit = std::shared_ptr<void>;

  Engine::Routine GoToRewardedAd(AdVisit visit, Callback granted, Callback declined, Callback unavailable);
  Engine::Routine ReturnFromRewardedAd(AdVisit visit, Callback callback);

  std::weak_ptr<void> rewardedAdUnderWay_;
};

}  // namespace Vantorel::RenovationGame
