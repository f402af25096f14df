/*
 * Checks how progress travels to the local file and the cloud and back, also after damage, kills,
 * a full disk, clock changes and late cloud answers. A typical test puts a save on disk or into
 * the fake cloud, loads it through Progression, changes something, lets time pass and reads the
 * file or the cloud again. Saving needs a finished load first, because a commit before that is
 * refused. FakeMuseum stands between both directions: it notes the values that a load hands out
 * through SaveSections and puts some of them into the next save.
 */
#include "museum/data/MuseumDataTest.h"
#include "museum/data/save/Checksum.h"
#include "museum/data/save/LocalSave.h"
#include "museum/data/save/SaveSections.h"
#include "museum/data/save/Ticks.h"
#include "museum/data/variables/GlobalVariables.h"
#include "services/local/LocalSettings.h"
#include "support/Disk.h"
#include "ui/Components.h"
#include "ui/VtUserInterface.h"

namespace Vantorel::Museum {
namespace {

using namespace Zelbrook::Vtui;

// A save that contains each field.
constexpr char kFullSave[] =
    R"({"FileVersion":15,"ObjectActivePlacementsKeys":[6,7],)"
    R"("ObjectActivePlacementsValues":[2,72],"CharacterNameKeys":[2],"LocalTimestamp":638000000000000001,)"
    R"("Timestamp":638000000000000003,"CharacterNameValues":["Otto"],"CharacterPosKeys":[2,57],)"
    R"("CharacterPosValues":[{"x":4.0,"y":1.0,"z":4.0},{"x":1.5,"y":0.0,"z":2.0}],"CharacterSkinKeys":[57],)"
    R"("CharacterSkinValues":["winter"],"DisabledChatterCharacters":["guard"],"NavBrokenCharacters":[2],)"
    R"("ChatterDisabledGlobal":true,"CurrencyKeys":["star","coin","energy","currentlevel"],)"
    R"("CurrencyValues":[3,250,5,12],"CurrencyUnlimitedUntilValues":[621355968000000000,621355968000000000,)"
    R"(700000000000000000,621355968000000000],"PlayerName":"Ada","CompletedTasks":[1,2,3],)"
    R"("QueuedAutoCompleteTasks":[4],"RoomStates":[{"RoomId":"tmp-external-walls","Unlocked":true,)"
    R"("Darkness":0.8,"Finished":true}],"CoreGameDataBase64":"eyJhIjoxfQ==","MusicEnabled":false,)"
    R"("SoundEffectsEnabled":false,"NotificationsEnabled":false,"CurrentMusicPool":3,"AssetPacksNeeded":[],)"
    R"("AchievedMilestones":[11],"DailyRewardData":{"RewardsStreak":3,"ClaimedRewardStreak":2,)"
    R"("ReturnRewardRecieved":true},"IsNightMode":true,"DonationBoxData":{"Storage":12.5,)"
    R"("LastReward":638000000000000005,"MaxStorageMultiplier":{"Mult":2.0,"Duration":60.0},)"
    R"("AmountPerHourMultiplier":{"Mult":1.0,"Duration":0.0},"MaxStorageStaticMult":1.5,)"
    R"("AmountPerHourStaticMult":1.0},"UnlockedRewardFurnitures":[901],"SeenRewardFurnitures":[901],)"
    R"("PremiumModelGroupsUnlocked":[4],"Index":1,"UnlockedRooms":[],"AvailableTasks":[]})";

// Stands in for the museum, whose objects restore their state from a loaded save. Records the values that
// they would restore, and writes some of these values to the next save.
struct FakeMuseum : Object {
  // Has to run before the load, which hands out its values only while it runs. The tests create
  // this object after StartWithFiles, because that call replaces the game.
  FakeMuseum() {
    RecordCharacters();
    RecordFurnitureAndCamera();
    RecordRooms();
    KeepMusicAndDonations();
    KeepDailyRewards();
    SaveSections::Current().Writing.Subscribe(*this, [this](SaveFile& save) { WriteKeptValues(save); });
  }

  void RecordCharacters() {
    SaveSections& onLoaded = SaveSections::Current();
    // In the full save, character 2 is listed in NavBrokenCharacters and arrives with false, while
    // 57 arrives with true.
    onLoaded.CharacterPosition.Subscribe(*this, [this](CharacterId id, Vec3, bool snapsToWalkablePoint) {
      RecordLoadedValue("{} snaps {}", id, snapsToWalkablePoint);
    });
    onLoaded.CharacterSkin.Subscribe(
        *this, [this](CharacterId id, auto& skin) { RecordLoadedValue("{} wears {}", id, skin); });
  }

