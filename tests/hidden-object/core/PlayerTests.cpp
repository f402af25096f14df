/*
 * Tests the player's balances, record and energy, with and without a museum. The balances are in
 * the preferences until a museum is added, and from then on its currencies are used; the record
 * with boosters and purchases goes through the museum's game data. The energy tests use two
 * clocks: the calendar's offset moves the date, and the stage's steps move the game time.
 */
#include "hidden-object/core/CoreTest.h"
#include "hidden-object/core/player/EnergyManager.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/PowerUpSO.h"

namespace HiddenObject {
namespace {

using namespace std::chrono_literals;

// Runs each test twice: with the museum and without it.
class GameStart : public CoreTest, public WithParamInterface<bool> {
 protected:
  void SetUp() override {
    if (GetParam()) AddMuseum();
  }

  // The order is needed: initialise() makes no record without a configuration, and the stored
  // record has to be there before it runs. It gets true even for existing players, so what is
  // stored must reveal that they aren't new.
  void Start(const std::string& stored) {
    LoadConfiguration();
    assets.init();
    museum.TriggerGameDataLoaded({stored.begin(), stored.end()});
    assets.initialise(/*isNewPlayerInMuseum=*/true);
    EnergyManager::Instance().initialiseEnergy();
  }

  void StartAsExistingPlayer(const std::string& stored) {
    Api::SetCoins(7);
    Api::SetStars(9);
    Api::SetEnergy(400);
    Api::SetLevel(12);
    Start(stored);
    EXPECT_THAT((std::array{Api::GetCoins(), Api::GetStars(), Api::GetEnergy(), Api::GetLevel()}),
                ElementsAre(7, 9, 400, 12));
    EXPECT_TRUE(assets.userDataLoaded());
    EXPECT_FALSE(assets.firstRun);
  }

  Json Saved() const { return Json::parse(museum.CachedGameData()); }

