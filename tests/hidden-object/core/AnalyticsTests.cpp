/*
 * Follows events from the game through GameAnalytics to the analytics service, the attribution
 * service and the museum, and checks when reminders are scheduled. Recording services replace the
 * real ones and write into one shared list, so the order across all listeners can be compared.
 * Other replacements leave their answers open until a test finishes them, which shows what the
 * game does while it waits. The start of the analytics and the reminders depend on saved
 * preferences and settings, so their tables of cases build a new world for each row.
 */
#include "engine/files/Http.h"
#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/core/analytics/InfluenceMobile.h"
#include "hidden-object/core/device/NotificationManager.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/quests/TimeChallengeManager.h"
#include "services/Components.h"
#include "services/LocalServices.h"
#include "services/local/LocalNotifications.h"
#include "services/local/LocalSettings.h"
#include "services/local/SimulatedCloud.h"
#include "services/reports/Analytics.h"
#include "services/reports/Attribution.h"
#include "support/LocalServer.h"
#include "support/TestWorld.h"

using namespace Engine;
using namespace HiddenObject;
using namespace Services;
using namespace Vantorel::RenovationGame;
using namespace std::chrono_literals;
using namespace testing;

namespace {

// Records the events that the game sends to the analytics and attribution services, in order.
struct RecordedEvents {
  Notes names;
  std::map<std::string, Parameters> parameters;

  // The names keep repeated events, but the parameters of an earlier event are replaced by those
  // of a later one with the same name.
  static void Add(const std::string& name, const Parameters& parameters = {}) {
    Shared<RecordedEvents>().names.push_back(name);
    Shared<RecordedEvents>().parameters[name] = parameters;
  }
};

struct RecordingAnalytics : Analytics {
  void LogEvent(const std::string& name, const Parameters& parameters) override {
    RecordedEvents::Add(name, parameters);
  }
};

struct RecordingAttribution : Attribution {
  // The prefix tells apart the entries of the two services, because both write to the same list
  // and can receive an event of the same name.
  void Event(const std::string& name, const Parameters& values) override {
    RecordedEvents::Add("attribution " + name, values);
  }
  // The currency becomes the name of the parameter, so one comparison checks both it and the
  // amount.
  void ReportCustomRevenue(const std::string&, const std::string& currency, double amount) override {
    RecordedEvents::Add("revenue", {{currency, amount}});
  }
  void StopAllTracking() override { RecordedEvents::Add("stop tracking"); }
};

// Stays silent until a test finishes the status, which may also happen before the game asks for
// it.
struct SlowCloud : CloudBackend {
  Services::FutureAnswer<DependencyStatus> status = MakeUnfinishedAnswer<DependencyStatus>();
  Services::FutureAnswer<DependencyStatus> CheckAndFixCloudDependencies() override { return status; }
};

// Works like the simulated configuration except that the answer to SetDefaults never comes.
struct SilentDefaults : SimulatedRemoteConfig {
  Services::FutureAnswer<Outcome> SetDefaults(Values) override { return MakeUnfinishedAnswer<Outcome>(); }
};

struct SilentFetch : SimulatedRemoteConfig {
  Services::FutureAnswer<Outcome> FetchAndActivate() override { return MakeUnfinishedAnswer<Outcome>(); }
};

// Lets a test choose the notification that opened the game and the moment at which the player
// answers the request for permission.
struct Phone : LocalNotifications {
  std::optional<Notification> tapped;
  Services::FutureAnswer<bool> permission = MakeUnfinishedAnswer<bool>();

  std::optional<Notification> NotificationThatOpenedGame() const override { return tapped; }
  Services::FutureAnswer<bool> RequestPermission() override { return permission; }
};

struct WorldWithRecordedEvents : TestWorld {
  WorldWithRecordedEvents() {
    UseRealGameContent();
    ProvideOfflineStandInServices();
    // The recording services are created after the offline ones so that they take their place.
    CreateSharedObject<Analytics, RecordingAnalytics>();
    CreateSharedObject<Attribution, RecordingAttribution>();
    phone = &CreateSharedObject<Notifications, Phone>();
    // Branch B is what the cloud offers. A test that ends with A has therefore not used the
    // cloud's value.
    LocalSettings::Current().remoteConfig = {{"Branch", "B"}};
    RenovationGameApi::Services().HandleEventFromCoreGame.Subscribe(
        Canvas(), [](const std::string& name, const auto&) { RecordedEvents::Add("museum " + name); });
  }