  void RecordFurnitureAndCamera() {
    SaveSections& onLoaded = SaveSections::Current();
    // Receives an index, although the save stores a placement's id. Object 7 has the placements
    // 70, 71 and 72, so a saved 72 arrives as 2. Object 6 has no placements, and its saved 2
    // arrives as it is.
    onLoaded.ShowDesign.Subscribe(*this, [this](auto& object, int designIndex) {
      RecordLoadedValue("object {} at {}", object.ObjectId, designIndex);
    });
    // The save has no field for the camera. The full save gives 1.5 0.75 2, which is the position
    // of character 57 (1.5, 0, 2), raised by 0.75.
    onLoaded.CameraPosition.Subscribe(*this, [this](Vec3 position) {
      RecordLoadedValue("camera {} {} {}", position.x, position.y, position.z);
    });
  }

  void RecordRooms() {
    SaveSections& onLoaded = SaveSections::Current();
    onLoaded.RoomUnlocked.Subscribe(*this, [this](auto& room) { RecordLoadedValue("{} unlocked", room); });
    onLoaded.RoomFinished.Subscribe(*this, [this](auto&) { RecordLoadedValue("finished"); });
    onLoaded.RoomDarkness.Subscribe(
        *this, [this](auto&, float darkness) { RecordLoadedValue("darkness {}", darkness); });
  }

  // Keeps the loaded values for the next save. Without this, WriteKeptValues would write defaults,
  // and a loaded save would not be written back unchanged.
  void KeepMusicAndDonations() {
    SaveSections& onLoaded = SaveSections::Current();
    onLoaded.MusicPool.Subscribe(*this, [this](auto& musicPool) {
      nextSave.CurrentMusicPool = musicPool.AssetGroupId;
      RecordLoadedValue("pool {}", musicPool.AssetGroupId);
    });
    onLoaded.DonationBox.Subscribe(*this, [this](auto& donationBox) {
      nextSave.DonationBoxData = donationBox;
      RecordLoadedValue("box {}", donationBox.Storage);
    });
  }

  void KeepDailyRewards() {
    // Gets the whole save, because the days away follow from its LocalTimestamp and not from the
    // reward data.
    SaveSections::Current().DailyRewards.Subscribe(*this, [this](const SaveFile& loadedSave) {
      nextSave.DailyRewardData = loadedSave.DailyRewardData;
      const int64_t daysAway = (LocalNowInTicks() - loadedSave.LocalTimestamp) / Ticks::kPerDay;
      // The limit of 99 makes the note for an old save independent of the day on which the test
      // runs.
      RecordLoadedValue("streak {}, days away {}", loadedSave.DailyRewardData.RewardsStreak,
                        std::min<int64_t>(daysAway, 99));
    });
  }

  void WriteKeptValues(SaveFile& save) const {
    save.CurrentMusicPool = nextSave.CurrentMusicPool;
    save.DailyRewardData = nextSave.DailyRewardData;
    save.DonationBoxData = nextSave.DonationBoxData;
  }

  template <class... Values>
  void RecordLoadedValue(fmt::format_string<Values...> text, Values&&... values) {
    notes.push_back(fmt::format(text, std::forward<Values>(values)...));
  }

  // In order of arrival. The test of the full save compares this order too.
  Notes notes;
  SaveFile nextSave;
};

struct PackIntent : UiAwaitCloseIntent {
  static constexpr const char* Slug = "AssetPack";
  void Setup(const Zelbrook::Utils::QueryArguments& arguments) override {
    requestedPackIds = Text(arguments, "packIDs");
  }

  // Static, so that a test can read it without having the intent object that the load creates.
  static inline std::string requestedPackIds;
};

struct Saves : MuseumDataTest {
  // Replaces whole top-level values and doesn't merge lists or nested objects: {"CompletedTasks":
  // [1]} leaves one task, not three. The result has no checksum, and a save without one can still
  // be loaded.
  static std::string FullSave(const std::string& changes) {
    Json save = ParseJson(kFullSave);
    save.update(ParseJson(changes));
    return save.dump();
  }

  // Gives the test a new game whose folder holds just these files. The folder is deleted first,
  // because KillAndRestartGame would carry its files over. The restart also replaces stage, cloud
  // and story, so signing in, filling the cloud and subscribing have to come afterwards.
  void StartWithFiles(const std::map<const char*, std::string>& files) {
    Delete(DataFolder());
    KillAndRestartGame();
    for (const auto& [name, text] : files) ASSERT_TRUE(WriteFile(DataFile(name), text));
  }

  // Creates the user interface and adds a screen with this name, which looks like the screen "HowToPlay".
  VtUserInterface& CreateUiWithScreen(const char* screenName) {
    RegisterUiComponents();
    auto& ui = Template::Load("ui/UserInterface")->Copy<VtUserInterface>(stage->world.Root());
    // A copy, so the screen "HowToPlay" itself keeps its name.
    UiElement screen = *ui.TryFindElement("HowToPlay");
    screen.Name = screenName;
    ui.Elements.push_back(std::make_shared<UiElement>(screen));
    ui.EnsureElementsAreRegistered();
    return ui;
  }