  // Returns the texts of the copies that are kept when a record can't be read completely. An empty
  // result means that nothing was lost.
  static Notes DamagedCopies() {
    Notes texts;
    for (const auto& file : ListFolder(DataFolder())) {
      if (file.extension() == ".damaged") texts.push_back(*ReadText(file));
    }
    return texts;
  }
};
INSTANTIATE_TEST_SUITE_P(Core, GameStart, Bool());

TEST_P(GameStart, ANewPlayerIsSetUpOnce) {
  Start("");
  EXPECT_EQ(Api::GetCoins(), conf.getInt("coinBalanceAtStart"));
  EXPECT_EQ(Api::GetEnergy(), conf.getInt("energyAtStart"));
  EXPECT_EQ(Saved()["NumHints"], conf.getInt("numHints"));
  EXPECT_EQ(Saved()["NumMaxBoosts"], conf.getInt("maxBonusCount"));
  EXPECT_EQ(Saved()["ch_NumScenes"], 3);
  EXPECT_THAT(stage.reports, IsEmpty());

  // Until the player has completed the first task of the story, the game calls initialise(true) at each
  // start, as for a new player. Only the first call gives the player the starting balances.
  Api::SetCoins(1);
  PowerUpSO{PowerUpType::HINT}.SaveCount(0);
  assets.initialise(true);
  EXPECT_EQ(Api::GetCoins(), 1);
  EXPECT_EQ(assets.UserData().NumHints, 0);
}

// The null in q_id is read as the default and doesn't count as damage. DonationBoxUnlocked isn't
// in the stored text; the start sets it for this player.
TEST_P(GameStart, ANormalStartLoadsTheRecord) {
  Preferences::SetInt("firstRun", 1);
  StartAsExistingPlayer(R"({"NumKeys":41,"q_Idx":2,"q_id":null})");
  EXPECT_EQ(assets.UserData(), (UserDataVO{.NumKeys = 41, .DonationBoxUnlocked = true, .q_Idx = 2}));
  EXPECT_THAT(DamagedCopies(), IsEmpty());
}

// The firstRun preference is missing here, as after a new installation, so the stored data has to
// show that the player isn't new. UnlimitedEnergy must also reach the energy manager as zenMode.
TEST_P(GameStart, AReinstalledGameKeepsWhatWasBought) {
  StartAsExistingPlayer(R"({"NumKeys":41,"RemoveAds":true,"UnlimitedEnergy":true})");
  Api::CommitSave();
  EXPECT_EQ(Saved()["NumKeys"], 41);
  EXPECT_TRUE(assets.UserData().RemoveAds);
  EXPECT_TRUE(Api::IsEnergyUnlimited());
  EXPECT_TRUE(EnergyManager::Instance().zenMode);
}

// The text ends right after the 1 of NumKeys, which could be the start of a longer number such as
// 12. It is therefore dropped and NumKeys gets its configured starting value, while the complete
// members before it are restored.
TEST_P(GameStart, ReadablePartsOfADamagedRecordAreRestored) {
  const std::string cutOff = R"({"NumHints":77,"RemoveAds":true,"NumKeys":1)";
  StartAsExistingPlayer(cutOff);
  Api::CommitSave();
  EXPECT_THAT(DamagedCopies(), ElementsAre(cutOff));
  EXPECT_EQ(Saved()["NumHints"], 77);
  EXPECT_EQ(Saved()["RemoveAds"], true);
  EXPECT_EQ(Saved()["NumKeys"], conf.getInt("numOfKeys"));
}

TEST_P(GameStart, UnreadableMembersOfARecordAreKeptWhenSaving) {
  const std::string odd = R"({"NumHints":"many","NumKeys":[2],"NumTimes":4,"FromLater":{"a":1}})";
  StartAsExistingPlayer(odd);
  Api::AddBoosterCount(PowerUpType::TIME, 1);
  Api::CommitSave();
  EXPECT_THAT(DamagedCopies(), ElementsAre(odd));
  // NumKeys was the unreadable [2], which counts as 0, so adding 3 gives 3 and replaces the odd
  // value. Saved() reads the museum's cached data, so this shows without another commit.
  Api::AddBoosterCount(PowerUpType::KEYS, 3);
  EXPECT_EQ(Saved()["NumHints"], "many");
  EXPECT_EQ(Saved()["FromLater"]["a"], 1);
  EXPECT_EQ(Saved()["NumTimes"], 5);
  EXPECT_EQ(Saved()["NumKeys"], 3);
}

using Player = CoreTest;

TEST_F(Player, NoRecordIsMadeWithoutAConfiguration) {
  assets.initialise(true);
  EXPECT_FALSE(assets.userDataLoaded());
  EXPECT_THAT(museum.CachedGameData(), IsEmpty());
  EXPECT_THAT(stage.reports, ElementsAre("Assets Manager | Config branch not loaded"));
}

// The subscriber puts the record into the preferences when a save is requested. CommitSave() must
// request it before writing the preferences to disk; otherwise the file would hold the new coins
// without the new record.
TEST_F(Player, CommitSavesTheRecordAndTheBalancesTogether) {
  const auto keeper = museum.RequestDataSave.Subscribe(
      [](const GameData& data) { Preferences::SetText("record", {data.begin(), data.end()}); });
  Api::IncrementCoinsBalance(30);
  PlayerRecord::Instance().Initialise({.NumXRays = 2});
  Api::CommitSave();
  const Json disk = ParseJson(ReadText(DataFolder() / "preferences.json").value());
  EXPECT_EQ(disk["gameCoins"], 30);
  EXPECT_THAT(disk["record"].get<std::string>(), HasSubstr(R"("NumXRays":2,)"));
}

TEST_F(Player, LevelsAndMuseumKeepEachOthersChangesToTheRecord) {
  PlayerRecord::Instance().Change([](UserDataVO& record) { record.RemoveAds = true; });
  UI_UserData museums = museum.TryLoadGameData<UI_UserData>().value();
  museums.q_Idx = 3;
  museum.SaveGameData(museums);
  Api::AddBoosterCount(PowerUpType::KEYS, 1);
  Api::CommitSave();
  EXPECT_EQ(Api::LoadUserData(), (UserDataVO{.NumKeys = 1, .RemoveAds = true, .q_Idx = 3}));
}

// The museum's values aren't merged with those in the preferences: after AddMuseum() the music is
// on again, and the stars start from 0, giving 5 and not 8. The two counted changes are the two
// star increments.
TEST_F(Player, TheBalancesAndSwitchesOfAnExistingMuseumAreUsed) {
  int changes = 0;
  const auto watching = Api::BalancesChanged().Subscribe([&] { ++changes; });
  EXPECT_TRUE(Api::GetMusic());
  Api::SetMusic(false);
  Api::IncrementStarsCount(3);
  EXPECT_EQ(Preferences::GetInt("musicOn", 1), 0);
  EXPECT_EQ(Preferences::GetInt("gameStars"), 3);

  AddMuseum();
  EXPECT_TRUE(Api::GetMusic());
  Api::IncrementStarsCount(5);
  EXPECT_EQ(museum.TryGetCurrency(CurrencyType::Progression)->CurrentBalance(), 5);
  EXPECT_EQ(changes, 2);

  museum.ClearActiveCurrencies();
  EXPECT_EQ(Api::GetCoins(), -1);
  EXPECT_THAT(stage.reports, ElementsAre("Metagame API Error: Coins could not be get."));
}

TEST_F(Player, TheMuseumHandsOutBoostersAndShowsTheirIcons) {
  GameplayApi& gameplay = RenovationGameApi::Gameplay();
  for (const char* reward : {"XRay", "MAXBONUS", "WATCH_AD", "stars"}) gameplay.RequestAddReward(reward, 2);
  EXPECT_EQ(Api::LoadUserData(), (UserDataVO{.NumXRays = 2, .NumMaxBoosts = 2}));
  EXPECT_FALSE(Api::IsEnergyUnlimited());
  gameplay.RequestAddReward("unlimitedEnergy", 1);
  EXPECT_TRUE(Api::IsEnergyUnlimited());
  EXPECT_EQ(gameplay.RequestRewardIcon("Keys")->name, "goods/keys");
  EXPECT_EQ(gameplay.RequestRewardIcon("coin")->name, "icons/coin");
  EXPECT_EQ(gameplay.RequestRewardIcon("gold"), nullptr);
}

class Energy : public CoreTest {
 protected:
  Energy() {
    conf.Set(Conf::energyAtStart, 10);
    conf.Set(Conf::energyRenewAfterMinutes, 5);
  }

