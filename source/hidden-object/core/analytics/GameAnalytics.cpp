/*
 * Starts the cloud, settles the player's branch of the A/B test and passes events on to cloud
 * analytics, the attribution service and the museum part of the game. init starts two routines
 * that run side by side: one brings up the cloud, the other falls back to the default branch when
 * time runs out. Whichever settles the branch first sets remoteConfigLoaded, and a later answer is
 * dropped. Metagame events wait in a queue until initialised is true and are then sent in the
 * order in which they arrived.
 */
#include "hidden-object/core/analytics/GameAnalytics.h"

#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "game-bridge/CoreGame.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/AttributionAnalyticsHandler.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/text/Localisation.h"
#include "services/cloud/CloudBackend.h"
#include "services/cloud/RemoteConfig.h"
#include "services/reports/Analytics.h"

namespace HiddenObject {

using namespace Engine;
using namespace Services;
using namespace Vantorel::RenovationGame;

namespace {

constexpr char kAbTestBranchKey[] = "Branch", kDefaultAbTestBranch[] = "A";
// The timeout for the branch runs during this wait too. If the full 2 seconds pass here, about 3
// of its 5 seconds remain for starting the cloud and fetching the branch.
constexpr double kSecondsToWaitForDefaults = 2;
constexpr double kSecondsBeforeAppOpenReportRetry = 4;
// A tap at second 0 is tried again at about seconds 4, 8, 12, 16 and 20, and is then dropped if
// the cloud still has not started.
constexpr int kMaxAppOpenReportRetries = 5;

Analytics& CloudAnalytics() {
  return Shared<Analytics>();
}

// Numeric values are sent as doubles, whole numbers included; the others go as text. The order of
// the parameters is kept.
Parameters ConvertForCloud(const AnalyticsParameters& parameters) {
  Parameters converted;
  for (const AnalyticsParameter& each : parameters) {
    converted.push_back(each.IsNumeric() ? Parameter{each.Name(), each.DoubleValue()}
                                         : Parameter{each.Name(), each.StringValue()});
  }
  return converted;
}

// The number is taken by value because the routine resumes seconds later, when the caller's string
// may be gone.
Routine RetryAppOpenReport(std::string notificationNumber) {
  co_await Seconds{kSecondsBeforeAppOpenReportRetry};
  GameAnalytics::AppOpenFromNotification(notificationNumber);
}

}  // namespace

// Subscribing here and not in init lets events that are raised before init reach the queue.
GameAnalytics::GameAnalytics() {
  RenovationGameApi::Services().HandleEventFromMetagame.Subscribe(*this, &GameAnalytics::HandleMetagameEvent);
}

void GameAnalytics::init() {
  // The flag is set and tested in one step, so a second call can't subscribe the handlers twice or
  // start a second timeout.
  if (std::exchange(initCalled_, true)) return;
  RenovationGameApi::Services().PlayerLoginStateChanged.Subscribe(*this, &GameAnalytics::setPlayerID);
  notifications_.OpenedFromNotification.Subscribe(*this, AppOpenFromNotification);
  notifications_.PermissionChanged.Subscribe(*this, NotificationPermission);
  // The timeout is started first and not awaited, so its limit covers the whole of
  // StartCloudServices.
  World::Current().routines.Start(UseDefaultAbTestBranchAfterTimeout(), this);
  World::Current().routines.Start(StartCloudServices(), this);
}

Routine GameAnalytics::UseDefaultAbTestBranchAfterTimeout() {
  co_await RealSeconds{kSecondsToWaitForBranch};
  if (!remoteConfigLoaded) UseDefaultAbTestBranch("The cloud has not answered in time");
}

// Starts the cloud services, however long that takes. If the cloud has not answered after
// kSecondsToWaitForBranch, the player gets the default branch of the A/B test, but the services still start.
Routine GameAnalytics::StartCloudServices() {
  if (CoreGame::UseRemoteConfigForABTesting) {
    const auto setDefaultsRequest =
        Shared<RemoteConfig>().SetDefaults({{kAbTestBranchKey, kDefaultAbTestBranch}});
    co_await WaitAtMost(kSecondsToWaitForDefaults, setDefaultsRequest);
    const bool hasFinishedInTime = !setDefaultsRequest->Waiting();
    if (hasFinishedInTime) ReportInformation("Remote Config defaults set");
  }
  auto& cloud = Shared<CloudBackend>();
  const DependencyStatus status = co_await cloud.CheckAndFixCloudDependencies();
  if (status != DependencyStatus::Available) {
    // On this path initialised stays false, so metagame events stay in the queue.
    co_return UseDefaultAbTestBranch("The cloud could not start: " + EnumText(status));
  }
  OnCloudServicesStarted();
  initialiseMessaging(cloud);
  // The player may have logged in before init subscribed to the changes, so the current state is
  // read once here.
  const PlayerServiceLoginState& loginWithPlayerId = RenovationGameApi::Services().PlayerLoginState;
  setPlayerID(loginWithPlayerId);
}

void GameAnalytics::OnCloudServicesStarted() {
  Analytics& analytics = CloudAnalytics();
  analytics.SetCollectionEnabled(true);
  LoadAbTestBranchAndStartNotifications();
  analytics.SetSessionTimeout(std::chrono::minutes(55));
  // Must be set before callMissedEvents, or HandleMetagameEvent would put each event back into the
  // queue. LogAppOpen tests it too.
  initialised = true;
  RenovationGameApi::Services().CloudBackendStarted.Raise();
  callMissedEvents();
  analytics.SetUserId(userID_);
  LogAppOpen();
}

// The notifications are initialised with the player's branch of the A/B test. If there is a test, they start
// when the branch is known.
void GameAnalytics::LoadAbTestBranchAndStartNotifications() {
  if (CoreGame::UseRemoteConfigForABTesting) {
    World::Current().routines.Start(LoadRemoteConfig(), this);
  } else {
    constexpr bool kUsesAbTesting = false, kIsBranchValid = false;
    notifications_.Initialize(kUsesAbTesting, "NA", kIsBranchValid);
  }
}

Routine GameAnalytics::LoadRemoteConfig() {
  const auto fetch = Shared<RemoteConfig>().FetchAndActivate();
  // OnCloudServicesStarted has started this routine and must finish before the result is used. So wait for a
  // frame, even if the result is already available.
  co_await NextFrame{};
  const Outcome fetched = co_await fetch;
  // The timeout can fire while the fetch is pending. A late result is ignored, so the branch
  // doesn't change after the listeners have been told.
  const bool hasTimeoutChosenDefaultBranch = remoteConfigLoaded;
  if (hasTimeoutChosenDefaultBranch) co_return;
  if (fetched.Succeeded()) co_return UseAbTestBranchOfRemoteConfig();
  UseDefaultAbTestBranch("Remote Config could not be fetched: " + fetched.error);
}

void GameAnalytics::UseAbTestBranchOfRemoteConfig() {
  const RemoteConfig::Values remoteConfig = Shared<RemoteConfig>().AllValues();
  constexpr bool kIsBranchValid = true;
  const auto branch = remoteConfig.find(kAbTestBranchKey);
  if (branch == remoteConfig.end()) return UseDefaultAbTestBranch("Remote Config names no branch");
  ReportInformation("Remote Config Branch: {}", branch->second);
  OnRemoteConfigLoaded(branch->second, kIsBranchValid);
}

void GameAnalytics::UseDefaultAbTestBranch(Text reason) {
  ReportError("{}; continuing with branch {}", reason, kDefaultAbTestBranch);
  constexpr bool kIsBranchValid = false;
  // A branch that is already settled is kept. If the timeout chose A and the cloud then fails to
  // start, only the message is added.
  if (!remoteConfigLoaded) OnRemoteConfigLoaded(kDefaultAbTestBranch, kIsBranchValid);
}

// The callers get here only while remoteConfigLoaded is false, so the branch is announced once.
// The event is raised last so that its listeners find the name and the flag already set.
void GameAnalytics::OnRemoteConfigLoaded(Text abTestBranch, bool isValid) {
  Shared<PlayerBranch>().name = abTestBranch;
  CloudAnalytics().SetUserProperty("config", abTestBranch);
  Preferences::SetText("selectedBranchIDKey", abTestBranch);
  remoteConfigLoaded = true;
  notifications_.Initialize(CoreGame::UseRemoteConfigForABTesting, abTestBranch, isValid);
  onRemoteConfigLoaded.Raise();
}

void GameAnalytics::initialiseMessaging(CloudBackend& cloud) {
  cloud.PushTokenReceived.Subscribe(*this, [](Text) { ReportInformation("Received a push token"); });
  cloud.PushMessageReceived.Subscribe(
      *this, [](Text message) { ReportInformation("Received a push message: {}", message); });
}

void GameAnalytics::callMissedEvents() {
  // The queue is moved out before the loop, so the list being walked can't change while its events
  // are handled.
  for (const auto& [type, parameters] : std::exchange(eventsQueue_, {}))
    HandleMetagameEvent(type, parameters);
}

void GameAnalytics::HandleMetagameEvent(Text type, const AnalyticsParameters& parameters) {
  if (!initialised) {
    eventsQueue_.emplace_back(type, parameters);
    return;
  }
  CloudAnalytics().LogEvent(type, ConvertForCloud(parameters));
  // The player's privacy answer reaches the attribution service only when the event gets past the
  // queue, so an early answer is forwarded once, during the replay.
  if (type == "privacy_accept") AF_AcceptGDPR();
  if (type == "privacy_decline") AF_DeclineGDPR();
}

void GameAnalytics::setPlayerID(const PlayerServiceLoginState& loginState) {
  // A logout doesn't clear the ID: the last known player stays in userID_.
  if (!loginState.Connected || loginState.PlayerId.empty()) return;
  userID_ = loginState.PlayerId;
  if (initialised) CloudAnalytics().SetUserId(userID_);
}

void GameAnalytics::LogAppOpen() {
  if (Instance().initialised) {
    CloudAnalytics().LogEvent(Analytics::EventAppOpen, {{"lang", Localisation::lang()}});
    RenovationGameApi::Services().LogEventWithParameters("app_open", {{"lang", Localisation::lang()}});
  } else {
    ReportError("The opening of the app can't be logged before the cloud has started");
  }
  // Runs in both cases, because the attribution service doesn't depend on initialised.
  AF_LogAppOpen();
}

void GameAnalytics::AppOpenFromNotification(Text tappedNotificationNumber) {
  const bool hasCloudStarted = Instance().initialised;
  if (!hasCloudStarted) return Instance().ReportTappedNotificationLater(tappedNotificationNumber);
  // The number becomes part of the cloud event's name: "3" gives "AppOpenFromNotification3". The
  // museum gets one fixed name with the number as a parameter.
  CloudAnalytics().LogEvent("AppOpenFromNotification" + tappedNotificationNumber, {});
  AF_PushNotificationSuccess(tappedNotificationNumber);
  RenovationGameApi::Services().LogEventWithParameters("app_open_from_notification",
                                                       {{"notification_num", tappedNotificationNumber}});
}

void GameAnalytics::ReportTappedNotificationLater(Text notificationNumber) {
  // The counter is not reset after a success and is shared by all notifications, so two early taps
  // use up the five retries together.
  if (numAppOpenReportRetries_ >= kMaxAppOpenReportRetries) return;
  ++numAppOpenReportRetries_;
  World::Current().routines.Start(RetryAppOpenReport(notificationNumber), this);
}

IAnalyticsHandler& AttributionEvents::AttributionHandler() {
  return Shared<AttributionAnalyticsHandler>();
}

void AttributionEvents::AF_LevelAchieved() {
  AttributionHandler().AF_LevelAchieved();
  const int level = metagame::Api::GetLevel();
  // These four levels get an event of their own besides the general one: level 50 also sends
  // "Level_50_complete".
  if (level == 25 || level == 50 || level == 100 || level == 300)
    AttributionHandler().AF_Event(fmt::format("Level_{}_complete", level));
}

void AttributionEvents::AF_AD_WATCH(const EventValues& adType) {
  constexpr char kCountKey[] = "ad_watch";
  constexpr int kAdsBeforeAdUserEvent = 10;
  AttributionHandler().AF_AD_WATCH(adType);
  const int watchedBefore = Preferences::GetInt(kCountKey);
  // The test uses the count before this ad, so the event is sent with the eleventh ad, when 10 are
  // stored. The count then becomes 11, and later ads no longer match.
  if (watchedBefore == kAdsBeforeAdUserEvent) AttributionHandler().AF_AD_USER(adType);
  Preferences::SetInt(kCountKey, watchedBefore + 1);
}

}  // namespace HiddenObject