  // Unlike EnterMuseum, this doesn't start the story, so no task changes the balances or the list
  // of completed tasks during the test.
  void LoadAndEnterMuseum() {
    LoadSaveFileIfItExists();
    Progression::SetInGame(true);
  }

  void PutInCloud(const std::string& changes) {
    cloud->SetRawJson(PlayerService::GetSaveReference(0), FullSave(changes));
  }
};

TEST_F(Saves, ALoadedSaveIsWrittenAgainWithoutChanges) {
  StartWithFiles({{"progress.json", kFullSave}});
  FakeMuseum museum;
  ASSERT_TRUE(LoadSaveFileIfItExists());
  EXPECT_THAT(museum.notes,
              ElementsAre("object 6 at 2", "object 7 at 2", "2 snaps false", "57 snaps true",
                          "camera 1.5 0.75 2", "57 wears winter", "tmp-external-walls unlocked", "finished",
                          "darkness 0.8", "object 8 at 2", "pool 3", "streak 3, days away 99", "box 12.5"))
      << "object 8 isn't in the save and gets the look of its group";
  EXPECT_EQ(RenoDatabase::CharacterDefinition(2)->Name, "Otto");
  EXPECT_EQ(GlobalVariables::GetString("Player.Name"), "Ada");
  EXPECT_THAT(Metagame().CachedGameData(), ElementsAreArray(std::string(R"({"a":1})")));

  ASSERT_TRUE(Metagame().CommitSave());
  WaitForBackgroundThreads();
  // Only the two timestamps may differ from the loaded text. The order of the fields and Index
  // count too: Index is 1 again after this commit, so it isn't continued from the loaded save.
  EXPECT_EQ(
      ReadText(DataFile()),
      AddChecksum(FullSave(fmt::format(R"({{"LocalTimestamp": {}, "Timestamp": {}}})",
                                       ReadSaveFromDisk().LocalTimestamp, ReadSaveFromDisk().Timestamp))));
  EXPECT_THAT(stage->reports, IsEmpty());
}

TEST_F(Saves, OlderSavesRestoreTheFieldsOfTheirVersion) {
  for (int version = 1; version <= 15; ++version) {
    SCOPED_TRACE(version);
    // Versions 3, 6, 9, 12 and 15 are saved by day, the others at night.
    const bool isNight = version % 3 != 0;
    StartWithFiles(
        {{"progress.json",
          FullSave(fmt::format(
              R"({{"FileVersion": {}, "IsNightMode": {}, "UnlockedRooms": ["cafe"], "CurrencyUnlimitedUntilValues": []}})",
              version, isNight))}});
    FakeMuseum museum;
    ASSERT_TRUE(LoadSaveFileIfItExists());
    const auto isNoted = [&](const char* note) { return std::ranges::count(museum.notes, note) > 0; };
    // Pairs a condition with the first version in which it must hold; before that it must be
    // false. 99 stands for never. Darkness depends on the time of day: version 12 is a day save
    // and must not restore 0.8, while version 11, a night save, must. Rooms come from
    // UnlockedRooms before version 3 and from RoomStates since then. SetMilestoneReached returns
    // whether the milestone had been reached before and also marks it, so it can be asked just
    // once per game.
    const std::pair<bool, int> knownSince[] = {
        {StarBalance() == 3 && TaskManager::TaskComplete(3), 1},
        {isNoted("pool 3") && !Metagame().AudioSettings.MusicEnabled.Value(), 2},
        {isNoted("tmp-external-walls unlocked"), 3},
        {!isNoted("cafe unlocked"), 3},
        {!RenovationGameApi::Services().NotificationsEnabled.Value(), 4},
        {isNoted("57 wears winter"), 5},
        {GlobalVariables::GetBool("guard.disableChatter") || GlobalVariables::GetBool("chatter.disabled"), 5},
        {Progression::SetMilestoneReached(11), 8},
        {!isNoted("streak 0, days away 1"), 9},
        {GlobalVariables::GetBool("isNightMode"), isNight ? 10 : 99},
        {isNoted("box 12.5"), 11},
        {isNoted("2 snaps false") || GlobalVariables::GetBool("guard.navBreak"), 12},
        {isNoted("darkness 0.8"), isNight ? 3 : 13},
        {Progression::CheckRewardPlacementModelUnlocked(901), 14},
        {Progression::IsPremiumModelGroupUnlocked(4), 15}};
    for (const auto& [isKnown, since] : knownSince) EXPECT_EQ(isKnown, version >= since) << "since " << since;
  }
}

TEST_F(Saves, ADamagedSaveIsReplacedByAnIntactCopy) {
  const std::string validSave = FullSave(R"({"PlayerName": "Earlier"})");
  Json incomplete = ParseJson(validSave);
  incomplete.erase("CompletedTasks");
  // The damage goes from the file to its content: empty, cut off, not JSON, without fields, one
  // field missing, a wrong type, one value for four currencies, game data that can't be decoded or
  // is cut off, and tasks that the story doesn't have.
  for (const std::string& damaged :
       {std::string(), validSave.substr(0, 300), std::string("\xff\x01[[["), std::string("{}"),
        incomplete.dump(), FullSave(R"({"CompletedTasks": "all"})"), FullSave(R"({"CurrencyValues": [1]})"),
        FullSave(R"({"CoreGameDataBase64": "*"})"), FullSave(R"({"CoreGameDataBase64": "eyJh"})"),
        FullSave(R"({"CompletedTasks": [401, 402]})")}) {
    for (const bool hasPrevious : {true, false}) {
      SCOPED_TRACE(damaged);
      // Without a previous file, the valid save goes into a file called "other", which must not be
      // used. Then only the cloud is left.
      StartWithFiles(
          {{"progress.json", damaged}, {hasPrevious ? "progress.previous.json" : "other", validSave}});
      SignIn();
      // The timestamp 1 is older than that of the local copy. The previous file therefore wins if
      // it exists, but even such an old cloud save is better than none.
      PutInCloud(R"({"PlayerName": "Remote", "Timestamp": 1})");
      EXPECT_TRUE(LoadSaveFileIfItExists());
      EXPECT_EQ(BalanceManager::PlayerName(), hasPrevious ? "Earlier" : "Remote");
      EXPECT_EQ(ReadText(DataFile("progress.json.damaged")), damaged);
      EXPECT_THAT(stage->reports, Contains(HasSubstr("is damaged")));
    }
  }
}

TEST_F(Saves, ASaveOfAnOlderVersionGetsDefaultsForNewFields) {
  Json earlier = ParseJson(FullSave("{}"));
  earlier.erase("AvailableTasks");
  // The checksum is computed after the field was removed, so this text is intact and merely lacks
  // a field. It must load without a report and without help from the cloud.
  StartWithFiles({{"progress.json", AddChecksum(earlier.dump())}});
  SignIn();
  PutInCloud(R"({"PlayerName": "Remote", "Timestamp": 1})");
  EXPECT_TRUE(LoadSaveFileIfItExists());
  EXPECT_EQ(BalanceManager::PlayerName(), "Ada");
  EXPECT_THAT(stage->reports, IsEmpty());
}

TEST_F(Saves, NoFlippedBitChangesASaveUnnoticed) {
  const std::string validSave = AddChecksum(kFullSave);
  for (size_t i = 0; i < validSave.size(); ++i) {
    std::string flipped = validSave;
    // Flips one bit per byte and moves through the bit positions: byte 0 gets bit 0, byte 10 gets
    // bit 2.
    flipped[i] = static_cast<char>(flipped[i] ^ (1 << i % 8));
    const ParsedSave read = ParsedSave::FromText(flipped, "");
    // A flip may go unreported only if the save still has the same content. The save is read only
    // when no damage was found.
    EXPECT_TRUE(!read.damage.empty() || read.save->ToText() == kFullSave) << flipped.substr(i, 20);
  }
}

TEST_F(Saves, AnUnreadableFileDoesNotStartANewGame) {
  // The second entry makes progress.json a folder, which can't be read as a file. Loading has to
  // move it away, or the commit at the end could not write its file.
  StartWithFiles({{"progress.previous.json", kFullSave}, {"progress.json/folder", ""}});
  EXPECT_TRUE(LoadSaveFileIfItExists());
  EXPECT_TRUE(Exists(DataFile("progress.json.damaged")));
  EXPECT_TRUE(Metagame().CommitSave());
}

TEST_F(Saves, MissingFieldsOfASaveGetDefaultValues) {
  StartWithFiles({});
  SignIn();
  cloud->SetRawJson(PlayerService::GetSaveReference(0), R"({"FileVersion": 15, "CompletedTasks": [1]})");
  FakeMuseum museum;
  EXPECT_TRUE(LoadSaveFileIfItExists());
  EXPECT_TRUE(Metagame().AudioSettings.MusicEnabled.Value());
  // A missing LocalTimestamp must not count as zero, which would give 99 days.
  EXPECT_THAT(museum.notes, Contains("streak 0, days away 0"));
}

TEST_F(Saves, ValuesOfANewerVersionAreKept) {
  const std::string later =
      FullSave(R"({"FileVersion": 16, "CurrencyKeys": ["gem", "coin"], "CurrencyValues": [8, 250],
                   "CurrencyUnlimitedUntilValues": [9, 0], "ObjectActivePlacementsValues": [2, 79]})");
  StartWithFiles({{"progress.json", later}});
  FakeMuseum museum;
  EXPECT_TRUE(LoadSaveFileIfItExists());
  EXPECT_THAT(museum.notes, Contains("object 7 at 1")) << "the look no longer exists, but the object does";
  EXPECT_TRUE(Metagame().CommitSave());
  // The commit writes a save of this version, so the original text has to be kept in a separate
  // file.
  EXPECT_EQ(ReadText(DataFile("progress.json.version16")), later);
  // The known currencies come first in their fixed order, and the unknown "gem" follows with its
  // values. Known currencies that the save lacks are written as 0.
  EXPECT_THAT(ReadSaveFromDisk().CurrencyKeys, ElementsAre("star", "coin", "energy", "currentlevel", "gem"));
  EXPECT_THAT(ReadSaveFromDisk().CurrencyValues, ElementsAre(0, 250, 0, 0, 8));
  EXPECT_EQ(ReadSaveFromDisk().CurrencyUnlimitedUntilValues.back(), 9);
  // The object is shown with another look, but the unknown 79 stays in the save, so a newer
  // version can still use it.
  EXPECT_THAT(ReadSaveFromDisk().ObjectActivePlacementsValues, ElementsAre(2, 79));
}

TEST_F(Saves, WithoutAnIntactCopyTheReadablePartsAreRestored) {
  // Breaks three parts: a character without its name, a task and an object that don't exist. There
  // is neither a previous file nor a cloud save to fall back on.
  StartWithFiles({{"progress.json", FullSave(R"({"CharacterNameValues": [], "CompletedTasks": [1, 404],
                                             "ObjectActivePlacementsKeys": [404, 7]})")}});
  FakeMuseum museum;
  // The donation box is restored after the music pool, so the note "box 12.5" shows that this
  // exception doesn't stop the rest of the load.
  SaveSections::Current().MusicPool.Subscribe(museum,
                                              [](auto&) { throw std::runtime_error("There is no sound"); });
  EXPECT_TRUE(LoadSaveFileIfItExists());
  EXPECT_EQ(CoinBalance(), 250);
  EXPECT_THAT(TaskManager::GetCompletedTaskIds(), ElementsAreArray<TaskId>({1}));
  EXPECT_THAT(museum.notes, IsSupersetOf({"object 7 at 2", "box 12.5"}));
  EXPECT_TRUE(Metagame().CommitSave());
}

TEST_F(Saves, AnUnreadableSaveIsReportedBeforeANewGameBegins) {
  StartWithFiles({{"progress.json", "{\"FileVersion\":15,\"Obj"}});
  VtUserInterface& ui = CreateUiWithScreen("MessageBox");
  // Started by hand, because LoadSaveFileIfItExists would report a failure while the load waits
  // for the player to close the message.
  const auto loading =
      CoroutineDirector::StartCoroutine(Progression::Load(std::make_shared<Zelbrook::Utils::Boxed<bool>>()));
  Wait(5);
  EXPECT_TRUE(loading.Running());
  ui.Close("MessageBox");
  Wait(1);
  EXPECT_FALSE(loading.Running());
}

TEST_F(Saves, DamagedStringsAreReplacedByTheirPreviousFile) {
  Progression::PersistString("k", "v");
  std::string text = ReadText(DataFile("strings.json")).value();
  EXPECT_THAT(text, StartsWith(R"({"Data":[{"Key":"k","Value":"v"}],"Checksum":)"));
  // The second write moves the file with "v" to the previous file.
  Progression::PersistString("k", "w");
  // Changes the value but keeps the old checksum, so the file no longer matches it. The expected
  // "v" can then only come from the previous file, not from this "u" or the lost "w".
  ASSERT_TRUE(WriteFile(DataFile("strings.json"), text.replace(text.find("\"v\""), 3, "\"u\"")));
  KillAndRestartGame();
  EXPECT_THAT(Progression::TryGetPersistedString("k"), Pointee(Eq("v")));
  EXPECT_EQ(Progression::TryGetPersistedString("other"), nullptr);
  EXPECT_TRUE(Exists(DataFile("strings.json.damaged")));
}

TEST_F(Saves, SeveralChangesCauseOneSaveAfterTheScript) {
  SignIn();
  LoadAndEnterMuseum();
  // The changes are spread over 4.5 seconds, and none of them may have written a file by the end.
  for (int i = 0; i < 3; ++i) {
    Earn("coin", 1);
    Wait(1.5);
  }
  Metagame().EnableRemoteSavegame();
  // A running script holds the save back, even when it is overdue. As soon as the lock is gone,
  // 0.4 seconds must be enough for one save with all three coins.
  story->locks = 1;
  Wait(5);
  EXPECT_FALSE(Exists(DataFile()));
  story->locks = 0;
  Wait(0.4);
  EXPECT_THAT(ReadSaveFromCloud()->CurrencyValues, ElementsAre(0, 3, 0, 0));

  // Placements and positions are saved along with other changes but don't start a save of their
  // own.
  Progression::SetObjectPlacement(7, 0);
  Progression::CharacterIsSpawnedAt(57, {1, 2, 3});
  Wait(12);
  EXPECT_EQ(ReadSaveFromDisk().Index, 1) << "neither change may cause a save";

  Earn("coin", 1);
  Wait(6);
  Metagame().EnableRemoteSavegame();
  Wait(6);
  const std::vector<int> balancesInCloud = ReadSaveFromCloud()->CurrencyValues;
  EXPECT_THAT(balancesInCloud, ElementsAre(0, 4, 0, 0)) << "although nothing has changed since the last save";

  Earn("coin", 1);
  // A commit also settles the delayed save for this coin, so Index must not grow afterwards.
  ASSERT_TRUE(Metagame().CommitSave());
  const int committed = ReadSaveFromDisk().Index;
  Wait(6);
  EXPECT_EQ(ReadSaveFromDisk().Index, committed) << "nothing is left to save";
}

TEST_F(Saves, LeavingTheGameWritesPendingSavesToTheFile) {
  LoadAndEnterMuseum();
  // The frames last 0.1 seconds. The first case leaves right after the change, the others after 5
  // to 5.2 seconds, close to the moment when the delayed save is written by itself.
  for (const int frames : {1, 50, 51, 52}) {
    Earn("coin", 1);
    stage->Step(0.1, frames);
    stage->world.Leaving.Raise();
    // Reads the file directly, because ReadSaveFromDisk would wait for background jobs. The save
    // has to be complete when Leaving returns.
    const auto save = ParsedSave::FromText(ReadText(DataFile()).value(), "").save;
    EXPECT_EQ(save->CurrencyValues[1], CoinBalance()) << frames;
    Wait(6);
  }
}

TEST_F(Saves, TheLatestOfTwoQuickSavesIsKept) {
  LoadAndEnterMuseum();
  // The first save is written at once and the second by a background job. The later call must win,
  // whichever way it writes.
  ASSERT_TRUE(LocalSave::Write(R"({"Index": 8})"));
  LocalSave::WriteInBackground(R"({"Index": 9})");
  WaitForBackgroundThreads();
  EXPECT_EQ(ReadText(DataFile()), AddChecksum(R"({"Index": 9})"));
}

TEST_F(Saves, SavingIsRepeatedUntilTheDiskHasSpace) {
  LoadAndEnterMuseum();
  Earn("coin", 7);
  {
    // The disk is full until the end of this block. The commit and the repeated attempts of the
    // next 12 seconds fail, and the save must then succeed without another change.
    const FullDisk full(100);
    EXPECT_FALSE(Metagame().CommitSave());
    Wait(12);
  }
  Wait(6);
  EXPECT_THAT(ReadSaveFromDisk().CurrencyValues, ElementsAre(0, 7, 0, 0));
}

TEST_F(Saves, AnEarlyCommitNeverOverwritesAnUnreadSave) {
  StartWithFiles({{"progress.json", kFullSave}});
  // Nothing has been loaded yet, so a commit would replace the player's save with an empty game.
  EXPECT_FALSE(Metagame().CommitSave());
  // Runs in the middle of the load. Even a forced save has to wait here, and the file must stay as
  // it was.
  const auto duringLoad = Metagame().GameDataLoaded.Subscribe([](const GameData&) {
    Earn("coin", 1);
    Progression::Save(false, true);
    EXPECT_FALSE(Metagame().CommitSave());
    EXPECT_EQ(ReadText(DataFile()), kFullSave);
  });
  LoadSaveFileIfItExists();
  EXPECT_EQ(ReadSaveFromDisk().CurrencyValues[1], 251) << "the delayed save follows after the load";

  Earn("coin", 1);
  // This request alone doesn't change the file yet, so it still has 251. The commit writes 252.
  Progression::Save(true, false);
  EXPECT_EQ(ReadSaveFromDisk().CurrencyValues[1], 251);
  EXPECT_TRUE(Metagame().CommitSave());
  EXPECT_EQ(ReadSaveFromDisk().CurrencyValues[1], 252);
}

TEST_F(Saves, AKillBetweenTwoSavedFilesLosesNothing) {
  LoadAndEnterMuseum();
  Preferences::SetInt("carriedPoints", 800);
  ASSERT_TRUE(Metagame().CommitSave());
  WaitForBackgroundThreads();
  const std::string before = ReadText(DataFile()).value();

  // Changes both files in one commit: the preference disappears and a star is added. After a kill,
  // both changes must be there or the points would be lost or counted twice.
  Preferences::Delete("carriedPoints");
  Earn("star", 1);
  ASSERT_TRUE(Metagame().CommitSave());
  ASSERT_TRUE(WriteFile(DataFile(), before));  // as if the game was killed before it wrote this file
  // The preferences are now newer than progress.json. The star is missing in that file, so it has
  // to be restored from the copy of the save in the preferences.
  KillAndRestartGame();
  LoadSaveFileIfItExists();
  EXPECT_FALSE(Preferences::Has("carriedPoints"));
  EXPECT_EQ(StarBalance(), 1);
}

TEST_F(Saves, AnOlderSaveInThePreferencesIsIgnored) {
  StartWithFiles({{"progress.json", kFullSave}});
  // The preferences hold a copy of a save under this key. It may only be used if it is newer than
  // the file, and the timestamp 1 is not.
  Preferences::SetText("progress.unfiled", FullSave(R"({"Timestamp": 1, "PlayerName": "Earlier"})"));
  LoadSaveFileIfItExists();
  EXPECT_EQ(BalanceManager::PlayerName(), "Ada");
}

TEST_F(Saves, ChangingTheClockLosesNoProgress) {
  SignIn();
  LoadAndEnterMuseum();
  // The first save is made with the clock a week ahead and goes to the cloud with one coin. Then
  // the clock is right again, and the save with two coins stays local. By the clock alone, the
  // cloud save would look newer and cost the player a coin.
  for (const int daysAhead : {7, 0}) {
    Shared<Calendar>().offset = std::chrono::days(daysAhead);
    Earn("coin", 1);
    Progression::Save(/*saveRemote=*/daysAhead > 0, /*force=*/false);
    Wait(0.2);
  }
  EXPECT_EQ(ReadSaveFromCloud()->CurrencyValues[1], 1);
  KillAndRestartGame();
  SignIn();
  LoadSaveFileIfItExists();
  EXPECT_EQ(CoinBalance(), 2);
}

TEST_F(Saves, APurchaseOfFurnitureIsSavedCompletelyOrNotAtAll) {
  for (const bool isDelivered : {false, true}) {
    StartWithFiles({});
    LoadAndEnterMuseum();
    Earn("coin", 100);
    // While this reference exists, the changes that follow stay out of the saves. Releasing it
    // lets them all be saved together.
    PurchaseRef purchase = Progression::BeginUnsavedPurchase();
    Progression::SetObjectPlacement(7, 72);
    // One coin more than the balance: the payment is refused and takes nothing.
    EXPECT_FALSE(Progression::TrySpend(*BalanceManager::TryGetCurrency("coin"), 101));
    EXPECT_TRUE(Progression::TrySpend(*BalanceManager::TryGetCurrency("coin"), 60));
    Progression::SetPremiumModelGroupUnlocked(4);
    // Leaving writes pending saves, but must not write half of an open purchase.
    stage->world.Leaving.Raise();
    if (isDelivered) purchase.reset();
    Wait(6);
    // In the first round the purchase is still open at the kill, so all three changes are gone. In
    // the second, 100 - 60 = 40 coins are left, and placement 72 is index 2.
    KillAndRestartGame();
    LoadSaveFileIfItExists();
    EXPECT_EQ(CoinBalance(), isDelivered ? 40 : 100);
    EXPECT_EQ(RenoDatabase::ObjectDefinition(7)->CurrentPlacementIndex, isDelivered ? 2 : 0);
    EXPECT_EQ(Progression::IsPremiumModelGroupUnlocked(4), isDelivered);
  }
}

TEST_F(Saves, TheNewerOfTheLocalAndTheCloudSaveIsLoaded) {
  // The local save has the timestamp ending in 3 and Index 1. On equal timestamps the local save
  // wins. A later timestamp wins even with a lower Index. The save of version 5 wins by its Index
  // of 2, although its timestamp is tiny. A newer save with a field of the wrong type is not used.
  const std::pair<const char*, const char*> cases[] = {
      {R"({"Timestamp": 638000000000000003})", "local"},
      {R"({"Timestamp": 638000000000000004, "Index": 0})", "remote"},
      {R"({"Timestamp": 1, "FileVersion": 5, "Index": 2})", "remote"},
      {R"({"Timestamp": 638000000000000004, "PlayerName": 5})", "local"}};
  for (const auto& [remote, source] : cases) {
    StartWithFiles({{"progress.json", kFullSave}});
    SignIn();
    PutInCloud(remote);
    std::string reported;
    const auto listening =
        RenovationGameApi::Services().HandleEventFromMetagame.Subscribe([&](auto&, auto& values) {
          reported = AnalyticsHelpers::TryGet(values, "load_source")->StringValue();
        });
    LoadSaveFileIfItExists();
    EXPECT_EQ(reported, source) << remote;
  }
}

TEST_F(Saves, ANewGameNeverOverwritesAnUnreadCloudSave) {
  // "slow" answers after two seconds, "silent" doesn't answer at all, and "absent" means that the
  // device is offline during the load.
  for (const std::string trouble : {"slow", "silent", "absent"}) {
    SCOPED_TRACE(trouble);
    StartWithFiles({});
    SignIn();
    PutInCloud("{}");
    cloud->isSilent = trouble != "absent";
    Services::LocalSettings::Current().online = trouble != "absent";
    EnterMuseum();
    Wait(2);
    Services::LocalSettings::Current().online = true;
    if (trouble != "silent") cloud->SendDelayedAnswers();
    // Saving on quitting has to end within 5.5 seconds, even if the cloud stays silent. The new
    // game is then saved locally, where task 1 has completed by itself, but not over the cloud
    // save.
    const auto quitting = CoroutineDirector::StartCoroutine(Progression::SaveAsync(true, false));
    Wait(5.5);
    EXPECT_FALSE(quitting.Running());
    EXPECT_THAT(ReadSaveFromDisk().CompletedTasks, ElementsAreArray<TaskId>({1}));
    EXPECT_EQ(ReadSaveFromCloud()->PlayerName, "Ada");

    // The restart creates a cloud that answers again and still has its files. Its save must be
    // preferred to the new local game.
    KillAndRestartGame();
    SignIn();
    LoadSaveFileIfItExists();
    EXPECT_EQ(BalanceManager::PlayerName(), "Ada");
  }
}

TEST_F(Saves, ALateCloudReceivesTheDelayedSave) {
  StartWithFiles({{"progress.json", kFullSave}});
  SignIn();
  PutInCloud("{}");
  cloud->isSilent = true;
  LoadAndEnterMuseum();
  for (int i = 0; i < 2; ++i) {
    Earn("coin", 1);
    Progression::Save(true, false);
  }
  // The cloud save hasn't been read yet, so neither request may overwrite it. After the answer,
  // one save with both coins follows: 250 + 2 = 252.
  EXPECT_EQ(ReadSaveFromCloud()->CurrencyValues[1], 250);
  cloud->SendDelayedAnswers();
  Wait(0.2);
  EXPECT_EQ(ReadSaveFromCloud()->CurrencyValues[1], 252);
}

TEST_F(Saves, RewardFurnitureIsUnlockedForItsWholeUpgradeGroup) {
  // Returns whether the model was unlocked before, hence false and then true for 901. Model 702
  // belongs to the group of objects 7 and 8 and also unlocks 802, the model at the same index. The
  // unknown 404 unlocks nothing.
  EXPECT_FALSE(Metagame().SetRewardFurnitureUnlocked(702));
  EXPECT_FALSE(Metagame().SetRewardFurnitureUnlocked(404));
  EXPECT_FALSE(Metagame().SetRewardFurnitureUnlocked(901));
  EXPECT_TRUE(Metagame().SetRewardFurnitureUnlocked(901));
  RenoDatabase::Store(ObjectDefinition{.ObjectId = 10, .Placements = {{.ModelId = 701}}});
  const bool isUnlockedForAll = Metagame().SetRewardFurnitureUnlocked(701);
  EXPECT_FALSE(isUnlockedForAll) << "this model is used inside and outside the group";
  EXPECT_THAT(Progression::Current().RewardPlacementModelsUnlocked,
              ElementsAreArray<ModelId>({702, 802, 901}));
}

TEST_F(Saves, LoadingWaitsForTheAssetPacksOfCompletedTasks) {
  RenoDatabase::Store(ActionMetadata{9, "Open element"});
  // Makes the script with this id open a screen. A task of the sample story runs the script with
  // its own id, so these calls belong to tasks 1 to 4.
  const auto opens = [](int id, const char* screen, const char* intent) {
    RenoDatabase::Store(ActionCallDefinition{id, false, 0, 9, {{1, screen}, {2, intent}}});
    RenoDatabase::Store(
        SequenceDefinition{.SequenceItemId = SequenceId(id), .ChildSequenceItemIds = {{"ActionCall", id}}});
  };
  opens(1, "AssetPackLoader", "intent:/AssetPack?packIDs=egypt, rome");
  opens(2, "DayEnd", "packIDs=cafe");
  opens(3, "AssetPackLoader", "packIDs=zen");
  opens(4, "AssetPackLoader", "packIDs=ocean");
  UiIntentFactory::Register<PackIntent>();
  VtUserInterface& ui = CreateUiWithScreen("AssetPackLoaderAutoUpdate");
  // Written without StartWithFiles, whose restart would discard the definitions and the screen
  // created above.
  ASSERT_TRUE(WriteFile(DataFile(), kFullSave));

  CoroutineDirector::StartCoroutine(Progression::Load(std::make_shared<Zelbrook::Utils::Boxed<bool>>()));
  Wait(10);
  // Only the packs of completed tasks count, without spaces and in one list. Task 2 opens a
  // different screen, and task 4 is merely queued in this save, so "cafe" and "ocean" are missing.
  EXPECT_EQ(PackIntent::requestedPackIds, "egypt,rome,zen");
  EXPECT_THAT(Metagame().CachedGameData(), IsEmpty());
  ui.Close("AssetPackLoaderAutoUpdate");
  Wait(1);
  EXPECT_THAT(Metagame().CachedGameData(), Not(IsEmpty()));
}

}  // namespace
}  // namespace Vantorel::Museum
