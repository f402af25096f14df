#pragma once

#include "game-bridge/AnalyticsParameter.h"
#include "game-bridge/MetagameApi.h"

namespace Vantorel::RenovationGame {

enum class SurveyFailure { NotAvailable, NotEligible, Rejected, AlreadyOpen, UnclearedCallbacks };

// Functions for advertisements, analytics, signing in and consent. The museum and
// the hidden-object levels use them.
class ServicesApi {
 public:
  using NoArgsRequest = Engine::Event<>;
  using PlayerLoginStateChange = Engine::Event<const PlayerServiceLoginState&>;
  using ServiceLoginRequest = Engine::Event<LoginService>;
  using AnalyticsEvent = Engine::Event<const std::string&, const AnalyticsParameters&>;
  using AdCallback = std::function<void(const std::string&, const std::string& adType, const std::string&)>;

  // --- Advertisements. If no advertisement service is active, IsRewardedAdReady and IsInterstitialReady
  // return false ---

  bool IsRewardedAdReady();
  // Shows an advertisement for which the player gets a reward, and then calls one of the three callbacks.
  // Each of them can be null. If another rewarded advertisement is still in progress, the "unavailable"
  // callback is called. A callback can also be called immediately, or after the caller was destroyed, so it
  // must not use plain pointers to the caller but a Ref.
  void ShowRewardedAd(Callback onRewardGrantedCallback, Callback onRewardDeclinedCallback,
                      Callback onRewardUnavailableCallback);
  // Routines that run before each rewarded advertisement, and routines that run after it, before the
  // callback.
  std::vector<RoutineFactory> PreRewardedAdsRoutines, ReturnFromRewardedAdsRoutines;

  bool IsInterstitialReady();
  void ShowInterstitialAd();

  // Sets a callback for each advertisement that is displayed. It stays registered until the advertisement
  // service is destroyed.
  void SetOnShowingCallback(AdCallback onShowing);
  // Does nothing, because no advertisement service reports clicks.
  void SetOnClickedCallback(const AdCallback& /*onAdClicked*/) {}

  void OpenDebugPanel();
  std::vector<std::string> GetAdServices();
  void SetAdServices(std::string_view nameOfServiceToUse);

  // --- Consent to the use of personal data ---

  void RequiresDataConsentOptIn(const Callback& onRequired, const Callback& onNotRequired);
  void ServiceTermsOptIn();
  void ServiceTermsOptOut();

  // --- Analytics ---

  // Sends an analytics event from one part of the game to the other. The sender is the museum (Metagame) or
  // the hidden-object levels (CoreGame, the default).
  void LogEventWithParameters(const std::string& eventType, AnalyticsParameters parameters);
  void LogEventWithParameters(AnalyticsSender sender, const std::string& eventType,
                              AnalyticsParameters parameters);
  AnalyticsEvent HandleEventFromMetagame, HandleEventFromCoreGame;
  // These two functions do nothing. They exist for callers outside this repository.
  void LogEvent(const std::string& /*eventName*/) {}
  void LogEvent(const std::string& /*eventName*/, const std::string& /*parameterName*/,
                const std::string& /*parameterValue*/) {}

  // --- Signing in ---

  void RequestServiceLogin(LoginService service) { ServiceLoginRequested.Raise(service); }
  ServiceLoginRequest ServiceLoginRequested;

  void SetPlayerLoginState(PlayerServiceLoginState state);
  PlayerServiceLoginState PlayerLoginState;
  PlayerLoginStateChange PlayerLoginStateChanged;

  // Raised when the cloud services are ready, so that the game can upload saves. Never raised if the cloud is
  // not available.
  NoArgsRequest CloudBackendStarted;

  // --- Other services ---

  NoArgsRequest AppRatingPromptRequested;

  // The address of the server with the levels, with a slash at the end. It is set at the start of the
  // program.
  std::string CDN_LEVELS_URL;
  Zelbrook::Utils::Boxed<bool> NotificationsEnabled{true};
  std::function<void(Callback onCompleted, std::function<void(SurveyFailure)> onFailed)> ShowSurveyOffer;

  // Spare: not called by the game, but code outside this repository may use these functions.
  void SetAdUnavailableCallback(std::function<void(const std::string& message)> callback);
  void RequestAppRatingPrompt() { AppRatingPromptRequested.Raise(); }
  bool UsedRewardLink() const;

 private:
  // The coroutines and callbacks of a rewarded advertisement share this pointer. If all of them are destroyed
  // without a result, currentRewardedAd_ expires, so that the next advertisement can be shown.
  using RewardedAdToken = std::shared_ptr<void>;

  Engine::Routine RunRewardedAd(RewardedAdToken token, Callback granted, Callback declined,
                                Callback unavailable);
  Engine::Routine FinishRewardedAd(RewardedAdToken token, Callback callback);

  std::weak_ptr<void> currentRewardedAd_;
};

}  // namespace Vantorel::RenovationGame
