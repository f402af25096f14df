/*
 * Checks that stored data survives failures: writes and archive extraction that succeed completely
 * or leave no trace, names that must stay in their folder, JSON records, and preferences with
 * their spare copy. The fixture's tests work in the world's data folder and compare its files and
 * the collected reports with what they expect. The tests named PreferencesTest build one world
 * after another over a single data folder, as if the program were started again.
 */
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/files/Records.h"
#include "engine/files/ZipFile.h"
#include "support/Disk.h"
#include "support/TestWorld.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct FileTest : testing::Test {
  // Empties the list as it hands it over, so the next check sees just the reports that came after
  // this one.
  std::vector<std::string> TakeWarningsAndErrors() { return std::exchange(stage.reports, {}); }

  TestWorld stage;
  std::filesystem::path folder = DataFolder();
};

}  // namespace

TEST_F(FileTest, AFailedWriteKeepsTheOldFile) {
  const auto file = folder / "saves/progress.json";
  ASSERT_TRUE(WriteFile(file, "the old one"));
  {
    // The 50,000 bytes pass this limit of 10,000, so the write fails when a good file already
    // exists. The limit ends with the block.
    const FullDisk disk(/*maximumFileBytes=*/10'000);
    EXPECT_FALSE(WriteFile(file, std::string(50'000, 'x')));
  }
  {
    // The writer is destroyed right after its 100 bytes, without another call. That has to discard
    // them, and without a report: the list below has two entries, from the other failures.
    FileWriter interrupted(file);
    EXPECT_TRUE(interrupted.Write(std::vector<uint8_t>(100)));
  }
  EXPECT_EQ(ReadText(file), "the old one");
  EXPECT_FALSE(WriteFile(file / "below-a-file", "x"));
  EXPECT_THAT(TakeWarningsAndErrors(),
              ElementsAre(HasSubstr("File too large"), HasSubstr("Not a directory")));
  EXPECT_EQ(SizeOf(folder), 11u);  // only the old file exists, and no temporary file
}

TEST_F(FileTest, FileNamesThatLeaveTheirFolderAreRejected) {
  ASSERT_TRUE(WriteFile(folder / "scene/a.txt", "a"));
  // The name "link/a" looks harmless but leads to the root folder, so a check of the text alone
  // would accept it.
  std::filesystem::create_directory_symlink("/", folder / "scene/link");
  // "..key" and "..." begin with two dots but are ordinary names. Only a whole part that equals
  // ".." leads upwards.
  for (const char* name : {"key.png", "pictures/old key.png", "..key", "pictures/.../a"}) {
    EXPECT_EQ(SafePath(folder / "scene", name), folder / "scene" / name);
  }
  for (const char* name :
       {"", ".", "..", "../a", "pictures/../../a", "/etc/passwd", "C:\\a", "c:a", "..\\a", "link/a"}) {
    EXPECT_EQ(SafePath(folder / "scene", name), std::nullopt) << name;
  }
}

TEST_F(FileTest, ArchivesAreExtractedCompletelyOrNotAtAll) {
  // Random bytes hardly shrink, so this entry makes up nearly the whole archive. The fixed seed
  // gives the same bytes in each run.
  const std::string noise = [] {
    std::string text(200'000, 0);
    std::minstd_rand random(1);
    std::ranges::generate(text, random);
    return text;
  }();
  const auto zip = folder / "scene.zip", to = folder / "scene";
  MakeZip(zip, {{"psd-data.json", "{}"}, {"pictures/key.png", noise}});
  EXPECT_THAT(ZipFile(zip).Names(), testing::UnorderedElementsAre("psd-data.json", "pictures/key.png"));
  EXPECT_EQ(ZipFile(zip).ExtractTo(to), ZipFile::Result::Done);
  EXPECT_EQ(ReadText(to / "pictures/key.png"), noise);

  ZipFile small(zip);
  small.sizeLimit = 100'000;
  EXPECT_EQ(small.ExtractTo(to), ZipFile::Result::Damaged);
  // This target is a file from the extraction above, so the fault lies with the target and not
  // with the archive.
  EXPECT_EQ(ZipFile(zip).ExtractTo(to / "psd-data.json"), ZipFile::Result::CannotWrite);

  std::string bytes = *ReadText(zip);
  // The middle byte belongs to the noise. One changed bit there leaves the archive's structure
  // intact and has to be noticed from the content.
  bytes[bytes.size() / 2] ^= 1;
  ASSERT_TRUE(WriteFile(zip, bytes));
  EXPECT_EQ(ZipFile(zip).ExtractTo(to), ZipFile::Result::Damaged);
  ASSERT_TRUE(WriteFile(zip, "<html>Not found</html>"));
  EXPECT_EQ(ZipFile(zip).ExtractTo(to), ZipFile::Result::Damaged);

  // The good entry comes first, so an extraction that checks each name just before writing would
  // leave fine.txt behind.
  MakeZip(folder / "evil.zip", {{"fine.txt", "fine"}, {"../outside.txt", "evil"}});
  EXPECT_EQ(ZipFile(folder / "evil.zip").ExtractTo(folder / "new"), ZipFile::Result::Damaged);
  EXPECT_FALSE(Exists(folder / "new/fine.txt"));
  EXPECT_FALSE(Exists(folder / "outside.txt"));
}

namespace {

struct Progress {
  int level = 1;
  std::string room = "lobby";
  FIELDS(level, room)
};

}  // namespace

TEST_F(FileTest, SavedRecordsAreLoadedAndDamagedOnesSetAside) {
  const auto file = folder / "progress.json";
  Progress progress;
  // A missing file is no damage: the load fails without a report, or the first check of the
  // reports below would find two.
  EXPECT_FALSE(LoadRecord(file, progress));
  ASSERT_TRUE(SaveRecord(file, Progress{12, "caf\xc3\xa9"}));
  EXPECT_TRUE(LoadRecord(file, progress));
  EXPECT_EQ(progress.level, 12);
  EXPECT_EQ(progress.room, "caf\xc3\xa9");

  // The first text breaks off after a readable level of 13, yet the level must stay 12. The second
  // is valid JSON but not an object. Its round also has to replace the damaged copy left by the
  // first.
  for (const char* damaged : {R"({"level": 13, "ro)", "null"}) {
    ASSERT_TRUE(WriteFile(file, damaged));
    EXPECT_FALSE(LoadRecord(file, progress));
    EXPECT_EQ(progress.level, 12);
    EXPECT_THAT(ListFolder(folder), ElementsAre(folder / "progress.json.damaged"));
    EXPECT_THAT(TakeWarningsAndErrors(),
                ElementsAre(HasSubstr("progress.json is damaged and was set aside")));
  }
}

TEST(PreferencesTest, PreferencesAreKeptAfterARestart) {
  const TestDataFolder folder;
  {
    // Nothing here asks for a save, so the preferences have to be on disk by the time this world
    // is gone.
    GameWorld world;
    Preferences::SetInt("level", 7);
    Preferences::SetFloat("volume", 0.4f);
    Preferences::SetText("name", "Vera");
    Preferences::SetText("gone", "x");
    Preferences::Delete("gone");
  }
  GameWorld world;
  EXPECT_EQ(Preferences::GetInt("level"), 7);
  EXPECT_EQ(Preferences::GetFloat("volume"), 0.4f);
  EXPECT_EQ(Preferences::GetText("name"), "Vera");
  // An entry of another type counts as absent and gives the caller's default.
  EXPECT_EQ(Preferences::GetInt("name", -1), -1);
  EXPECT_FALSE(Preferences::Has("gone"));
}

TEST(PreferencesTest, TheSpareCopyReplacesALostOrDamagedFile) {
  const TestDataFolder folder;
  const auto file = DataFolder() / "preferences.json";
  int level = 0;
  // The level rises from 1 to 7, so a value left from an earlier round can't pass. "{}" is a valid
  // object but still has to count as damaged, and the null pointer stands for a deleted file.
  for (const char* damage : {"", "{\"level\": ", "[1]", "{}", R"({"level": 1e999})",
                             R"({"level": "x", "#checksum": 5})", static_cast<const char*>(nullptr)}) {
    {
      GameWorld world;
      Preferences::SetInt("level", ++level);
      ASSERT_TRUE(Preferences::SaveNow());
    }
    ASSERT_TRUE(damage ? WriteFile(file, damage) : Delete(file));
    {
      GameWorld world;
      EXPECT_EQ(Preferences::GetInt("level"), level);
    }
    // Reading from the spare copy isn't enough: the main file must be whole again too.
    EXPECT_EQ(ParseJson(ReadText(file).value())["level"], level);
  }
}

TEST_F(FileTest, AFailedSaveOfPreferencesIsRepeated) {
  {
    const FullDisk full(4);
    Preferences::SetInt("level", 8);
    stage.Step(1);
    ASSERT_TRUE(stage.StepUntil([&] { return !stage.reports.empty(); }));
  }
  EXPECT_THAT(TakeWarningsAndErrors(), ElementsAre(HasSubstr("preferences.json can't be saved")));
  // Each check moves the clock a second further, so that a delayed retry comes due. No preference
  // is set again; the repeat has to come by itself.
  EXPECT_TRUE(stage.StepUntil([&] {
    stage.Step(1);
    return Exists(folder / "preferences.json") && Exists(folder / "preferences.spare.json");
  }));
}

TEST_F(FileTest, PreferencesAreSavedSoonAndABrokenFileIsNotFatal) {
  // There is no spare copy here, so the preferences start empty and still accept new values.
  ASSERT_TRUE(WriteFile(folder / "preferences.json", "{\"level\": "));
  EXPECT_FALSE(Preferences::Has("level"));
  EXPECT_THAT(TakeWarningsAndErrors(), ElementsAre(HasSubstr("preferences.json is damaged")));
  Preferences::SetInt("level", 8);
  stage.Step(1);
  EXPECT_TRUE(stage.StepUntil([&] { return Exists(folder / "preferences.json"); }));
}
