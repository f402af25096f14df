#include "game-bridge/MuseumZoneSprites.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/economy/ads/AdTextureStreamer.h"
#include "hidden-object/economy/ads/MediationAdServices.h"
#include "hidden-object/economy/surveys/SurveyOfferManager.h"
#include "services/Components.h"
#include "services/LocalServices.h"
#include "services/local/LocalSettings.h"
#include "services/local/StandInAd.h"
#include "services/local/StandInBox.h"
#include "support/TestWorld.h"

using namespace Engine;
using namespace HiddenObject;
using namespace Services;
using namespace Vantorel::RenovationGame;
using namespace testing;

namespace {

// An advertisement platform that raises no events by itself; the tests raise them.
struct SilentMediation : AdMediation {
  std::vector<double> rewardedLoads;
  // Consent starts as true, so a false value later proves that SetConsent was called.
  bool showing = false, consent = true;

  std::string AdPlatformName() const override { return "Silent"; }
  void Initialise(const Options&) override {}
  bool NeedsConsent() const override { return false; }
  void Load(AdFormat format, const std::string&) override {
    // The times of the loads let a test measure the delay between a failure and the next attempt.
    if (format == AdFormat::Rewarded) rewardedLoads.push_back(GameClock().now);
  }
  bool IsReady(const std::string&) const override { return true; }
  void Show(AdFormat, const std::string&) override {}
  bool IsShowing() const override { return showing; }
  void SetConsent(bool given) override { consent = given; }
  void ShowDebugger() override {}
};

struct MuseumInBackground : MuseumZoneSprites {
  explicit MuseumInBackground(Notes& notes) : notes(notes) {}
  Notes& notes;

  bool IsMuseumShown() const override { return false; }
  void UnloadAllZones() override { notes.push_back("unloaded"); }
  // Takes one frame, so that loading is a real wait for whoever started it.
  Routine LoadAllZones() override {
    co_await NextFrame{};
    notes.push_back("loaded");
  }
};

// The constructor adds the advertisement service but runs no frame. A test can therefore still
// replace the shared mediation before its first Step() or Wait(), and the service will work with
// the replacement.
struct AdTest : Test, TestWorld {
  AdTest() {
    UseRealGameContent();
    RegisterServiceComponents();
    ProvideOfflineStandInServices();
    world.Root().AddChild("Ads").Add<MediationAdServices>();
    // A granted reward asks for a remote save, which shows up as "saved" after "granted".
    RenovationGameApi::Metagame().RequestRemoteSave.Subscribe(Canvas(), RecordWhenCalled("saved"));
  }

  Callback RecordWhenCalled(std::string note) {
    return [this, note] { notes.push_back(note); };
  }
  void RequestRewardedAd() {
    services.ShowRewardedAd(RecordWhenCalled("granted"), RecordWhenCalled("declined"),
                            RecordWhenCalled("unavailable"));
  }
  // Runs frames of 0.1 seconds, so 1.2 seconds are 12 frames. Rounding keeps a product slightly
  // below a whole number from losing a frame.
  void Wait(double seconds) { Step(0.1, std::lround(seconds * 10)); }
  StandInAd* VisibleAd() { return world.Root().GetInChildren<StandInAd>(); }

