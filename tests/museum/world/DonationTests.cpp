/*
 * Checks how donated coins pile up over time, first on plain Donations values, then on a
 * DonationBox in a running game. Time away earns less than time in the game, and a storage limit
 * caps the sum. OpenBox records the box's events as texts; the box becomes active when a level is
 * earned after it has been unlocked.
 */
#include "game-bridge/UserDataVO.h"
#include "museum/data/MuseumDataTest.h"
#include "museum/data/save/Ticks.h"
#include "museum/world/donations/DonationBox.h"

namespace Vantorel::Museum {
namespace {

// Time away counts for 80 coins an hour, not 100. With the rate doubled for 7200 seconds, 3 hours
// give 2 * 160 + 80 = 400. 30 hours would give 2400, which is cut to the doubled limit of 2000.
TEST(Donations, AreCollectedWhileTheGameIsClosed) {
  const struct {
    int hours;
    DonationMultiplier rate, limit;
    float coins, perHour;
  } cases[] = {
      {12, {}, {}, 960, 100},       {13, {}, {}, 1000, 100},       {30, {}, {2, 60}, 2000, 100},
      {3, {2, 7200}, {}, 400, 100}, {1, {2, 36000}, {}, 160, 200}, {-5, {}, {}, 0, 100},
  };
  for (const auto& test : cases) {
    Donations donations;
    donations.Load({0, 0, test.limit, test.rate}, test.hours * 3600 * Ticks::kPerSecond);
    EXPECT_EQ(std::pair(donations.coins, donations.GetAmountPerHour()), std::pair(test.coins, test.perHour));
  }
}

// The durations add up to 15 while the newer factor replaces the older one, so after 14 the limit
// is 1187.5, rounded to 1188. One more step ends it and caps the coins at 1000.
TEST(Donations, MultipliersAddUpAndExpire) {
  Donations donations;
  donations.SetMaxStorageMultiplier({1.0625f, 10}, 1);
  EXPECT_EQ(donations.GetMaxStorage(), 1062);
  donations.SetMaxStorageMultiplier({1.1875f, 5}, 1);
  donations.Step(14);
  EXPECT_EQ(donations.GetMaxStorage(), 1188);
  donations.coins = 999.99f;
  donations.Step(1);
  EXPECT_EQ(donations.coins, 1000);
}

struct DonationBoxTest : MuseumDataTest {
  DonationBox& OpenBox() {
    auto& box = stage->world.Scene().AddChild("Box").Add<DonationBox>();
    box.Activated.Subscribe(box, [this] { boxEvents.push_back("active"); });
    box.ProgressUpdate.Subscribe(box, [this](float share) { boxEvents.push_back(fmt::format("{}", share)); });
    LoadSaveFileIfItExists();
    return box;
  }

  Notes boxEvents;
};

TEST_F(DonationBoxTest, KeepsTheCoinsThatItHasShownWhenItOpens) {
  DonationBox& box = OpenBox();
  Metagame().SetDonationCoinsRequested.Raise(1000);
  Metagame().SaveGameData(UI_UserData{.DonationBoxUnlocked = true});
  Earn("currentlevel", 1);
  EXPECT_EQ(box.coinsAmount(), 1000);
}

// At 100 coins an hour, 40 seconds add one whole coin to the initial 500, hence 0.501 and a
// payment of 501.
TEST_F(DonationBoxTest, StartsHalfFullOnceAndPaysWholeCoins) {
  DonationBox& box = OpenBox();
  Earn("currentlevel", 1);
  Wait(40);
  Metagame().SaveGameData(UI_UserData{.DonationBoxUnlocked = true});
  Earn("coin", 1);
  EXPECT_THAT(boxEvents, IsEmpty());

  Earn("currentlevel", 1);
  Wait(40);
  const int coins = CoinBalance();
  box.Claim();
  EXPECT_THAT(std::exchange(boxEvents, {}), ElementsAre("active", "0.5", "0.501", "0"));

  KillAndRestartGame();
  OpenBox();
  Earn("currentlevel", 1);
  EXPECT_EQ(CoinBalance(), coins + 501);
  EXPECT_THAT(boxEvents, ElementsAre("active"));
}

TEST_F(DonationBoxTest, FillsWhileTheDeviceSleeps) {
  DonationBox& box = OpenBox();
  Wait(1);
  Shared<Calendar>().offset += std::chrono::hours(8);
  Wait(1);
  EXPECT_EQ(box.coinsAmount(), 640);
}

}  // namespace
}  // namespace Vantorel::Museum