  EnergyManager& energy = EnergyManager::Instance();
};

TEST_F(Energy, RefillsForTheTimeOfAnAbsence) {
  energy.initialiseEnergy();
  EXPECT_EQ(Api::GetEnergy(), 10);
  // 23 minutes at 5 minutes each give 4, so 2 becomes 6; 50 minutes would give 10 more, but
  // refills stop at the limit of 10. After 26 hours the energy is full even at 5000 minutes each,
  // which by itself would add nothing. A balance above the limit stays, and a clock set back or a
  // negative interval changes nothing.
  const struct {
    int energyBefore, minutesPerEnergy;
    std::chrono::minutes absence;
    int energyAfter;
  } cases[]{{.energyBefore = 2, .minutesPerEnergy = 5, .absence = 23min, .energyAfter = 6},
            {.energyBefore = 2, .minutesPerEnergy = 5, .absence = 50min, .energyAfter = 10},
            {.energyBefore = 2, .minutesPerEnergy = 5000, .absence = 26h, .energyAfter = 10},
            {.energyBefore = 14, .minutesPerEnergy = 5, .absence = 26h, .energyAfter = 14},
            {.energyBefore = 2, .minutesPerEnergy = 5, .absence = -3h, .energyAfter = 2},
            {.energyBefore = 2, .minutesPerEnergy = -1, .absence = 23min, .energyAfter = 2}};
  for (const auto& [energyBefore, minutesPerEnergy, absence, energyAfter] : cases) {
    conf.Set(Conf::energyRenewAfterMinutes, minutesPerEnergy);
    Api::SetEnergy(energyBefore);
    stage.world.FocusChanged.Raise(false);
    Shared<Calendar>().offset += absence;
    stage.world.FocusChanged.Raise(true);
    stage.world.FocusChanged.Raise(true);
    EXPECT_EQ(Api::GetEnergy(), energyAfter) << absence.count();
  }
}

// The energy is in the museum's save, and the time of its last refill is in the preferences. Both must be
// saved together.
TEST_F(Energy, IsSavedTogetherWithTheTimeOfItsRefill) {
  AddMuseum();
  energy.initialiseEnergy();
  Api::SetEnergy(2);
  int saved = 0;
  std::string until;
  const auto noted = [] { return Preferences::GetText(EnergyManager::LAST_ACTIVE_DATE); };
  // Notes the energy and the date at the moment of the commit. If the date were stored later, a
  // restart after this save could grant the same energy twice.
  museum.SetFunctionToCommitSave([&] { return saved = Api::GetEnergy(), until = noted(), true; });
  Shared<Calendar>().offset += 16min;
  stage.world.FocusChanged.Raise(true);
  EXPECT_EQ(saved, 5);
  EXPECT_EQ(until, noted());
  stage.Step(1, 301);
  EXPECT_EQ(saved, 6);
}

TEST_F(Energy, TheCountdownContinuesAfterInterruptionsAndRestarts) {
  energy.initialiseEnergy();
  Api::SetEnergy(2);
  const auto wait = [&](int seconds) {
    for (; seconds > 0; --seconds) {
      Shared<Calendar>().offset += 1s;
      stage.Step(1);
    }
  };
  // Each round lasts 280 + 30 = 310 seconds, so three of them give 3 energy and leave 30 seconds
  // towards the next.
  for (int glance = 0; glance < 3; ++glance) {
    wait(280);
    stage.world.FocusChanged.Raise(false);
    Shared<Calendar>().offset += 30s;
    stage.world.FocusChanged.Raise(true);
  }
  EXPECT_EQ(Api::GetEnergy(), 5);
  Shared<Calendar>().offset += 10min;
  stage.Step();
  EXPECT_EQ(Api::GetEnergy(), 7);
  // The 10 minutes before gave 2 energy and kept the 30 seconds. With 80 more, 110 of 300 seconds
  // have passed and about 03:10 remains, which a new manager must take over from the stored date.
  wait(80);
  CreateSharedObject<EnergyManager>().initialiseEnergy();
  EXPECT_THAT(Shared<EnergySO>().timeStr, AllOf(Ge("03:00"), Le("03:12")));
}

TEST_F(Energy, ReadsADateOfAnotherTimeZone) {
  const DateTime noon = std::chrono::sys_days(std::chrono::year(2030) / 6 / 1) + 12h;
  Shared<Calendar>().offset = noon - UtcNow();
  // 13:45 at +02:00 is 11:45 UTC, 15 minutes before the noon set above, which gives 3 energy.
  // Without the offset, the date would lie in the future.
  Preferences::SetText("lastActiveDate", "2030-06-01T13:45:00.1234567+02:00");
  energy.initialiseEnergy();
  EXPECT_EQ(Api::GetEnergy(), 3);
}

TEST_F(Energy, RefillsWhileTheGameRuns) {
  conf.Set(Conf::energyRenewAfterMinutes, 1);
  energy.initialiseEnergy();
  Api::SetEnergy(9);
  stage.Step(0.25, 59 * 4);
  EXPECT_EQ(Shared<EnergySO>().timeStr, "00:01");
  EXPECT_EQ(Api::GetEnergy(), 9);
  stage.Step(0.25, 2 * 4);
  // 61 seconds have passed, so the countdown has started again, although the limit of 10 is
  // reached.
  EXPECT_EQ(Shared<EnergySO>().timeStr, "00:59");
  EXPECT_EQ(Api::GetEnergy(), 10);
  stage.Step(0.25, 70 * 4);
  EXPECT_EQ(Api::GetEnergy(), 10);
}

TEST_F(Energy, UnlimitedTimeAddsUpOrIsReplaced) {
  AddMuseum();
  energy.initialiseEnergy();
  const auto shown = [&] {
    stage.Step(0.25, 4);
    return Shared<EnergySO>().timeStr;
  };
  Api::SetEnergy(130);
  // With true the hours are added, 0.5 + 2 = 2.5; with false, the 0.25 hours below replace what is
  // left. The expected texts allow for the second that shown() steps.
  energy.turnOnUnlimitedEnergy(0.5f, true);
  energy.turnOnUnlimitedEnergy(2, true);
  EXPECT_THAT(shown(), AnyOf(StartsWith("02:29:"), "02:30:00"));
  energy.turnOnUnlimitedEnergy(0.25f, false);
  EXPECT_THAT(shown(), AnyOf(StartsWith("14:"), "15:00"));
  Api::IncrementEnergy(1);
  EXPECT_EQ(Api::GetEnergy(), 130);
}

}  // namespace
}  // namespace HiddenObject