  ServicesApi& services = RenovationGameApi::Services();
  Notes notes;
};

TEST_F(AdTest, EachRequestHasOneOutcome) {
  services.SetOnShowingCallback([&](auto, const std::string& type, auto) { notes.push_back(type); });
  Wait(0.3);
  EXPECT_TRUE(GameAnalytics::Instance().remoteConfigLoaded);

  RequestRewardedAd();
  RequestRewardedAd();  // a second tap
  Wait(5.2);
  // Taking the notes out with std::exchange leaves an empty list, so that the next part is
  // compared on its own. The second tap is refused while the first request goes on to its reward.
  EXPECT_THAT(std::exchange(notes, {}), ElementsAre("rewarded", "unavailable", "granted", "saved"));

  RequestRewardedAd();  // the next advertisement isn't loaded yet
  Wait(1.2);
  RequestRewardedAd();
  ASSERT_TRUE(VisibleAd());
  // Closing early gives "declined" and no "saved", because nothing was earned.
  VisibleAd()->CloseEarly();
  Wait(6);
  EXPECT_THAT(std::exchange(notes, {}), ElementsAre("unavailable", "rewarded", "declined"));

  services.SetAdUnavailableCallback([&](const std::string& message) { notes.push_back(message); });
  LocalSettings::Current().adTrouble = LocalSettings::AdTrouble::FailsToDisplay;
  RequestRewardedAd();
  // Both the request's own callback and the general one are told, in this order and before any
  // further frame. A failure to display is an expected outcome and leaves no report.
  EXPECT_THAT(notes, ElementsAre("unavailable", "Sorry something went wrong, please try again later."));
  EXPECT_THAT(reports, IsEmpty());
}

TEST_F(AdTest, TheGameContinuesIfAVisibleAdvertisementFails) {
  Wait(0.3);
  RequestRewardedAd();
  Wait(0.3);
  // A visible advertisement pauses the game by setting the clock's scale to 0.
  ASSERT_EQ(GameClock().scale, 0);
  Shared<AdMediation>().EventsOf(AdFormat::Rewarded).DisplayFailed.Raise();
  Wait(0.3);
  EXPECT_EQ(GameClock().scale, 1);
  EXPECT_THAT(notes, ElementsAre("unavailable"));
}

TEST_F(AdTest, TheGameContinuesIfAnAdvertisementClosesWithoutAnEvent) {
  auto& mediation = CreateSharedObject<AdMediation, SilentMediation>();
  Step();
  mediation.Initialised.Raise();
  RequestRewardedAd();
  mediation.showing = true;
  mediation.EventsOf(AdFormat::Rewarded).Displayed.Raise();
  // As long as the platform says that it is showing, even a full minute must not end the pause.
  Wait(60);
  EXPECT_EQ(GameClock().scale, 0);
  mediation.showing = false;
  // This wait has to run out although the clock's scale is 0. Without a reward event the outcome
  // is "declined".
  Wait(MediationAdServices::kSecondsToWaitForHidden + 0.5);
  EXPECT_EQ(GameClock().scale, 1);
  EXPECT_THAT(notes, ElementsAre("declined"));
}

TEST_F(AdTest, AFailedRequestDoesNotBlockTheNextOne) {
  auto& mediation = CreateSharedObject<AdMediation, SilentMediation>();
  // The exception breaks off the first request before it has an outcome. A new service component
  // must then be able to serve the next request, so the notes hold the outcome of one request, not
  // two.
  services.PreRewardedAdsRoutines.push_back([]() -> Routine { throw std::runtime_error("no memory"); });
  Step();
  RequestRewardedAd();
  MediationAdServices::Instance()->Self().Destroy();
  Step();
  world.Root().AddChild("Ads").Add<MediationAdServices>();
  Step();
  mediation.Initialised.Raise();
  RequestRewardedAd();
  mediation.EventsOf(AdFormat::Rewarded).RewardReceived.Raise("reward");
  EXPECT_THAT(notes, ElementsAre("granted", "saved"));
  EXPECT_THAT(reports, Each(HasSubstr("no memory")));
}

TEST_F(AdTest, TheConsentIsSentAtOnceAndAtEveryStart) {
  Step();
  // This mediation is created after the service has started, so the opt-out must reach whichever
  // mediation is current at the time of the call.
  const auto& asked = CreateSharedObject<AdMediation, SilentMediation>();
  services.ServiceTermsOptOut();
  EXPECT_FALSE(asked.consent);
  const auto& started = CreateSharedObject<AdMediation, SilentMediation>();
  // Nobody opts out again here; the new component has to send the stored choice when it starts.
  world.Root().AddChild("Later").Add<MediationAdServices>();
  Step();
  EXPECT_FALSE(started.consent);
}

TEST_F(AdTest, OnlyOneSurveyOpensAtATime) {
  world.Root().AddChild("Surveys").Add<SurveyOfferManager>();
  std::vector<SurveyFailure> failures;
  // Returns the box that is open after the request, even if an earlier request opened it, or null
  // if there is none.
  const auto requestSurvey = [&] {
    services.ShowSurveyOffer(RecordWhenCalled("completed"),
                             [&](SurveyFailure why) { failures.push_back(why); });
    return world.Root().GetInChildren<StandInBox>();
  };
  EXPECT_FALSE(requestSurvey());
  // Surveys are refused as NotAvailable until the game has signalled that it is loaded and idle.
  RenovationGameApi::Metagame().SignalGameLoadedAndIdle();
  requestSurvey()->No();
  requestSurvey();
  requestSurvey()->Yes();
  requestSurvey();
  // Forgets the callbacks but leaves the box open. The next request therefore fails with
  // AlreadyOpen, and the Yes() that follows records nothing: six requests give four failures and
  // one completion.
  SurveyOfferManager::Instance()->ClearCallbacks();
  requestSurvey()->Yes();
  using enum SurveyFailure;
  EXPECT_THAT(failures, ElementsAre(NotAvailable, Rejected, UnclearedCallbacks, AlreadyOpen));
  EXPECT_THAT(notes, ElementsAre("completed"));
}

TEST_F(AdTest, ASilentServiceBlocksNeitherTheStartNorARequest) {
  CreateSharedObject<AdMediation, SilentMediation>();
  // Initialised is never raised, so the start goes on only because this wait has a limit. The
  // request below has its own limit, and the two expired waits match the two reports.
  Wait(MediationAdServices::kSecondsToWaitForService + 0.5);
  EXPECT_TRUE(GameAnalytics::Instance().remoteConfigLoaded);
  RequestRewardedAd();
  Wait(MediationAdServices::kSecondsToWaitForDisplay + 0.5);
  EXPECT_THAT(notes, ElementsAre("unavailable"));
  EXPECT_THAT(reports, SizeIs(2));
}

TEST_F(AdTest, FailedLoadsAreRetriedWithGrowingDelays) {
  auto& mediation = CreateSharedObject<AdMediation, SilentMediation>();
  Step();
  mediation.Initialised.Raise();
  const auto waitAfterFailure = [&] {
    const double failedAt = GameClock().now;
    mediation.EventsOf(AdFormat::Rewarded).LoadFailed.Raise();
    // These 280 frames of 0.25 seconds make 70 seconds, enough for the longest delay of 64.
    // Rounding the result removes the fraction that the frame length adds.
    Step(0.25, 280);
    return std::lround(mediation.rewardedLoads.back() - failedAt);
  };
  // The delay doubles from 2 seconds and stays at 64 from then on.
  for (const long seconds : {2, 4, 8, 16, 32, 64, 64}) EXPECT_EQ(waitAfterFailure(), seconds);
  // A successful load starts the series again at 2 seconds.
  mediation.EventsOf(AdFormat::Rewarded).Loaded.Raise();
  EXPECT_EQ(waitAfterFailure(), 2);
}

TEST_F(AdTest, TheMuseumsPicturesAreReloadedEvenWithoutAnAdvertisement) {
  LocalSettings::Current().adTrouble = LocalSettings::AdTrouble::FailsToLoad;
  CreateSharedObject<MuseumZoneSprites, MuseumInBackground>(notes);
  Canvas().Add<AdTextureStreamer>();
  RenovationGameApi::Metagame().SignalGameLoadedAndIdle();
  // The signal is repeated on purpose: the pictures must still be unloaded and loaded just once
  // for the request.
  RenovationGameApi::Metagame().SignalGameLoadedAndIdle();
  RequestRewardedAd();
  Wait(0.9);
  EXPECT_THAT(notes, ElementsAre("unloaded"));
  Wait(0.5);
  // The player is told "unavailable" only after the pictures are back.
  EXPECT_THAT(notes, ElementsAre("unloaded", "loaded", "unavailable"));
}

}  // namespace
