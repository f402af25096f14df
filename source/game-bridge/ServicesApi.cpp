/*
 * Forwards advertisement and consent calls to the current advertisement service, and passes
 * analytics and sign-in changes on as events. The service is looked up on each call and may be
 * null. A rewarded advertisement runs as a chain: ShowRewardedAd creates a token, RunRewardedAd
 * runs the preparing routines and hands callbacks to the service, and FinishRewardedAd runs the
 * returning routines before the caller's callback. The chain holds the token, and
 * currentRewardedAd_ only observes it to block a second advertisement.
 */
#include "game-bridge/ServicesApi.h"

#include "engine/files/Preferences.h"
#include "game-bridge/AdServicesSelector.h"
#include "game-bridge/RenovationGameApi.h"
#include "utils/CoroutineDirector.h"
#include "utils/Log.h"

namespace Vantorel::RenovationGame {

using namespace Engine;
using namespace Zelbrook::Utils;

namespace {

IAdServices* Ads() {
  return AdServicesSelector::AdServices();
}

// Takes the list by value, so the coroutine iterates over its own copy even if the member vector
// changes while a routine is suspended. Empty factories are skipped.
Routine RunInOrder(std::vector<RoutineFactory> factories) {
  for (const RoutineFactory& factory : factories) {
    if (factory) co_await factory();
  }
}

}  // namespace

bool ServicesApi::IsRewardedAdReady() {
  IAdServices* ads = Ads();
  return ads && ads->IsRewardedAdReady();
}

void ServicesApi::ShowRewardedAd(Callback onRewardGrantedCallback, Callback onRewardDeclinedCallback,
                                 Callback onRewardUnavailableCallback) {
  const bool isAnotherAdRunning = !currentRewardedAd_.expired();
  if (isAnotherAdRunning) {
    // This path calls back directly and runs neither the preparing nor the returning routines.
    if (onRewardUnavailableCallback) onRewardUnavailableCallback();
    return;
  }
  // Only the ownership matters; the char is never read.
  const RewardedAdToken token = std::make_shared<char>();
  currentRewardedAd_ = token;
  CoroutineDirector::StartCoroutine(RunRewardedAd(token, std::move(onRewardGrantedCallback),
                                                  std::move(onRewardDeclinedCallback),
                                                  std::move(onRewardUnavailableCallback)));
}

Routine ServicesApi::RunRewardedAd(RewardedAdToken token, Callback granted, Callback declined,
                                   Callback unavailable) {
  co_await RunInOrder(PreRewardedAdsRoutines);

  // Each wrapped callback holds a copy of the token, so the advertisement counts as running for as
  // long as the service keeps one of them.
  const auto finishAdThenCall = [this, token](Callback callback) -> Callback {
    return [=, this] { CoroutineDirector::StartCoroutine(FinishRewardedAd(token, callback)); };
  };
  const Callback onDeclined = finishAdThenCall(declined), onUnavailable = finishAdThenCall(unavailable);
  const auto onGranted = [finishAd = finishAdThenCall(granted)](Object*, const std::string& type) {
    Log::Production("RewardGrantedIntermediate: " + type);
    // This only starts FinishRewardedAd, so the next line doesn't wait for returning routines that
    // suspend.
    finishAd();
    RenovationGameApi::Metagame().EnableRemoteSavegame();
  };

  IAdServices* ads = Ads();
  // The preparing routines have already run, so this goes through FinishRewardedAd to run the
  // returning ones too.
  if (!ads) co_return onUnavailable();
  ads->ShowRewardedAd(onGranted, onDeclined, onUnavailable);
}

// The unnamed parameter keeps the token alive while the returning routines run, so a request made
// in that time is answered as unavailable.
Routine ServicesApi::FinishRewardedAd(RewardedAdToken, Callback callback) {
  co_await RunInOrder(ReturnFromRewardedAdsRoutines);
  // An explicit reset is needed because this coroutine's parameter still owns the token.
  currentRewardedAd_.reset();  // the callback may ask for the next one
  if (callback) callback();
}

bool ServicesApi::IsInterstitialReady() {
  IAdServices* ads = Ads();
  return ads && ads->IsInterstitialAdReady();
}

void ServicesApi::ShowInterstitialAd() {
  if (IAdServices* ads = Ads()) ads->ShowInterstitialAd();
}

// Has no effect if no service exists yet. Only the middle argument of onShowing carries a value,
// the type of the advertisement.
void ServicesApi::SetOnShowingCallback(AdCallback onShowing) {
  IAdServices* ads = Ads();
  if (!ads) return;
  ads->OnAdDidRecordImpression.Subscribe(
      *ads, [onShowing](const std::string& adType) { onShowing("", adType, ""); });
}

void ServicesApi::SetAdUnavailableCallback(std::function<void(const std::string&)> callback) {
  if (IAdServices* ads = Ads()) ads->AdUnavailable.Subscribe(*ads, std::move(callback));
}

void ServicesApi::OpenDebugPanel() {
  if (IAdServices* ads = Ads()) ads->OpenDebugPanel();
}

std::vector<std::string> ServicesApi::GetAdServices() {
  return AdServicesSelector::GetAllAdServices();
}

void ServicesApi::SetAdServices(std::string_view nameOfServiceToUse) {
  AdServicesSelector::SetAdServices(nameOfServiceToUse);
}

void ServicesApi::RequiresDataConsentOptIn(const Callback& onRequired, const Callback& onNotRequired) {
  IAdServices* ads = Ads();
  // Without a service, consent counts as not required.
  const Callback& answer = ads && ads->RequiresDataConsentOptIn() ? onRequired : onNotRequired;
  if (answer) answer();
}

void ServicesApi::ServiceTermsOptIn() {
  if (IAdServices* ads = Ads()) ads->ServicesTermsOptIn();
}

void ServicesApi::ServiceTermsOptOut() {
  if (IAdServices* ads = Ads()) ads->ServicesTermsOptOut();
}

void ServicesApi::LogEventWithParameters(const std::string& eventType, AnalyticsParameters parameters) {
  LogEventWithParameters(AnalyticsSender::CoreGame, eventType, std::move(parameters));
}

void ServicesApi::LogEventWithParameters(AnalyticsSender sender, const std::string& eventType,
                                         AnalyticsParameters parameters) {
  switch (sender) {
    case AnalyticsSender::CoreGame:
      return HandleEventFromCoreGame.Raise(eventType, parameters);
    case AnalyticsSender::Metagame:
      return HandleEventFromMetagame.Raise(eventType, parameters);
  }
  // Reached only if sender holds a number outside the enum's values.
  throw std::out_of_range("sender");
}

void ServicesApi::SetPlayerLoginState(PlayerServiceLoginState state) {
  // Stored before the event is raised, so subscribers that read PlayerLoginState already see the
  // new state.
  PlayerLoginState = state;
  PlayerLoginStateChanged.Raise(state);
}

bool ServicesApi::UsedRewardLink() const {
  // The preference is a text, and only exactly "true" counts; a missing one reads as false.
  return Preferences::GetText("usedRewardLink", "false") == "true";
}

}  // namespace Vantorel::RenovationGame
