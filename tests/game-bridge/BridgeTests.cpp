/*
 * Checks the interface between the levels and the museum, mostly through the shared Metagame() and
 * Services() objects that the fixture holds by reference. A test hooks callbacks or routines into
 * them, makes a call and compares the notes in the order in which they were written. Frames pass
 * when a test steps the world, so the frame in which a routine finishes can be checked exactly.
 * Currencies are changed directly, but announce their changes through the museum.
 */
#include "game-bridge/AdServicesSelector.h"
#include "game-bridge/RenovationGameApi.h"
#include "game-bridge/UserDataVO.h"
#include "support/TestWorld.h"

using namespace Engine;
using namespace Vantorel::RenovationGame;
using namespace std::chrono_literals;
using namespace testing;

namespace {

// The note is passed by value because the coroutine may resume after the caller's temporary string
// is gone. With 0 frames it doesn't wait, so the note is there as soon as the routine has been
// started.
Routine NoteAfter(Notes* notes, std::string note, int frames) {
  while (frames-- > 0) co_await NextFrame{};
  notes->push_back(note);
}

struct BridgeTest : Test, TestWorld {
  MetagameApi& museum = RenovationGameApi::Metagame();
  ServicesApi& services = RenovationGameApi::Services();
  Notes notes;

  Callback RecordWhenCalled(std::string note) {
    return [this, note] { notes.push_back(note); };
  }
};

TEST_F(BridgeTest, TheReturnToTheMuseumWaitsForItsRoutines) {
  museum.ReturnToMetagameRequested.Subscribe(Canvas(), RecordWhenCalled("requested"));
  // The empty entry must be skipped, and the list must survive a return, because the second pass
  // of the loop relies on the same routine.
  museum.ReturnToMetagameLoadingRoutines = {nullptr, [&] { return NoteAfter(&notes, "loaded", 3); }};
  for (int time = 0; time < 2; ++time) {
    notes.clear();
    museum.ReturnToMetagame(RecordWhenCalled("ready"));
    // The routine waits for three frames, so three steps must leave both it and the callback open.
    // The fourth step finishes the routine and calls back in the same frame.
    Step(0.1, 3);
    EXPECT_EQ(notes, Notes{"requested"});
    Step();
    EXPECT_EQ(notes, (Notes{"requested", "loaded", "ready"}));
  }
}

TEST_F(BridgeTest, PregameRoutinesRunOnce) {
  museum.PreGameCoroutines = {nullptr,
                              [&](bool newGame) { return NoteAfter(&notes, newGame ? "new" : "old", 0); }};
  world.routines.Start(museum.RunPregameRoutines(true));
  // The first run uses up the routines, even though this call asks for the other kind of game. It
  // leads to a report instead of a second note.
  world.routines.Start(museum.RunPregameRoutines(false));
  EXPECT_EQ(notes, Notes{"new"});
  EXPECT_THAT(reports, ElementsAre("Pregame routines already ran or not initialized."));
}

TEST_F(BridgeTest, WithoutAMuseumOrAdvertisementsAllRequestsAreRefused) {
  // A single true answer fails the whole expression, and the requests after it are then not made.
  EXPECT_FALSE(museum.IsRoomUnlocked(RoomID::XMAS) || museum.IsRoomFinished(RoomID::XMAS) ||
               museum.SetRewardFurnitureUnlocked(1) || museum.RequestGotoRewardFurniture(1) ||
               museum.PauseCurrentMetagameTask() || services.IsRewardedAdReady() ||
               services.IsInterstitialReady());
  museum.OpenUiElement("ConfirmBox", "text");
  services.SetOnShowingCallback([](auto...) {});
  services.ShowInterstitialAd();

  services.RequiresDataConsentOptIn(RecordWhenCalled("consent"), RecordWhenCalled("no consent"));
  services.ReturnFromRewardedAdsRoutines = {[&] { return NoteAfter(&notes, "back", 0); }};
  services.ShowRewardedAd(RecordWhenCalled("granted"), RecordWhenCalled("declined"),
                          RecordWhenCalled("unavailable"));
  // The routine for the return from an advertisement runs even if none was shown, and it finishes
  // before the callback. Neither "granted" nor "declined" may be called in that case.
  EXPECT_EQ(notes, (Notes{"no consent", "back", "unavailable"}));
}

TEST_F(BridgeTest, ASavedRecordIsLoadedAndInvalidDataIsRejected) {
  UserDataVO record;
  int count = 0;
  // Numbers and texts get a value made from their position, so that two fields swapped while
  // saving or loading are noticed. The third field, for example, becomes 3 as a number or "quest
  // 3" as a text.
  record.VisitFields([&]<class T>(const char*, T& field) {
    ++count;
    if constexpr (std::is_same_v<T, std::string>) {
      field = "quest " + std::to_string(count);
    } else if constexpr (std::is_class_v<T>) {
      field = {"paid", "paid too"};
    } else {
      field = static_cast<T>(count);
    }
  });
  // A field added to VisitFields changes this number, which has to be raised with it.
  EXPECT_EQ(count, 44);
  std::string saved;
  museum.RequestDataSave.Subscribe(Canvas(),
                                   [&](const GameData& data) { saved.assign(data.begin(), data.end()); });
  museum.SaveGameData(record);
  EXPECT_THAT(saved, StartsWith(R"({"NumHints":1,"NumScanners":2,)"));
  EXPECT_EQ(museum.TryLoadGameData<UserDataVO>(), record);

  // No data, a text that breaks off, a list and null all count as no record, and none of them may
  // cause a report.
  for (const std::string_view text : {"", "{\"NumHints\":", "[]", "null"}) {
    museum.TriggerGameDataLoaded(GameData(text.begin(), text.end()));
    EXPECT_FALSE(museum.TryLoadGameData<UserDataVO>()) << text;
  }
  EXPECT_THAT(reports, IsEmpty());
}

TEST_F(BridgeTest, CurrenciesAreUpdatedBeforeALookup) {
  const auto coins = std::make_shared<Currency>("coin", CurrencyType::PrimaryCurrency);
  EXPECT_FALSE(museum.TryGetCurrency("coin"));
  // The listener adds the coin during the lookup itself, so the next line finds a currency that
  // nobody had set active before.
  museum.UpdateActiveCurrencies.Subscribe(Canvas(), [&] { museum.SetCurrencyActive(coins); });
  EXPECT_EQ(museum.TryGetCurrency(CurrencyType::PrimaryCurrency), coins.get());
  EXPECT_FALSE(museum.TryGetCurrency("Coin"));
  EXPECT_THAT(museum.GetActiveCurrencies(), SizeIs(1));
}

TEST_F(BridgeTest, BalancesStayWithinTheirLimits) {
  struct Case {
    const char* name;
    bool unlimited;
    std::function<void(Currency&)> change;
    int balance, announcements;
  };
  // Each change starts from a balance of 3 with a maximum of 10. Starting unlimited time is
  // announced once by itself: a set balance of 8 raises 3 to 8 and gives two announcements, while
  // a set balance of 2 leaves 3 and gives one. Ending it is announced too, so "ended" counts that
  // and the deduction.
  const Case cases[] = {
      {"the same", false, [](Currency& c) { c.SetCurrentBalance(3); }, 3, 0},
      {"too much", false, [](Currency& c) { c.SetCurrentBalance(99); }, 10, 1},
      {"too little", false, [](Currency& c) { c.SetCurrentBalance(-1); }, 0, 1},
      {"all of it", false, [](Currency& c) { EXPECT_TRUE(c.TryDeduct(3)); }, 0, 1},
      {"more than there is", false, [](Currency& c) { EXPECT_FALSE(c.TryDeduct(4)); }, 3, 0},
      {"free", true, [](Currency& c) { EXPECT_TRUE(c.TryDeduct(100)); }, 3, 0},
      {"never lowered", true, [](Currency& c) { c.SetCurrentBalance(1); }, 3, 0},
      {"still raised", true, [](Currency& c) { c.SetCurrentBalance(5); }, 5, 1},
      {"filled up", false, [](Currency& c) { c.UnlimitSetBalance = 8, c.GiveUnlimitedTime(60); }, 8, 2},
      {"not drained", false, [](Currency& c) { c.UnlimitSetBalance = 2, c.GiveUnlimitedTime(60); }, 3, 1},
      {"ended", true, [](Currency& c) { c.RemoveUnlimitedTime(), c.TryDeduct(1); }, 2, 2},
      {"nothing to end", false, [](Currency& c) { c.RemoveUnlimitedTime(); }, 3, 0},
  };
  for (const Case& each : cases) {
    Currency energy;
    energy.MaximumBalance = 10;
    energy.SetCurrentBalance(3);
    if (each.unlimited) energy.GiveUnlimitedTime(600);
    int announcements = 0;
    // Counting starts after the preparation, so that the first balance and the unlimited time
    // given above aren't included.
    const Subscription counting = museum.CurrencyChanged.Subscribe([&](Currency&) { ++announcements; });
    each.change(energy);
    EXPECT_EQ(energy.CurrentBalance(), each.balance) << each.name;
    EXPECT_EQ(announcements, each.announcements) << each.name;
  }
}

TEST_F(BridgeTest, UnlimitedTimeIsReplacedAndRunsOut) {
  Currency level;
  level.NameSingular = "level";
  level.NamePlural = "levels";
  // The offset is added for display: a balance of 0 is shown as 1, which also selects the singular
  // name.
  level.BalanceDisplayOffset = 1;
  level.GiveUnlimitedTime(600);
  // The second grant replaces the first. If the times were added up, 660 seconds would remain and
  // the shift by 61 seconds below wouldn't end them.
  level.GiveUnlimitedTime(60);
  EXPECT_EQ(level.BalanceDisplayStringWithName(), "Unlimited levels");
  Shared<Calendar>().offset = 61s;
  EXPECT_EQ(level.BalanceDisplayStringWithName(), "1 level");
  EXPECT_EQ(level.TimeUntilUnlimitedEndsFormatted(), "0s");

  // The two largest units are shown and the rest is dropped, so the 30 minutes disappear here.
  EXPECT_EQ(Currency::TimespanToHuman(24h + 30min), "1d 0h");
  EXPECT_EQ(Currency::TimespanToHuman(3h + 7min), "3h 7m");
  EXPECT_EQ(Currency::TimespanToHuman(2min), "2m 0s");
}

TEST(AnalyticsParameter, ReadsAsTextAndAsNumber) {
  const AnalyticsParameters all{{"a", 0.1f}, {"b", 200},        {"c", 1. / 3}, {"d", true},
                                {"e", 0},    {"Level", "12.5"}, {"g", "many"}};
  Notes texts;
  for (const auto& each : all) texts.push_back(each.StringValue());
  // The float must not show the extra digits it has as a double, a third is cut to eight decimals,
  // and a flag is written as 1.
  EXPECT_EQ(texts, (Notes{"0.1", "200", "0.33333333", "1", "0", "12.5", "many"}));
  // Names are found regardless of case, and a text that holds a number can be read as one. Other
  // texts, such as "many", count as 0.
  EXPECT_EQ(AnalyticsHelpers::TryGet(all, "LEVEL")->DoubleValue(), 12.5);
  EXPECT_EQ(all.back().DoubleValue(), 0);
  EXPECT_FALSE(AnalyticsHelpers::TryGet(all, "missing"));
}

}  // namespace