  RecordedEvents& events = Shared<RecordedEvents>();
  Phone* phone;
};

struct AnalyticsTest : Test, WorldWithRecordedEvents {};

TEST(AnalyticsStart, SelectsABranchWhateverTheCloudAnswers) {
  struct Case {
    const char* name;
    void (*arrange)();
    const char* branch;
    double seconds;
  };
  // Silence about the defaults costs some time, but the fetch still delivers B. Without the cloud
  // or the fetch, the game settles for A, after about five seconds at most. The last column is the
  // latest time allowed, not the exact one.
  const Case cases[] = {
      {"all is well", [] {}, "B", 0.1},
      {"offline", [] { LocalSettings::Current().online = false; }, "A", 0.1},
      {"unavailable",
       [] {
         CreateSharedObject<CloudBackend, SlowCloud>().status->Finish(DependencyStatus::UnavailableOther);
       },
       "A", 0},
      {"no word of the defaults", [] { CreateSharedObject<RemoteConfig, SilentDefaults>(); }, "B", 2.3},
      {"no word of the cloud", [] { CreateSharedObject<CloudBackend, SlowCloud>(); }, "A", 5.1},
      {"no word of the fetch", [] { CreateSharedObject<RemoteConfig, SilentFetch>(); }, "A", 5.1},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(each.name);
    WorldWithRecordedEvents stage;
    // With the game's clock stopped, the waiting times must be measured in real time, or the
    // silent cases would never end.
    stage.world.clock.scale = 0;
    // The replacements have to be in place before init() asks the services.
    each.arrange();
    std::vector<double> times;
    GameAnalytics::Instance().onRemoteConfigLoaded.Subscribe(stage.Canvas(),
                                                             [&] { times.push_back(GameClock().realNow); });
    GameAnalytics::Instance().init();
    // Ten seconds are longer than the longest limit, so a second announcement of the branch would
    // be noticed too.
    stage.Step(0.1, 100);
    // The matcher demands exactly one announcement, no later than the limit.
    EXPECT_THAT(times, ElementsAre(Le(each.seconds)));
    EXPECT_EQ(GameAnalytics::AbBranch(), each.branch);
    EXPECT_EQ(Preferences::GetText("selectedBranchIDKey"), each.branch);
    // Falling back to A is reported once, while a branch received from the cloud causes no report.
    EXPECT_EQ(stage.reports.size(), each.branch == std::string("A") ? 1u : 0u);
  }
}

TEST_F(AnalyticsTest, EventsWaitForALateCloud) {
  auto& cloud = CreateSharedObject<CloudBackend, SlowCloud>();
  phone->tapped = {.title = "Oh no, the museum's falling apart!"};
  GameAnalytics::Instance().init();
  // Both events are logged while the cloud is silent and have to be kept, with their parameters,
  // until it answers.
  for (const char* name : {"task_done", "privacy_decline"}) {
    RenovationGameApi::Services().LogEventWithParameters(AnalyticsSender::Metagame, name, {{"stars", 2}});
  }
  // Six seconds exceed the limit for choosing a branch, but must not release the events that are
  // waiting.
  Step(0.1, 60);
  EXPECT_THAT(events.names, IsEmpty());

  cloud.status->Finish(DependencyStatus::Available);
  Step(0.1, 40);
  // The waiting events come first, in the order of their calls, and the refusal of tracking takes
  // effect right after its own event. The opening of the game and the tapped notification follow.
  EXPECT_THAT(events.names,
              ElementsAre("task_done", "privacy_decline", "stop tracking", "app_open", "museum app_open",
                          "attribution app_open", "AppOpenFromNotification2",
                          "attribution opened_from_push_notification", "museum app_open_from_notification"));
  EXPECT_EQ(events.parameters["task_done"], (Parameters{{"stars", 2.0}}));
  // The branch chosen during the silence stays, although the cloud that answered late offers B.
  EXPECT_EQ(GameAnalytics::AbBranch(), "A");
}

TEST_F(AnalyticsTest, EventsReachTheirListenersInOrder) {
  metagame::Api::SetLevel(50);
  GameAnalytics::WatchAd("Time_Out_Panel", "Granted");
  GameAnalytics::LevelUp(50, 1);
  // One call can reach several listeners under different names. The order within a call is part of
  // the expectation, as is the level in the name of the attribution event.
  EXPECT_THAT(events.names, ElementsAre("view_promotion", "RewardedAdGranted", "museum ad_watch_granted",
                                        "attribution rewarded_ad_granted", "museum ad_watch", "level_up",
                                        "attribution sng_level_achieved", "attribution Level_50_complete",
                                        "museum level_up"));

  for (int i = 0; i < 12; ++i) {
    // Clearing the names makes the count below apply to a single call. Of the twelve calls, just
    // the eleventh sends the additional event.
    events.names.clear();
    GameAnalytics::AF_AD_WATCH({});
    EXPECT_EQ(std::ranges::count(events.names, "attribution AD_User"), i == 10) << i;
  }
}

TEST_F(AnalyticsTest, AChallengeEventHasItsParametersInOrder) {
  GameAnalytics::Ch_LevelTimeOut(0.5f, 3);
  // Without a challenge, the event has 18 parameters. A current challenge adds 11 more, which
  // makes 29, so the last index below is 28.
  EXPECT_THAT(events.parameters["Ch_LevelTimeOut"], SizeIs(5 + 2 + 11));

  // The level of the challenge counts from 0, so 1 selects the second entry and its art set
  // "attic".
  PlayerRecord::Instance().Initialise({.ch_Level = 1});
  TimeChallengeManager::Instance().currentChallenge = {.reward = {{50, "coins"}, {1, "hint"}},
                                                       .levels = {{}, {.artset = "attic"}}};
  GameAnalytics::Ch_LevelTimeOut(0.5f, 3);
  const Parameters& sent = events.parameters["Ch_LevelTimeOut"];
  // An assertion is needed here because the lines below would read past the end of a shorter list.
  ASSERT_THAT(sent, SizeIs(5 + 2 + 11 + 11));
  EXPECT_EQ(sent[5], (Parameter{"progress", 0.5}));
  EXPECT_EQ(sent[21], (Parameter{"ch_reward1", "na"}));
  EXPECT_EQ(sent[25], (Parameter{"ch_sceneArtSet", "attic"}));
  EXPECT_EQ(sent[28], (Parameter{"ch_completed", "False"}));
}

TEST_F(AnalyticsTest, PurchasesAreReportedWithOrWithoutAReceipt) {
  const Product coins{{"vantorel.quorvane.c1500", "c"}, 1.99, "USD"};
  // Neither identifier of the product matches "other", so nothing is sent in spite of the receipt.
  GameAnalytics::AF_IAP({.productPlatformId = "other", .receipt = "r"}, coins);
  EXPECT_THAT(events.names, IsEmpty());

  GameAnalytics::AF_IAP({.productPlatformId = "c", .state = TransactionState::Purchased}, coins);
  GameAnalytics::AF_IAP({.productPlatformId = "c", .state = TransactionState::Restored, .receipt = "r"},
                        coins);
  EXPECT_EQ(events.parameters["revenue"], (Parameters{{"USD", 1.99}}));
  // The value of "pk" is the part of the identifier after its last dot. The price of 1.99 appears
  // in the revenue event, while "r" is 0 here.
  EXPECT_EQ(
      events.parameters["attribution __iap__"],
      (Parameters{
          {"sng_attr_level", 0}, {"pk", "c1500"}, {"is_revenue_event", true}, {"r", 0.0}, {"pcc", "USD"}}));
}

TEST_F(AnalyticsTest, APartnerIsNotifiedOnlyOfItsOwnPlayers) {
  LocalServer server;
  auto& partner = Canvas().Add<InfluenceMobile>();
  // The address already has a query, which must be replaced and not extended: the request expected
  // below starts with network_id.
  partner.influenceUrl = server.Address("/postback?old=1");
  // The player hasn't used the partner's link yet, so this event must not be sent. The list at the
  // end has room for one request only.
  partner.SendInfluenceRequest("secret");
  InfluenceMobile::UsedInfluenceLink();
  // The characters & and = would start another parameter if they weren't encoded. They must arrive
  // as %26 and %3D within the identifier.
  InfluenceMobile::SetInfluenceId("7&event=x");
  partner.SendInfluenceRequest("won", {{"a b", "5#"}});
  ASSERT_TRUE(StepUntil([&] { return !server.ReceivedRequests().empty(); }));
  world.Get<Http>().Stop();  // cancels the request, because the server never answers it
  EXPECT_THAT(
      server.ReceivedRequests(),
      ElementsAre(AllOf(HasSubstr("/postback?network_id="),
                        HasSubstr("&influence_id=7%26event%3Dx&event=won&"), HasSubstr("&a%20b=5%23"))));
}

TEST(Reminders, AreScheduledOnlyIfAllowedAndTheGameIsUnfinished) {
  // The key and value are a preference saved before the start; "none" is a key that is meant to
  // have no effect.
  struct Case {
    const char* key;
    int value;
    bool needsPermission, isPermissionGiven, isScheduled;
  };
  // A finished game or a switched-off setting prevents reminders even with permission. If
  // permission is needed, an answer saved earlier counts more than the phone's answer: a saved 0
  // prevents reminders although the phone would agree, and a saved 1 allows them although it would
  // refuse.
  const Case cases[] = {
      {.key = "none", .value = 0, .needsPermission = false, .isPermissionGiven = false, .isScheduled = true},
      {.key = "Game_Completed",
       .value = 1,
       .needsPermission = false,
       .isPermissionGiven = true,
       .isScheduled = false},
      {.key = "localNotificationsEnabledInSettings",
       .value = 0,
       .needsPermission = false,
       .isPermissionGiven = true,
       .isScheduled = false},
      {.key = "none", .value = 0, .needsPermission = true, .isPermissionGiven = true, .isScheduled = true},
      {.key = "none", .value = 0, .needsPermission = true, .isPermissionGiven = false, .isScheduled = false},
      {.key = "localNotificationsGranted",
       .value = 0,
       .needsPermission = true,
       .isPermissionGiven = true,
       .isScheduled = false},
      {.key = "localNotificationsGranted",
       .value = 1,
       .needsPermission = true,
       .isPermissionGiven = false,
       .isScheduled = true},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(&each - cases);
    WorldWithRecordedEvents stage;
    // The preference and the setting must be there before Initialize reads them. The phone answers
    // afterwards, as a player would.
    Preferences::SetInt(each.key, each.value);
    LocalSettings::Current().notificationsNeedPermission = each.needsPermission;
    NotificationManager::Instance().Initialize(true, "A", true);
    stage.phone->permission->Finish(each.isPermissionGiven);
    EXPECT_THAT(stage.phone->ScheduledNotifications(), SizeIs(each.isScheduled ? 3 : 0));
    // The museum can request its own reminders just when the game's are allowed, so an empty
    // callback tells it that they aren't.
    EXPECT_EQ(static_cast<bool>(RenovationGameApi::Metagame().RequestScheduleNotification), each.isScheduled);
    // The answer is saved if permission was needed. Otherwise the key must stay absent, so that a
    // later need for permission isn't taken as already settled.
    EXPECT_EQ(Preferences::Has("localNotificationsGranted"), each.needsPermission);
  }
}

TEST_F(AnalyticsTest, NoReminderIsScheduledWhileSwitchedOff) {
  RegisterServiceComponents();
  auto& manager = NotificationManager::Instance();
  manager.Initialize(true, "A", true);
  manager.toggleNotifications(false);
  // The callback is still connected while reminders are switched off, so the request itself has to
  // be ignored.
  RenovationGameApi::Metagame().RequestScheduleNotification("Daily Reward", "", 1, "ico_happy", false, 60);
  EXPECT_THAT(phone->ScheduledNotifications(), IsEmpty());

  manager.toggleNotifications(true);
  // Of the reminders scheduled when they were switched on again, the one that repeats every 60
  // hours is left after 73 hours.
  Shared<Calendar>().offset = 73h;
  Step(0.5, 60);
  EXPECT_THAT(phone->ScheduledNotifications(), ElementsAre(Field(&Notification::repeatInterval, 60h)));
}

}  // namespace
